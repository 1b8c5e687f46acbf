import { EvmProvider } from "~/chains/evm/nodes/provider";
import { ChainNotSupportSwap } from "../errors";
import { logoOf } from "../markets/logos";
import { marketOf, rate } from "../markets/market";
import { ProviderChainSupport, UniswapChainToId } from "./networks";
import { tradeByPools } from "./pools";

export const V3_SWAP_ROUTER_ADDRESS = "0x68b3465833fb72A70ecDF485E0e4C7bD8665Fc45";

/** Where the router stands on the chains that have it at another address. */
const routers: Record<number, string | undefined> = {
  56: "0xB971eF87ede563556b2ED4b1C0b0019111Dd85d2",
  8453: "0x2626664c2603336E57B271c5C0b26F421741e481",
  42220: "0x5615CDAb10dc425a742d643d949a7F474C01abc4",
  43114: "0xbb00FF08d01D300023C629E8fFfFcb65A5a578cE",
};

const QUOTER = "0x61fFE014bA17989E743c5F6cB21bF9697530B21e";
const quoters: Record<number, string | undefined> = {
  56: "0x78D78E420Da98ad378D7799bE8f4AF69033EB077",
  8453: "0x3d4e44Eb1374240CE5F1B871ab261CD16335B76a",
  42220: "0x82825d0554fA07f7FC52Ab63c961F330fdEFa8E8",
  43114: "0xbe0F5544EC67e9B3b2D979aaA43f18Fd87E6257F",
};

/** Uniswap's own pools. The markets in use know them as well. */
export const uniswap = {
  V3_SWAP_ROUTER_ADDRESS,

  ...marketOf(
    "uniswap",
    async (chainName, from, to, amountIn, { userAddress, slippage, fromToken, toToken }) => {
      const chainId = UniswapChainToId[chainName];
      const node = ProviderChainSupport[chainName];
      if (!chainId || !node) throw new ChainNotSupportSwap();
      const client = await new EvmProvider(chainId, node).client();
      const router = routers[chainId] ?? V3_SWAP_ROUTER_ADDRESS;
      const exchange = { quoter: quoters[chainId] ?? QUOTER, router, fees: [100, 500, 3000, 10_000] };
      const found = await tradeByPools(client, exchange, { chainId, from, to, amountIn, userAddress, slippage });
      return {
        ...found,
        tokenApprovalAddress: router,
        ...rate(found.amountReturned, toToken.decimals, amountIn, fromToken.decimals),
        logo: logoOf("uniswap"),
      };
    },
    ChainNotSupportSwap,
  ),
};
