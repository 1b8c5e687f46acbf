import type { Abi } from "viem";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { promiseRacing, sleeper } from "~/core/async";
import { getTypeError } from "~/core/errors";
import { ShortCache } from "~/core/shortCache";
import { saveLogOnSentry } from "~/services/crashLog";
import { EVENT_STATUS_PIVORA, pivoraEvent } from "~/services/hubs";
import type { BotKind } from "~/store/autobet/state";
import { loadTools } from "../loadTools";
import { EvmProvider } from "../nodes/provider";
import { calculateEtherGasMarginForBetting } from "../sending/gasLimit";
import { IAppWallet } from "../wallet";
import type { CallArguments } from "./api";
import { SignedContract } from "./contract";
import { TIME } from "./pauses";

/** How often a question is asked again after its node has been replaced. */
const MOST_SWITCHES = 3;

/** A game's contract on each chain, over nodes of the game's own. */
export abstract class GameConnection {
  walletInApp?: IAppWallet;

  // By chain id.
  contractPivora: Record<number, SignedContract> = {};
  providersPivora: Record<number, EvmProvider> = {};
  /** Decimal texts. */
  fees: Record<number, string> = {};
  /** In wei. */
  gasPrices: Record<number, bigint> = {};

  private switches = new ShortCache<boolean>(0);
  private isReady = false;

  protected abstract readonly type: BotKind;
  protected abstract readonly abi: Abi;
  /** The game's address by chain id; "" where it is not set. */
  protected abstract readonly addresses: Record<number, string>;

  // Set-up: the wallet first, then the nodes, then the contracts.

  setIAppWallet(walletInApp: IAppWallet) {
    this.walletInApp = walletInApp;
  }

  /** Makes the contracts' handles for the connected wallet. False while it has no signer. */
  async initContract(): Promise<boolean> {
    try {
      this.connectContracts();
      this.tellReady(true);
      return true;
    } catch (error) {
      this.log("initContract", error);
      return false;
    }
  }

  protected connectContracts() {
    this.contractPivora = this.handlesOf(this.addresses, this.abi);
  }

  /**
   * The connected wallet's own signer signs for the game. It reads the key each time, and has none after a lock, a change of
   * the wallet or a wipe. So the bot plays round after round without ever holding a key, and never from another account.
   */
  protected handlesOf(addresses: Record<number, string>, abi: Abi): Record<number, SignedContract> {
    const handles: Record<number, SignedContract> = {};
    for (const [id, address] of Object.entries(addresses)) {
      const chainId = Number(id);
      const signer = this.walletInApp?.walletWithProvider[chainId];
      if (!address) continue;
      if (!signer) throw new Error("The wallet has no signer");
      const provider = this.providersPivora[chainId];
      handles[chainId] = new SignedContract(address, abi, provider ? signer.connect(provider) : signer);
    }
    return handles;
  }

  getPivoraContract = (chainId: number) => this.contractPivora[chainId];

  tellReady(singerReady: boolean) {
    this.isReady = singerReady;
    pivoraEvent.emit(EVENT_STATUS_PIVORA, { singerReady, type: this.type });
  }

  // Nodes

  protected async probe(provider: EvmProvider) {
    // The code's way to the device is no fault of the node.
    await loadTools();
    const ask = async () => (await provider.client()).getBlockNumber({ cacheTime: 0 });
    await promiseRacing("NONETWORK", TIME.TIMEOUT, ask);
  }

  isErrorCanTry(error: unknown) {
    return { error_network: getTypeError(error).error_network };
  }

  /** Whether the game's node answers, or another one in its place. */
  async checkContractReady(chainId: number): Promise<boolean> {
    const provider = this.providersPivora[chainId];
    if (!provider) return false;
    try {
      await this.probe(provider);
      // The other game may have replaced the node that they share.
      if (this.contractPivora[chainId] && this.contractPivora[chainId].signer.provider !== provider)
        this.connectContracts();
      // The line was gone altogether, and is back.
      if (!this.isReady && this.contractPivora[chainId]) this.tellReady(true);
      return true;
    } catch (error) {
      this.log("checkContractReady", error);
      return this.isErrorCanTry(error).error_network && this.handleErrorNetwork(chainId);
    }
  }

  /** Moves a chain's contract to the fastest public node. Simultaneous calls share one answer. */
  handleErrorNetwork(chainId: number): Promise<boolean> {
    return this.switches.get(String(chainId), () => this.findNode(chainId));
  }

  private async findNode(chainId: number): Promise<boolean> {
    if (!this.contractPivora[chainId]) return false;
    const fastest = await IAppWallet.getNewRpc(chainId);
    this.tellReady(false);
    return fastest ? this.moveTo(chainId, fastest.provider) : false;
  }

  private async moveTo(chainId: number, provider: EvmProvider) {
    this.providersPivora[chainId] = provider;
    try {
      this.connectContracts();
    } catch {
      // The wallet has gone meanwhile. The next one brings its own set-up.
      return false;
    }
    await sleeper(TIME.TIME_RANDOM);
    this.tellReady(true);
    return true;
  }

  /**
   * Returns a question's answer, or `otherwise` when it fails. A node that was at fault is then replaced in the
   * background. With a name the failure is logged.
   */
  protected async answer<Answer>(
    chainId: number,
    name: string,
    otherwise: Answer,
    question: () => Promise<Answer>,
  ): Promise<Answer> {
    try {
      return await question();
    } catch (error) {
      if (name) this.log(name, error);
      if (this.isErrorCanTry(error).error_network) this.handleErrorNetwork(chainId);
      return otherwise;
    }
  }

  protected log(name: string, error: unknown) {
    saveLogOnSentry(`Pivora-${name}: ${error}`);
  }

  // Fees

  /** In wei; the last known price when no node answers, and 0 before the first answer. */
  async getGasPriceByChain(chainId: number): Promise<bigint> {
    const price = await this.walletInApp?.getFeeChain(chainId).catch(() => undefined);
    if (price) this.gasPrices[chainId] = price;
    return this.gasPrices[chainId] ?? 0n;
  }

  /** The gas limit of a call, margin included. Throws what the contract says against it. */
  async getGasLimitOrder(method: string, chainId: number, callArguments: CallArguments): Promise<bigint> {
    const contract = this.contractPivora[chainId];
    if (!contract) throw new Error("This chain has no game");
    return calculateEtherGasMarginForBetting(
      await contract.signer.estimateGas(contract.request(method, callArguments)),
    );
  }

  async checkFee(method: string, chainId: number, callArguments: CallArguments): Promise<string> {
    const known = this.fees[chainId];
    if (known) return known;
    return this.answer(chainId, "", "0", async () => {
      const gas = await this.getGasLimitOrder(method, chainId, callArguments);
      const fee = formatBigNumber(gas * (await this.getGasPriceByChain(chainId)));
      if (fee !== "0") this.fees[chainId] = fee;
      return fee;
    });
  }

  /** Whether the wallet's coins cover an amount and a fee, which is decimal text. */
  protected async hasCoins(
    amount: bigint,
    address: string,
    chainId: number,
    fee: string,
    switches = 0,
  ): Promise<boolean> {
    const contract = this.contractPivora[chainId];
    if (!contract) return false;
    try {
      const balance = address ? await contract.signer.getBalance() : 0n;
      return balance >= amount + toUnits(fee);
    } catch (error) {
      this.log("checkNativeBalance", error);
      if (!this.isErrorCanTry(error).error_network || switches === MOST_SWITCHES) return false;
      await this.handleErrorNetwork(chainId);
      return this.hasCoins(amount, address, chainId, fee, switches + 1);
    }
  }

  // Agreed names that nothing in the app calls

  async changeRPC(url: string, chainId: number): Promise<boolean> {
    if (!this.contractPivora[chainId]) return false;
    try {
      const provider = new EvmProvider(chainId, url);
      await this.probe(provider);
      this.tellReady(false);
      return await this.moveTo(chainId, provider);
    } catch {
      return false;
    }
  }
}
