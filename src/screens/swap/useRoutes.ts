import { useCallback, useEffect, useRef, useState } from "react";
import type { MarketType } from "~/chains/catalogue/swapMarkets";
import { useScreenFocused } from "~/components/useScreenFocused";
import { AddressZero, getCheckSumAddress } from "~/core/evmAddress";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { useProvider } from "~/features/contractCalls/chainHooks";
import { useReading } from "~/features/contractCalls/useReading";
import { AggregatorSwap } from "~/features/swap/aggregator";
import { DEFAULT_FEE_AMOUNT } from "~/features/swap/makersFee";
import { MapChainIdToNameChain } from "~/features/swap/networks";
import { isKnownRoute } from "~/features/swap/routeContracts";
import { canSimulate } from "~/features/swap/simulateSwap";
import type { SwapQuote } from "~/features/swap/types";
import { appState } from "~/platform/appState";
import { VYNController } from "~/wallet/controller";
import { isCoin, unitsOf } from "./formRules";
import { type Ask, keepQuotes, type Offers } from "./refreshQuotes";

/** In milliseconds: the first rate waits until the screen has opened. */
const OPENING = 2000;
const QUIET = { typing: 300, choosing: 200 };

interface Wish {
  chainId: number;
  wallet: string;
  from?: TokenListToken;
  to?: TokenListToken;
  amount: string;
  slippage: number;
  isProtected: boolean;
}

/** The markets' routes for the current form. */
export function useRoutes({ from, to, amount, isProtected, ...rest }: Wish) {
  const { chainId } = rest;
  const provider = useProvider(chainId);
  const isReady = provider !== undefined;
  const units = from && unitsOf(amount, from)?.toString();
  const question: Question | undefined =
    isReady && from && to && units ? { ...rest, from: sideOf(from), to: sideOf(to), amount: units } : undefined;
  const text = question && JSON.stringify(question);

  const [offers, setOffers] = useState<Offers>();
  const [quotes] = useState(() => keepQuotes(askMarkets, setOffers));
  const [choice, setChoice] = useState<{ question?: string; type: MarketType }>();

  const last = useRef({ units, hasAsked: false });
  useEffect(() => {
    const { hasAsked, units: before } = last.current;
    last.current = { units, hasAsked: hasAsked || text !== undefined };
    const isTyped = units !== before;
    quotes.want(text, isTyped ? QUIET.typing : hasAsked ? QUIET.choosing : OPENING);
  }, [quotes, text, units]);
  const isSeen = useScreenFocused();
  useEffect(() => quotes.setSeen(isSeen), [quotes, isSeen]);
  useEffect(() => {
    const stop = appState.listen((state) => state === "active" && quotes.wake());
    return () => {
      stop();
      quotes.stop();
    };
  }, [quotes]);

  const mine = offers && offers.question === text ? offers : undefined;
  const askNode = () => {
    const service = VYNController.getWalletController();
    return service && canSimulate(service, chainId, isProtected);
  };
  const isSimulable = useReading({
    what: `${chainId} ${isProtected}`,
    first: false,
    read: askNode,
    reason: `${provider?.url} ${mine?.since}`,
  });
  // Without a simulation the call of an unknown contract is not safe.
  const routes = (mine?.routes ?? []).filter((route) => isSimulable || isKnownRoute(route));
  const [best] = routes;
  const chosen = choice?.question === text ? (routes.find(({ type }) => type === choice?.type) ?? best) : best;
  return {
    routes,
    chosen,
    choose: useCallback(({ type }: SwapQuote) => setChoice({ question: text, type }), [text]),
    isLoading: text !== undefined && (mine?.isLoading ?? true),
    /** When the shown routes were asked for. */
    since: mine?.since,
    setHeld: quotes.setHeld,
  };
}

/** All that an answer depends on. It is passed as text, so that equal questions compare equal. */
interface Question {
  chainId: number;
  wallet: string;
  from: { address: string; decimals: number };
  to: { address: string; decimals: number };
  /** In base units; "0" asks for the rate alone. */
  amount: string;
  slippage: number;
}

const sideOf = (token: TokenListToken) => ({
  address: isCoin(token) ? AddressZero : getCheckSumAddress(token.address),
  decimals: token.decimals,
});

const askMarkets: Ask = async (text, signal, onRoutes) => {
  const { chainId, wallet, from, to, amount, slippage }: Question = JSON.parse(text);
  const service = VYNController.getWalletController();
  const provider = service?.providers[chainId];
  const chainName = MapChainIdToNameChain[chainId];
  if (!service || !provider || !chainName) return [];
  const hasAmount = amount !== "0";
  return AggregatorSwap.getRoutes(
    chainName,
    from.address,
    to.address,
    hasAmount ? amount : String(10n ** BigInt(from.decimals)),
    {
      userAddress: wallet,
      slippage: String(slippage),
      amountOut: "0",
      feeAmount: String(DEFAULT_FEE_AMOUNT),
      signal,
      onRoutes,
      fromToken: from,
      toToken: to,
      type: hasAmount ? "swap" : "quote",
      client: await provider.uncheckedClient(),
      readGasPrice: () => service.getFeeChain(chainId),
    },
  );
};
