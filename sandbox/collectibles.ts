import { sandboxService } from "~/platform/config/sandbox";

export interface Collection {
  chainId: number;
  address: `0x${string}`;
  standard: "ERC721" | "ERC1155";
  name: string;
  symbol: string;
  /** What stands before and behind a piece's number in the address of its description. */
  uri: [before: string, behind: string];
  /** How many of it a new account finds in its pocket. */
  gift?: number;
  /** The list service has never heard of it: somebody has to bring it in by hand. */
  isUnlisted?: boolean;
}

/** A description that stands on the chain itself, picture and all. */
const written = [
  `data:application/json;utf8,{"description":"Drawn by the chain itself: no host can take it down.","image":"data:image/svg+xml;utf8,${"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 400 400'><rect width='400' height='400' fill='%230f4c5c'/><path d='M0 260q50-50 100 0t100 0 100 0 100 0v140H0z' fill='%235fa8d3'/><path d='M0 310q50-50 100 0t100 0 100 0 100 0v90H0z' fill='%23cae9ff'/><text x='200' y='170' font-size='110' font-family='sans-serif' text-anchor='middle' fill='white'>"}`,
  `</text></svg>","name":"Tide Mark"}`,
] satisfies [string, string];

export const collections: Collection[] = [
  {
    chainId: 1,
    address: "0x0100000000000000000000000000000000000721",
    standard: "ERC721",
    name: "Sand Castles",
    symbol: "CASTLE",
    uri: ["ipfs://castles/", ".json"],
    gift: 1,
  },
  {
    chainId: 1,
    address: "0x0100000000000000000000000000000000001155",
    standard: "ERC1155",
    name: "Beach Passes",
    symbol: "PASS",
    uri: [`${sandboxService("gallery/")}passes/{id}`, ".json"],
    gift: 5,
  },
  {
    chainId: 1,
    address: "0x0100000000000000000000000000000000000722",
    standard: "ERC721",
    name: "Bottle Post",
    symbol: "BOTTLE",
    uri: [`${sandboxService("gallery/")}bottles/`, ".json"],
    isUnlisted: true,
  },
  {
    chainId: 56,
    address: "0x5600000000000000000000000000000000000721",
    standard: "ERC721",
    name: "Tide Marks",
    symbol: "TIDE",
    uri: written,
    gift: 1,
  },
];

export const collectionsOf = (chainId: number) => collections.filter((row) => row.chainId === chainId);
