import type { SignedTransaction } from "~/chains/evm/types";
import type { IAppWallet } from "~/chains/evm/wallet";
import { formatAmountInputNumber, formatBigNumber, toFiat } from "~/core/amounts";
import { checkIsAddress } from "~/core/evmAddress";
import { NativeTokenDecimal } from "~/core/tokenValue";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { readTokenMeta, registerToken, showToken } from "~/features/tokens/registerToken";
import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { saveLogOnSentry } from "~/services/crashLog";
import { LocalNotifications } from "~/services/messaging/localNotifications";
import { readState, staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";
import { getBalanceContract } from "~/store/contract/actions";
import { smartContractSupport } from "~/store/dashboard/selectors";
import { saveRecentSwapPair } from "~/store/evmSwap/actions";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import { enableChain } from "~/store/settingAccount/actions";
import { VYNController } from "~/wallet/controller";
import { Declined } from "~/wallet/feeLimit";
import { journal, type Note } from "~/wallet/journal";
import { whileKeyIsUsed } from "~/wallet/keyUse";
import { AllowanceStands, sendSwap } from "./sendSwap";
import type { SwapOrder } from "./types";

export enum SwapFailureReason {
  InsufficientFund,
  SlippageError,
  Others,
}

interface SwapInfo {
  chainId: number;
  wallet: string;
  from: TokenListToken;
  to: TokenListToken;
  /** When it was confirmed. */
  at: number;
}

/** A swap that a node may have, in storage until the chain has decided. Its id is the transaction's hash. */
interface SwapNote extends Note, SwapInfo {
  kind: "swap";
  event: Record<string, unknown>;
  /** An allowance was made for it alone. */
  hasNewAllowance?: boolean;
}

/** A swap that is confirmed, until it has a note of its own or has failed. Its id is the wallet's and the chain's. */
interface OrderNote extends Note, SwapInfo {
  kind: "swap order";
}

/** How a swap has ended: as the chain decided, or because it was surely not sent. */
export interface SwapEnd {
  chainId: number;
  wallet: string;
  isDone: boolean;
  /** What the market may still draw, for a swap that has failed: the symbol. */
  stillAllowed?: string;
}

const slotOf = ({ chainId, wallet }: { chainId: number; wallet: string }) => `${chainId} ${wallet.toLowerCase()}`;

/** The swap that blocks the next one, for each wallet and chain: a second press, or a second screen, does not pay again. */
const blocking = new Map<string, string>();
/** All swaps that are waited for, also those that do not block any more. */
const followed = new Set<string>();
const listeners = new Set<(end?: SwapEnd) => unknown>();

const redraw = () => {
  for (const listener of listeners) listener();
};

export const isSwapUnderWay = (chainId: number, wallet: string) => blocking.has(slotOf({ chainId, wallet }));

/**
 * Called without an argument when `isSwapUnderWay` may have changed, and with a swap's end. Returns true when the user
 * sees the end on screen; otherwise they get a notification.
 */
export function onSwaps(listener: (end?: SwapEnd) => unknown) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** A swap whose end is unknown blocks others no longer than this. */
const MAX_BLOCKING_MS = 60 * 60_000;

/** `stillAllowed`: it has failed, and the market may still draw what has this symbol. */
type Ending = "done" | "failed" | "declined" | { stillAllowed: string };

/** Does nothing while another swap of the wallet on this chain is under way. `act` sends this one, or only waits for it. */
async function carryOut(swap: SwapInfo, act: () => Promise<Ending>) {
  const slot = slotOf(swap);
  const id = `${slot} ${swap.at}`;
  const isRecent = Date.now() - swap.at < MAX_BLOCKING_MS;
  if (followed.has(id) || (isRecent && blocking.has(slot))) return;
  followed.add(id);
  if (isRecent) blocking.set(slot, id);
  redraw();
  const release = () => {
    // After an hour the next swap may have taken its place.
    if (blocking.get(slot) === id) blocking.delete(slot);
    redraw();
  };
  const timer = setTimeout(release, MAX_BLOCKING_MS);
  const ending = await act().catch((error): Ending => {
    saveLogOnSentry(`swap - ${swap.chainId} - ${error}`);
    return "failed";
  });
  clearTimeout(timer);
  followed.delete(id);
  release();
  // An old success is no news: it is in the history.
  if (isRecent || ending !== "done") report(swap, ending);
}

function report({ chainId, wallet, from, to }: SwapInfo, ending: Ending) {
  if (ending === "declined") return;
  const isDone = ending === "done";
  const stillAllowed = typeof ending === "object" ? ending.stillAllowed.toUpperCase() : undefined;
  const answers = [...listeners].map((listener) => listener({ chainId, wallet, isDone, stillAllowed }));
  if (!answers.includes(true)) LocalNotifications.swapNotification(isDone, from.symbol, to.symbol, stillAllowed);
}

/** Carries out a swap that a user has confirmed, and follows it until the chain has decided. Never throws. */
export function startSwap(order: SwapOrder): Promise<void> {
  const { chainId, wallet, from, to } = order;
  const event = eventOf(order);
  const info: SwapInfo = { chainId, wallet, from, to, at: Date.now() };
  return carryOut(info, async () => {
    staticMixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetInitiated, event);
    const service = VYNController.getWalletController();
    const confirmed: OrderNote = { ...info, kind: "swap order", id: slotOf(order) };
    const noteOf = ({ hash }: SignedTransaction, hasNewAllowance: boolean): SwapNote => ({
      ...info,
      kind: "swap",
      id: hash,
      event,
      hasNewAllowance,
    });
    try {
      if (!service) throw new Error("No wallet is connected");
      await journal.keep(confirmed);
      // The key is also needed after the wait between allowance and swap.
      const sending = whileKeyIsUsed(() => sendSwap(service, order, noteOf));
      return await settle(service, await sending.finally(() => journal.remove(confirmed)));
    } catch (error) {
      trackFailure(event);
      saveLogOnSentry(`swap - ${chainId} - ${error}`);
      if (error instanceof AllowanceStands) return { stillAllowed: error.otherSymbol ?? from.symbol };
      return error instanceof Declined ? "declined" : "failed";
    }
  });
}

/** Goes on with what was under way when the app ended. */
export async function resumeSwaps() {
  const service = VYNController.getWalletController();
  const swaps = await journal.all<SwapNote>("swap");
  for (const note of swaps) if (service?.providers[note.chainId]) carryOut(note, () => settle(service, note));

  for (const order of await journal.all<OrderNote>("swap order")) {
    if (blocking.has(order.id)) continue;
    // It was confirmed, and the app ended before it could leave. Perhaps its allowance did.
    await journal.remove(order);
    const ending = checkIsAddress(order.from.address) ? { stillAllowed: order.from.symbol } : "failed";
    if (!swaps.some((swap) => slotOf(swap) === order.id)) report(order, ending);
  }
}

/** Waits for as long as it takes. */
async function settle(service: IAppWallet, note: SwapNote): Promise<Ending> {
  const { id, chainId, wallet, from, to, event, hasNewAllowance } = note;
  const { status } = await service.waitFor({ hash: id as `0x${string}`, chainId, from: wallet });
  const isDone = status === "successful";
  if (isDone) {
    staticDispatch(saveRecentSwapPair({ from, to }));
    staticMixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetCompleted, { ...event, transactionHash: id });
  } else trackFailure(event);
  refresh(service, note, isDone);
  await journal.remove(note);
  if (isDone) return "done";
  return hasNewAllowance ? { stillAllowed: from.symbol } : "failed";
}

async function refresh(service: IAppWallet, { chainId, wallet, from, to }: SwapNote, isDone: boolean) {
  staticDispatch(getBalanceChain(chainId));
  if (checkIsAddress(from.address)) staticDispatch(getBalanceContract(chainId, constructKey(chainId, from.address)));
  const chain = service.getChain(chainId);
  if (!isDone || !chain || !checkIsAddress(to.address) || readState().wallet.info?.address !== wallet) return;

  // The bought token is shown in the wallet.
  const id = constructKey(chainId, to.address);
  if (smartContractSupport(readState())[id]) staticDispatch(getBalanceContract(chainId, id));
  else {
    const meta = await readTokenMeta(to.address, chain);
    if (!meta) return;
    registerToken({ ...meta, name: to.name, logo: to.logoURI }, chain);
  }
  showToken(id);
  staticDispatch(enableChain(wallet, chain.rpcUrl));
}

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
  gasFee: formatBigNumber(route.wholeFee, NativeTokenDecimal[chainId]),
  vynFee: "0",
});
