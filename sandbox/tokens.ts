import { WhiteListContractMainet } from "~/chains/catalogue/tokens";

export interface Token {
  chainId: number;
  address: `0x${string}`;
  name: string;
  symbol: string;
  decimals: number;
  /** The explorer does not know its decimals. */
  isObscure?: boolean;
}

/** Tokens that the app does not know by itself: somebody can add them by their address. */
const others: Token[] = [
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

/** Every token of a simulated chain. The app's default tokens stand where the real ones do. */
export const tokensOf = (chainId: number): Token[] => [
  ...WhiteListContractMainet.filter((row) => row.chainId === chainId).map(({ address, name, symbol, decimal }) => ({
    chainId,
    address: address as Token["address"],
    name,
    symbol,
    decimals: decimal,
  })),
  ...others.filter((row) => row.chainId === chainId),
];
