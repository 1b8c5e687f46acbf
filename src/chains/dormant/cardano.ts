import type { ChainProviderConfig } from "~/chains/catalogue/types";
import { toUnits } from "~/core/amounts";
import { pollUntil } from "~/core/async";
import { normalizeToAddress } from "~/core/cardanoAddress";
import { ChainIds } from "~/core/chainIds";
import { getNativeTokenDecimals, TokenValue } from "~/core/tokenValue";
import { type AdaTransaction, CardanoClient } from "../cardano/client";
import { Cardano_Constant } from "../cardano/constants";
import type { UtxoEntry } from "../cardano/outputs";
import { entryAt } from "../cardano/pendingTransfers";
import { planTransfer } from "../cardano/plan";
import type { Transfer } from "../cardano/transaction";
import { assetsToValue, type CardanoAssetAmount } from "../cardano/values";
import { MissingNetworkProvider } from "./errors";
import type { ChainProvider, SendEstimateRequest } from "./types";

const TIMEOUT_MS = 10_000;
/** A block takes its time: four questions, half a minute after the payment and then every twenty seconds. */
const LISTENING = { first: 30_000, pause: 20_000, timeout: 70_000 };

const accountOf = (address: string): Uint8Array => {
  const found = normalizeToAddress(address)?.address;
  if (!found) throw new Error("Not an address");
  return found;
};

/** Cardano, for reading. */
export class CardanoProvider implements ChainProvider<string, AdaTransaction> {
  readonly nativeDecimal = getNativeTokenDecimals(ChainIds.CARDANO);
  private known?: CardanoClient;

  connect({ rpcUrl, apiKeys }: ChainProviderConfig) {
    this.known = new CardanoClient(rpcUrl, apiKeys, TIMEOUT_MS);
  }

  private get api(): CardanoClient {
    if (!this.known) throw new MissingNetworkProvider();
    return this.known;
  }

  private native = (lovelace: bigint | string) => TokenValue.from(lovelace, this.nativeDecimal);

  getShellyNetworkId = () => Cardano_Constant.HASKELL_SHELLEY_CHAIN_NETWORK_ID;

  // The chain has no names, and its tokens are not read here.
  resolveNameSerivce = async () => null;
  resolveAddressService = async () => null;
  getAssetInfo = async () => null;
  getBalanceContract = async () => this.native("0");

  getBalanceAddress = async (address: string) => this.native(await this.api.balanceOf(address));

  async addListenerTransaction(hash: string, heard: (transaction: AdaTransaction) => unknown) {
    const found = await pollUntil(() => this.api.getAdaTransaction(hash), LISTENING);
    if (found) heard(found);
  }

  fetchProtocolParameters = () => this.api.fetchProtocolParameters();

  /** The unspent outputs of an address, cached for a minute. */
  async fetchUtxos(address: string): Promise<UtxoEntry[]> {
    const toEntry = entryAt(accountOf(address));
    return (await this.api.utxosOf(address)).map(toEntry);
  }

  /** An unsigned transfer whose rest goes to `change`; undefined when the outputs do not suffice. */
  async prepareTransaction(
    change: string,
    utxos: UtxoEntry[],
    { address, amount }: { address: string; amount: CardanoAssetAmount[] },
  ): Promise<Transfer | undefined> {
    if (!utxos.length) return undefined;
    const [rules, { slot }] = await Promise.all([this.api.fetchProtocolParameters(), this.api.latestBlock()]);
    const payment = { address: accountOf(address), amount: assetsToValue(amount) };
    const lastSlot = slot + Cardano_Constant.INVALID_HEREAFTER;
    return planTransfer(utxos, { own: accountOf(change), lastSlot, rules, payment });
  }

  /** Throws when the wallet cannot make the payment: then it has no fee. */
  async estimateSendTransaction({ from, to, value = "0" }: SendEstimateRequest): Promise<TokenValue> {
    accountOf(to);
    const quantity = toUnits(value, this.nativeDecimal).toString();
    const amount = [{ unit: Cardano_Constant.LOVELACE, quantity }];
    const transfer = await this.prepareTransaction(from, await this.fetchUtxos(from), { address: to, amount });
    if (!transfer) throw new Error("The wallet cannot make this payment");
    return this.native(transfer.fee);
  }
}
