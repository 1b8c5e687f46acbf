import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import type { RootState } from "~/store/types";

/** Whoever compares two addresses looks at their ends. What all addresses of a chain begin with says nothing. */
function endsOf(address: string) {
  const digits = address.toLowerCase().replace(/^(0x|addr1q?|addr_test1q?)/, "");
  return `${digits.slice(0, 4)} ${digits.slice(-4)}`;
}

/** One of the known addresses that this one is made to be taken for: somebody hopes to be copied out of a history. */
export function findLookAlike(address: string, known: string[]): string | undefined {
  const same = known.filter((one) => endsOf(one) === endsOf(address));
  return same.some((one) => one.toLowerCase() === address.toLowerCase()) ? undefined : same[0];
}

/** Whom the owner of this device knows on a chain: the address book, the own wallets, and whoever was paid. */
export function knownAccounts({ wallet, reactiveTransaction }: RootState, chainId: number): string[] {
  const { contacts, listWallet, info } = wallet;
  const own = listWallet.map((one) => getWalletAddress(chainId, one) ?? "");
  const records = Object.values(reactiveTransaction.transactions[info?.address ?? ""] ?? {}).flatMap(Object.values);
  const paid = records.filter(({ from, status }) => own.includes(from) && status !== "failed").map(({ to }) => to);
  return [...contacts.map(({ address }) => address), ...own, ...paid].filter(Boolean);
}
