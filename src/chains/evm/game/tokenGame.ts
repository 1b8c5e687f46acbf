import { VUZ_TOKEN } from "~/chains/catalogue/makersTokens";
import { nativeCoinId } from "~/chains/catalogue/priceIds";
import { abiERC20 } from "~/core/abis";
import { formatNumberToBigInt, readDecimal } from "~/core/amounts";
import { ChainId } from "~/core/chainIds";
import { buildConfig } from "~/platform/config";
import { readState } from "~/store/access";
import { approval, UNLIMITED } from "../allowance";
import type { EvmProvider } from "../nodes/provider";
import { TOKEN_GAME_ABI } from "./abi";
import type { OrderSide, PivoraVUZClient } from "./api";
import { GameContractClient } from "./client";
import type { SignedContract } from "./contract";
import { forgetAction, sendOnce } from "./sendOnce";

export const pivoraContractMapping: Record<number, string> = { [ChainId.BSCMAINNET]: buildConfig.PIVORA_VUZ_CONTRACT };

const tokenContractMapping: Record<number, string> = { [ChainId.BSCMAINNET]: VUZ_TOKEN };

/** The game whose tickets cost its own token. The network's fees are still paid in BNB. */
export class PivoraVUZContract extends GameContractClient implements PivoraVUZClient {
  protected readonly type = "Pivora-VUZ";
  protected readonly abi = TOKEN_GAME_ABI;
  protected readonly addresses = pivoraContractMapping;

  /** By chain id. */
  contractToken: Record<number, SignedContract> = {};

  /** Takes the nodes of the other game: what one of the two replaces, it replaces for both. */
  setUpProvider(providers: Record<number, EvmProvider>) {
    this.providersPivora = providers;
  }

  protected connectContracts() {
    super.connectContracts();
    this.contractToken = this.handlesOf(tokenContractMapping, abiERC20);
  }

  async approveToken(chainId: number): Promise<boolean> {
    const token = this.contractToken[chainId];
    const spender = this.contractPivora[chainId]?.address;
    const wallet = this.walletInApp?.wallet?.address;
    if (!token || !spender || !wallet || !this.walletInApp) return false;
    const isWanted = () => this.findPlaying(wallet) !== undefined;
    try {
      if ((await token.read<bigint>("allowance", wallet, spender)) > 0n) return true;
      if (!isWanted()) return false;
      const action = { game: this.type, chainId, wallet, epoch: 0, act: "approve" } as const;
      const request = async () => {
        const asked = approval({ token: token.address, spender }, UNLIMITED);
        const allowances = [{ token: token.address, spender, amount: "all" }];
        return this.onTerms(token.signer, asked, { from: wallet, coins: 0n, allowances });
      };
      await sendOnce(this.walletInApp, token.signer, action, request, isWanted);
      await forgetAction(action);
      return true;
    } catch (error) {
      this.stopWhenDearer(error);
      return false;
    }
  }

  /** By the market's prices. */
  protected worthInCoins(amount: bigint, chainId: number) {
    const { chain, contract } = readState();
    const record = chain.chains.find((known) => known.chainId === chainId);
    const priceOf = (id: string) => readDecimal(contract.price[id.toLowerCase()]?.price);
    const [coin, token] = [record && priceOf(nativeCoinId(record)), priceOf(`c${record?.token_type}_t${VUZ_TOKEN}`)];
    if (!coin?.isGreaterThan(0) || !token) return undefined;
    return BigInt(token.times(String(amount)).dividedToIntegerBy(coin).toFixed());
  }

  /** The contract draws the price by itself, so the amount is not used. */
  betPivoraTrade(_amount: bigint, tickets: number, side: OrderSide, chainId: number, roundId: number) {
    return this.placeOrder(side, tickets, chainId, roundId);
  }

  /** Whether the coins cover the fee. The tokens are `getMaxTicket`'s concern. */
  checkNativeBalance(address: string, chainId: number, fee: string) {
    return this.hasCoins(0n, address, chainId, fee);
  }

  async getMaxTicket(chainId: number, ticketPrice: number): Promise<number> {
    return this.ask(chainId, "getMaxTicket", 0, async () => {
      const token = this.contractToken[chainId];
      const wallet = this.walletInApp?.wallet?.address;
      if (!token || !wallet) return 0;
      return Number((await token.read<bigint>("balanceOf", wallet)) / formatNumberToBigInt(ticketPrice, 18));
    });
  }
}
