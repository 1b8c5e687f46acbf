import { isAnswering } from "~/chains/evm/nodes/chooseNode";
import { REACHABLE_TIMEOUT } from "~/chains/evm/nodes/timeouts";
import type { SignedTransaction } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { formatAmountInputNumber, formatBigNumber, toFiat } from "~/core/amounts";
import { checkIsAddress } from "~/core/evmAddress";
import { getNativeTokenDecimals } from "~/core/tokenValue";
import { whileKeyIsUsed } from "~/keys/keyUse";
import { Declined } from "~/payments/feeLimit";
import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { saveLogOnSentry } from "~/services/crashLog";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import { staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";
import { getBalanceContract } from "~/store/contract/actions";
import { saveRecentSwapPair } from "~/store/evmSwap/actions";
import { journal, type Note } from "~/store/journal";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import { VYNController } from "~/wallet/controller";
import { boughtNoteOf, resumeBought, showBought } from "./boughtTokens";
import { protectedNodeFor } from "./protectedNode";
import { AllowanceStands, sendSwap } from "./sendSwap";
import type { SwapInfo, SwapNote, SwapOrder } from "./types";

export enum SwapFailureReason {
  InsufficientFund,
  SlippageError,
  Others,
}

/** In the journal from the confirmation until the swap is over. */
interface OrderNote extends Note, SwapInfo {
  kind: "swap order";
}

/** As the chain decided, or because it was surely not sent. */
interface Ending {
  isDone: boolean;
  /** What the market may still draw, for a swap that has failed: the symbol. */
  stillAllowed?: string;
  /** The only node that may hear of a protected swap does not answer. */
  lacksProtection?: boolean;
}

export interface SwapEnd extends Ending {
  chainId: number;
  wallet: string;
}

/** Where only one swap at a time may be under way. */
const slotOf = ({ chainId, wallet }: { chainId: number; wallet: string }) => `${chainId} ${wallet.toLowerCase()}`;
/** Names a swap, also before it has a hash. */
const keyOf = (swap: SwapInfo) => `${slotOf(swap)} ${swap.at}`;

const orderNoteOf = (swap: SwapInfo): OrderNote => ({ ...swap, kind: "swap order", id: keyOf(swap) });

/** Carries out a swap that a user has confirmed, and follows it until the chain has decided. Never throws. */
export function startSwap(order: SwapOrder): Promise<void> {
  const { chainId, wallet, from, to } = order;
  const event = eventOf(order);
  const swap: SwapInfo = { chainId, wallet, from, to, at: Date.now() };
  const noteOf = ({ hash }: SignedTransaction): SwapNote => ({ ...swap, kind: "swap", id: hash, event });
  return carryOut(swap, async () => {
    staticMixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetInitiated, event);
    const service = VYNController.getWalletController();
    try {
      if (!service) throw new Error("No wallet is connected");
      await journal.keep(orderNoteOf(swap));
      // The key is also needed after the wait between allowance and swap.
      const signed = await whileKeyIsUsed(() => sendSwap(service, order, noteOf));
      return await waitForEnd(service, noteOf(signed));
    } catch (error) {
      trackFailure(event);
      saveLogOnSentry(`swap - ${chainId} - ${error}`);
      await journal.remove(orderNoteOf(swap));
      if (error instanceof Declined) return undefined;
      const stillAllowed = error instanceof AllowanceStands ? from.symbol : undefined;
      const node = protectedNodeFor(order);
      return { isDone: false, stillAllowed, lacksProtection: !!node && !(await isAnswering(node, REACHABLE_TIMEOUT)) };
    }
  });
}

/** Goes on with what was under way when the app ended. */
export async function resumeSwaps() {
  const service = VYNController.getWalletController();
  const swaps = await journal.all<SwapNote>("swap");
  for (const note of swaps) if (service?.providers[note.chainId]) carryOut(note, () => waitForEnd(service, note));

  resumeBought();

  const sent = new Set(swaps.map(keyOf));
  for (const order of await journal.all<OrderNote>("swap order")) {
    if (sent.has(keyOf(order))) continue;
    await carryOut(order, async () => {
      // The app ended before the swap could leave. Perhaps its allowance did.
      await journal.remove(order);
      return failureOf(order);
    });
  }
}

/** The swap that blocks the next one, by slot: a second press, or a second screen, does not pay again. */
const blocking = new Map<string, string>();
/** All swaps that are waited for, also those that do not block any more. */
const followed = new Set<string>();

/** A swap whose end is unknown blocks others no longer than this. */
const MAX_BLOCKING_MS = 60 * 60_000;

/**
 * Does nothing while another swap of the wallet on this chain is under way. `act` sends this one, or only waits for it.
 * It returns nothing when the user has declined: they need no message then.
 */
async function carryOut(swap: SwapInfo, act: () => Promise<Ending | undefined>) {
  const [slot, key] = [slotOf(swap), keyOf(swap)];
  // The device's clock may have been set back.
  const blockingLeft = Math.min(swap.at + MAX_BLOCKING_MS - Date.now(), MAX_BLOCKING_MS);
  const isRecent = blockingLeft > 0;
  if (followed.has(key) || (isRecent && blocking.has(slot))) return;
  followed.add(key);
  if (isRecent) blocking.set(slot, key);
  redraw();
  const release = () => {
    // After an hour the next swap may have taken its place.
    if (blocking.get(slot) === key) blocking.delete(slot);
    redraw();
  };
  const timer = setTimeout(release, blockingLeft);
  const ending = await act().catch((error): Ending => {
    saveLogOnSentry(`swap - ${swap.chainId} - ${error}`);
    return { isDone: false };
  });
  clearTimeout(timer);
  followed.delete(key);
  release();
  // An old success is no news: it is in the history.
  if (ending && (isRecent || !ending.isDone)) report(swap, ending);
}

/** Waits until the chain has decided, for as long as that takes. */
async function waitForEnd(service: IAppWallet, note: SwapNote): Promise<Ending> {
  const { id, chainId, wallet, from, to, event } = note;
  const { status } = await service.waitFor({ hash: id as `0x${string}`, chainId, from: wallet });
  const isDone = status === "successful";
  if (isDone) {
    staticDispatch(saveRecentSwapPair({ from, to }));
    staticMixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetCompleted, { ...event, transactionHash: id });
  } else trackFailure(event);
  staticDispatch(getBalanceChain(chainId));
  if (checkIsAddress(from.address)) staticDispatch(getBalanceContract(chainId, constructKey(chainId, from.address)));
  const bought = isDone && checkIsAddress(to.address) ? [boughtNoteOf(note)] : [];
  // In one step: without the other one, the order would count as never sent.
  await journal.exchange([note, orderNoteOf(note)], ...bought);
  bought.forEach(showBought);
  return isDone ? { isDone } : failureOf(note);
}

/** The allowance of a swap is used up by its success alone. */
const failureOf = ({ from }: SwapInfo): Ending => ({
  isDone: false,
  stillAllowed: checkIsAddress(from.address) ? from.symbol : undefined,
});

const drawers = new Set<() => void>();
const witnesses = new Set<(end: SwapEnd) => boolean>();

const redraw = () => {
  for (const draw of drawers) draw();
};

function report({ chainId, wallet, from, to }: SwapInfo, ending: Ending) {
  const end = { ...ending, chainId, wallet, stillAllowed: ending.stillAllowed?.toUpperCase() };
  const isSeen = [...witnesses].map((tell) => tell(end)).includes(true);
  if (!isSeen) LocalNotifications.swapNotification(end.isDone, from.symbol, to.symbol, end.stillAllowed);
}

function subscribe<Listener>(listeners: Set<Listener>, listener: Listener) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** `draw` is called when `isSwapUnderWay` may have changed. */
export const onSwapsChanged = (draw: () => void) => subscribe(drawers, draw);

/** `tell` returns whether the user sees the end on screen. If nobody does, they get a notification. */
export const onSwapEnd = (tell: (end: SwapEnd) => boolean) => subscribe(witnesses, tell);

export const isSwapUnderWay = (chainId: number, wallet: string) => blocking.has(slotOf({ chainId, wallet }));

const trackFailure = (event: SwapNote["event"]) =>
  staticMixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetFailed, {
    ...event,
    swapFailureReason: SwapFailureReason.Others,
    swapFailureReasonMsg: "",
  });

const eventOf = ({ chainId, route, from, to, amount, expiry, slippage }: SwapOrder) => ({
  chainId,
  from: from.address,
  to: to.address,
  fromSymbol: from.symbol.toUpperCase(),
  toSymbol: to.symbol.toUpperCase(),
  amount: formatAmountInputNumber(amount || "0"),
  amountUsd: toFiat(route.amountInUsd || "0", 1),
  expiry,
  slippage,
  outAmount: formatBigNumber(route.amountReturned, to.decimals),
  // An agreed name: it tells whether a token is paid.
  isWrapOrUnwrap: checkIsAddress(from.address),
  gasFee: formatBigNumber(route.wholeFee, getNativeTokenDecimals(chainId)),
  vynFee: "0",
});
