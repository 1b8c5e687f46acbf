import { type Address, type Hex, namehash, type PublicClient, toHex, zeroAddress } from "viem";
import { normalize } from "viem/ens";
import { fromNetworkId, toNetworkId } from "~/chains/catalogue/networkIds";
import { ChainId } from "~/core/chainIds";
import { record, view } from "~/core/writeAbi";
import type { EvmNode } from "./types";

type Providers = Readonly<Record<number, EvmNode | undefined>>;

// The second name service: a contract on Ethereum lists the registry of each ending such as ".bnb", and its chain.
const ENDINGS = "0x754D6827A57334143eD5fB58C5b1A4aAe4396ba5";
/** Endings with the standard name hash. For the others, the ending's number is part of the hash. */
const PLAIN = ["bnb", "arb", "eth"];

const tldInfo = {
  ...record(
    "",
    "string tld",
    "uint256 identifier",
    "uint256 chainId",
    "string defaultRpc",
    "address registry",
    "address sann",
  ),
  type: "tuple[]",
} as const;
const abi = [
  view("getChainTlds", ["uint256"], "string[]"),
  view("getTldInfo", ["string[]"], tldInfo),
  view("resolver", ["bytes32"], "address"),
  view("addr", ["bytes32"], "address"),
  view("name", ["bytes32"], "string"),
] as const;

/** The address of a name; undefined when neither service knows it. */
export async function findAddress(providers: Providers, typed: string, chainId: number): Promise<string | undefined> {
  const name = normalize(typed);
  const client = await providers[chainId]?.client();
  return (await ensAddress(client, name)) ?? (await otherAddress(providers, name));
}

/** The name of an address. It counts only when the name resolves to the address, since anyone can claim any name. */
export async function findName(providers: Providers, owner: string, chainId: number): Promise<string | undefined> {
  const client = await providers[chainId]?.client();
  return (await ensName(client, owner)) ?? (await otherName(providers, owner, chainId));
}

const hasEns = (client?: PublicClient) => client?.chain?.contracts?.ensUniversalResolver;

const ensAddress = async (client: PublicClient | undefined, name: string) =>
  hasEns(client) ? ((await client?.getEnsAddress({ name })) ?? undefined) : undefined;

async function ensName(client: PublicClient | undefined, owner: string) {
  const name = hasEns(client) && (await client?.getEnsName({ address: owner as Address }));
  // With an invisible character in it, a name can look like another one.
  return name && normalize(name) === name ? name : undefined;
}

/** The registry of an ending, with the client of the chain that it is on. */
async function registryOf(providers: Providers, ending: string) {
  const list = await providers[ChainId.ETH]?.client();
  const infos = await list?.readContract({ address: ENDINGS, abi, functionName: "getTldInfo", args: [[ending]] });
  const info = infos?.find(({ tld }) => tld === ending);
  const client = info && (await providers[fromNetworkId(Number(info.chainId)) ?? -1]?.client());
  return client && { ...info, client };
}

/** Reads from the resolver contract of a name. */
async function ask(registry: { client: PublicClient; registry: Address }, functionName: "addr" | "name", hash: Hex) {
  const args = [hash] as const;
  const { client } = registry;
  const resolver = await client.readContract({ address: registry.registry, abi, functionName: "resolver", args });
  if (resolver === zeroAddress) return undefined;
  const answer = await client.readContract({ address: resolver, abi, functionName, args });
  return answer === zeroAddress ? undefined : answer || undefined;
}

async function otherAddress(providers: Providers, name: string) {
  const ending = name.split(".").at(-1) ?? "";
  if (ending === "eth") return ensAddress(await providers[ChainId.ETH]?.client(), name);
  const registry = await registryOf(providers, ending);
  if (!registry) return undefined;
  const suffix = PLAIN.includes(ending) ? "" : `.[${toHex(registry.identifier, { size: 32 }).slice(2)}]`;
  return ask(registry, "addr", namehash(name + suffix));
}

async function otherName(providers: Providers, owner: string, chainId: number) {
  const list = await providers[ChainId.ETH]?.client();
  const args = [BigInt(toNetworkId(chainId))] as const;
  const endings = await list?.readContract({ address: ENDINGS, abi, functionName: "getChainTlds", args });
  const ending = endings?.find((known) => known !== "eth");
  const registry = ending && (await registryOf(providers, ending));
  const name = registry && (await ask(registry, "name", namehash(`${owner.slice(2).toLowerCase()}.addr.reverse`)));
  const back = name && (await otherAddress(providers, normalize(name)));
  return back && back.toLowerCase() === owner.toLowerCase() ? name : undefined;
}
