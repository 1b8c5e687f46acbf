import { useSelector } from "react-redux";
import { OS } from "~/platform/device/os";
import { referralCodeSelector } from "~/store/referral/selectors";
import type { RootState } from "~/store/types";

/** The main wallet's own code, and the link by which the app of a friend applies it. */
export function useInvitation() {
  const code = useSelector((state: RootState) => referralCodeSelector(state, state.wallet.info?.address ?? ""));
  return { code, link: `https://${OS.UniversalLinkHost}/r?c=${code}` };
}
