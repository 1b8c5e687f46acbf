import { isWebAddress } from "~/core/web";
import { DeepLinkManager, isAppLink } from "~/features/links/deepLinks";
import { links } from "~/platform/links";
import type { NotificationEntry } from "~/services/gatewayApi";

/** The app's own address form. */
const SCHEME = "dazizuriv:";

/** Whether a link leads to the web or into this app. Anything else on the device is no business of the news. */
export function mayOpen(uri: string): boolean {
  return URL.canParse(uri) && ["http:", "https:", SCHEME].includes(new URL(uri).protocol);
}

/** The maker's own host has links into this app, and plain pages as well. Those are for the system, like all others. */
export function openNews(uri: string) {
  if (isAppLink(uri) && DeepLinkManager.parse(uri, { ignoreRedirect: true })) return;
  if (isWebAddress(uri)) links.open(uri);
}

/** One release note was published without its text. */
const bodies: Partial<Record<number, string>> = {
  298: "- Support connecting to DApps on Solana & Polkadot\n- UX/UI improvements",
};

export const bodyOf = ({ id, body }: NotificationEntry) => bodies[id] ?? body ?? "";
