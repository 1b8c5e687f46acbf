import { getWalletAddress } from "~/chains/catalogue/walletAddress";
import type { RootState } from "~/store/types";

/** People compare the first and last characters of addresses. The prefix that all addresses of a chain share is skipped. */
function endsOf(address: string) {
  const digits = address.toLowerCase().replace(/^(0x|addr1q?|addr_test1q?)/, "");
  return `${digits.slice(0, 4)} ${digits.slice(-4)}`;
}

/** Address poisoning: a known address that this one imitates, to be copied from the history by mistake. */
export function findLookAlike(address: string, known: string[]): string | undefined {
  const same = known.filter((one) => endsOf(one) === endsOf(address));
  return same.some((one) => one.toLowerCase() === address.toLowerCase()) ? undefined : same[0];
}

/** The known addresses on a chain: the address book, the own wallets, and earlier receivers. */
export function knownAccounts({ wallet, reactiveTransaction }: RootState, chainId: number): string[] {
  const { contacts, listWallet, info } = wallet;
  const own = listWallet.map((one) => getWalletAddress(chainId, one) ?? "");
  const records = Object.values(reactiveTransaction.transactions[info?.address ?? ""] ?? {}).flatMap(Object.values);
  const paid = records.filter(({ from, status }) => own.includes(from) && status !== "failed").map(({ to }) => to);
  return [...contacts.map(({ address }) => address), ...own, ...paid].filter(Boolean);
}
