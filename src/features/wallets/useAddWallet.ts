import { useCallback } from "react";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET, WHITELIST_CHAINS } from "~/chains/catalogue/chainLists";
import { getDefaultNameWallet } from "~/platform/device/os";
import { staticMixpanelTrackEvent } from "~/services/analytics";
import { useVYNContext } from "~/services/vynContext";
import { readState, staticDispatch } from "~/store/access";
import { bindNotification } from "~/store/auth/actions";
import { clearBalanceChains } from "~/store/chain/actions";
import { clearBalanceContract, sagaFetchTokensWallet } from "~/store/contract/actions";
import { whitelistSmartContractSelector } from "~/store/dashboard/selectors";
import { disableChain, enableListToken } from "~/store/settingAccount/actions";
import { addOtherWallet, setInfoWallet } from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { finishMaking } from "~/wallet/custody";

type NewWallet = Omit<WalletInfo, "name"> & { name?: string };

/** A new wallet shows the chains that most people use; the others are there to be switched on. */
function hideChains(address: string) {
  const hidden = [...CHAINS_SUPPORT_MAINET, ...CHAINS_SUPPORT_TESTNET].filter(
    ({ chainId }) => !WHITELIST_CHAINS[chainId],
  );
  for (const rpcUrl of new Set(hidden.map((chain) => chain.rpcUrl))) staticDispatch(disableChain(address, rpcUrl));
}

/**
 * Makes a wallet whose keys are in the secure store the main one. Answers whether it is the first, which still needs a
 * PIN. It is not connected yet. One that has been in use shows all chains, or some of its money would seem lost.
 */
export function useAddWallet() {
  const { setStateSetUpWallet } = useVYNContext();
  return useCallback(
    (wallet: NewWallet, event: string, { isInUse = false } = {}) => {
      const state = readState();
      const { language, fcmToken } = state.config;
      const { info, listWallet } = state.wallet;
      const isFirst = !info;
      const defaultName = getDefaultNameWallet(language);
      const name = wallet.name || (isFirst ? defaultName : `${defaultName} ${listWallet.length + 1}`);
      const record = { ...wallet, name };

      setStateSetUpWallet(false);
      if (!isInUse) hideChains(wallet.address);
      if (isFirst) staticDispatch(setInfoWallet(record));
      else {
        // Or the new wallet would seem to own what the last one does.
        staticDispatch(clearBalanceChains());
        staticDispatch(clearBalanceContract());
        if (fcmToken) staticDispatch(bindNotification(fcmToken, record));
        staticDispatch(addOtherWallet(record));
        finishMaking(wallet.address);
      }
      staticDispatch(
        enableListToken(
          wallet.address,
          whitelistSmartContractSelector(state).map(({ id }) => id),
        ),
      );

      staticMixpanelTrackEvent(event, { isFirstWalletInit: isFirst });
      setTimeout(() => staticDispatch(sagaFetchTokensWallet()), isFirst ? 3000 : 1000);
      return isFirst;
    },
    [setStateSetUpWallet],
  );
}
