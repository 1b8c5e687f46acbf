import type { ChainRecord, SmartContractRecord } from "~/chains/catalogue/types";
import { abiERC20 } from "~/core/abis";
import { toUnits } from "~/core/amounts";
import { ChainId, isNonEVMChainId } from "~/core/chainIds";
import { getCheckSumAddress } from "~/core/evmAddress";
import { constructTokenId } from "~/core/ids";
import { mustReachUser } from "~/payments/feeLimit";
import { Refusal } from "~/payments/refusal";
import { saveLogOnSentry } from "~/services/crashLog";
import type { TokenBalance } from "./balances";
import { loadTools } from "./loadTools";
import { otherClients } from "./nodes/chooseNode";
import type { EvmProvider } from "./nodes/provider";
import { sendPayment } from "./sending/sendPayment";
import type { EvmRequest, Quote, TransferOptions } from "./types";
import type { IAppWallet } from "./wallet";

type Contract = Pick<SmartContractRecord, "address" | "chainId">;

/** Where there is no contract, another node would find none either. */
const refuseUnlessMissing = (error: unknown) => {
  if (!/returned no data|zero data/.test(String(error))) throw error;
};

/** The ERC-20 tokens of the connected wallet. Made anew for each one. */
export class IAppContract {
  /** The registered tokens, by id. */
  contractInApp: Record<string, Contract> = {};

  constructor(readonly walletInApp: IAppWallet) {}

  /** Registers a token; those of other chain families have services of their own. */
  initContract(
    { id, address }: Pick<SmartContractRecord, "id" | "address">,
    { chainId }: Pick<ChainRecord, "chainId">,
  ) {
    if (!isNonEVMChainId(chainId)) this.contractInApp[id] = { address, chainId };
    return true;
  }

  /** The checksum is computed only here: registering happens for all tokens of a wallet at once and must be fast. */
  private find(id: string): Contract | undefined {
    const contract = this.contractInApp[id];
    return contract && { ...contract, address: getCheckSumAddress(contract.address) };
  }

  /** Symbol and decimals from the contract at an address; undefined when it is no token. */
  async getInfoContractAddress(typed: string, { chainId, coin_type }: Pick<ChainRecord, "chainId" | "coin_type">) {
    const address = getCheckSumAddress(typed);
    try {
      const { readFacts } = await loadTools();
      const facts = await this.walletInApp.withFailover(chainId, (provider) =>
        readFacts(provider, address).catch(refuseUnlessMissing),
      );
      if (!facts) return undefined;
      const { symbol, decimals } = facts;
      const token_id = `c${chainId === ChainId.BASE ? chainId : coin_type}_t${address}`;
      return { id: constructTokenId(chainId, address), address, symbol, decimal: decimals, chainId, token_id };
    } catch {
      return undefined;
    }
  }

  /** The contract call of a transfer. `listed`: the decimals in the token's record. */
  private async request(
    provider: EvmProvider,
    { address }: Contract,
    to: string,
    amount: string,
    listed?: number,
  ): Promise<EvmRequest> {
    const { readSureDecimals } = await loadTools();
    const decimals = await readSureDecimals(provider, address, listed, () => otherClients(provider));
    const args = [getCheckSumAddress(to), toUnits(amount, decimals)];
    return { to: address, call: { abi: abiERC20, functionName: "transfer", args } };
  }

  /** What a transfer will cost. Throws when the chain would refuse it. */
  async quote(id: string, to: string, amount: string, decimals?: number): Promise<Quote> {
    const contract = this.find(id);
    if (!contract) throw new Error("Not a registered token");
    const { chainId } = contract;
    const request = await this.walletInApp.withFailover(chainId, (provider) =>
      this.request(provider, contract, to, amount, decimals),
    );
    return this.walletInApp.quote(chainId, request);
  }

  /** Pays in a token. Returns and throws like `IAppWallet.sendTransaction`. */
  async sendTokenContract(
    chainId: number,
    id: string,
    to: string,
    amount: string,
    decimals: number | undefined,
    symbol: string,
    options: TransferOptions,
  ): Promise<string> {
    try {
      const contract = this.find(id);
      if (contract?.chainId !== chainId) throw new Error("Not a registered token");
      const signer = this.walletInApp.requireSigner(chainId, options.from);
      const request = await signer.withFailover((provider) => this.request(provider, contract, to, amount, decimals));
      // Some tokens refuse by returning false, and the chain counts that as a success.
      const answer = await signer.withFailover(() => signer.call(request));
      if (/^0x0+$/.test(answer ?? "")) throw new Refusal("The token refuses the transfer");
      const payment = { ...options, receiver: to, amount, tokenAddress: contract.address, symbol };
      return await sendPayment(this.walletInApp, signer, request, payment);
    } catch (error) {
      if (mustReachUser(error)) throw error;
      saveLogOnSentry(`IAppContract - sendTokenContract - ${error}`);
      return "";
    }
  }

  // Agreed names that nothing in the app calls

  /** For a single token; `IAppWallet.readBalances` reads all of a chain with the same one request. */
  async getSingleBalance(id: string): Promise<TokenBalance | undefined> {
    const contract = this.find(id);
    const reading = contract && (await this.walletInApp.readBalances(contract.chainId, [id]));
    return typeof reading === "object" ? reading.tokens[id] : undefined;
  }

  /** The gas limit of a transfer, margin included. */
  estimateGasTransaction = async (id: string, to: string, amount: string, decimals?: number): Promise<bigint> =>
    (await this.quote(id, to, amount, decimals)).gasLimit;
}
