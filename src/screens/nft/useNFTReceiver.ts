import { useSelector } from "react-redux";
import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { useReceiver } from "~/features/send/useReceiver";
import type { NFTRecord } from "~/store/nft/state";
import { mainWalletSelector } from "~/store/wallet/selectors";

/** The receiver of an NFT: any address on its chain but the own one. */
export function useNFTReceiver({ chainId, contractAddress }: NFTRecord) {
  const own = getWalletAddress(chainId, useSelector(mainWalletSelector)) ?? "";
  const receiver = useReceiver({ chainId, address: contractAddress }, own);
  const address = receiver.address === own ? undefined : receiver.address;
  return { ...receiver, address, isWrong: receiver.text !== "" && !receiver.isLooking && !address };
}
