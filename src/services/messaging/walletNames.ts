import { plainText } from "~/core/plainText";

type NamedWallet = { name?: string; address?: string; addressVYN?: string; addressSolana?: string };

/** Notification texts name wallets by "<address>"; people know them by name. They also name tokens, as these call themselves. */
export function formatContentWithWallet(text: string, wallets: NamedWallet[]): string {
  return plainText(text).replace(/<.*?>/g, (tag) => {
    const address = tag.slice(1, -1).trim();
    const wanted = address.toLowerCase();
    const wallet = wallets.find((one) =>
      [one.address, one.addressVYN, one.addressSolana].some((own) => own?.toLowerCase() === wanted),
    );
    // Other families' addresses mean something else in lower case.
    return wallet?.name || (wanted.startsWith("0x") ? wanted : address);
  });
}
