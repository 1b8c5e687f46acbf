import { largest } from "~/core/amounts";
import { shownFeeFor } from "~/payments/feeLimit";
import { attempt } from "~/platform/attempt";
import { journal } from "~/store/journal";
import { loadTools } from "../loadTools";
import type { SignedTransaction } from "../types";
import { findGap, isFiller, type SentNote } from "./nonces";
import type { EvmSigner } from "./signer";

/** By account and chain. */
const running = new Set<string>();

// A filler is a payment of 0 to oneself. It only uses up a nonce.

/**
 * A chain executes an account's transactions in the order of their nonces: when one is lost, all later ones hang. The next
 * transaction uses the free nonce. Until there is one, a filler does. Never throws.
 */
export async function fillGap(signer: EvmSigner) {
  const { address, provider } = signer;
  const name = `${provider.chainId} ${address}`;
  if (running.has(name)) return;
  running.add(name);
  await attempt(async () => {
    const lost = await findGap(address, provider.chainId);
    if (lost.length) await signer.inTurn(() => replaceLost(signer, lost));
  });
  running.delete(name);
}

/** Sends a filler in the place of lost transactions, which all had the same nonce. */
export async function replaceLost(signer: EvmSigner, lost: SentNote[]) {
  const { decodeSigned } = await loadTools();
  // An earlier filler may be lost itself.
  const fillers = lost.filter(({ raw }) => isFiller(decodeSigned(raw), signer.address));
  const wanted = lost.filter((note) => !fillers.includes(note));
  // Fillers count only where nothing else was lost, or each new one could cost more than the last.
  const filler = await signFiller(signer, wanted.length ? wanted : fillers);
  await journal.remove(...fillers);
  await signer.submit(filler);
}

/**
 * Signs a filler with the account's next nonce. To be called within `inTurn`. It may cost what the user had agreed to for one of
 * the `lost` transactions, plus the eighth that a replacement must offer. Throws when the next nonce is higher than theirs.
 */
export async function signFiller(signer: EvmSigner, lost: SentNote[]): Promise<SignedTransaction> {
  const { address } = signer;
  const { decodeSigned } = await loadTools();
  const terms = lost.map(({ raw, fee }) => ({ ...decodeSigned(raw), fee }));
  // The price is rounded up to whole wei, for each unit of gas.
  const fees = terms.map(({ gas, price, fee }) => (BigInt(fee ?? gas * price) * 9n) / 8n + gas);
  const agreement = { from: address, coins: 0n, shownFee: shownFeeFor(largest(...fees)), allowances: [] };
  const shownPrice = largest(...terms.map(({ price }) => price));
  const signed = await signer.signTransaction({ to: address, value: 0n, shownPrice }, agreement);
  if (lost.some(({ nonce }) => nonce < signed.nonce)) throw new Error("Their nonce is used already");
  return signed;
}
