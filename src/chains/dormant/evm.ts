/*
 * Reads balances, token facts, names, receipts and fee estimates from one EVM chain through viem.
 * Most questions go through `ask`, which tries the current node and, after an error, switches to
 * the fastest fallback and asks once more; later questions then start at the new node. Estimates
 * go through `price`, which multiplies a gas amount by a gas price and gives an amount in the
 * native coin. `connect` has to come first, because it sets the node, chain id and decimals that
 * the other methods share.
 */
import { type Address, type Hex, http, type PublicClient, type TransactionReceipt, webSocket } from "viem";
import type { ChainProviderConfig } from "~/chains/catalogue/types";
import { abiERC20, abiERC721, abiERC1155 } from "~/core/abis";
import { toUnits } from "~/core/amounts";
import { getNativeTokenDecimals, TokenValue } from "~/core/tokenValue";
import { isWssRpc } from "~/core/web";
import { attempt } from "~/platform/attempt";
import { loadTools } from "../evm/loadTools";
import { findFastest } from "../evm/nodes/chooseNode";
import { EvmProvider } from "../evm/nodes/provider";
import { InvalidContractAddress, MissingNetworkProvider } from "./errors";
import type { AssetInfo, ChainProvider, LookUp, SendEstimateRequest } from "./types";

type Prices = Pick<SendEstimateRequest, "gasPrice" | "maxFeePerGas">;

interface TokenRequest extends Prices {
  from: string;
  to: string;
  value: string;
  contractAddress: string;
  /**
   * Also a string, because `getAssetInfo` gives decimals as one; the estimate converts it with
   * `Number`.
   */
  decimals: number | string;
}

interface NftRequest extends Prices {
  from: string;
  to: string;
  contractAddress: string;
  tokenId: string | number;
  nftStandard: "ERC721" | "ERC1155";
  /**
   * The amount, decimals and data count for ERC1155 only; an ERC721 estimate ignores them.
   */
  amount?: string;
  decimals?: number;
  data?: Hex;
}

/** An EVM chain, for reading. It asks the first node of its list until that fails, and then the fastest. */
export class EVMProvider implements ChainProvider<string, TransactionReceipt> {
  chainId = 0;
  configNetwork?: ChainProviderConfig;
  nativeDecimal = 18;
  private node?: EvmProvider;

  /** `all` gives the nodes of every chain: some names are kept on another one. */
  constructor(private readonly all: () => Record<number, EvmProvider | undefined> = () => ({})) {}

  /**
   * Connecting again also drops a node that `ask` had switched to, so reading starts over at
   * `rpcUrl`.
   */
  connect(config: ChainProviderConfig) {
    this.chainId = config.chainId;
    this.configNetwork = config;
    this.nativeDecimal = getNativeTokenDecimals(config.chainId);
    this.node = new EvmProvider(config.chainId, config.rpcUrl);
  }

  /** The current node. */
  getNode = () => this.node;

  /** The client of the chain, for callers that read more of it. */
  async getProvider(): Promise<PublicClient> {
    if (!this.node) throw new MissingNetworkProvider();
    return this.node.client();
  }

  /**
   * The question may run twice, so it must only read. Any error counts as a failing node, even a
   * revert by a contract.
   */
  private async ask<Answer>(question: (client: PublicClient) => Promise<Answer>): Promise<Answer> {
    try {
      return await question(await this.getProvider());
    } catch (error) {
      // Before `connect` there is no config, so no other node is looked for and the
      // MissingNetworkProvider from above is thrown on.
      const { chainId, fallbackRpcUrl = [] } = this.configNetwork ?? {};
      // Leaves out the node that has just failed. With fallbacks B and C, both are candidates
      // while the first node is current; once B is current, only C is.
      const others = fallbackRpcUrl.filter((url) => url !== this.node?.url);
      const fastest = chainId === undefined ? undefined : await findFastest(chainId, others);
      if (!fastest) throw error;
      // Must be set before asking again, because `getProvider` reads it. An error in the second
      // try goes to the caller; there is no third.
      this.node = fastest.provider;
      return question(await this.getProvider());
    }
  }

  private native = (units: bigint) => TokenValue.from(units, this.nativeDecimal);

  // Names

  async resolveNameSerivce(name: string, lookUp?: LookUp): Promise<string | null> {
    // `all` is called only now, so chains that were registered after this one take part in the
    // search.
    const find = async () => (await loadTools()).findAddress(this.all(), name, this.chainId);
    // A given `lookUp` replaces the search altogether. Undefined becomes null, so callers have one
    // value for "no name".
    return (await attempt<string | null | undefined>(() => (lookUp ? lookUp(name) : find()))) ?? null;
  }

  resolveAddressService = async (address: string): Promise<string | null> =>
    (await attempt(async () => (await loadTools()).findName(this.all(), address, this.chainId))) ?? null;

  // Holdings

  getBalanceAddress = async (address: string) =>
    this.native(await this.ask((client) => client.getBalance({ address: address as Address })));

  /**
   * Both readings use the same client, so after a switch of nodes both are repeated and never
   * mixed from two nodes.
   */
  getBalanceContract = (owner: string, token: string): Promise<TokenValue> =>
    this.ask(async (client) => {
      const contract = { abi: abiERC20, address: token as Address } as const;
      const [decimals, units] = await Promise.all([
        client.readContract({ ...contract, functionName: "decimals" }),
        client.readContract({ ...contract, functionName: "balanceOf", args: [owner as Address] }),
      ]);
      // With 6 decimals, 1000000000 units are 1000 tokens.
      return TokenValue.from(units, decimals);
    });

  async getAssetInfo(address: string): Promise<AssetInfo> {
    const contract = { abi: abiERC20, address: address as Address } as const;
    try {
      const [name, symbol, decimals] = await this.ask((client) =>
        Promise.all([
          client.readContract({ ...contract, functionName: "name" }),
          client.readContract({ ...contract, functionName: "symbol" }),
          client.readContract({ ...contract, functionName: "decimals" }),
        ]),
      );
      return { address, name, symbol, decimal: String(decimals), chainId: this.chainId };
    } catch {
      // Every failure ends as this error, an unreachable node as well as an address without these
      // functions.
      throw new InvalidContractAddress();
    }
  }

  /** Runs in the background. */
  async addListenerTransaction(hash: string, heard: (receipt: TransactionReceipt) => unknown) {
    // Asks the current node directly, without the switch that `ask` makes. viem also resolves for
    // a reverted transaction, so `heard` has to look at the receipt's status.
    const receipt = await attempt(async () =>
      (await this.getProvider()).waitForTransactionReceipt({ hash: hash as Hex }),
    );
    if (receipt) heard(receipt);
  }

  // Fees

  getGasPrice = () =>
    this.ask(async (client) => {
      const { maxFeePerGas, maxPriorityFeePerGas } = await client.estimateFeesPerGas();
      return { gasPrice: await client.getGasPrice(), maxFeePerGas, maxPriorityFeePerGas };
    });

  /** The gas price: the requested one, or else the chain's suggestion. */
  async getMultival(asked: Prices): Promise<bigint> {
    const { gasPrice, maxFeePerGas = 0n, maxPriorityFeePerGas = 0n } = await this.getGasPrice();
    // A requested gas price wins over the node's: 5 asked against 3 from the node gives 5, and
    // nothing asked gives 3. `??` lets even a requested 0n stand.
    return gasPrice ? (asked.gasPrice ?? gasPrice) : (asked.maxFeePerGas ?? maxFeePerGas + maxPriorityFeePerGas);
  }

  /**
   * Asks for the gas and its price side by side; if either fails, so does the estimate. 21000 gas
   * at 2 gwei make 42000 gwei, which is 0.000042 of a coin with 18 decimals.
   */
  private async price(asked: Prices, estimate: (client: PublicClient) => Promise<bigint>): Promise<TokenValue> {
    const [gas, price] = await Promise.all([this.ask(estimate), this.getMultival(asked)]);
    return this.native(gas * price);
  }

  /**
   * `value` is in whole coins and is scaled by the native decimals. Empty `data` is left out of
   * the request.
   */
  estimateSendTransaction = ({ from, to, value = "0", data, ...prices }: SendEstimateRequest) =>
    this.price(prices, (client) =>
      client.estimateGas({
        account: from as Address,
        to: to as Address,
        value: toUnits(value, this.nativeDecimal),
        ...(data && { data: data as Hex }),
      }),
    );

  /**
   * The node plays the transfer through to measure it, so one that would revert, such as of more
   * tokens than the sender holds, rejects instead of giving a fee.
   */
  estimateSendContractTransaction = ({ from, to, value, contractAddress, decimals, ...prices }: TokenRequest) =>
    this.price(prices, (client) =>
      client.estimateContractGas({
        account: from as Address,
        address: contractAddress as Address,
        abi: abiERC20,
        functionName: "transfer",
        args: [to as Address, toUnits(value, Number(decimals))],
      }),
    );

  estimateSendNftTransaction(request: NftRequest): Promise<TokenValue> {
    const { from, to, contractAddress, tokenId, nftStandard, amount = "1", decimals = 0, data = "0x" } = request;
    const functionName = "safeTransferFrom";
    const call = { account: from as Address, address: contractAddress as Address, functionName } as const;
    // Both standards start with these three arguments; ERC1155 adds the amount and the data after
    // them. `BigInt` reads decimal and 0x strings alike.
    const ends = [from as Address, to as Address, BigInt(tokenId)] as const;
    // `request` also carries the asked prices. With the defaults, amount "1" at 0 decimals is one
    // whole item.
    return this.price(request, (client) =>
      nftStandard === "ERC721"
        ? client.estimateContractGas({ ...call, abi: abiERC721, args: ends })
        : client.estimateContractGas({ ...call, abi: abiERC1155, args: [...ends, toUnits(amount, decimals), data] }),
    );
  }

  // Agreed names that nothing in the app calls

  static getViemClientTransport = (url: string) => (isWssRpc(url) ? webSocket(url) : http(url));
}
