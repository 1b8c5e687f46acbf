import { byChainId, chains } from "~/chains/catalogue/all";
import type { Chain } from "~/chains/catalogue/chain";
import { swapMarkets } from "~/chains/catalogue/swapMarkets";
import { ChainId } from "~/core/chainIds";
import { MAINNET_SUPPORTED_CHAIN_IDS } from "./swapChains";

// The markets know the chains by names of their own, the app by the `swapName` of their records. zkSync has one as well.
type ByName<Entry> = Readonly<Record<string, Entry | undefined>>;

export const MapChainIdToNameChain: Readonly<Partial<Record<number, string>>> = byChainId(({ swapName }) => swapName);

export const ZeroXChainToId: ByName<string> = swapMarkets["0x"].chains;
export const OneInchChainToId: ByName<number> = swapMarkets["1inch"].chains;
export const KyberChainToId: ByName<string> = swapMarkets.kyber.chains;
export const ParaSwapChainToId: ByName<number> = swapMarkets.paraswap.chains;
export const ChaingeFinanceChainId: ByName<string> = swapMarkets["chainge-finance"].chains;

const byName = <Entry>(read: (chain: Chain) => Entry): ByName<Entry> =>
  Object.fromEntries(
    chains.flatMap((chain) =>
      chain.swapName && MAINNET_SUPPORTED_CHAIN_IDS.includes(chain.id) ? [[chain.swapName, read(chain)]] : [],
    ),
  );

/** The market data's id of the chain's coin, with which those of its tokens begin. */
export const CoinTypeByChain = byName(({ id, mainet }) => `c${id === ChainId.BASE ? id : mainet?.coin_type}`);

export const ChainPreventMEV = byName(({ privateNode = "" }) => privateNode);
