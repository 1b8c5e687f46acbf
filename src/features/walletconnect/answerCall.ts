import { fromNetworkId } from "~/chains/catalogue/networkIds";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { NonEVMChainId } from "~/core/chainIds";
import { readState } from "~/store/access";
import { askAboutTokens } from "../dapps/amountText";
import type { DappMethod } from "../dapps/confirmedMethods";
import { type DappCall, paramsOf, type RequestResult, textOf } from "../dapps/errors";
import { ethereumPreTransaction, getRequestedAddress, parseChainIdWalletSwitchEthereumChain } from "../dapps/ethereum";
import { findPaid, sharePaid } from "../dapps/paidRequests";
import { readRequest } from "../dapps/readRequest";
import { polkadotTransaction, solanaTransaction } from "../dapps/solanaAndPolkadot";
import { tellOutcome } from "../dapps/tellOutcome";
import { subjectOf } from "../dapps/transaction";
import { checkActiveAccountOn } from "./accounts";
import { askUser, type CallQuestion, type Yes } from "./questions";
import { SUPPORTED_CHAIN_IDS } from "./supportedChains";
import { tellRefusal } from "./wayBack";

/** A dapp's request, and where it comes from. */
export interface Arrival extends Omit<CallQuestion, "kind" | "facts"> {
  /** The chain to use, whatever the request's own fields say. */
  chainId: number;
  /** The accounts on this chain that the dapp was given. */
  accounts: string[];
  /** In milliseconds, by the dapp's clock. */
  askedAt?: number;
}

/** Nothing was carried out: the user has said "no", or there was nothing to ask them. */
const refused: RequestResult = { result: null };

/** With the account and on the chain that the user was shown. */
function executeCallRequest(
  { call, facts, key }: CallQuestion,
  chainId: number,
  { quote }: Yes,
): Promise<RequestResult> {
  if (chainId === NonEVMChainId.SOL) return solanaTransaction(call);
  if (chainId === NonEVMChainId.DOT) return polkadotTransaction(call);
  const { account, permissions } = facts;
  return ethereumPreTransaction(call, chainId, { account, key, quote, permissions });
}

const familyAccounts: Record<string, string> = {
  solana_signTransaction: "feePayer",
  solana_signMessage: "pubkey",
  polkadot_signTransaction: "address",
  polkadot_signMessage: "address",
} satisfies Record<DappMethod<"solana" | "polkadot">, string>;

/** The account that a request names, in any family. */
function getRequestedAddressMultiChain(call: DappCall): string | undefined {
  const field = Object.hasOwn(familyAccounts, call.method) ? familyAccounts[call.method] : undefined;
  return field ? textOf((Object(call.params) as Record<string, unknown>)[field]) : getRequestedAddress(call);
}

/** Some dapps send a structured message as an object in place of its text. */
function withText(call: DappCall): DappCall {
  const [account, message] = paramsOf(call);
  const isObject = call.method.startsWith("eth_signTypedData") && typeof message === "object";
  return isObject ? { ...call, params: [account, JSON.stringify(message)] } : call;
}

/** Those that have no answer yet, with the keys of all requests that wait for it. */
const open = new Map<string, { keys: string[]; answering: Promise<RequestResult> }>();

/**
 * Asks the user, and carries out what they agree to. Who has pressed the dapp's button twice is asked once, and pays once. Never
 * throws.
 */
export function answerCall(arrival: Arrival): Promise<RequestResult> {
  const subject = `${arrival.session} ${subjectOf(arrival.chainId, arrival.call)}`;
  const { keys, answering } = open.get(subject) ?? { keys: [], answering: answerAll(subject, arrival) };
  open.set(subject, { keys, answering });
  keys.push(arrival.key);
  return answering;
}

async function answerAll(subject: string, arrival: Arrival): Promise<RequestResult> {
  const answer = await answerOnce(arrival);
  // First, since the app may end when only one of them has been told.
  await sharePaid(open.get(subject)?.keys);
  open.delete(subject);
  return answer;
}

async function answerOnce({ chainId, accounts, askedAt = Date.now(), ...arrival }: Arrival): Promise<RequestResult> {
  const { key, asker } = arrival;
  const call = withText(arrival.call);
  try {
    // The app or the connection ended before the dapp got the answer.
    const paid = await findPaid(key);
    if (paid) return { result: paid };

    const account = getWalletAddress(chainId, readState().wallet.info) ?? "";
    const wanted = getRequestedAddressMultiChain(call) ?? account;
    if (!accounts.includes(account) || !checkActiveAccountOn(chainId, wanted)) {
      tellRefusal("walletConnectNotActiveAccount");
      return refused;
    }
    const facts = readRequest(call, { asker, account, chainId, askedAt: Math.min(askedAt, Date.now()) });
    // The sheet of a transaction asks for more, and cannot be agreed to before that.
    if (!call.method.endsWith("Transaction")) await askAboutTokens(facts);
    const question: CallQuestion = { kind: "call", ...arrival, call, facts };
    const yes = await askUser(question);
    if (!yes) return refused;
    const answer = await executeCallRequest(question, chainId, yes);
    // Without either they have declined a new fee.
    if (answer.result || answer.error) tellOutcome(call.method, Boolean(answer.result));
    return answer;
  } catch {
    return refused; // Malformed.
  }
}

/** A dapp that wants to add a chain, or to go on with another one. */
export const isAboutChains = ({ method }: DappCall) => /^wallet_(add|switch)EthereumChain$/.test(method);

/** The requested EVM chain, by our own id; undefined when the wallet lacks it. */
export function readWantedChain(call: DappCall): number | undefined {
  try {
    const chainId = fromNetworkId(parseChainIdWalletSwitchEthereumChain(call));
    return chainId !== undefined && SUPPORTED_CHAIN_IDS.has(chainId) ? chainId : undefined;
  } catch {
    return undefined; // It names none.
  }
}
