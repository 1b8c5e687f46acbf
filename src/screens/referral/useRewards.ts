import { PAGE_SIZE, usePages } from "~/features/referral/usePages";
import type { WalletInfo } from "~/store/wallet/state";
import { asWallet } from "~/wallet/asWallet";

const idOf = ({ id }: { id: string }) => id;

export const useRewards = (wallet: WalletInfo, isWanted: boolean) =>
  usePages({
    isWanted,
    idOf,
    ask: (page) => asWallet(wallet, (api) => api.getRewardHistory({ limit: PAGE_SIZE, page })),
  });

/** They come all at once. */
export const useClaims = (wallet: WalletInfo, isWanted: boolean) => {
  const { loadMore: _none, ...claims } = usePages({
    isWanted,
    idOf,
    ask: () => asWallet(wallet, (api) => api.getClaimHistory()),
  });
  return claims;
};
