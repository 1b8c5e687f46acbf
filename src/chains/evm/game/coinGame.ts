import { LIST_RPC_ROUND_ROBIN } from "~/chains/catalogue/nodes";
import { formatNumberToBigInt } from "~/core/amounts";
import { sleeper } from "~/core/async";
import { ChainId } from "~/core/chainIds";
import { randomIndex } from "~/core/texts";
import { buildConfig } from "~/platform/config";
import { EvmProvider } from "../nodes/provider";
import { calculateEtherGasMarginForBetting } from "../sending/gasLimit";
import { IAppWallet } from "../wallet";
import { COIN_GAME_ABI } from "./abi";
import type { CallArguments, OrderSide, PivoraClient } from "./api";
import { GameContractClient } from "./client";
import { TIME } from "./pauses";

export const pivoraContractMapping: Record<number, string> = { [ChainId.BSCMAINNET]: buildConfig.PIVORA_CONTRACT };

/** The game whose tickets cost BNB. */
export class PivoraContract extends GameContractClient implements PivoraClient {
  protected readonly type = "Pivora";
  protected readonly abi = COIN_GAME_ABI;
  protected readonly addresses = pivoraContractMapping;

  /** Finds a node for each chain that has the game. */
  async initProviders() {
    for (const [id, address] of Object.entries(this.addresses)) {
      if (!address) continue;
      const chainId = Number(id);
      const urls = LIST_RPC_ROUND_ROBIN[chainId]?.publicRPC ?? [];
      const url = urls[randomIndex(urls.length)];
      if (!url) return;
      // Wallets that are opened at the same moment do not all ask at once.
      const turn = randomIndex(100);
      await sleeper(turn >= 70 ? TIME.FAST : turn >= 40 ? TIME.MEDIUM : TIME.SLOW);
      const own = chainId === ChainId.BSCMAINNET && buildConfig.PIVORA_CHAIN;
      this.providersPivora[chainId] = await this.findWorking(new EvmProvider(chainId, own || url));
    }
    this.tellReady(true);
  }

  private async findWorking(provider: EvmProvider): Promise<EvmProvider> {
    try {
      await this.probe(provider);
      return provider;
    } catch (error) {
      this.log("providers", error);
      const other = await IAppWallet.getNewRpc(provider.chainId);
      return other ? other.provider : provider;
    }
  }

  protected worthInCoins(amount: bigint) {
    return amount;
  }

  betPivoraTrade(amount: bigint, tickets: number, side: OrderSide, chainId: number, roundId: number) {
    return this.placeOrder(side, tickets, chainId, roundId, { value: amount });
  }

  checkNativeBalance(amount: bigint, address: string, chainId: number, fee: string) {
    return this.hasCoins(amount, address, chainId, fee);
  }

  async getMaxTicket(chainId: number, ticketPrice: number, estimateArguments: CallArguments): Promise<number> {
    return this.ask(chainId, "getMaxTicket", 0, async (contract) => {
      const request = contract.request("orderBear", estimateArguments);
      const gas = await contract.signer.estimateGas(request).catch(() => 0n);
      const fee = calculateEtherGasMarginForBetting(gas) * (await this.getGasPriceByChain(chainId));
      const left = (await contract.signer.getBalance()) - fee;
      return left > 0n ? Number(left / formatNumberToBigInt(ticketPrice, 18)) : 0;
    });
  }
}
