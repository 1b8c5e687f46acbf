import {
  createPublicClient,
  createTestClient,
  type EncodeFunctionDataParameters,
  encodeFunctionData,
  formatEther,
  type Hex,
  http,
  parseEther,
  walletActions,
} from "viem";
import { generatePrivateKey, privateKeyToAddress } from "viem/accounts";
import type { Weather } from "../sandbox/weather";

/** The world outside the app, as only a journey can see and change it. */
export class Chain {
  constructor(
    private readonly sandbox: string,
    private readonly journey: string,
  ) {}

  /** A chain's node itself: it makes no gifts, and it knows no bad weather. */
  node(chainId = 1) {
    return createPublicClient({ transport: http(`${this.sandbox}/control/chain/${chainId}`), pollingInterval: 250 });
  }

  /** In whole coins, as text. */
  async balance(address: Hex, chainId = 1) {
    return formatEther(await this.node(chainId).getBalance({ address }));
  }

  private async ask(chainId: number, method: string, ...params: unknown[]) {
    const body = JSON.stringify({ method, params });
    const answer = await fetch(`${this.sandbox}/control/chain/${chainId}`, { method: "POST", body });
    return (await answer.json()).result;
  }

  /** What an address has of the coin of a chain that is no EVM chain, in base units. */
  async holdings(address: string, chainId: number): Promise<bigint> {
    const held = await this.ask(chainId, "holds", address);
    // Some chains list everything, their coin first.
    const [coin = "0"] = [held].flat();
    return BigInt(coin.quantity ?? coin);
  }

  /** What an address has of a chain's tokens, in base units, for the chains that list them behind their coin. */
  tokens = async (address: string, chainId: number): Promise<bigint[]> =>
    (await this.ask(chainId, "holds", address)).slice(1).map(BigInt);

  /** Keeps the words that somebody has sent along with a payment. The VYN chain has those of all chains. */
  remembers = (chainId: number, memo: Record<"hash" | "content" | "sender" | "receiver", string>) =>
    this.ask(0, "remember", chainId, memo);

  private control(chainId: number) {
    const transport = http(`${this.sandbox}/control/chain/${chainId}`);
    return createTestClient({ mode: "anvil", transport }).extend(walletActions);
  }

  /** Leaves an account with so many whole coins. */
  owns = (address: Hex, coins: string, chainId = 1) =>
    this.control(chainId).setBalance({ address, value: parseEther(coins) });

  /** Leaves an account with so many base units of a token. */
  holds = (address: Hex, token: Hex, amount: bigint, chainId = 1) =>
    this.control(chainId).dealErc20({ address, token, amount });

  /** A stranger pays amounts in whole coins, one after the other. */
  async pays(to: Hex, amounts: string[], chainId = 1) {
    const node = this.control(chainId);
    const stranger = privateKeyToAddress(generatePrivateKey());
    await node.impersonateAccount({ address: stranger });
    await node.setBalance({ address: stranger, value: parseEther("1000000") });
    let hash: Hex = "0x";
    for (const amount of amounts)
      hash = await node.sendTransaction({ account: stranger, to, value: parseEther(amount), chain: null });
    await this.node(chainId).waitForTransactionReceipt({ hash });
  }

  /** Somebody calls a contract, with or without having the key. */
  async calls(account: Hex, to: Hex, call: EncodeFunctionDataParameters, chainId = 1) {
    const node = this.control(chainId);
    await node.impersonateAccount({ address: account });
    const hash = await node.sendTransaction({ account, to, data: encodeFunctionData(call), chain: null });
    await this.node(chainId).waitForTransactionReceipt({ hash });
  }

  /** The push tokens of the devices that hear about a wallet. */
  async devices(wallet: string): Promise<string[]> {
    return (await fetch(`${this.sandbox}/control/devices/${wallet}`)).json();
  }

  /** What goes wrong from now on, for this journey alone. An empty weather is a fine day. */
  async weather(weather: Weather) {
    const body = JSON.stringify(weather);
    await fetch(`${this.sandbox}/control/weather/${this.journey}`, { method: "PUT", body });
  }
}
