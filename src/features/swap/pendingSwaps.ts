import type { IAppWallet } from "~/chains/evm/wallet";
import { formatAmountInputNumber, formatBigNumber, toFiat } from "~/core/amounts";
import { checkIsAddress } from "~/core/evmAddress";
import { NativeTokenDecimal } from "~/core/tokenValue";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { readTokenMeta, registerToken, showToken } from "~/features/tokens/registerToken";
import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { saveLogOnSentry } from "~/services/crashLog";
import { readState, staticDispatch } from "~/store/access";
import { getBalanceChain } from "~/store/chain/actions";
import { getBalanceContract } from "~/store/contract/actions";
import { smartContractSupport } from "~/store/dashboard/selectors";
import { saveRecentSwapPair } from "~/store/evmSwap/actions";
import { constructKey } from "~/store/reactiveTransaction/constructKey";
import { enableChain } from "~/store/settingAccount/actions";
import { VYNController } from "~/wallet/controller";
import { journal, type Note } from "~/wallet/journal";
import { whileKeyIsUsed } from "~/wallet/keyUse";
import { type SwapOrder, sendSwap } from "./sendSwap";

export enum SwapFailureReason {
  InsufficientFund,
  SlippageError,
  Others,
}

/** A swap that a node may have, in storage until the chain has decided. Its id is the transaction's hash. */
interface SwapNote extends Note {
  kind: "swap";
  chainId: number;
  wallet: string;
  from: TokenListToken;
  to: TokenListToken;
  at: number;
  event: Record<string, unknown>;
}

/** How a swap has ended: by the chain's word, or because it was surely not sent. */
export interface SwapEnd {
  chainId: number;
  wallet: string;
  isDone: boolean;
}

const keyOf = ({ chainId, wallet }: { chainId: number; wallet: string }) => `${chainId} ${wallet.toLowerCase()}`;

/** One for each wallet and chain at most: a second press, or a second screen, does not pay again. */
const running = new Set<string>();
const listeners = new Set<(end?: SwapEnd) => void>();
const tell = (end?: SwapEnd) => {
  for (const listener of listeners) listener(end);
};

export const isSwapUnderWay = (chainId: number, wallet: string) => running.has(keyOf({ chainId, wallet }));

/** Hears of each beginning, and with each end how it has come. */
export function onSwaps(listener: (end?: SwapEnd) => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** After this long nobody waits for the word any more. */
const NEWS = 60 * 60_000;

async function follow(what: { chainId: number; wallet: string; at?: number }, act: () => Promise<boolean>) {
  const { chainId, wallet, at = Date.now() } = what;
  const key = keyOf(what);
  if (running.has(key)) return;
  running.add(key);
  tell();
  const isDone = await act().catch((error) => {
    saveLogOnSentry(`swap - ${chainId} - ${error}`);
    return false;
  });
  running.delete(key);
  tell(Date.now() - at < NEWS ? { chainId, wallet, isDone } : undefined);
}

/** Carries out a swap that a person has confirmed, and follows it until the chain has decided. Never throws. */
export function startSwap(order: SwapOrder): Promise<void> {
  const { chainId, wallet, from, to } = order;
  const event = eventOf(order);
  return follow(order, async () => {
    staticMixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetInitiated, event);
    const service = VYNController.getWalletController();
    const noteOf = ({ hash }: { hash: string }): SwapNote => ({
      ...{ kind: "swap", id: hash, chainId, wallet, from, to },
      ...{ at: Date.now(), event },
    });
    try {
      if (!service) throw new Error("No wallet is connected");
      const sent = await whileKeyIsUsed(() => sendSwap(service, order, noteOf));
      return await settle(service, noteOf(sent));
    } catch (error) {
      trackFailure(event);
      throw error;
    }
  });
}

/** Goes on with what was under way when the app ended. */
export async function resumeSwaps() {
  const service = VYNController.getWalletController();
  for (const note of await journal.all<SwapNote>("swap")) {
    if (service?.providers[note.chainId]) follow(note, () => settle(service, note));
  }
}

/** Waits for as long as it takes. */
async function settle(service: IAppWallet, note: SwapNote): Promise<boolean> {
  const { id, chainId, wallet, from, to, event } = note;
  const { status } = await service.waitFor({ hash: id as `0x${string}`, chainId, from: wallet });
  const isDone = status === "successful";
  if (isDone) {
    staticDispatch(saveRecentSwapPair({ from, to }));
    staticMixpanelTrackEvent(MIXPANEL_EVENTS.SwapAssetCompleted, { ...event, transactionHash: id });
  } else trackFailure(event);
  refresh(service, note, isDone);
  await journal.remove(note);
  return isDone;
}

async function refresh(service: IAppWallet, { chainId, wallet, from, to }: SwapNote, isDone: boolean) {
  staticDispatch(getBalanceChain(chainId));
  if (checkIsAddress(from.address)) staticDispatch(getBalanceContract(chainId, constructKey(chainId, from.address)));
  const chain = service.getChain(chainId);
  if (!isDone || !chain || !checkIsAddress(to.address) || readState().wallet.info?.address !== wallet) return;

  // Whoever has bought something wants to see it.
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
  isWrapOrUnwrap: checkIsAddress(from.address),
  gasFee: formatBigNumber(route.estimatedGas, NativeTokenDecimal[chainId]),
  vynFee: "0",
});
