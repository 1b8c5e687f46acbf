import { encodeFunctionData, type Hex, parseAbi, parseEther, parseUnits, toHex } from "viem";
import { chains } from "~/chains/catalogue/all";
import { WRAPPED_NATIVE_BY_CHAIN_ID } from "~/chains/catalogue/coins";
import { toNetworkId } from "~/chains/catalogue/networkIds";
import { SANDBOX_CONTRACTS } from "~/platform/config/sandbox";
// @ts-expect-error Not a public export of the package, but the only place with the contract's creation code.
import { multicall3Bytecode } from "../node_modules/viem/_esm/constants/contracts.js";
import { type Collection, collectionsOf } from "./collectibles";
import code from "./contracts/code.json";
import { routers } from "./markets";
import { namePlaces, nameSandy } from "./names";
import { type Call, type Node, startNode, until } from "./node";
import { type Token, tokensOf } from "./tokens";

const MULTICALL = "0xcA11bde05977b3631167028862bE2a173976CA11";
const BANK = "0x4800000000000000000000000000000000000099";
const MINT_PIECES = "function mint(address to, uint256 id, uint256 count)";
/** The two prediction games, where the app's builds look for them. */
const GAMES = [
  { chainId: 56, address: SANDBOX_CONTRACTS.PIVORA_CONTRACT, code: code.CoinGame },
  { chainId: 56, address: SANDBOX_CONTRACTS.PIVORA_VUZ_CONTRACT, code: code.TokenGame },
] as const;
const abi = parseAbi([
  "function open(string name, string symbol, uint8 decimals)",
  "function mint(address to, uint256 value)",
]);
const pieces = parseAbi(["function open(string name, string symbol, string before, string behind)", MINT_PIECES]);
const editions = parseAbi(["function open(string uri)", MINT_PIECES]);

/** Tether's contract on Ethereum is one of a kind. */
const CAREFUL = "0xdac17f958d2ee523a2206206994597c13d831ec7";

function codeOf({ chainId, address }: Token) {
  const place = address.toLowerCase();
  if (place === CAREFUL) return code.CarefulToken;
  return place === WRAPPED_NATIVE_BY_CHAIN_ID[chainId]?.address.toLowerCase() ? code.WrappedCoin : code.Token;
}

export type Chain = Awaited<ReturnType<typeof startChain>>;

const openCollection = ({ standard, name, symbol, uri }: Collection) =>
  standard === "ERC721"
    ? encodeFunctionData({ abi: pieces, functionName: "open", args: [name, symbol, ...uri] })
    : encodeFunctionData({ abi: editions, functionName: "open", args: [uri.join("")] });

/** A chain with the contracts that a wallet expects to find, and a bank that gives new accounts something to start with. */
export async function startChain(chainId: number) {
  const node = await startNode(toNetworkId(chainId));
  try {
    return await furnish(node, chainId);
  } catch (error) {
    node.stop();
    throw error;
  }
}

async function furnish(node: Node, chainId: number) {
  const tokens = tokensOf(chainId);
  const names = namePlaces[chainId] ?? [];
  const collections = collectionsOf(chainId);
  const games = GAMES.filter((game) => game.chainId === chainId);
  let payments = 0;
  const fromBank = (to: Hex, data: Hex = "0x", value = 0n, gas = 300_000): Call => {
    const nonce = toHex(payments++);
    return ["eth_sendTransaction", { from: BANK, to, data, value: toHex(value), gas: toHex(gas), nonce }];
  };
  let given = 0n;
  /** A piece that nobody else has, or some of an edition. */
  const give = (to: Hex, { address, standard, gift = 0 }: Collection) => {
    const id = standard === "ERC721" ? ++given : 1n;
    return fromBank(address, encodeFunctionData({ abi: editions, functionName: "mint", args: [to, id, BigInt(gift)] }));
  };

  // Without a receiver, a call runs the creation code and answers the contract's own code.
  const [multicall] = await node.ask(["eth_call", { data: multicall3Bytecode }]);
  await node.ask(
    ["anvil_setCode", chains.find(({ id }) => id === chainId)?.multicall ?? MULTICALL, multicall],
    ["anvil_impersonateAccount", BANK],
    ["anvil_setBalance", BANK, toHex(parseEther("1000000000"))],
    ...tokens.map((token): Call => ["anvil_setCode", token.address, codeOf(token)]),
    ...routers.flatMap((router): Call[] => [
      ["anvil_setCode", router, code.Exchange],
      ["anvil_setBalance", router, toHex(parseEther("1000000000"))],
    ]),
    ...names.map((address): Call => ["anvil_setCode", address, code.Names]),
    ["anvil_setCode", SANDBOX_CONTRACTS.REFERRAL_CLAIM_BSC, code.Rewards],
    ...games.flatMap((game): Call[] => [
      ["anvil_setCode", game.address, game.code],
      ["anvil_setBalance", game.address, toHex(parseEther("1000000"))],
    ]),
    ...collections.map(({ address, standard }): Call => {
      return ["anvil_setCode", address, standard === "ERC721" ? code.Collectible : code.Edition];
    }),
  );
  const send = async (calls: Call[]) => {
    if (!calls.length) return;
    const [, last] = calls.at(-1) as [string, { nonce: Hex }];
    const areMined = async () => {
      const [count] = await node.ask(["eth_getTransactionCount", BANK, "latest"]);
      return Number(count) > Number(last.nonce);
    };
    // A busy node loses some now and then, and all later gifts would wait behind the gap. What it still has, it refuses.
    let refusal: unknown;
    for (let tries = 6; ; tries--) {
      await node.ask(...calls).catch((error) => {
        refusal ??= error;
      });
      try {
        return await until(areMined);
      } catch (late) {
        if (!tries) throw refusal ?? late;
      }
    }
  };
  await send([
    ...tokens.map(({ address, name, symbol, decimals }) =>
      fromBank(address, encodeFunctionData({ abi, functionName: "open", args: [name, symbol, decimals] })),
    ),
    ...names.slice(-1).map((address) => fromBank(address, nameSandy(chainId))),
    ...collections.map((collection) => fromBank(collection.address, openCollection(collection), 0n, 3_000_000)),
    ...games.map(({ address }) => fromBank(address as Hex, encodeFunctionData({ abi: parseAbi(["function open()"]) }))),
  ]);

  /** Paid like anything else, so that the account's history shows it too. */
  async function payWelcome(account: Hex) {
    const reads = ["eth_getTransactionCount", "eth_getBalance", "eth_getCode"];
    const traces = await node.ask(...reads.map((method): Call => [method, account, "latest"]));
    if (traces.some((trace) => Number(trace) > 0)) return;
    await send([
      fromBank(account, "0x", parseEther("10")),
      ...tokens
        .filter(({ isSold }) => !isSold)
        .map(({ address, decimals }) =>
          fromBank(
            address,
            encodeFunctionData({ abi, functionName: "mint", args: [account, parseUnits("1000", decimals)] }),
          ),
        ),
      ...collections.filter(({ gift }) => gift).map((collection) => give(account, collection)),
    ]);
  }

  const welcomed = new Map<string, Promise<void>>();
  return {
    ...node,
    /** Coins that somebody has bought, in whole ones. */
    sell: (account: Hex, amount: number) => send([fromBank(account, "0x", parseEther(String(amount)))]),
    /** Base units of a token, from nowhere. */
    grant: (account: Hex, token: Hex, units: bigint) =>
      send([fromBank(token, encodeFunctionData({ abi, functionName: "mint", args: [account, units] }))]),
    /** Ten coins, a thousand of each token and a few NFTs for an account that nobody has seen before. */
    welcome(account: Hex) {
      const name = account.toLowerCase();
      const welcome = welcomed.get(name) ?? payWelcome(account);
      welcomed.set(name, welcome);
      return welcome;
    },
  };
}
