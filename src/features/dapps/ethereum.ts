import { keccak_256 } from "@noble/hashes/sha3.js";
import { hex } from "@scure/base";
import type { Hex } from "viem";
import { loadTools } from "~/chains/evm/loadTools";
import { readRefusal } from "~/chains/evm/nodes/errors";
import type { EvmProvider } from "~/chains/evm/nodes/provider";
import { type Agreement, agreementFor } from "~/chains/evm/sending/agreement";
import { sentSince } from "~/chains/evm/sending/nonces";
import type { EvmSigner } from "~/chains/evm/sending/signer";
import { type Permission, readTokenCall } from "~/chains/evm/tokenCallData";
import type { EvmRequest, Quote, SignedTransaction } from "~/chains/evm/types";
import { formatBigNumber } from "~/core/amounts";
import { isPrefixedFormattedHexString, isSafeChainId } from "~/core/chainIds";
import { enqueue } from "~/core/enqueue";
import { withinFee } from "~/features/fees/withinFee";
import { Declined } from "~/payments/feeLimit";
import { staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";
import { VYNController } from "~/wallet/controller";
import type { DappMethod, PageMethod } from "./confirmedMethods";
import { type DappCall, errorFor, fault, JsonRpcErrors, paramsOf, type RequestResult, textOf } from "./errors";
import { findPaid, paidNote } from "./paidRequests";
import { bytesOf } from "./readableText";
import type { Facts } from "./readRequest";
import { evmRequestOf, transactionOf } from "./transaction";

/** What the user has agreed to, besides the request itself. */
export interface Approved {
  /** The account on the sheet. No other one signs. */
  account?: string;
  /** Names the session and the request in it: a payment with the same key is made once, over restarts of the app, too. */
  key?: string;
  /** What the sheet has shown: this gas limit is signed, at the price of the moment. Missing when it could not name a fee. */
  quote?: Quote;
  /** The approvals that were shown. */
  permissions?: readonly Permission[];
}

/**
 * Carries out a request that the user has agreed to, with the connected wallet and whichever node of the chain answers:
 * despite its name, which is agreed, it signs and sends. Never throws.
 */
export async function ethereumPreTransaction(
  request: DappCall,
  chainId: number | undefined,
  approved: Approved = {},
): Promise<RequestResult> {
  const service = VYNController.getWalletController();
  if (!chainId || !service) return { result: null, error: JsonRpcErrors.InternalError };
  return answer(request, chainId, approved, (act) => {
    const run = async () => act({ signer: service.walletWithProvider[chainId], provider: service.providers[chainId] });
    // The signer itself tries other nodes. What is signed already can arrive only once, however often it is sent.
    return request.method === "eth_sendRawTransaction" ? service.withFailover(chainId, run) : run();
  });
}

async function answer(
  request: DappCall,
  chainId: number,
  approved: Approved,
  withConnection: (act: (connection: Connection) => string | Promise<string>) => Promise<string>,
): Promise<RequestResult> {
  const method = Object.hasOwn(methods, request.method) ? methods[request.method] : undefined;
  if (!method) return { result: null, error: JsonRpcErrors.MethodNotFound };
  const { quote } = approved;
  try {
    // Where the sheet knew no fee, or the price has risen far above it, the user is asked once more: at the old price a
    // transaction would wait, and all later payments behind it.
    const result = await withinFee(chainId, quote && formatBigNumber(quote.fee), (shownFee) =>
      withConnection((connection) => method(request, { ...approved, shownFee }, connection)),
    );
    return { result };
  } catch (error) {
    return error instanceof Declined ? { result: null } : { result: null, error: errorFor(error) };
  }
}

/** `shownFee`: that of the sheet, or a higher one that the user has agreed to since. */
type Terms = Approved & { shownFee: string | undefined };

/** What a method may use. Without a signer, one that needs none still works. */
interface Connection {
  signer?: EvmSigner;
  provider?: EvmProvider;
}

type Method = (request: DappCall, terms: Terms, connection: Connection) => string | Promise<string>;

const methods: Record<string, Method> = {
  eth_sendTransaction(request, terms, { signer }) {
    // A dapp outside may name a price, but no nonce: with one that is too high the payment would wait, and be made once more
    // meanwhile.
    const transaction = { ...readTransaction(request), nonce: undefined };
    return payUnlessPaid(validateSigner(signer, request, terms), transaction, terms);
  },
  async eth_signTransaction(request, terms, { signer }) {
    const own = validateSigner(signer, request, terms);
    const signed = await own.signTransaction(...asShown(own, readTransaction(request), terms));
    return signed.raw;
  },
  eth_sendRawTransaction: (request, _terms, { provider }) =>
    broadcast(validateProvider(provider), readText(request, 0) as Hex),
  eth_sign(request, terms, { signer }) {
    const message = bytesOf(readText(request, 1));
    if (typeof message === "string") throw fault("InternalError");
    const own = validateSigner(signer, request, terms);
    return message.length === 32 ? own.signDigest(`0x${hex.encode(message)}`) : own.signMessage(message);
  },
  personal_sign: (request, terms, { signer }) =>
    validateSigner(signer, request, terms).signMessage(bytesOf(readText(request, 0))),
  eth_signTypedData: signTypedData,
  eth_signTypedData_v4: signTypedData,
} satisfies Record<DappMethod<"evm">, Method>;

function signTypedData(request: DappCall, terms: Terms, { signer }: Connection) {
  return validateSigner(signer, request, terms).signTypedData(readText(request, 1));
}

/** Throws a fault when the transaction makes no sense: no other node would make more of it. */
function readTransaction(request: DappCall): EvmRequest {
  try {
    return evmRequestOf(request);
  } catch {
    throw fault("InternalError");
  }
}

function readText(request: DappCall, at: number): string {
  const text = textOf(paramsOf(request)[at]);
  if (text === undefined) throw fault("InternalError");
  return text;
}

/** The signer, when it is that of the account that the request names and of the one that was shown. */
function validateSigner(signer: EvmSigner | undefined, request: DappCall, { account }: Approved): EvmSigner {
  if (!signer) throw fault("NoAttachedSigner");
  const own = signer.address.toLowerCase();
  for (const address of [getRequestedAddress(request), account])
    if (address && address.toLowerCase() !== own) throw fault("AddressNotMatch");
  return signer;
}

function validateProvider(provider: EvmProvider | undefined): EvmProvider {
  if (!provider) throw fault("NoAttachedProvider");
  return provider;
}

/** What has been paid for this request is not paid again. */
async function payUnlessPaid(signer: EvmSigner, request: EvmRequest, terms: Terms) {
  const { key } = terms;
  if (!key) return pay(signer, request, terms);
  return enqueue(`dapp ${key}`, async () => (await findPaid(key)) ?? pay(signer, request, terms));
}

/**
 * Two presses of a dapp's button can differ in their call: a trade names its latest time. Two payments in a token differ in more than
 * that.
 */
const likenessOf = ({ to, value, data = "0x" }: Pick<EvmRequest, "value" | "data"> & { to?: string | null }) =>
  [to, value, data.slice(0, 10), JSON.stringify(readTokenCall(to ?? "", data))].join(" ").toLowerCase();

/** So long a slow node may keep the dapp's answer: then people press again. */
const SENDING_MS = 20_000;

/** Whether one like it was sent since it was asked. The app may have begun anew meanwhile. */
export async function isSecond(call: DappCall, { account, chainId, askedAt = Date.now() }: Facts): Promise<boolean> {
  const { decodeSigned } = await loadTools();
  const likeness = likenessOf(evmRequestOf(call));
  const sent = await sentSince(askedAt - SENDING_MS, account, chainId);
  return sent.some(({ raw }) => likenessOf(decodeSigned(raw)) === likeness);
}

/** Signs and sends. Resolves once the transaction may have left, not when it is in a block. */
async function pay(signer: EvmSigner, request: EvmRequest, terms: Terms): Promise<string> {
  const { key } = terms;
  const noteOf = key ? (signed: SignedTransaction) => paidNote(key, signed) : undefined;
  const [shown, agreement] = asShown(signer, request, terms);
  const sent = await signer.sendTransaction(shown, agreement, noteOf);
  // The next sheet counts on the stored balance.
  VYNController.getWalletController()
    ?.waitFor(sent)
    .then(() => staticDispatch(getBalanceChain(sent.chainId)));
  return sent.hash;
}

/** What is signed, with the gas limit of the sheet, and the limits that the user has agreed to. */
function asShown(signer: EvmSigner, request: EvmRequest, terms: Terms): [EvmRequest, Agreement] {
  const { quote, shownFee, permissions } = terms;
  const agreement = agreementFor({ from: signer.address, shownFee }, request.value, permissions);
  return [{ ...request, ...(quote && { gasLimit: quote.gasLimit, mostPrice: quote.mostPrice }) }, agreement];
}

/** Broadcasts a transaction that was signed elsewhere. Doing so twice does no harm. */
async function broadcast(provider: EvmProvider, raw: Hex): Promise<string> {
  const client = await provider.client();
  try {
    return (await client.sendRawTransaction({ serializedTransaction: raw })) || "0x";
  } catch (error) {
    if (readRefusal(error) !== "taken") throw error;
    return `0x${hex.encode(keccak_256(hex.decode(raw.slice(2))))}`;
  }
}

// What a request says of itself

type FindAccount = (request: DappCall) => unknown;

/** Where each method names the account that shall act. */
const accountOf: Record<string, FindAccount> = {
  eth_sendTransaction: (request) => transactionOf(request).from,
  eth_signTransaction: (request) => transactionOf(request).from,
  eth_sign: (request) => paramsOf(request)[0],
  personal_sign: (request) => paramsOf(request)[1],
  eth_signTypedData: (request) => paramsOf(request)[0],
  eth_signTypedData_v4: (request) => paramsOf(request)[0],
} satisfies Record<PageMethod, FindAccount>;

/** The account that a request names, if any. */
export const getRequestedAddress = (request: DappCall): string | undefined =>
  Object.hasOwn(accountOf, request.method) ? textOf(accountOf[request.method]?.(request)) || undefined : undefined;

/** The chain that a page wants to go on with, in its own numbering. Throws when it names none. */
export function parseChainIdWalletSwitchEthereumChain(request: DappCall): number {
  const { chainId } = Object(paramsOf(request)[0]) as { chainId?: unknown };
  const number = isPrefixedFormattedHexString(chainId) ? Number(String(chainId).toLowerCase()) : 0;
  if (!isSafeChainId(number)) throw fault("InternalError");
  return number;
}

// Agreed names that nothing in the app calls

/** Like `ethereumPreTransaction`, with a given signer and node. */
export const ethereumTransaction = (
  request: DappCall,
  signer: EvmSigner | undefined,
  provider: EvmProvider | undefined,
  approved: Approved = {},
): Promise<RequestResult> =>
  answer(request, signer?.provider.chainId ?? 0, approved, async (act) => act({ signer, provider }));
