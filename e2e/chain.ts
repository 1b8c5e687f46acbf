import { createPublicClient, formatEther, type Hex, http } from "viem";
import type { Weather } from "../sandbox/weather";

/** The world outside the app, as only a journey can see and change it. */
export class Chain {
  constructor(
    private readonly sandbox: string,
    private readonly journey: string,
  ) {}

  /** A chain's node itself: it makes no gifts, and it knows no bad weather. */
  node(chainId = 1) {
    return createPublicClient({ transport: http(`${this.sandbox}/control/chain/${chainId}`) });
  }

  /** In whole coins, as text. */
  async balance(address: Hex, chainId = 1) {
    return formatEther(await this.node(chainId).getBalance({ address }));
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
