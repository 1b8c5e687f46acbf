import { useState } from "react";
import { useSelector } from "react-redux";
import { useRouteData } from "~/components/useRouteData";
import type { TokenListToken } from "~/data/tokens/tokenList";
import { readTypedAmount } from "~/features/send/amountRules";
import { DEFAULT_EXPIRY, DEFAULT_SLIPPAGE } from "~/features/swap/slippage";
import { useTokenList } from "~/features/tokens/tokensOfChain";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { choosePair, firstChain, type OpenedAsset, type Pair, payWith, receive, turnRound } from "./formRules";
import type { SwapSettings } from "./SwapSettings";

const usual: SwapSettings = { slippage: DEFAULT_SLIPPAGE, expiry: DEFAULT_EXPIRY, mev: true };

/** The values of the swap form. */
export function useSwapForm() {
  const data: Partial<OpenedAsset> = useRouteData();
  const [opened, setOpened] = useState(data.chainId === undefined ? undefined : (data as OpenedAsset));
  const [chainId, setChainId] = useState(() => firstChain(opened));
  const { tokenList } = useTokenList(chainId);
  /** Undefined until the user changes the form: until then, lists that arrive later change the initial pair. */
  const [touched, setTouched] = useState<Pair>();
  const [amount, setAmount] = useState("");
  const [settings, setSettings] = useState(usual);
  const wallet = useSelector(mainWalletSelector)?.address ?? "";
  const pair = touched ?? choosePair(chainId, tokenList, opened);

  const type = (typed: string) => {
    const text = readTypedAmount(typed);
    if (text === undefined) return;
    setTouched(pair);
    setAmount(text);
  };
  return {
    chainId,
    wallet,
    amount,
    settings,
    type,
    ...pair,
    turnRound() {
      setTouched(turnRound(pair));
      setAmount("");
    },
    chooseChain(next: number) {
      if (next === chainId) return;
      setOpened(undefined);
      setTouched(undefined);
      setChainId(next);
    },
    chooseFrom: (token: TokenListToken) => setTouched(payWith(pair, token)),
    chooseTo: (token: TokenListToken) => setTouched(receive(pair, token)),
    configure: (changed: Partial<SwapSettings>) => setSettings((now) => ({ ...now, ...changed })),
    /** After a swap. What the user has typed since then stays. */
    clear: (swapped: string) => setAmount((now) => (now === swapped ? "" : now)),
  };
}
