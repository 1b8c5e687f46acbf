import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";

/** KyberSwap's older interface serves other chains than the one that the app asks today. */
const kyberNames: Partial<Record<number, string>> = {
  [ChainId.ETH]: "ethereum",
  [ChainId.BSCMAINNET]: "bsc",
  [ChainId.MATIC]: "polygon",
  [ChainId.BASE]: "base",
  [ChainId.AVAXMAINNET]: "avalanche",
  [ChainId.FANTOM]: "fantom",
  [ChainId.CRONOS]: "cronos",
  [ChainId.ARBITRUM]: "arbitrum",
  [ChainId.OPTIMISM]: "optimism",
  [ChainId.BTTC]: "bttc",
  [ChainId.AURORA]: "aurora",
  [ChainId.VELAS]: "velas",
  [ChainId.OASIS]: "oasis",
};

const kyberUrls = (path: string, solana?: string): Readonly<Partial<Record<number, string>>> => ({
  ...Object.fromEntries(
    Object.entries(kyberNames).map(([id, name]) => [id, `${buildConfig.KYBER_AGGREGATOR_API}/${name}/${path}`]),
  ),
  ...(solana && { [NonEVMChainId.SOL]: `${buildConfig.KYBER_AGGREGATOR_API}/solana/${solana}` }),
});

/** Where KyberSwap finds routes and builds transactions, by chain. */
export const routerUri = kyberUrls("route");
export const routerEncodeUri = kyberUrls("api/v1/routes", "route");
export const routerBuildEncodeUri = kyberUrls("api/v1/route/build", "route/encode");

/** The program on Solana that keeps the order books of its markets. */
export const solanaOpenBookAddress = "srmqPvymJeFKQ4zGQed1GFppgkRHL9kaELCbyksJtPX";
