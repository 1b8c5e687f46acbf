import type { Network } from "~/chains/catalogue/types";
import { ShortCache } from "~/core/shortCache";
import { drawKey, hexToAscii } from "~/core/texts";
import { Refusal } from "~/payments/refusal";
import { buildConfig } from "~/platform/config";
import { apiClient } from "~/services/http";
import { addressWord, readNumber, readText, transferWords } from "./calls";
import { addressStrToHex } from "./hexAddress";
import type { UnsignedTransaction } from "./transaction";

/** An account as the indexer returns it. Amounts are in base units. */
export interface TronHoldings {
  balance?: number;
  /** One entry a token: its contract and the amount. */
  trc20?: Record<string, string>[];
}

/** What an account can use without paying. */
interface AccountResource {
  /** In bytes. */
  currentAccountBandwidth: number;
  currentAccountEnergy: number;
  /** False until the account has received TRX. */
  isActive: boolean;
}

interface TransactionInfo {
  id: string;
  /** In sun. */
  fee?: number;
  blockTimeStamp: number;
}

interface Transaction extends UnsignedTransaction {
  ret?: { contractRet?: string }[];
}

export interface SignedTransaction extends UnsignedTransaction {
  signature: string[];
}

/** In sun: the price of a byte beyond the free ones, and of a unit of energy. */
export interface Prices {
  byte: number;
  energy: number;
}

interface Answered {
  result?: { result?: boolean };
  constant_result?: string[];
  energy_used?: number;
  transaction?: UnsignedTransaction & { ret?: { ret?: string }[] };
}

/** The caller of contract reads, which need no account. */
const NO_ACCOUNT = `41${"0".repeat(40)}`;

/** The node's codes for a transaction that can never be accepted. */
const NAMED = /^(SIGERROR|CONTRACT_VALIDATE_ERROR|CONTRACT_EXE_ERROR|BANDWITH_ERROR|TOO_BIG_TRANSACTION_ERROR)$/;

/** A Tron full node's HTTP interface, and the indexer beside it. Every method throws when there is no answer. */
export class TronClient {
  /** A header of every request, where the build has a key. */
  private readonly fullNodeApiKey: Record<string, string>;
  private readonly accounts = new ShortCache<TronHoldings | undefined>();
  private readonly accountResource = new ShortCache<AccountResource>(30_000);
  private readonly decimals = new ShortCache<number>(3_600_000);
  private readonly votes = new ShortCache<Prices>(3_600_000);

  constructor(
    private readonly fullNodeUrl: string,
    apiKeys: string[],
  ) {
    const key = drawKey(apiKeys);
    // An empty one is refused, none is not.
    this.fullNodeApiKey = key ? { "TRON-PRO-API-KEY": key } : {};
  }

  private async get(path: string, query?: object) {
    const { ok, status, data } = await apiClient.get(
      `${this.fullNodeUrl}${path}`,
      { ...query },
      { headers: this.fullNodeApiKey },
    );
    if (!ok || !data?.success || !Array.isArray(data.data)) throw new Error(`Tron does not answer: ${status}`);
    return data;
  }

  /** Errors also come with status 200. */
  private async ask<Answer>(name: string, question: object): Promise<Answer> {
    const { ok, status, data } = await apiClient.post(`${this.fullNodeUrl}/wallet/${name}`, question, {
      headers: this.fullNodeApiKey,
    });
    if (!ok || typeof data !== "object" || !data) throw new Error(`Tron does not answer: ${status}`);
    if (data.Error) throw new Error(`Tron refuses: ${data.Error}`);
    return data;
  }

  /** Undefined until the account has received TRX, even if it holds tokens. */
  accountOf = (address: string): Promise<TronHoldings | undefined> =>
    this.accounts.get(address, async () => (await this.get(`/v1/accounts/${address}`)).data[0]);

  getAccountResource = (address: string): Promise<AccountResource> =>
    this.accountResource.get(address, () => this.fetchAccountResource(address));

  private async fetchAccountResource(address: string): Promise<AccountResource> {
    const question = { address, visible: true };
    const found = await this.ask<Record<string, number | undefined>>("getaccountresource", question);
    const { freeNetLimit, freeNetUsed = 0, NetLimit = 0, NetUsed = 0, EnergyLimit = 0, EnergyUsed = 0 } = found;
    return {
      // Either those that were staked for or those that everybody has: a transaction can't use some of both.
      currentAccountBandwidth: Math.max((freeNetLimit ?? 0) - freeNetUsed, NetLimit - NetUsed),
      currentAccountEnergy: EnergyLimit - EnergyUsed,
      isActive: freeNetLimit !== undefined,
    };
  }

  /** Empties the cache of balances. */
  forget = () => {
    this.accounts.forget();
    this.accountResource.forget();
  };

  /** The chain's members vote on them now and then. */
  prices = (): Promise<Prices> =>
    this.votes.get("", async () => {
      const { chainParameter } = await this.ask<{ chainParameter?: { key: string; value?: number }[] }>(
        "getchainparameters",
        {},
      );
      const priceNamed = (name: string) => {
        const value = chainParameter?.find(({ key }) => key === name)?.value;
        if (!value) throw new Error(`The chain does not tell ${name}`);
        return value;
      };
      return { byte: priceNamed("getTransactionFee"), energy: priceNamed("getEnergyFee") };
    });

  private async read(contract: string, function_selector: string, parameter = ""): Promise<string> {
    const call = {
      contract_address: addressStrToHex(contract),
      function_selector,
      parameter,
      owner_address: NO_ACCOUNT,
    };
    const { constant_result } = await this.ask<Answered>("triggerconstantcontract", call);
    if (!constant_result?.[0]) throw new Error("The contract does not answer");
    return constant_result[0];
  }

  /** In the token's base units. */
  tokenBalanceOf = async (contract: string, owner: string): Promise<bigint> =>
    readNumber(await this.read(contract, "balanceOf(address)", addressWord(owner)));

  /** A contract's decimals do not change. */
  decimalsOf = (contract: string): Promise<number> =>
    this.decimals.get(contract, async () => Number(readNumber(await this.read(contract, "decimals()"))));

  symbolOf = async (contract: string): Promise<string> => readText(await this.read(contract, "symbol()"));

  /** Lets the node build a payment in TRX. */
  buildTransfer = (owner_address: string, to_address: string, amount: bigint) =>
    // An amount beyond the exact integers would be rounded: `checkTransaction` then refuses to sign.
    this.ask<UnsignedTransaction>("createtransaction", {
      owner_address,
      to_address,
      amount: Number(amount),
      visible: true,
    });

  private tokenTransfer = (owner_address: string, contract_address: string, to: string, amount: bigint) => ({
    owner_address,
    contract_address,
    function_selector: "transfer(address,uint256)",
    parameter: transferWords(to, amount),
    visible: true,
  });

  /** Lets the node build a payment in a token. */
  async buildTokenTransfer(owner: string, contract: string, to: string, amount: bigint, fee_limit: bigint) {
    const call = { ...this.tokenTransfer(owner, contract, to, amount), fee_limit: Number(fee_limit), call_value: 0 };
    const { result, transaction } = await this.ask<Answered>("triggersmartcontract", call);
    if (!result?.result || !transaction) throw new Error("The contract refuses the transfer");
    return transaction;
  }

  /** Simulates a payment in a token. Throws when it would fail, since a failed one costs a fee, too. */
  async tryTokenTransfer(owner: string, contract: string, to: string, amount: bigint) {
    const call = this.tokenTransfer(owner, contract, to, amount);
    const { energy_used, transaction } = await this.ask<Answered>("triggerconstantcontract", call);
    if (energy_used === undefined || !transaction || transaction.ret?.[0]?.ret === "FAILED")
      throw new Error("The contract refuses the transfer");
    return { energy: energy_used, transaction };
  }

  /** Throws a `Refusal` when the node names a reason. Otherwise it may have the transaction, whatever it says. */
  async broadcast(signed: SignedTransaction) {
    const { result, code, message = "" } = await this.ask<Record<string, string>>("broadcasttransaction", signed);
    if (result) return;
    const reason = `${code} ${hexToAscii(message)}`;
    throw NAMED.test(code ?? "") ? new Refusal(reason) : new Error(reason);
  }

  /** Undefined until some seconds after it is in a block. */
  async getTransactionInfoByHash(value: string): Promise<TransactionInfo | undefined> {
    const info = await this.ask<Partial<TransactionInfo>>("gettransactioninfobyid", { value });
    return info.id === value ? (info as TransactionInfo) : undefined;
  }

  /** Undefined when the node does not know it. */
  async getTransactionByHash(value: string): Promise<Transaction | undefined> {
    const found = await this.ask<Partial<Transaction>>("gettransactionbyid", { value });
    return found.txID === value ? (found as Transaction) : undefined;
  }

  /** "SUCCESS", or the chain's name for the failure; undefined when the node does not know the transaction or its result. */
  findResult = async (hash: string) => (await this.getTransactionByHash(hash))?.ret?.[0]?.contractRet;

  /** The chain's clock, in milliseconds. */
  async now(): Promise<number> {
    const { block_header } = await this.ask<{ block_header: { raw_data: { timestamp: number } } }>("getnowblock", {});
    return block_header.raw_data.timestamp;
  }

  getTrxTransactionHistory = (address: string, query: object) =>
    this.get(`/v1/accounts/${address}/transactions`, query);

  getTRC20TransactionHistory = (address: string, query: object) =>
    this.get(`/v1/accounts/${address}/transactions/trc20`, query);
}

const { TRON_API_KEY, TRON_API_KEY_2, TRON_API_KEY_3, TRON_API_KEY_TESTNET } = buildConfig;

/** The nodes of the app's networks. */
export const nodes: Record<Network, TronClient> = {
  mainet: new TronClient(buildConfig.TRON_CHAIN, [TRON_API_KEY, TRON_API_KEY_2, TRON_API_KEY_3]),
  testnet: new TronClient(buildConfig.TRON_CHAIN_TESTNET, [TRON_API_KEY_TESTNET]),
};
