import { WRAPPED_NATIVE_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { SMART_CONTRACTS_MAINET, SMART_CONTRACTS_TESTNET } from "~/chains/catalogue/tokens";
import { defaultTokenListByChainId } from "~/data/tokens/pickerLists";
import { MAINNET_SUPPORTED_CHAIN_IDS } from "~/features/swap/swapChains";
import { SANDBOX_CONTRACTS } from "~/platform/config/sandbox";
import { dollars } from "./prices";

export interface Token {
  chainId: number;
  address: `0x${string}`;
  name: string;
  symbol: string;
  decimals: number;
  /** The explorer does not know its decimals. */
  isObscure?: boolean;
  /** Nobody gets it as a gift: whoever wants some swaps for it. */
  isSold?: boolean;
}

/** Tokens that the app does not list by itself: the price game's, and some that somebody can add by their address. */
const others: Token[] = [
  {
    chainId: 56,
    address: SANDBOX_CONTRACTS.VUZ_TOKEN_BSC as Token["address"],
    name: "VUZ Coin",
    symbol: "VUZ",
    decimals: 18,
  },
  {
    chainId: 1,
    address: "0x0100000000000000000000000000000000000001",
    name: "Concert Ticket",
    symbol: "TICKET",
    decimals: 0,
  },
  {
    chainId: 1,
    address: "0x0100000000000000000000000000000000000002",
    name: "Sand Dollar",
    symbol: "SAND",
    decimals: 18,
    isObscure: true,
  },
];

const given: Token[] = [
  ...[...SMART_CONTRACTS_MAINET, ...SMART_CONTRACTS_TESTNET].map(
    ({ chainId, address, name, symbol, decimal = 18 }) => ({
      chainId,
      name,
      symbol,
      decimals: decimal,
      address: address as Token["address"],
    }),
  ),
  ...others,
];

const keyOf = ({ chainId, address }: Pick<Token, "chainId"> & { address: string }) =>
  `${chainId}_${address.toLowerCase()}`;
const taken = new Set(given.map(keyOf));

/** The tokens of the app's pickers that have a price, each chain's wrapped coin among them. */
const soldTokens: Token[] = MAINNET_SUPPORTED_CHAIN_IDS.flatMap((chainId) =>
  [WRAPPED_NATIVE_BY_CHAIN_ID[chainId], ...(defaultTokenListByChainId[chainId] ?? [])].flatMap((token) => {
    if (!token?.address.startsWith("0x") || !(token.symbol.toUpperCase() in dollars) || taken.has(keyOf(token)))
      return [];
    taken.add(keyOf(token));
    const { name, symbol, decimals } = token;
    return [{ chainId, address: token.address as Token["address"], name, symbol, decimals, isSold: true }];
  }),
);

/** Every token of the simulated chains. The app's default tokens stand where the real ones do. */
export const allTokens = [...given, ...soldTokens];

export const tokensOf = (chainId: number) => allTokens.filter((token) => token.chainId === chainId);
