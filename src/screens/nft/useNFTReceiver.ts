import { useSelector } from "react-redux";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { useReceiver } from "~/features/send/useReceiver";
import type { NFTRecord } from "~/store/nft/state";
import { mainWalletSelector } from "~/store/wallet/selectors";

/** Somebody who can be given an NFT: anybody on its chain but oneself. */
export function useNFTReceiver({ chainId, contractAddress }: NFTRecord) {
  const own = getWalletAddress(chainId, useSelector(mainWalletSelector)) ?? "";
  const receiver = useReceiver({ chainId, address: contractAddress }, own);
  const address = receiver.address === own ? undefined : receiver.address;
  return { ...receiver, address, isWrong: receiver.text !== "" && !receiver.isLooking && !address };
}
