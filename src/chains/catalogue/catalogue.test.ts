/*
 * Checks the chain catalogue as data: addresses, ids and node urls of the lists, and whether the
 * lists agree with the chain files they are drawn from. It then tries the lookups built on them,
 * for price ids, hidden chains, network ids, native coins and pickers. The last test loads the
 * lists again with some settings empty and measures them against those imported at the top, which
 * come from the full settings.
 */
import { readdirSync } from "node:fs";
import { getAddress } from "viem";
import { afterEach, describe, expect, test, vi } from "vitest";
import { checkIsSolanaTokenAddress, checkIsTronAddress } from "~/core/addresses";
import { ChainId, NonEVMChainId } from "~/core/chainIds";
import { chains as all } from "./all";
import type { Chain } from "./chain";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "./chainLists";
import { VYN_TOKEN_BY_CHAIN_ID, WRAPPED_NATIVE_BY_CHAIN_ID } from "./coins";
import { ChainsMainetSupport, ChainsTestnetSupport, MapChainMainet } from "./dormant/providers";
import { WhiteListContractMainet, WhiteListContractTestnet } from "./dormant/tokens";
import { getDisabledChainIds, getTokenAddress, isNativeToken, mapChainIdsToConfigs } from "./lookups";
import { fromNetworkId, toNetworkId } from "./networkIds";
import { getCoinIdOrTokenId, nativeCoinId } from "./priceIds";
import { SMART_CONTRACTS_MAINET, SMART_CONTRACTS_TESTNET } from "./tokens";

const chains = [...CHAINS_SUPPORT_MAINET, ...CHAINS_SUPPORT_TESTNET];
/**
 * An unknown chain gives an empty text, which the lookup of hidden chains has to put up with.
 */
const rpcUrlOf = (id: number) => chains.find(({ chainId }) => chainId === id)?.rpcUrl ?? "";

test("contract addresses are whole: a mistyped one would send money to nobody", () => {
  for (const { address, chainId } of [
    ...Object.values(WRAPPED_NATIVE_BY_CHAIN_ID),
    ...Object.values(VYN_TOKEN_BY_CHAIN_ID),
  ]) {
    // `getAddress` returns the checksummed spelling, where the case of the letters depends on the
    // whole address, so a wrong digit or letter shows up as a difference. The ids that are not
    // positive in these two tables must hold Solana addresses.
    if (chainId > 0) expect(address).toBe(getAddress(address));
    else expect(checkIsSolanaTokenAddress(address)).toBe(true);
  }
  for (const { id, address, chainId } of [...SMART_CONTRACTS_MAINET, ...SMART_CONTRACTS_TESTNET]) {
    // An EVM token's id carries the checksummed address even if the token lists it in lower case;
    // other addresses go in unchanged.
    expect(id).toBe(`${chainId}_${chainId > 0 ? getAddress(address) : address}`);
    if (chainId === NonEVMChainId.SOL) expect(checkIsSolanaTokenAddress(address)).toBe(true);
    if (chainId === NonEVMChainId.TRON) expect(checkIsTronAddress(address)).toBe(true);
  }
});

test("no two chains of a network share a node, and no two tokens an id", () => {
  // The nodes are compared within one network at a time, but token ids across both, since a set
  // shrinks with every repetition.
  for (const names of [
    CHAINS_SUPPORT_MAINET.map(({ rpcUrl }) => rpcUrl),
    CHAINS_SUPPORT_TESTNET.map(({ rpcUrl }) => rpcUrl),
    [...SMART_CONTRACTS_MAINET, ...SMART_CONTRACTS_TESTNET].map(({ id }) => id),
    [...WhiteListContractMainet, ...WhiteListContractTestnet].map(({ id }) => id),
  ])
    expect(new Set(names).size).toBe(names.length);
});

test("whatever a chain's file says of it is on the lists beside it", () => {
  // Read from the folder when the test runs, so a chain file that was not added to `all` makes the
  // counts differ.
  const files = readdirSync(new URL("chains", import.meta.url)).map((file) => file.replace(".ts", ""));
  const namesOf = (list: readonly { name: string }[]) => list.map(({ name }) => name).sort();
  // Sorts numbers as text, which does no harm because both sides are sorted the same way. `map`
  // has made a new array, so the lists themselves keep their order.
  const idsOf = (list: readonly { chainId: number }[]) => list.map(({ chainId }) => chainId).sort();
  const chainsWith = (...fields: (keyof Chain)[]) =>
    all.filter((chain) => fields.every((field) => chain[field])).map(({ id }) => ({ chainId: id }));
  expect(all).toHaveLength(files.length);
  expect(idsOf(CHAINS_SUPPORT_MAINET)).toEqual(idsOf(chainsWith("mainet")));
  expect(idsOf(CHAINS_SUPPORT_TESTNET)).toEqual(idsOf(chainsWith("testnet")));

  // Tokens of a chain that is on neither network are not expected on the lists.
  const tokens = all.flatMap(({ mainet, testnet, tokens = [] }) => (mainet || testnet ? tokens : []));
  expect(namesOf([...SMART_CONTRACTS_MAINET, ...SMART_CONTRACTS_TESTNET])).toEqual(namesOf(tokens));
});

describe("price ids", () => {
  const priceId = (token: Parameters<typeof getCoinIdOrTokenId>[0], chainId: number) => {
    const chain = chains.find((one) => one.chainId === chainId);
    return chain && getCoinIdOrTokenId(token, chain);
  };

  // A coin's id is "c" and a number; a token's adds "_t" and an address. Test USDT on Rinkeby thus
  // gets an id under c60 with the real token's address, while test BTC is simply c0.
  test.each([
    [
      "USDC on zkSync, by its address as listed",
      ChainId.ZKSYNC,
      "USDC",
      "c804_t0x3355df6d4c9c3035724fd0e3914de96a5a83aaf4",
    ],
    [
      "USDbC on Base, under the chain's own id",
      ChainId.BASE,
      "USDbC",
      "c8453_t0xd9aAEc86B65D86f6A7B5B1b0c42FFA531710b6CA",
    ],
    ["test USDT, at the real one's price", ChainId.RINKEBY, "USDT", "c60_t0xdac17f958d2ee523a2206206994597c13d831ec7"],
    ["test BTC, as the coin", ChainId.BSCTESTNET, "BTC", "c0"],
    ["test ETH, as the coin", ChainId.BSCTESTNET, "ETH", "c60"],
  ])("%s", (_name, chainId, symbol, id) => {
    const token = [...SMART_CONTRACTS_MAINET, ...SMART_CONTRACTS_TESTNET].find(
      (one) => one.chainId === chainId && one.symbol === symbol,
    );
    // A token missing from the lists gives undefined here, which fails the comparison instead of
    // passing unnoticed.
    expect(token && priceId(token, chainId)?.value).toBe(id);
  });

  test("a stranger's token that calls itself BTC is not worth a bitcoin", () => {
    // An address that stands for an unlisted token. The symbol alone must not lead to c0, so the
    // id is built from the chain and this address.
    const address = "0x00000000000000000000000000000000000000b7";
    expect(priceId({ symbol: "BTC", address }, ChainId.BSCMAINNET)).toEqual({
      type: "token",
      value: `c9006_t${address}`,
    });
  });

  test("the VYN chain's coin has the maker's token's price, every other coin its own", () => {
    const vyn = VYN_TOKEN_BY_CHAIN_ID[ChainId.BSCMAINNET]?.address;
    // Comparing whole arrays also proves that exactly one chain has this type.
    expect(chains.filter(({ type }) => type === "vyn-chain").map(nativeCoinId)).toEqual([`c9006_t${vyn}`]);
    expect(ChainsMainetSupport.find(({ chainId }) => chainId === ChainId.ARBITRUM)?.coin_type).toBe("c9001");
  });
});

test("a hidden chain is recognised by its node's host and path", () => {
  const hidden = [ChainId.ETH, NonEVMChainId.ADA, NonEVMChainId.DOT, ChainId.BASE, ChainId.ETH].map(rpcUrlOf);
  // Ethereum was passed twice but is answered once, and Tron's url matches despite the added query
  // and fragment. Texts that are no url are passed over without an error.
  expect(getDisabledChainIds([...hidden, `${rpcUrlOf(NonEVMChainId.TRON)}?key=1#x`, "no url", ""])).toEqual([
    1, -3, -4, -1,
  ]);
});

test("Blast signs under its network's id and is stored under ours", () => {
  expect([toNetworkId(ChainId.BLAST), toNetworkId(56)]).toEqual([81457, 56]);
  // The way back is no mere pass-through: 56 stays 56, but 238 gives undefined.
  expect([fromNetworkId(81457), fromNetworkId(56), fromNetworkId(238)]).toEqual([ChainId.BLAST, 56, undefined]);
});

// An empty address counts even without a chain. A name needs a chain that it fits: "eth" fails
// without one and on chain 7, and "bnb" fails on Ethereum.
test.each([
  ["", undefined, true],
  ["ETH-Abitrum", ChainId.BASE, true],
  ["bnb", ChainId.ETH, false],
  ["eth", undefined, false],
  ["eth", 7, false],
])("%j on chain %s stands for the native coin: %s", (address, chainId, answer) => {
  expect(isNativeToken(address, chainId)).toBe(answer);
});

test("letter case counts for Solana's and Tron's addresses only", () => {
  // The position, negated, serves as the chain id: 0, -1 and -2. Only the first address is put in
  // lower case.
  expect(["0xAB", "TAb", "SoL"].map((address, at) => getTokenAddress(address, -at))).toEqual(["0xab", "TAb", "SoL"]);
});

test("pickers show the chains that have a config, in the order asked", () => {
  const configs = mapChainIdsToConfigs([NonEVMChainId.SOL, NonEVMChainId.DOT, ChainId.BASE, ChainId.BSCMAINNET]);
  // Polkadot has no config and drops out, which makes Base the second entry below; its 0x2105 is
  // 8453 in hex.
  expect(configs.map(({ shortName }) => shortName)).toEqual(["SOL", "Base", "BNB"]);
  expect(configs[1]?.providerParams[0]?.chainId).toBe("0x2105");
  expect(configs[2]?.nftStandard?.ERC721).toBe("BEP721");
});

test("the network providers know some test networks under the main network, too", () => {
  expect(ChainsTestnetSupport.map(({ chainId }) => chainId)).toEqual([3, 5, 4, 97, 137, -2, -1]);
  expect([MapChainMainet[97]?.symbol, MapChainMainet[NonEVMChainId.DOT]]).toEqual(["BNB", undefined]);
});

describe("a build that lacks settings", () => {
  // Both are needed: the settings come back, and the modules loaded with empty ones are dropped.
  afterEach(() => {
    vi.unstubAllEnvs();
    vi.resetModules();
  });

  test("leaves out what they stand for", async () => {
    for (const name of [
      "POLYGON_CHAIN",
      "ROPSTEN_CHAIN",
      "GOERLI_CHAIN",
      "VYN_TOKEN_BSC",
      "VUZ_TOKEN_BSC",
      "VIZEDOD_API",
    ])
      vi.stubEnv(`EXPO_PUBLIC_${name}`, "");
    // The modules were already loaded by the imports above. Without this the dynamic imports would
    // return those same copies, and the empty settings would have no effect.
    vi.resetModules();
    const [lists, tokens, secondTokens, { gasPriceUri }] = await Promise.all([
      import("./chainLists"),
      import("./tokens"),
      import("./dormant/tokens"),
      import("./dormant/gasPriceUri"),
    ]);
    expect(lists.CHAINS_SUPPORT_TESTNET.map(({ rpcUrl }) => rpcUrl)).not.toContain("");
    // The list on the right was built before the settings were emptied, so the difference counts
    // what was left out.
    expect(lists.CHAINS_SUPPORT_TESTNET).toHaveLength(CHAINS_SUPPORT_TESTNET.length - 3);
    for (const ids of [lists.MAIN_EVM_CHAIN_IDS, lists.PAGE_CHAIN_IDS, lists.NFT_CHAIN_IDS.mainet.found])
      expect(ids).not.toContain(ChainId.MATIC);
    expect(tokens.SMART_CONTRACTS_MAINET).toHaveLength(SMART_CONTRACTS_MAINET.length - 1);
    expect(secondTokens.WhiteListContractMainet).toHaveLength(WhiteListContractMainet.length - 2);
    expect(gasPriceUri).toEqual({});
  });
});
