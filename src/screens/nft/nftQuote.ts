import { formatBigNumber } from "~/core/amounts";
import { NonEVMChainId } from "~/core/chainIds";
import type { SendResult } from "~/payments/refusal";
import type { NFTRecord } from "~/store/nft/state";
import { VYNController } from "~/wallet/controller";

/** A transfer as the user is shown it, and signed as it was shown. */
export interface NFTOrder {
  nft: NFTRecord;
  /** The wallet's own address on the chain. */
  from: string;
  to: string;
  /** How many units; one, except of editions. */
  amount: string;
}

export interface NFTQuote {
  /** In the chain's own coin. */
  fee: string;
  /** Throws `FeeHasRisen` when it costs far more by now than `shownFee`. */
  send(shownFee: string | undefined): Promise<SendResult>;
}

/** What a transfer costs, and the way to make it. Throws when the chain would not carry it out, or does not answer. */
export async function quoteNFT({ nft, from, to, amount }: NFTOrder): Promise<NFTQuote> {
  const { chainId } = nft;
  if (chainId === NonEVMChainId.SOL) {
    const service = VYNController.getWalletSolanaController();
    const fee = await service?.estimateFee(to, "1", { address: nft.contractAddress, decimals: 0 });
    if (!service || fee === undefined) throw new Error("The fee is not known");
    return { fee, send: (shownFee) => service.sendNFT(nft, to, { from, shownFee }) };
  }
  const service = VYNController.getNFTEvmController();
  if (!service) throw new Error("The fee is not known");
  const { fee } = await service.quote(nft, to, amount);
  return {
    fee: formatBigNumber(fee),
    send: (shownFee) => service.sendNFT(nft, to, amount, { from, shownFee }),
  };
}

/** Whether the wallet still has an NFT; undefined when it is not known. */
export async function isStillHeld({ nft, from }: NFTOrder): Promise<boolean | undefined> {
  return nft.chainId === NonEVMChainId.SOL
    ? VYNController.getWalletSolanaController()?.isNFTOwnerByWallet(from, nft.contractAddress)
    : VYNController.getNFTEvmController()?.isNFTOwnerByWallet(nft.chainId, nft, from);
}
