import { readDecimal } from "~/core/amounts";
import { attempt } from "~/platform/attempt";
import { readState, saveState, staticDispatch } from "~/store/access";
import { journal, type Note } from "~/store/journal";
import { fetchNFTsSuccess, removeNFT, updateNFTQuantity } from "~/store/nft/actions";
import type { NFTRecord } from "~/store/nft/state";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { hasWallet } from "~/store/wallet/selectors";
import { Refusal, type SendResult } from "./refusal";
import { isLostBy, isOnThisNetwork, waitForOutcome } from "./submitAndFollow";
import type { Broadcaster, Outcome } from "./types";

/** The result when the user looks up a single NFT. */
export type NFTFetchResult = { nft: NFTRecord; error: null } | { nft: null; error: "not_found" | "not_owner" };

/** The wallet does not have the NFT any more. The message is a key in the texts of the send screens. */
export const notNFTOwner: SendResult = { transactionHash: "", error: { message: "notNFTOwner", context: {} } };

/** What each chain family does for the transfer of an NFT. */
export interface NFTBroadcaster extends Broadcaster {
  /** How many units of an NFT an account has, as text; undefined when that is not known. */
  quantityOf?(nft: NFTRecord, account: string): Promise<string | undefined>;
}

/** The signed transfer of an NFT, from before its broadcast to its end. */
export interface NFTTransfer {
  /** The EVM address of the wallet that sends, whatever the chain. */
  wallet: string;
  /** As it was before the transfer. */
  nft: NFTRecord;
  /** Its id is computed from the signed bytes; its value is how many units are sent. */
  transaction: TrackedTransaction;
}

interface NFTNote extends Note, NFTTransfer {
  kind: "nft";
}

const nftNoteOf = (transfer: NFTTransfer): NFTNote => ({ kind: "nft", id: transfer.transaction.id, ...transfer });

/** The block in which an account has last sent units of an NFT. */
interface SentNFTNote extends Note {
  kind: "nftSent";
  block: string;
  at: number;
}

/** No node and no list service lags for longer than this. */
const LONGEST_LAG_MS = 24 * 60 * 60_000;

const sentId = (account: string, nftId: string) => `${account} ${nftId}`.toLowerCase();

async function noteSent(account: string, nftId: string, block: string) {
  const old = (await journal.all<SentNFTNote>("nftSent")).filter(({ at }) => Date.now() - at > LONGEST_LAG_MS);
  if (old.length) await journal.remove(...old);
  await journal.keep<SentNFTNote>({ kind: "nftSent", id: sentId(account, nftId), block, at: Date.now() });
}

/** The block in which an account has last sent units of an NFT. Nodes that lack it still report the old quantity. */
export async function findBlockSentIn(account: string, nftId: string): Promise<bigint | undefined> {
  const note = (await journal.all<SentNFTNote>("nftSent")).find(({ id }) => id === sentId(account, nftId));
  return note && BigInt(note.block);
}

/** The quantity that is left after the transfer. */
function restOf({ nft, transaction: { from, to, value } }: NFTTransfer): string {
  const isOwn = from.toLowerCase() === to.toLowerCase();
  return isOwn ? nft.quantity : (readDecimal(nft.quantity)?.minus(value).toFixed() ?? "0");
}

const isSome = (quantity: string) => readDecimal(quantity)?.isGreaterThan(0) ?? false;

/** Sets the quantity in the wallet's list. At 0 the NFT is removed from the list. */
function show({ wallet, nft }: NFTTransfer, quantity: string) {
  if (!hasWallet(readState(), wallet)) return;
  if (!isSome(quantity)) return staticDispatch(removeNFT(wallet, nft.id));
  // It may have to be added again. A picture that was loaded meanwhile is kept.
  const known = readState().nft.nfts[nft.id] ?? nft;
  if (!readState().nft.nftIds[wallet]?.includes(nft.id)) staticDispatch(fetchNFTsSuccess(wallet, [known]));
  staticDispatch(updateNFTQuantity(nft.id, quantity));
}

/**
 * Writes a signed transfer down, broadcasts it and follows it to its end. Returns its id, also when the node gives no
 * clear answer: the NFT is hidden until the chain has decided, so that it cannot be sent twice. Throws a `Refusal` when
 * it was surely not sent.
 *
 * `beside`: notes of the chain family, as in `submitPayment`.
 */
export async function submitNFT(broadcaster: NFTBroadcaster, signed: NFTTransfer, ...beside: Note[]): Promise<string> {
  const transfer = { ...signed, transaction: { ...signed.transaction, network: broadcaster.network } };
  const { transaction } = transfer;
  await journal.keep<Note>(nftNoteOf(transfer), ...beside);
  try {
    await broadcaster.broadcast(transaction);
  } catch (error) {
    if (error instanceof Refusal) {
      const changed = (await broadcaster.changedNotes?.(transaction, error)) ?? [];
      await journal.exchange([nftNoteOf(transfer)], ...changed);
      throw error;
    }
  }
  follow(broadcaster, transfer);
  return transaction.id;
}

const followed = new Set<string>();

async function follow(broadcaster: NFTBroadcaster, transfer: NFTTransfer) {
  const { nft, transaction } = transfer;
  if (followed.has(transaction.id)) return;
  followed.add(transaction.id);
  show(transfer, restOf(transfer));

  const end = await waitForOutcome(broadcaster, transaction, (found) => found !== "forgotten");
  // When nobody tells it, the NFT is shown again: the next reading of the wallet's NFTs finds out whether it is still there.
  const outcome: Outcome = end ?? { status: "failed" };
  const isSent = outcome.status === "successful";
  const changed = (await broadcaster.changedNotes?.(transaction, outcome)) ?? [];
  // A lost one must not be sent again by the next start, as soon as the user has been told that it has failed.
  await journal.exchange(isLostBy(outcome) ? [nftNoteOf(transfer)] : [], ...changed);
  broadcaster.onSettled?.(transaction);
  const block = isSent ? outcome.block : undefined;
  if (block) await noteSent(transaction.from, nft.id, block);
  // Only ERC-1155 tokens have a rest to count. For the others a lagging node would bring the NFT back.
  const isCounted = nft.standard === "ERC1155" && (!isSent || block);
  const left = isCounted ? await attempt(() => broadcaster.quantityOf?.(nft, transaction.from)) : undefined;
  show(transfer, left ?? (isSent ? restOf(transfer) : nft.quantity));
  // Right before the note goes: if the app ended in between, the next start would tell it again.
  if (end) notifyUser(isSent, nft.name).catch(() => {});
  // The note is needed until the new state is in storage.
  if (await saveState()) await journal.remove(nftNoteOf(transfer));
  followed.delete(transaction.id);
}

/** Loads the notifications only now: the first screen does not need them. */
async function notifyUser(isSent: boolean, name: string) {
  const { LocalNotifications } = await import("~/services/messaging/localNotifications");
  LocalNotifications.transactionNotificationNFT(isSent, name);
}

/** For a transfer that was broadcast elsewhere. Our own are followed already: false at once. */
export async function notifyAtEnd(broadcaster: NFTBroadcaster, chainId: number, id: string, name: string) {
  if (followed.has(id)) return false;
  const transaction = { id, chainId, from: "", createdTime: Date.now() };
  const outcome = await waitForOutcome(broadcaster, transaction, () => true);
  notifyUser(outcome?.status === "successful", name).catch(() => {});
  return true;
}

const notesOf = async (wallet: string) => (await journal.all<NFTNote>("nft")).filter((note) => note.wallet === wallet);

/** After a restart: goes on with the wallet's pending transfers. */
export async function resumeNFTs(wallet: string, broadcasterFor: (chainId: number) => NFTBroadcaster | undefined) {
  for (const note of await notesOf(wallet)) {
    const broadcaster = broadcasterFor(note.nft.chainId);
    if (broadcaster && isOnThisNetwork(broadcaster, note.transaction)) follow(broadcaster, note);
  }
}

/** The ids of the NFTs that a wallet is sending: chains and list services may still report them as its own. */
export const findLeavingNFTs = async (wallet: string): Promise<string[]> =>
  (await notesOf(wallet)).map(({ nft }) => nft.id);
