import { showVYNAlert } from "~/components/alert";
import { findSecret, mayHoldSecret } from "~/core/findSecret";
import { create_UUID } from "~/core/ids";
import { thisSecond } from "~/core/time";
import { isValidHttpUrl, isWebAddress } from "~/core/web";
import { translate } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { OS } from "~/platform/device/os";
import { NavigationService } from "~/services/navigation";
import { staticDispatch } from "~/store/access";
import { newTabAction } from "~/store/browser/actions";
import type { BrowserTab } from "~/store/browser/state";

const text = (key: TextIn<"SearchWebScreen">) => translate(`SearchWebScreen.${key}`);

/** A transaction's hash looks like a private key: the user has to confirm the search. */
const askAboutKey = () =>
  new Promise<boolean>((answer) =>
    showVYNAlert(
      "warning",
      text("keyTitle"),
      text("keyDescription"),
      text("keySearch"),
      () => answer(true),
      text("keyCancel"),
      () => answer(false),
    ),
  );

/** A phrase or key that was pasted by mistake reaches neither a web server nor the history. */
async function mayOpen(url: string) {
  const secret = await findSecret(url);
  if (secret === "phrase") showVYNAlert("error", text("phraseTitle"), text("phraseDescription"), text("phraseOk"));
  const isSearch = url.startsWith(OS.DefaultURL);
  return secret !== "phrase" && (secret === undefined || !isSearch || askAboutKey());
}

/** Opens a page in a tab of its own. What is known of it comes along: a name, a picture. */
export async function openPage(page: Partial<BrowserTab> & { url: string }) {
  if (!isWebAddress(page.url)) return;
  if (mayHoldSecret(page.url) && !(await mayOpen(page.url))) return;
  staticDispatch(newTabAction({ ...page, id: create_UUID(), date: thisSecond() }));
  NavigationService.navigate("Browser1");
}

export const openStartPage = () => openPage({ url: OS.DefaultURL });

/** The page to open for a typed text: its address, or a search for it. */
export function addressFor(typed: string): string {
  const text = typed.trim();
  // A whole address opens that page, whatever its query contains.
  if (/^https?:\/\/\S+$/i.test(text) && isWebAddress(text)) return text;
  if (!isValidHttpUrl(text)) return `${OS.DefaultURL}&q=${encodeURIComponent(text)}&ia=web`;
  // Letter case matters in paths, not in hosts.
  return `https://${text.replace(/^[^/?#]+/, (host) => host.toLowerCase())}`;
}
