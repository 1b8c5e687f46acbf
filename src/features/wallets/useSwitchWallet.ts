import { useCallback } from "react";
import { latest } from "~/core/latest";
import { whenKeysAreIdleSoon } from "~/keys/keyUse";
import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { readState, staticDispatch } from "~/store/access";
import { clearBalanceChains, getBalanceOnAllChain } from "~/store/chain/actions";
import { clearBalanceContract, getBalanceAllContract } from "~/store/contract/actions";
import { fetchReferralCode, fetchReferralInfo } from "~/store/referral/actions";
import { revokeAllTrustedApplications } from "~/store/settingAccount/actions";
import { chooseMainWallet, migrationWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { leaveDapps } from "./leaveDapps";
import { untilSent } from "./untilSent";
import { useConnectWallet } from "./useConnectWallet";

/** Shows another wallet in the whole app, without anything that the earlier one owns. Its keys come afterwards. */
export function showWallet(next: WalletInfo) {
  staticDispatch(clearBalanceChains());
  staticDispatch(clearBalanceContract());
  staticDispatch(chooseMainWallet(next));
  staticDispatch(migrationWallet());
  setTimeout(() => {
    staticDispatch(fetchReferralCode());
    staticDispatch(fetchReferralInfo());
  }, 1000);
}

const switching = latest();

/**
 * Makes another wallet the main one, once the earlier one has sent what was confirmed for it. The dapps that the earlier one
 * trusted have to ask again.
 */
export function useSwitchWallet() {
  const connect = useConnectWallet();
  return useCallback(
    async (next: WalletInfo) => {
      const stillWanted = switching();
      await untilSent(whenKeysAreIdleSoon());
      if (!stillWanted()) return;
      const earlier = readState().wallet.info;
      if (next.address === earlier?.address) return;
      staticMixpanelTrackEvent(MIXPANEL_EVENTS.SwitchWallet);
      showWallet(next);
      if (earlier) {
        staticDispatch(revokeAllTrustedApplications(earlier.address));
        leaveDapps(earlier);
      }

      await connect(next);
      staticDispatch(getBalanceOnAllChain());
      setTimeout(() => staticDispatch(getBalanceAllContract()), 500);
    },
    [connect],
  );
}
