import { readState, staticDispatch } from "~/store/access";
import { trustApplication, updateTrustedApplicationMeta } from "~/store/settingAccount/actions";
import { checkIsTrustedApplication, hostOf } from "./accounts";
import type { DappMetadata } from "./metadata";

/** Remembers a dapp that has been connected. The first time counts; later ones bring its newest name and picture. */
export function rememberDapp({ name, description, url, icons }: DappMetadata, accounts: string[]) {
  const wallet = readState().wallet.info?.address;
  const hostname = hostOf(url);
  if (!wallet || !hostname) return;
  const metadata = { hostname, name, description, icons };
  staticDispatch(
    checkIsTrustedApplication(url)
      ? updateTrustedApplicationMeta(wallet, metadata)
      : trustApplication(wallet, { metadata, accounts, trustedTimestamp: Date.now() }),
  );
}
