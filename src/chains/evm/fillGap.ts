import { largest } from "~/core/amounts";
import { attempt } from "~/platform/attempt";
import { journal } from "~/wallet/journal";
import { loadTools } from "./loadTools";
import { findGap, type SentNote } from "./nonces";
import type { EvmSigner } from "./signer";
import { isFiller } from "./suggestNonce";

/** By account and chain. */
const running = new Set<string>();

/**
 * A chain carries an account's transactions out in order: where one was lost, all later ones wait. The person's next
 * transaction takes its place. When there is none, a payment of nothing to oneself does, for no more than the fee that the
 * person had agreed to for the lost one, and the eighth that a replacement has to offer on top. Never throws.
 */
export async function fillGap(signer: EvmSigner) {
  const { address, provider } = signer;
  const name = `${provider.chainId} ${address}`;
  if (running.has(name)) return;
  running.add(name);
  await attempt(() => fill(signer));
  running.delete(name);
}

async function fill(signer: EvmSigner) {
  const { address, provider } = signer;
  const lost = await findGap(address, provider.chainId);
  const [first] = lost;
  if (!first) return;
  const { decodeSigned } = await loadTools();
  const isEarlierTry = ({ raw }: SentNote) => isFiller(decodeSigned(raw), address);
  const fees = lost
    .filter((note) => !isEarlierTry(note))
    .map(({ raw, fee }) => {
      const { gas, price } = decodeSigned(raw);
      // A price is a whole number of wei: each unit of gas may take one more.
      return (BigInt(fee ?? gas * price) * 9n) / 8n + gas;
    });
  // Of an agreement up to twice the fee is signed.
  const agreement = { from: address, coins: 0n, fee: (largest(...fees) + 1n) / 2n, allowances: [] };
  await signer.sendTransaction({ to: address, value: 0n }, agreement, async (signed) => {
    if (signed.nonce !== first.nonce) throw new Error("The gap is closed already");
    await journal.remove(...lost.filter(isEarlierTry));
    await signer.submit(signed);
  });
}
