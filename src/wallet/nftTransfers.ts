import { readDecimal } from "~/core/amounts";
import { attempt } from "~/platform/attempt";
import { readState, saveState, staticDispatch } from "~/store/access";
import { fetchNFTsSuccess, removeNFT, updateNFTQuantity } from "~/store/nft/actions";
import type { NFTRecord } from "~/store/nft/state";
import type { TrackedTransaction } from "~/store/reactiveTransaction/state";
import { hasWallet } from "~/store/wallet/selectors";
import { journal, type Note } from "./journal";
import { isOnThisNetwork, waitForOutcome } from "./payments";
import type { Broadcaster } from "./paymentTypes";
import { Refusal, type SendResult } from "./refusal";

/** One NFT, looked up by hand. */
export type NFTFetchResult = { nft: NFTRecord; error: null } | { nft: null; error: "not_found" | "not_owner" };

/** For a send that comes too late. The message names a text of the send screens. */
export const notNFTOwner: SendResult = { transactionHash: "", error: { message: "notNFTOwner", context: {} } };

/** How a chain family carries an NFT. */
export interface NFTBroadcaster extends Broadcaster {
  /** How many of an NFT an account has now, as its record says it; nothing while that is not known. */
  quantityOf?(nft: NFTRecord, account: string): Promise<string | undefined>;
}

/** An NFT that is signed away, and of which the chain has not heard yet. */
export interface NFTTransfer {
  /** The EVM address of the wallet that sends, whatever the chain. */
  wallet: string;
  /** As it was before. */
  nft: NFTRecord;
  /** Its id is known from the signed bytes alone, and its value is how many are sent. */
  transaction: TrackedTransaction;
}

interface NFTNote extends Note, NFTTransfer {
  kind: "nft";
}

const nftNoteOf = (transfer: NFTTransfer): NFTNote => ({ kind: "nft", id: transfer.transaction.id, ...transfer });

/** In which block an account has last sent some of an NFT. */
interface SentNFTNote extends Note {
  kind: "nftSent";
  block: string;
  at: number;
}

/** No node, and no list, is behind for longer than this. */
const LONGEST_LAG_MS = 24 * 60 * 60_000;

const sentId = (account: string, nftId: string) => `${account} ${nftId}`.toLowerCase();

async function noteSent(account: string, nftId: string, block: string) {
  const old = (await journal.all<SentNFTNote>("nftSent")).filter(({ at }) => Date.now() - at > LONGEST_LAG_MS);
  if (old.length) await journal.remove(...old);
  await journal.add<SentNFTNote>({ kind: "nftSent", id: sentId(account, nftId), block, at: Date.now() });
}

/** An endpoint without this block, and a list, would bring back what an account has sent; undefined when it has sent nothing. */
export async function findBlockSentIn(account: string, nftId: string): Promise<bigint | undefined> {
  const note = (await journal.all<SentNFTNote>("nftSent")).find(({ id }) => id === sentId(account, nftId));
  return note && BigInt(note.block);
}

/** What stays when the transfer goes through. */
function restOf({ nft, transaction: { from, to, value } }: NFTTransfer): string {
  const isOwn = from.toLowerCase() === to.toLowerCase();
  return isOwn ? nft.quantity : (readDecimal(nft.quantity)?.minus(value).toFixed() ?? "0");
}

const isSome = (quantity: string) => readDecimal(quantity)?.isGreaterThan(0) ?? false;

/** Leaves a wallet with so many: with none, the NFT leaves its list. */
function show({ wallet, nft }: NFTTransfer, quantity: string) {
  if (!hasWallet(readState(), wallet)) return;
  if (!isSome(quantity)) return staticDispatch(removeNFT(wallet, nft.id));
  // One that has left comes back; the picture that is known by now stays.
  const known = readState().nft.nfts[nft.id] ?? nft;
  if (!readState().nft.nftIds[wallet]?.includes(nft.id)) staticDispatch(fetchNFTsSuccess(wallet, [known]));
  staticDispatch(updateNFTQuantity(nft.id, quantity));
}

/**
 * Writes a signed transfer down, sends it and follows it to its end. Gives its id, also when nobody can tell whether the
 * chain has it: then the NFT is gone from its wallet until the chain says otherwise, so that nobody sends it twice. Throws
 * a `Refusal` when it was surely not sent.
 *
 * `beside`: what the chain family itself notes about it, as with payments.
 */
export async function submitNFT(broadcaster: NFTBroadcaster, signed: NFTTransfer, ...beside: Note[]): Promise<string> {
  const transfer = { ...signed, transaction: { ...signed.transaction, network: broadcaster.network } };
  const { transaction } = transfer;
  await journal.add<Note>(nftNoteOf(transfer), ...beside);
  try {
    await broadcaster.broadcast(transaction);
  } catch (error) {
    if (error instanceof Refusal) {
      await journal.remove(nftNoteOf(transfer));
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

  const outcome = await waitForOutcome(broadcaster, transaction);
  const isSent = outcome?.status === "successful";
  notifyUser(isSent, nft.name).catch(() => {});
  if (outcome) broadcaster.onSettled?.(transaction, outcome);
  const block = isSent ? outcome.block : undefined;
  if (block) await noteSent(transaction.from, nft.id, block);
  // Single pieces have no rest, and a node that lags would bring back what is gone.
  const isCounted = nft.standard === "ERC1155" && (!isSent || block);
  const left = isCounted ? await attempt(() => broadcaster.quantityOf?.(nft, transaction.from)) : undefined;
  show(transfer, left ?? (isSent ? restOf(transfer) : nft.quantity));
  // Until the state is in storage, the note speaks for it.
  if (await saveState()) await journal.remove(nftNoteOf(transfer));
  followed.delete(transaction.id);
}

/** Loaded when there is something to tell. */
async function notifyUser(isSent: boolean, name: string) {
  const { LocalNotifications } = await import("~/services/messaging/localNotifications");
  LocalNotifications.transactionNotificationNFT(isSent, name);
}

const notesOf = async (wallet: string) => (await journal.all<NFTNote>("nft")).filter((note) => note.wallet === wallet);

/** For the start of a wallet: goes on with what was on its way when the app ended. */
export async function resumeNFTs(wallet: string, broadcasterFor: (chainId: number) => NFTBroadcaster | undefined) {
  for (const note of await notesOf(wallet)) {
    const broadcaster = broadcasterFor(note.nft.chainId);
    if (broadcaster && isOnThisNetwork(broadcaster, note.transaction)) follow(broadcaster, note);
  }
}

/** The NFTs that are on their way out of a wallet, or some of their units. Chains and lists do not know it yet. */
export const findLeavingNFTs = async (wallet: string): Promise<string[]> =>
  (await notesOf(wallet)).map(({ nft }) => nft.id);
