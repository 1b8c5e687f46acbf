import { findSecret, mayHoldPhrase } from "~/core/findSecret";
import { plainText } from "~/core/plainText";
import { thisSecond } from "~/core/time";
import { isWebAddress } from "~/core/web";
import { readState, staticDispatch } from "~/store/access";
import { removeHistoryItemAction, updateTabAction } from "~/store/browser/actions";
import type { BrowserTab } from "~/store/browser/state";

type News = Partial<Pick<BrowserTab, "url" | "title" | "icon">>;

const PAUSE = 250;
/** A page that moves by itself all the time would fill the history, and the storage with it. */
const MOST_VISITS = 100;
const LONGEST = 2000;

/** A page's title is stored with the state, so its length is limited. */
const inBounds = ({ url, title, icon }: News): News => ({
  ...(url && { url: url.length > LONGEST ? `${new URL(url).origin}/` : url }),
  ...(title !== undefined && { title: plainText(title.slice(0, 200)) }),
  ...(icon && icon.length < LONGEST && isWebAddress(icon) && { icon }),
});

/** Keeps a tab's record in line with its page, a few times a second at most: a page may move as often as it likes. */
export function recordPage(id: string) {
  let news: News = {};
  let timer: ReturnType<typeof setTimeout> | undefined;
  const visits = new Set<string>();

  const write = async () => {
    timer = undefined;
    const text = `${news.url ?? ""} ${news.title ?? ""}`;
    if (mayHoldPhrase(text) && (await findSecret(text)) === "phrase") {
      // Typed into a page's own search, it would stay in the history.
      news = {};
      return;
    }
    const { activeTab: tab } = readState().browser;
    // A late message of the earlier page must not be recorded for the new one.
    if (tab?.id !== id) return;
    const isSameSite = !news.url || new URL(news.url).origin === new URL(tab.url).origin;
    // Another site must not go by the last one's name and picture.
    const next = { ...(isSameSite ? tab : { id, url: tab.url, previewImage: tab.previewImage }), ...news };
    news = {};
    if (next.url === tab.url && next.title === tab.title && next.icon === tab.icon) return;
    staticDispatch(updateTabAction({ ...next, date: thisSecond() }));
    visits.delete(next.url);
    const [oldest = ""] = visits.add(next.url);
    if (visits.size > MOST_VISITS && visits.delete(oldest))
      staticDispatch(removeHistoryItemAction({ id, url: oldest, date: 0 }));
  };

  return {
    note(change: News) {
      news = { ...news, ...inBounds(change) };
      timer ??= setTimeout(write, PAUSE);
    },
    stop: () => clearTimeout(timer),
  };
}
