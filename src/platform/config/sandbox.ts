// Where a build without settings points: the local sandbox. Plain data without imports, because the sandbox's own
// program reads this file too and serves exactly these addresses.

/** Where the sandbox listens. Two of them can run side by side when each build names its own. */
export const SANDBOX_URL = process.env.EXPO_PUBLIC_SANDBOX_URL || "http://127.0.0.1:4800";

/** An outside service: `sandboxService("app")` is http://127.0.0.1:4800/app. */
export const sandboxService = (path: string) => `${SANDBOX_URL}/${path}`;

/** A dapp's page. Each one has a host of its own, as in the world outside. */
export const sandboxDapp = (name: string) => `http://${name}.localhost:${new URL(SANDBOX_URL).port}/`;

/**
 * The address of a chain's node is also the chain's identity: /rpc/1. A further node of the same chain, or a test network
 * that shares the chain's id, carries a name behind "~": /rpc/1~second, /rpc/-2~devnet. Always one path segment, since
 * the chains with a REST interface append their own paths.
 */
export const sandboxChain = (chainId: number, node = "") => `${SANDBOX_URL}/rpc/${chainId}${node && `~${node}`}`;

/** The same for the chains that are spoken to over a web socket. */
export const sandboxSocketChain = (chainId: number, node = "") => sandboxChain(chainId, node).replace(/^http/, "ws");

/** Made-up addresses, the same in every sandbox. Digits alone have no letter case, so their checksum always holds. */
export const SANDBOX_CONTRACTS = {
  VYN_TOKEN_BSC: "0x5600000000000000000000000000000000000001",
  VYN_TOKEN_BSC_TESTNET: "0x9700000000000000000000000000000000000001",
  VUZ_TOKEN_BSC: "0x5600000000000000000000000000000000000002",
  VUZ_TOKEN_BSC_TESTNET: "0x9700000000000000000000000000000000000002",
  REFERRAL_CLAIM_BSC: "0x5600000000000000000000000000000000000003",
  PIVORA_CONTRACT: "0x5600000000000000000000000000000000000004",
  PIVORA_VUZ_CONTRACT: "0x5600000000000000000000000000000000000005",
  SWAP_FEE_RECEIVER: "0x4800000000000000000000000000000000000001",
  SWAP_SURPLUS_RECEIVER: "0x4800000000000000000000000000000000000002",
};
