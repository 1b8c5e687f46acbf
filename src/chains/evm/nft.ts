import { LIST_CHAIN_SUPPORT_NFT } from "~/chains/catalogue/chainLists";
import { abiERC721, abiERC1155 } from "~/core/abis";
import { formatBigNumber, toUnits } from "~/core/amounts";
import { withTimeout } from "~/core/async";
import { checkIsAddress, getCheckSumAddress, isAddress } from "~/core/evmAddress";
import { constructNFTId } from "~/core/ids";
import { FeeHasRisen } from "~/payments/feeLimit";
import {
  findBlockSentIn,
  type NFTBroadcaster,
  type NFTFetchResult,
  notifyAtEnd,
  notNFTOwner,
  submitNFT,
} from "~/payments/nftTransfers";
import type { SendResult } from "~/payments/refusal";
import type { ShownTerms } from "~/payments/types";
import { attempt } from "~/platform/attempt";
import { saveLogOnSentry } from "~/services/crashLog";
import { getNFTEvmByAddress, type NFTListItem } from "~/services/indexerApi";
import { fetchNFTDocument } from "~/services/nftDocuments";
import { nftUriResolver } from "~/services/nftUri";
import { staticDispatch } from "~/store/access";
import { updateNFTQuantity } from "~/store/nft/actions";
import type { NFTRecord } from "~/store/nft/state";
import { loadTools } from "./loadTools";
import type { Piece } from "./nftReads";
import { describe, nameCollection, readListed, type Standard, titleOf } from "./nftRecords";
import { otherClients } from "./nodes/chooseNode";
import { agreementFor } from "./sending/agreement";
import { broadcasterOf } from "./sending/broadcaster";
import { sentNoteOf } from "./sending/nonces";
import { evmPaymentOf } from "./sending/sendPayment";
import type { EvmRequest, Quote } from "./types";
import type { IAppWallet } from "./wallet";

type Sendable = Piece & Pick<NFTRecord, "chainId" | "decimals">;

/** The block in which an account has last sent some of an NFT. */
const findSent = (chainId: number, { contractAddress, tokenId = "" }: Piece, account: string) =>
  findBlockSentIn(account, constructNFTId(chainId, contractAddress, tokenId));

const gone: NFTFetchResult = { nft: null, error: "not_found" };

/** The NFTs on the EVM chains. Made anew for each connected wallet. */
export class IAppNftEvm {
  constructor(readonly walletInApp: IAppWallet) {}

  // Finding

  /** An account's NFTs according to the list service; undefined when that does not answer. `onPage` gets each page. */
  async fetchNFTs(chainId: number, address: string, onPage: (nfts: NFTRecord[]) => void = () => {}) {
    const found: NFTRecord[] = [];
    if (!(chainId in LIST_CHAIN_SUPPORT_NFT)) return found;
    for (let cursor: string | undefined; ; ) {
      const { ok, data } = await getNFTEvmByAddress({ address, chain: chainId, cursor });
      if (!ok || !Array.isArray(data?.result)) return cursor ? found : undefined;
      const page = await this.parseNFTs(chainId, data.result);
      onPage(page);
      found.push(...page);
      // The service may return the same cursor again, which would be an endless loop.
      if (!data.cursor || data.cursor === cursor) return found;
      cursor = data.cursor;
    }
  }

  /** The list service's entries as records. Only ERC-721 and ERC-1155 are kept. */
  async parseNFTs(chainId: number, items: NFTListItem[]): Promise<NFTRecord[]> {
    const parsed = await Promise.all(items.map((item) => attempt(() => readListed(this.walletInApp, chainId, item))));
    return parsed.filter((nft) => nft !== undefined);
  }

  /** What a collection's contract calls it; undefined when no node answers. */
  nameCollection = (chainId: number, contract: string) => nameCollection(this.walletInApp, chainId, contract);

  /** The address of an NFT's document, and the standard by which the contract answered; null when it did not. */
  async getTokenUriAndStandard(chainId: number, contractAddress: string, tokenId: string) {
    const found = await attempt(() =>
      this.walletInApp.withFailover(chainId, async (provider) =>
        (await loadTools()).findDescription(provider, contractAddress, tokenId),
      ),
    );
    return { tokenUri: nftUriResolver(found?.uri, tokenId), standard: found?.standard ?? null };
  }

  /** One NFT of the connected wallet, by its contract and number. */
  async fetchNFT(chainId: number, address: string, tokenId: string): Promise<NFTFetchResult> {
    const account = this.walletInApp.wallet?.address;
    const contractAddress = isAddress(address);
    if (!account || !contractAddress) return gone;
    const { tokenUri, standard } = await this.getTokenUriAndStandard(chainId, contractAddress, tokenId);
    if (!standard) return gone;
    const piece = { standard, contractAddress, tokenId };
    const isHeld = await this.isNFTOwnerByWallet(chainId, piece, account);
    if (!isHeld) return isHeld === false ? { nft: null, error: "not_owner" } : gone;

    const document = await fetchNFTDocument(tokenUri, tokenId);
    const nft = await describe(this.walletInApp, { chainId, ...piece }, tokenUri, document);
    const quantity = standard === "ERC721" ? "1" : await this.getERC1155Balance({ ...nft }, account);
    return quantity === undefined ? gone : { nft: { ...nft, name: nft.name || `#${tokenId}`, quantity }, error: null };
  }

  // Checking

  /** Undefined when no node answers that is up to date with what the account has sent. */
  private async count(chainId: number, piece: Piece, account: string): Promise<bigint | undefined> {
    const since = await findSent(chainId, piece, account);
    return attempt(() =>
      this.walletInApp.withFailover(chainId, async (provider) =>
        (await loadTools()).countNFT(provider, piece, account, since),
      ),
    );
  }

  /**
   * Whether an account holds an NFT; undefined when that is not known. Nodes disagree for a while after a transfer: it
   * is false only when all of them say so.
   */
  async isNFTOwnerByWallet(chainId: number, piece: Piece, account: string): Promise<boolean | undefined> {
    const count = await this.count(chainId, piece, account);
    if (count !== 0n) return count === undefined ? undefined : true;
    const { isHeldBySome } = await loadTools();
    const others = otherClients(this.walletInApp.providers[chainId]);
    const isHeld = await withTimeout(
      3000,
      others.then(async (clients) => isHeldBySome(clients, piece, account, await findSent(chainId, piece, account))),
      false,
    );
    return isHeld ? undefined : false;
  }

  /** How many units of an ERC-1155 token an account has, as text; undefined when that is not known. */
  async getERC1155Balance(nft: Sendable, account: string) {
    const count = await this.count(nft.chainId, nft, account);
    return count === undefined ? undefined : formatBigNumber(count, nft.decimals);
  }

  // Sending

  private request(
    { standard, contractAddress, tokenId = "", decimals }: Sendable,
    from: string,
    to: string,
    amount: string,
  ): EvmRequest {
    const ends = [from, getCheckSumAddress(to), BigInt(tokenId)];
    const call =
      standard === "ERC721"
        ? { abi: abiERC721, functionName: "safeTransferFrom", args: ends }
        : { abi: abiERC1155, functionName: "safeTransferFrom", args: [...ends, toUnits(amount, decimals), "0x"] };
    return { to: contractAddress, call };
  }

  /** What a transfer will cost. Throws when the chain would refuse it. */
  async quote(nft: Sendable, to: string, amount: string): Promise<Quote> {
    const from = this.walletInApp.wallet?.address;
    if (!from) throw new Error("No wallet is connected");
    return this.walletInApp.quote(nft.chainId, this.request(nft, from, to, amount));
  }

  /** Sends an NFT, or some units of one. Null when it was surely not sent. Throws `FeeHasRisen` like payments. */
  async sendNFT(nft: NFTRecord, to: string, amount: string, options: ShownTerms): Promise<SendResult> {
    const { chainId } = nft;
    const from = this.walletInApp.signerFor(chainId, options.from)?.address;
    if (!from || !checkIsAddress(nft.contractAddress) || !checkIsAddress(to)) return null;
    const isHeld = await this.isNFTOwnerByWallet(chainId, nft, from);
    if (!isHeld) return isHeld === false ? notNFTOwner : null;
    try {
      const signer = this.walletInApp.requireSigner(chainId, from);
      const request = this.request(nft, from, to, amount);
      const transactionHash = await signer.inTurn(async () => {
        const signed = await signer.signTransaction(request, agreementFor(options));
        const { transaction } = evmPaymentOf(amount, to, signed, {});
        return submitNFT(this.broadcaster, { wallet: from, nft, transaction }, sentNoteOf(signed));
      });
      return { transactionHash };
    } catch (error) {
      if (error instanceof FeeHasRisen) throw error;
      saveLogOnSentry(`IAppNftEvm - sendNFT -${chainId} - ${error}`);
      return null;
    }
  }

  /** For `payments/nftTransfers.ts`, which follows a transfer to its end, also after a restart. */
  get broadcaster(): NFTBroadcaster {
    return {
      ...broadcasterOf(this.walletInApp),
      quantityOf: async (nft, account) => this.getERC1155Balance(nft, account),
    };
  }

  // Agreed names that nothing in the app calls

  static constructNFTId = constructNFTId;

  /** The parts of an NFT's id. */
  static getNFTContractAddressAndTokenId(id: string) {
    const [, contractAddress = "", tokenId = ""] = id.split("_");
    return { contractAddress, tokenId };
  }

  /** Whether the connected wallet holds an NFT. False also while that is not known. */
  async isNFTOwner(chainId: number, standard: Standard, contractAddress: string, tokenId: string): Promise<boolean> {
    const account = this.walletInApp.walletWithProvider[chainId]?.address;
    const piece = { standard, contractAddress, tokenId };
    return account !== undefined && (await this.isNFTOwnerByWallet(chainId, piece, account)) === true;
  }

  /** The fee of a transfer in the chain's coin; "0" when the chain would refuse it, or does not answer. */
  estimateGasTransaction = (
    chainId: number,
    contractAddress: string,
    tokenId: string,
    standard: Standard,
    receiver: string,
    amount: string,
    decimals = 0,
  ): Promise<string> =>
    attempt(async () => {
      const nft = { chainId, contractAddress, tokenId, standard, decimals };
      return formatBigNumber((await this.quote(nft, receiver, amount || "1")).fee);
    }, "0");

  /** Tells the user how a transfer that was broadcast elsewhere has ended, and stores what is left of an edition. */
  async addListenerTransaction(chainId: number, transactionHash: string, nftName: string, edition?: Edition) {
    const isOver = await notifyAtEnd(this.broadcaster, chainId, transactionHash, nftName);
    const account = this.walletInApp.wallet?.address;
    if (!isOver || !edition || !account) return;
    const { contractAddress, tokenId, decimals = 0 } = edition;
    const piece = { standard: "ERC1155", chainId, contractAddress, tokenId, decimals } as const;
    const left = await this.getERC1155Balance(piece, account);
    if (left !== undefined) staticDispatch(updateNFTQuantity(constructNFTId(chainId, contractAddress, tokenId), left));
  }

  /** What is known of a piece. Null for a chain without a node. */
  async getERC721Information({ chainId, contractAddress, tokenId, tokenUri }: NFTSource): Promise<NFTTokenInfo | null> {
    if (!this.walletInApp.providers[chainId]) return null;
    const { name = "", symbol = "" } = (await this.nameCollection(chainId, contractAddress)) ?? {};
    const information = await readInformation(tokenUri, tokenId, name);
    return { ...information, collectionName: name, nftSymbol: symbol, nftDecimals: 0 };
  }

  /** What is known of an edition: its document says it all. */
  getERC1155Information = ({ tokenId, tokenUri }: Pick<NFTSource, "tokenId" | "tokenUri">) =>
    readInformation(tokenUri, tokenId);
}

// Agreed names that nothing in the app calls

/** An NFT, and the address of its document. */
interface NFTSource {
  chainId: number;
  contractAddress: string;
  tokenId: string;
  tokenUri: string;
}

interface Edition {
  contractAddress: string;
  tokenId: string;
  decimals?: number;
}

/** What an NFT's document, and the contract of a piece, say of it. */
export interface NFTTokenInfo {
  collectionName: string;
  nftSymbol: string;
  nftName: string;
  nftDescription: string;
  nftImageUrl: string;
  nftDecimals: number;
}

/** A title stands in for what the document leaves out. When no document arrives, nearly everything is empty. */
async function readInformation(tokenUri: string, tokenId: string, collection?: string): Promise<NFTTokenInfo> {
  const title = titleOf(tokenId, collection);
  const document = await fetchNFTDocument(tokenUri, tokenId);
  return {
    collectionName: document?.name.split(" #")[0] ?? "",
    nftSymbol: "",
    nftName: document ? document.name || title : "",
    nftDescription: document ? document.description || title : "",
    nftImageUrl: document?.image ?? "",
    nftDecimals: document?.decimals ?? 0,
  };
}
