/*
 * Compares what the store holds with the lists built in for the current network, and dispatches
 * what is lacking or different. Each effect follows its own part of the store, so what one
 * dispatches can set off another in a later render. Within one render they run in the order
 * written, which the search for new chains relies on.
 */
import { useEffect } from "react";
import { useSelector } from "react-redux";
import { CHAINS_SUPPORT_MAINET, CHAINS_SUPPORT_TESTNET } from "~/chains/catalogue/chainLists";
import { getCoinIdOrTokenId } from "~/chains/catalogue/priceIds";
import { SMART_CONTRACTS_MAINET, SMART_CONTRACTS_TESTNET } from "~/chains/catalogue/tokens";
import type { ChainRecord, Network } from "~/chains/catalogue/types";
import { storage } from "~/platform/storage";
import { staticDispatch } from "~/store/access";
import { mappingAllFcmToken } from "~/store/auth/actions";
import { initChainsSupport } from "~/store/chain/actions";
import { newChains } from "~/store/chain/newChains";
import { updateLogoCrypto } from "~/store/config/actions";
import { addWhiteListContract, initSmartContractSupport } from "~/store/contract/actions";
import { defaultTokens, onChains } from "~/store/contract/defaultTokens";
import { whitelistSmartContractSelector } from "~/store/dashboard/selectors";
import { disableChain } from "~/store/settingAccount/actions";
import type { RootState } from "~/store/types";
import { listWalletSelector } from "~/store/wallet/selectors";

// Without the balances, which change all the time.
const chainsOf = (state: RootState) => state.chain.chains;
const seenChainsOf = (state: RootState) => state.chain.seen;
const hasDefaultsOf = ({ contract }: RootState) => Object.keys(contract.smartContract).length > 0;

// What an update of the app can correct, an explorer that has moved for example.
const compared = ["rpcUrl", "name", "symbol", "explorerUrl"] as const;

/**
 * Compared position by position: the same chains in another order count as different, and so does
 * one more or one less.
 */
const sameChains = (stored: ChainRecord[], supported: ChainRecord[]) =>
  stored.length === supported.length &&
  stored.every((chain, i) => compared.every((key) => chain[key] === supported[i]?.[key]));

const MAPPED = "mapping_wallet_fcm_token";

async function mapWalletsToDevice() {
  if ((await storage.get(MAPPED)) !== null) return;
  staticDispatch(mappingAllFcmToken());
  storage.set(MAPPED, "true");
}

/** Keeps the stored chains, default tokens and logos in line with the network's lists. */
export function useCatalogue(network: Network) {
  // Both lists hang on the same test, so chains and tokens belong to one network. They are module
  // constants, so effects that depend on them do not run again on a mere render.
  const supported = network === "mainet" ? CHAINS_SUPPORT_MAINET : CHAINS_SUPPORT_TESTNET;
  const defaults = network === "mainet" ? SMART_CONTRACTS_MAINET : SMART_CONTRACTS_TESTNET;
  const stored = useSelector(chainsOf);
  const seen = useSelector(seenChainsOf);
  const hasDefaults = useSelector(hasDefaultsOf);
  const whitelist = useSelector(whitelistSmartContractSelector);
  const wallets = useSelector(listWalletSelector);

  // Once an installation: the wallets of an older app are made known to the device's push token.
  const hasWallets = wallets.length > 0;
  // Depends on yes or no instead of the list, so a second wallet does not set it off again.
  useEffect(() => {
    if (hasWallets) mapWalletsToDevice();
  }, [hasWallets]);

  // Asked before the stored list is replaced, or nothing is new.
  useEffect(() => {
    // One dispatch for each pair: two new chains and three wallets make six.
    for (const { rpcUrl } of newChains({ chains: stored, seen }, network)) {
      for (const { address } of wallets) staticDispatch(disableChain(address, rpcUrl));
    }
  }, [network, stored, seen, wallets]);

  useEffect(() => {
    // The stored list is a dependency, so an unconditional dispatch could keep setting this effect
    // off.
    if (!sameChains(stored, supported)) staticDispatch(initChainsSupport(supported));
  }, [stored, supported]);

  useEffect(() => {
    if (whitelist.length !== defaults.length) staticDispatch(addWhiteListContract(defaults));
  }, [defaults, whitelist.length]);

  useEffect(() => {
    // The defaults are worked out from the stored chains, so this waits until there are some. Once
    // any defaults are stored, they are left alone here.
    if (hasDefaults || !stored.length) return;
    staticDispatch(initSmartContractSupport(defaultTokens(defaults, stored)));
  }, [defaults, stored, hasDefaults]);

  useEffect(() => {
    const logos = onChains(defaults, supported).flatMap(({ contract, chain }) => {
      const { type, value } = getCoinIdOrTokenId(contract, chain);
      // An empty array drops the token. A value such as 0xAB becomes the key 0xab, and if two
      // tokens share a key, the later logo wins.
      return contract.logo && type === "token" ? [[value.toLowerCase(), contract.logo]] : [];
    });
    staticDispatch(updateLogoCrypto(Object.fromEntries(logos)));
  }, [defaults, supported]);
}
