import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import { createAppSelector, createFieldSelector } from "../createAppSelector";
import type { RootState } from "../types";
import type { Contact } from "./state";

/** For workflows: the value as it is at this moment. Screens use the selectors below. */
export const mainWallet = (state: RootState) => state.wallet.info;
export const getListWallet = (state: RootState) => state.wallet.listWallet;
export const hasWallet = (state: RootState, address: string) =>
  getListWallet(state).some((wallet) => wallet.address === address);

export const mainWalletSelector = createFieldSelector(mainWallet);
export const listWalletSelector = createFieldSelector(getListWallet);
export const listContactsSelector = createFieldSelector((state) => state.wallet.contacts);
export const isSetupPincodeSelector = createFieldSelector((state) => state.wallet.isSetupPincode);

/** A line of the address book. One's own wallets have an avatar there, which is filed under their EVM address. */
export type ContactEntry = Contact & { avatarAddress?: string };
export type ContactSection = { title: string; data: ContactEntry[] };
type ContactOptions = { includeListWallet?: boolean; listWalletChainId?: number };

/** The address book under the first letters of its names, narrowed to what was typed. */
export const listContactsSectionSelector = createAppSelector(
  [
    (state: RootState) => state.wallet,
    // One text for both, so that a fresh options record with the same content finds the earlier answer.
    (_state: RootState, key: string, options?: ContactOptions) => JSON.stringify({ key, options }),
  ],
  ({ info, listWallet, contacts }, search): ContactSection[] => {
    const { key, options } = JSON.parse(search) as { key: string; options?: ContactOptions };
    const entries: ContactEntry[] = [...contacts];

    const chainId = options?.listWalletChainId;
    if (options?.includeListWallet && chainId !== undefined) {
      const mainAddress = getWalletAddress(chainId, info);
      for (const wallet of listWallet) {
        const address = getWalletAddress(chainId, wallet);
        if (!address || address === mainAddress) continue;
        entries.push({ id: wallet.address, address, name: wallet.name ?? "", avatarAddress: wallet.address });
      }
    }

    const needle = key.toLowerCase().trim();
    const sections = new Map<string, ContactEntry[]>();
    for (const entry of entries) {
      if (!entry.name.toLowerCase().includes(needle) && !entry.address.toLowerCase().includes(needle)) continue;
      // The first sign, not the first unit: half an emoji is no title.
      const [title = ""] = entry.name;
      sections.set(title, [...(sections.get(title) ?? []), entry]);
    }
    return [...sections].map(([title, data]) => ({ title, data })).sort((a, b) => (a.title < b.title ? -1 : 1));
  },
);

// Agreed names that nothing in the app calls

export const tmpWalletSelector = createFieldSelector((state) => state.wallet.tmpWallet);
