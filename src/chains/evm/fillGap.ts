import { largest } from "~/core/amounts";
import { attempt } from "~/platform/attempt";
import { shownFeeFor } from "~/wallet/feeLimit";
import { journal } from "~/wallet/journal";
import { loadTools } from "./loadTools";
import { findGap, type SentNote } from "./nonces";
import type { EvmSigner } from "./signer";
import { isFiller } from "./suggestNonce";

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
    if (lost.length) await signer.inTurn(() => sendFiller(signer, lost));
  });
  running.delete(name);
}

/**
 * Sends a filler with the account's next nonce. To be called within `inTurn`.
 *
 * `lost`: the transactions for whose sake it is sent. Its fee is at most what the user had agreed to for one of them, plus the
 * eighth that a replacement must offer. Throws when the next nonce is higher than theirs.
 */
export async function sendFiller(signer: EvmSigner, lost: SentNote[]) {
  const { address } = signer;
  const { decodeSigned } = await loadTools();
  const isLostFiller = ({ raw }: SentNote) => isFiller(decodeSigned(raw), address);
  const wanted = lost.filter((note) => !isLostFiller(note));
  // The fees of lost fillers count only where nothing else was lost, or each new filler would cost more than the last one.
  const fees = (wanted.length ? wanted : lost).map(({ raw, fee }) => {
    const { gas, price } = decodeSigned(raw);
    // The price is rounded up to whole wei, for each unit of gas.
    return (BigInt(fee ?? gas * price) * 9n) / 8n + gas;
  });
  const agreement = { from: address, coins: 0n, fee: shownFeeFor(largest(...fees)), allowances: [] };
  const signed = await signer.signTransaction({ to: address, value: 0n }, agreement);
  if (lost.some(({ nonce }) => nonce < signed.nonce)) throw new Error("It is used already");
  await journal.remove(...lost.filter(isLostFiller));
  await signer.submit(signed);
}
