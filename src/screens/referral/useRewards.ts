/*
 * Pages through a wallet's reward history and loads its claim history, both under the referral
 * login.
 */
import { PAGE_SIZE, usePages } from "~/components/usePages";
import { withReferralLogin } from "~/keys/withReferralLogin";
import type { WalletInfo } from "~/store/wallet/state";

const idOf = ({ id }: { id: string }) => id;

export const useRewards = (wallet: WalletInfo, isWanted: boolean) =>
  usePages({
    isWanted,
    idOf,
    ask: (page) => withReferralLogin(wallet, (api) => api.getRewardHistory({ limit: PAGE_SIZE, page })),
  });

/** They come all at once. */
export const useClaims = (wallet: WalletInfo, isWanted: boolean) => {
  // loadMore is taken out because this request carries no page: asking again would repeat the same
  // list.
  const { loadMore: _none, ...claims } = usePages({
    isWanted,
    idOf,
    ask: () => withReferralLogin(wallet, (api) => api.getClaimHistory()),
  });
  return claims;
};
