import { useSelector } from "react-redux";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { checkIsSolanaAddress } from "~/core/addresses";
import { NonEVMChainId } from "~/core/chainIds";
import type { NFTRecord } from "~/store/nft/state";
import { mainWalletSelector } from "~/store/wallet/selectors";
import { useReceiver } from "../send/useReceiver";

/** Somebody who can be given an NFT: anybody on its chain but oneself. */
export function useNFTReceiver({ chainId, contractAddress }: NFTRecord) {
  const own = getWalletAddress(chainId, useSelector(mainWalletSelector));
  const receiver = useReceiver(chainId, contractAddress);
  const { text } = receiver;
  const found = chainId === NonEVMChainId.SOL ? (checkIsSolanaAddress(text) ? text : undefined) : receiver.address;
  const address = found === own ? undefined : found;
  return { ...receiver, address, isWrong: text !== "" && !receiver.isLooking && !address };
}
