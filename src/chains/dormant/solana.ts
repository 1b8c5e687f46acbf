/*
 * Reads Solana balances, token facts, names, transaction outcomes and fee estimates through one
 * RPC client. `connect` creates that client, and the other methods take it from the `connection`
 * getter, which throws while there is none. Failures in the name searches become this layer's own
 * errors. Estimates make a plan for the payment, have it drafted and take the price from the
 * draft.
 */
import type { ChainProviderConfig } from "~/chains/catalogue/types";
import { checkIsSolanaAddress } from "~/core/addresses";
import { pollUntil } from "~/core/async";
import { ChainIds } from "~/core/chainIds";
import { getNativeTokenDecimals, TokenValue } from "~/core/tokenValue";
import { SolanaClient } from "../solana/client";
import { findListedToken } from "../solana/listedTokens";
import { findNames, findPayee } from "../solana/names";
import { draft, type Plan, planSol, planToken } from "../solana/plan";
import { keyOf } from "../solana/programAddresses";
import { formatBigNativeValue, toLamports } from "../solana/units";
import { InvalidAddress, InvalidAddressToDomain, InvalidNameService, MissingNetworkProvider } from "./errors";
import type { AssetInfo, ChainProvider, LookUp, SendEstimateRequest } from "./types";

interface TokenRequest {
  from: string;
  to: string;
  /** The mint. */
  contractAddress: string;
  value: string;
  decimals: number;
}

const LISTENING = { pause: 1000, timeout: 120_000 };
/** In SOL: of one signature. */
const USUAL_FEE = "0.000005";

interface Outcome {
  err: null;
  /** In SOL. */
  fee: string;
}

/** Solana, for reading. */
export class SolanaProvider implements ChainProvider<string, Outcome> {
  readonly nativeDecimals = getNativeTokenDecimals(ChainIds.SOLANA);
  private client?: SolanaClient;

  connect({ rpcUrl }: ChainProviderConfig) {
    this.client = new SolanaClient(rpcUrl);
  }

  get connection(): SolanaClient {
    if (!this.client) throw new MissingNetworkProvider();
    return this.client;
  }

  static isValidAddress = checkIsSolanaAddress;

  private native = (lamports: bigint | number) => TokenValue.from(lamports, this.nativeDecimals);

  async resolveNameSerivce(name: string): Promise<string | null> {
    // `connection` is read inside the `try`, so a missing `connect` also ends as
    // InvalidNameService.
    try {
      // Searches by the bare name: " Sandy.SOL " becomes "sandy". Trimming comes first, since the
      // pattern finds the ending only at the very end.
      return (
        (await findPayee(
          this.connection,
          name
            .trim()
            .replace(/\.sol$/i, "")
            .toLowerCase(),
        )) ?? null
      );
    } catch {
      throw new InvalidNameService();
    }
  }

  async resolveAddressService(address: string): Promise<string> {
    try {
      // Several names come as one string, parted by spaces; an empty list gives an empty string.
      return (await findNames(this.connection, address)).join(" ");
    } catch {
      throw new InvalidAddressToDomain();
    }
  }

  async getBalanceAddress(address: string) {
    // The result is not used. The call stands here so that an address it throws on fails before a
    // request goes out.
    keyOf(address);
    // No mints are listed, because only the lamports are wanted.
    return this.native((await this.connection.holdingsOf(address, [])).lamports);
  }

  async getBalanceContract(owner: string, mint: string): Promise<TokenValue> {
    const { tokens } = await this.connection.holdingsOf(owner, [mint]);
    // The default covers an empty token list and leaves the decimals undefined.
    const [{ units, decimals } = { units: 0n, decimals: undefined }] = tokens;
    // Units cannot be scaled without decimals, so this throws instead of showing a zero. Comparing
    // with undefined lets tokens with 0 decimals pass.
    if (decimals === undefined) throw new InvalidAddress();
    return TokenValue.from(units, decimals);
  }

  /** Calls back only after a success. The fee is in SOL. */
  async addListenerTransaction(
    signature: string,
    heard: (outcome: Outcome) => unknown,
    options?: { tokenAddress?: string },
  ) {
    const end = await pollUntil(async () => {
      const status = await this.connection.statusOf(signature);
      // An error ends the wait at once, a success only when it is finalized. Undefined means "not
      // yet", also for a signature without a status.
      return status && (status.err || status.confirmationStatus === "finalized") ? status : undefined;
    }, LISTENING);
    // A failed transaction and one whose end was not seen both finish without a call to `heard`.
    if (!end || end.err) return;
    // With a token address the fee is read from the transaction itself; otherwise the usual fee is
    // reported without a further request.
    heard({ err: null, fee: options?.tokenAddress ? await this.getTransactionFee(signature) : USUAL_FEE });
  }

  /** In SOL; "0" when the node does not know the transaction. */
  async getTransactionFee(signature: string): Promise<string> {
    const found = await this.connection.transactionOf(signature);
    return formatBigNativeValue(found?.meta?.fee ?? 0);
  }

  /** Known tokens need no request. */
  async getAssetInfo(address: string, lookUp?: LookUp<AssetInfo | undefined>): Promise<AssetInfo | undefined> {
    if (!SolanaProvider.isValidAddress(address)) throw new InvalidAddress();
    const listed = await findListedToken(address);
    // A mint that is not listed goes to the caller's `lookUp`; without one the answer is
    // undefined.
    if (!listed) return lookUp?.(address);
    const { name, symbol, decimals: decimal } = listed;
    return { address, name, symbol, decimal, chainId: ChainIds.SOLANA };
  }

  /**
   * The plan comes as a promise and is handed on unawaited, so `draft` can begin before it is
   * ready. The price is in lamports.
   */
  private price = async (from: string, planning: Promise<Plan>) =>
    this.native((await draft(this.connection, from, planning)).price);

  /**
   * `value` is in SOL: "1" becomes 1000000000 lamports.
   */
  estimateSendTransaction = async ({ from, to, value = "0" }: SendEstimateRequest) =>
    this.price(from, planSol(this.connection, from, to, toLamports(value)));

  /** With the deposit for a receiver who never held the token. */
  estimateProgramTransaction = async ({ from, to, contractAddress: address, value, decimals }: TokenRequest) =>
    this.price(from, planToken(this.connection, from, to, value, { address, decimals }));
}
