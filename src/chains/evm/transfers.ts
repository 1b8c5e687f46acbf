import { sleeper } from "~/core/async";
import { readState, staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";
import { getBalanceContract } from "~/store/contract/actions";
import {
  addPendingTransaction,
  removePendingTransaction,
  type TrackedTransactionScope,
  updatePendingTransaction,
} from "~/store/reactiveTransaction/actions";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import { VYNController } from "~/wallet/controller";
import { loadTools } from "./provider";
import type { EvmSigner } from "./signer";
import type { EvmRequest, Outcome, SignedTransaction, TransferOptions } from "./types";
import type { IAppWallet } from "./wallet";

/** "1.5", 6 → 1500000n. Throws on what is no plain amount, and on digits that the coin does not have: never rounds. */
export function toUnits(amount: string, decimals = 18): bigint {
  const [, whole = "", fraction = ""] = /^(\d*)\.?(\d*)$/.exec(amount) ?? [];
  const digits = fraction.replace(/0+$/, "");
  if (!(whole + fraction) || digits.length > decimals) throw new Error("Not an amount of this coin");
  return BigInt(whole + digits.padEnd(decimals, "0"));
}

/** Prices move: five times what was shown is still a price. How much gas is used is the chain's matter, not the node's. */
const maxGasPriceOf = ({ shownGasPrice }: TransferOptions) => BigInt(shownGasPrice ?? 0) * 5n || undefined;

const gasPriceOf = ({ gasPrice }: TransferOptions) => (gasPrice ? BigInt(gasPrice) : undefined);

const recordOf = ({ wallet, chainId, tokenAddress }: TrackedTransactionScope, id: string) =>
  readState().reactiveTransaction.transactions[wallet]?.[constructKey(chainId, tokenAddress)]?.[id];

/** Files a transfer with its signed bytes: with them it can be carried through, whatever happens to the app. */
export function file(value: string, to: string, signed: SignedTransaction, options: TransferOptions = {}) {
  const { hash, from, chainId, raw } = signed;
  const { tokenAddress, symbol = "" } = options;
  const now = Date.now();
  addPendingTransaction(
    { wallet: from, chainId, tokenAddress },
    {
      transaction: {
        id: hash,
        hashes: [hash],
        from,
        to,
        value,
        fee: "0",
        createdTime: now,
        blockTime: now,
        chainId,
        status: "pending",
        signedTransaction: raw,
        ...(tokenAddress && { contractInfo: { address: tokenAddress, symbol } }),
      },
    },
  );
}

/** Carries out what a person has confirmed, and keeps track of it. Throws when it was surely not sent. */
export async function transfer(
  service: IAppWallet,
  signer: EvmSigner,
  request: EvmRequest,
  to: string,
  amount: string,
  options: TransferOptions,
): Promise<string> {
  const { address: wallet, provider } = signer;
  const { chainId } = provider;
  let id = "";
  try {
    const limits = { gasPrice: gasPriceOf(options), maxGasPrice: maxGasPriceOf(options) };
    await signer.sendTransaction({ ...request, ...limits }, (signed) => {
      id = signed.hash;
      service.addPendingTransaction(amount, to, signed, options);
    });
  } catch (error) {
    if (id) staticDispatch(removePendingTransaction({ wallet, chainId, tokenAddress: options.tokenAddress }, { id }));
    throw error;
  }
  service.addListenerTransaction(id, amount, chainId, wallet, to, options);
  return id;
}

/** Asks the chain once what has become of a transfer. One that the network has forgotten is offered again. */
async function look(service: IAppWallet, scope: TrackedTransactionScope, id: string): Promise<Outcome | undefined> {
  const provider = service.providers[scope.chainId];
  const record = recordOf(scope, id);
  if (!provider || !record) return undefined;
  try {
    const [client, { outcomeOf }] = await Promise.all([provider.client(), loadTools()]);
    return await outcomeOf(client, id, record.from, record.signedTransaction);
  } catch {
    await service.switchEndpoint(scope.chainId);
    return undefined;
  }
}

/** Loaded when there is something to tell. Nothing else waits for it, or depends on it. */
async function tell(isSuccessful: boolean, { chainId, amount, tokenAddress, symbol }: Sent) {
  const { LocalNotifications } = await import("~/services/messaging/localNotifications");
  LocalNotifications.transactionNotification(isSuccessful, chainId, amount, tokenAddress, symbol);
}

interface Sent extends Pick<TransferOptions, "memo" | "tokenAddress" | "symbol"> {
  hash: string;
  chainId: number;
  from: string;
  to: string;
  amount: string;
}

/** The chains of the transfers that are waited for, by hash. */
const followed = new Map<string, number>();

export function stopFollowing(chainId: number) {
  for (const [hash, chain] of followed) if (chain === chainId) followed.delete(hash);
}

/** Waits for as long as it takes, then tells whoever should know. */
export async function follow(service: IAppWallet, sent: Sent) {
  const { hash, chainId, from, to, memo, tokenAddress } = sent;
  // Another network's transfer waits until the app runs on that again.
  if (followed.has(hash) || !service.providers[chainId]) return;
  followed.set(hash, chainId);
  const scope = { wallet: from, chainId, tokenAddress };
  // A wallet that is deleted meanwhile does not end it: its last payment may have to be offered to the network again.
  const isWanted = () => followed.has(hash) && recordOf(scope, hash) !== undefined;
  let outcome: Outcome | undefined;
  for (let pause = 1000; isWanted() && !outcome; pause = Math.min(pause * 1.3, 60_000)) {
    await sleeper(pause);
    outcome = await look(service, scope, hash);
  }
  const isHeard = isWanted();
  followed.delete(hash);
  if (!isHeard || !outcome) return;

  const isSuccessful = outcome.status === "successful";
  tell(isSuccessful, sent).catch(() => {});
  if (isSuccessful && memo) {
    VYNController.getWalletVYNController()?.createMemo(chainId, hash, memo, from.toLowerCase(), to.toLowerCase());
  }
  service.forgetReadings(chainId);
  staticDispatch(
    tokenAddress ? getBalanceContract(chainId, constructKey(chainId, tokenAddress)) : getBalanceChain(chainId),
  );
  staticDispatch(updatePendingTransaction(scope, { id: hash, ...outcome }));
}

/**
 * For a transfer that was pending when the app was closed: writes down what has become of it, and goes on waiting where
 * that is still open.
 */
export async function settlePending(service: IAppWallet, scope: TrackedTransactionScope, id: string) {
  const outcome = await look(service, scope, id);
  const record = recordOf(scope, id);
  if (outcome) staticDispatch(updatePendingTransaction(scope, { id, ...outcome }));
  else if (record) {
    const { from, to, value, contractInfo } = record;
    follow(service, { ...scope, hash: id, from, to, amount: value, symbol: contractInfo?.symbol });
  }
}
