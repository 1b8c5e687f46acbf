import { readState, staticDispatch } from "~/store/access";
import {
  revokeTrustedApplication,
  trustApplication,
  updateTrustedApplicationMeta,
} from "~/store/settingAccount/actions";
import { checkActiveAccount, checkIsTrustedApplication, hostOf } from "./accounts";
import type { DappMetadata } from "./dappMetadata";

/** Remembers a dapp that has been connected. The first time counts; later ones bring its newest name and picture. */
export function rememberDapp({ name, description, url, icons }: DappMetadata, representativeAccount: string) {
  const hostname = hostOf(url);
  // Whoever has turned to another wallet meanwhile has left the dapps of this one.
  if (!hostname || !checkActiveAccount(representativeAccount)) return;
  const metadata = { hostname, name, description, icons };
  staticDispatch(
    checkIsTrustedApplication(url)
      ? updateTrustedApplicationMeta(representativeAccount, metadata)
      : trustApplication(representativeAccount, {
          metadata,
          accounts: [representativeAccount],
          trustedTimestamp: Date.now(),
        }),
  );
}

/** The main wallet has done with a dapp: next time it has to ask. */
export function forgetDapp({ url }: Pick<DappMetadata, "url">) {
  staticDispatch(revokeTrustedApplication(readState().wallet.info?.address ?? "", hostOf(url)));
}
