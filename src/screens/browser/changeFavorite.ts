/*
 * Toggles the active tab's bookmark in the store and confirms the result with a short toast.
 */
import { showToast } from "~/components/toast/showToast";
import { translate } from "~/i18n";
import { readState, staticDispatch } from "~/store/access";
import { bookmarkTabAction, removeBookmarkTabAction } from "~/store/browser/actions";

/** Puts the page in front among the favourites, or takes it out. */
export function changeFavorite() {
  const { activeTab, bookmarks } = readState().browser;
  if (!activeTab) return;
  // Compares whole urls, so another page of the same site counts as new. Taken before the
  // dispatch, it also words the toast.
  const isKnown = bookmarks.some(({ url }) => url === activeTab.url);
  staticDispatch((isKnown ? removeBookmarkTabAction : bookmarkTabAction)(activeTab));
  const text2 = translate(isKnown ? "browserScreen.favoriteRemoved" : "browserScreen.favoriteAdded");
  showToast({ text2, position: "bottom", visibilityTime: 1500 });
}
