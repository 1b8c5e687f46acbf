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
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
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

export const gasPriceOf = ({ gasPrice }: TransferOptions) => (gasPrice ? BigInt(gasPrice) : undefined);

const recordOf = ({ wallet, chainId, tokenAddress }: TrackedTransactionScope, id: string) =>
  readState().reactiveTransaction.transactions[wallet]?.[constructKey(chainId, tokenAddress)]?.[id];

/** Files a transfer with its signed bytes: with them it can be carried through, whatever happens to the app. */
function file(scope: TrackedTransactionScope, signed: SignedTransaction, to: string, value: string, symbol = "") {
  const { hash, from, raw } = signed;
  const { chainId, tokenAddress } = scope;
  const now = Date.now();
  addPendingTransaction(scope, {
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
  });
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
  const scope = { wallet: signer.address, chainId: signer.provider.chainId, tokenAddress: options.tokenAddress };
  let id = "";
  try {
    await signer.sendTransaction({ ...request, gasPrice: gasPriceOf(options) }, (signed) => {
      id = signed.hash;
      file(scope, signed, to, amount, options.symbol);
    });
  } catch (error) {
    if (id) staticDispatch(removePendingTransaction(scope, { id }));
    throw error;
  }
  follow(service, scope, id, options.memo);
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
async function tell(isSuccessful: boolean, { chainId, value, contractInfo }: TrackedTransaction) {
  const { LocalNotifications } = await import("~/services/messaging/localNotifications");
  LocalNotifications.transactionNotification(isSuccessful, chainId, value, contractInfo?.address, contractInfo?.symbol);
}

const followed = new Set<string>();

/** Waits for as long as it takes, then tells whoever should know. */
async function follow(service: IAppWallet, scope: TrackedTransactionScope, id: string, memo?: string) {
  if (followed.has(id)) return;
  followed.add(id);
  let record = recordOf(scope, id);
  let outcome: Outcome | undefined;
  // The record goes when the app is wiped. A page of history may settle it, but tells nobody.
  for (let pause = 1000; record && !outcome; pause = Math.min(pause * 1.3, 60_000)) {
    await sleeper(pause);
    outcome = await look(service, scope, id);
    record = recordOf(scope, id);
  }
  followed.delete(id);
  if (!record || !outcome) return;

  const { chainId, wallet, tokenAddress } = scope;
  const isSuccessful = outcome.status === "successful";
  tell(isSuccessful, record).catch(() => {});
  if (isSuccessful && memo) {
    const vyn = VYNController.getWalletVYNController();
    vyn?.createMemo(chainId, id, memo, wallet.toLowerCase(), record.to.toLowerCase());
  }
  service.forgetReadings(chainId);
  staticDispatch(
    tokenAddress ? getBalanceContract(chainId, constructKey(chainId, tokenAddress)) : getBalanceChain(chainId),
  );
  staticDispatch(updatePendingTransaction(scope, { id, ...outcome }));
}

/**
 * For a transfer that was pending when the app was closed: writes down what has become of it, and goes on waiting where
 * that is still open.
 */
export async function settlePending(service: IAppWallet, scope: TrackedTransactionScope, id: string) {
  const outcome = await look(service, scope, id);
  if (outcome) staticDispatch(updatePendingTransaction(scope, { id, ...outcome }));
  else follow(service, scope, id);
}
