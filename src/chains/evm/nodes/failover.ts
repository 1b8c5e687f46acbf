import { findFastest, nodesToSwitchTo } from "./chooseNode";
import { isChainError } from "./errors";
import type { EvmProvider } from "./provider";

/** Puts another node in the place of one that fails. */
export class Failover {
  private switches = new Map<number, Promise<boolean>>();

  constructor(
    private readonly service: { providers: Record<number, EvmProvider> },
    private readonly onSwitched: (chainId: number) => void,
  ) {}

  /**
   * Asks the chain's node; when it fails, switches to another one and asks that. So nothing may be signed and sent in the
   * question: whatever fails behind the broadcast would make a second payment.
   */
  withFailover = async <Answer>(
    chainId: number,
    question: (provider: EvmProvider) => Promise<Answer>,
  ): Promise<Answer> => {
    const asked = this.nodeOf(chainId);
    try {
      return await question(asked);
    } catch (error) {
      if (isChainError(error)) throw error;
      // Another question may have switched meanwhile: the node that it has found did not fail.
      const isSwitched = this.nodeOf(chainId) !== asked || (await this.switchNode(chainId));
      if (!isSwitched) throw error;
      return question(this.nodeOf(chainId));
    }
  };

  private nodeOf(chainId: number): EvmProvider {
    const provider = this.service.providers[chainId];
    if (!provider) throw new Error("This network lacks the chain");
    return provider;
  }

  /** Moves a chain to the fastest other node. Simultaneous calls share one switch. */
  switchNode(chainId: number): Promise<boolean> {
    const running = this.switches.get(chainId) ?? this.findNode(chainId);
    this.switches.set(chainId, running);
    return running.finally(() => this.switches.delete(chainId));
  }

  private async findNode(chainId: number): Promise<boolean> {
    const { preferred, rest } = nodesToSwitchTo(chainId, this.service.providers[chainId]?.url);
    const fastest = await findFastest(chainId, preferred, rest);
    if (!fastest) return false;
    this.service.providers[chainId] = fastest.provider;
    this.onSwitched(chainId);
    return true;
  }
}
