import { useCallback } from "react";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET, WHITELIST_CHAINS } from "~/chains/catalogue/chainLists";
import { SMART_CONTRACTS_MAINET, SMART_CONTRACTS_TESTNET } from "~/chains/catalogue/tokens";
import { getDefaultNameWallet } from "~/core/nameRules";
import { areUnfinished, erase, finishMaking } from "~/keys/keyJournal";
import { whenKeysAreIdleSoon } from "~/keys/keyUse";
import { buildConfig } from "~/platform/config";
import { staticMixpanelTrackEvent } from "~/services/analytics";
import { useVYNContext } from "~/services/vynContext";
import { readState, saveState, staticDispatch } from "~/store/access";
import { bindNotification } from "~/store/auth/actions";
import { clearBalanceChains } from "~/store/chain/actions";
import { clearBalanceContract } from "~/store/contract/actions";
import { noteDiscovery } from "~/store/discovery/openDiscoveries";
import { disableChain, enableListToken } from "~/store/settingAccount/actions";
import type { RootState } from "~/store/types";
import {
  addOtherWallet,
  chooseMainWallet,
  deleteInfoWallet,
  setInfoWallet,
  updateListWallet,
} from "~/store/wallet/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { warnUnsaved } from "./storageWarnings";
import { untilSent } from "./untilSent";

type NewWallet = Omit<WalletInfo, "name"> & { name?: string };

/** A new wallet shows the chains that most people use, on either network; the others are there to be switched on. */
function hideChains(address: string) {
  const hidden = [...CHAINS_SUPPORT_MAINET, ...CHAINS_SUPPORT_TESTNET].filter(
    ({ chainId }) => !WHITELIST_CHAINS[chainId],
  );
  for (const rpcUrl of new Set(hidden.map((chain) => chain.rpcUrl))) staticDispatch(disableChain(address, rpcUrl));
}

/** The user may have come by a referral link. */
const applyKeptReferral = async () => (await import("../links/deepLinks")).DeepLinkManager.handlePendings();

/** Puts a wallet on the list, as the main one. */
function list(record: WalletInfo, isInUse: boolean) {
  const state = readState();
  if (!isInUse) hideChains(record.address);
  const tokens = [...SMART_CONTRACTS_MAINET, ...SMART_CONTRACTS_TESTNET]
    .map(({ id }) => id)
    .filter((id) => id !== buildConfig.EXCLUDED_BASE_TOKEN);
  staticDispatch(enableListToken(record.address, tokens));
  if (!state.wallet.info) {
    staticDispatch(setInfoWallet(record));
    return;
  }
  // Or the new wallet would seem to own what the last one does.
  staticDispatch(clearBalanceChains());
  staticDispatch(clearBalanceContract());
  staticDispatch(addOtherWallet(record));
}

function undoAdding({ address }: WalletInfo, earlier?: WalletInfo) {
  if (earlier) {
    staticDispatch(chooseMainWallet(earlier));
    staticDispatch(updateListWallet(readState().wallet.listWallet.filter((known) => known.address !== address)));
  } else staticDispatch(deleteInfoWallet());
  erase([address]);
}

/** Its number among all wallets. After a deletion another one may have that, and the next free one follows. */
function nextName({ listWallet }: RootState["wallet"], defaultName: string) {
  const taken = listWallet.map(({ name }) => name);
  let number = listWallet.length + 1;
  while (taken.includes(`${defaultName} ${number}`)) number++;
  return `${defaultName} ${number}`;
}

/**
 * Makes a wallet whose keys are in the secure store the main one. It is not connected yet, and the first one still needs a
 * PIN. One that has been in use shows all chains, or some of its money would seem lost. Undefined when this device cannot
 * store the wallet. Then it is not created: money sent to a wallet that is gone after the next start would be lost.
 */
export async function addWallet(wallet: NewWallet, event: string, { isInUse = false } = {}) {
  await untilSent(whenKeysAreIdleSoon());
  // Everything may have been wiped while the keys were made.
  if (!(await areUnfinished([wallet.address]))) return;
  await noteDiscovery(wallet.address);
  const { config, wallet: known } = readState();
  const earlier = known.info;
  const defaultName = getDefaultNameWallet(config.language);
  const name = wallet.name?.trim() || (earlier ? nextName(known, defaultName) : defaultName);
  const record = { ...wallet, name };

  list(record, isInUse);
  const isKept = await (earlier ? finishMaking([wallet.address]) : saveState());
  if (!isKept) {
    undoAdding(record, earlier);
    warnUnsaved();
    return;
  }
  if (earlier && config.fcmToken) staticDispatch(bindNotification(config.fcmToken, record));
  staticMixpanelTrackEvent(event, { isFirstWalletInit: !earlier });
  if (!earlier) setTimeout(applyKeptReferral, 3000);
  return earlier ? "further" : "first";
}

/** The same for screens, which learn that the main wallet is not connected. */
export function useAddWallet() {
  const { setStateSetUpWallet } = useVYNContext();
  return useCallback(
    async (...wallet: Parameters<typeof addWallet>) => {
      const place = await addWallet(...wallet);
      if (place) setStateSetUpWallet(false);
      return place;
    },
    [setStateSetUpWallet],
  );
}
