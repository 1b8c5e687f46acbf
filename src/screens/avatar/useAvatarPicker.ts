/*
 * Turns the avatar catalogue into one flat list of lines and holds the state that shapes it: the
 * search text, the folded sections and the lengthened ones. A change to any of these rebuilds the
 * lines, and the handlers returned beside them are what changes that state. A picked key is
 * dispatched together with the main wallet's address, and the current choice is looked up by that
 * same address.
 */
import { useMemo, useState } from "react";
import { useDispatch, useSelector } from "react-redux";
import type { AvatarEntry, AvatarSection } from "~/data/avatars/catalogue";
import { useAvatarCatalogue } from "~/data/avatars/load";
import { MIXPANEL_EVENTS, useMixpanel } from "~/services/analytics";
import { setAvatar } from "~/store/settingAccount/actions";
import { settingAccountSelector } from "~/store/settingAccount/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";

type Title = AvatarSection["title"];

export type AvatarLine =
  | { kind: "heading"; title: Title; isOpen: boolean }
  | { kind: "pictures"; title: Title; entries: AvatarEntry[] }
  | { kind: "more"; title: Title; isLong: boolean };

/**
 * These sections end in a "more" line when open. Their titles also stand in the two arguments of
 * getAvatarShortCut below, so another long section needs a change in both places.
 */
const longSections: readonly Title[] = ["flag", "token"];

/** The catalogue as lines to scroll through, and what the user does with it. */
export function useAvatarPicker() {
  const dispatch = useDispatch();
  const { mixpanelTrackEvent } = useMixpanel();
  const catalogue = useAvatarCatalogue();
  const wallet = useSelector(mainWalletSelector)?.address;
  const chosen = useSelector(settingAccountSelector).avatar[wallet ?? ""];
  const [query, setQuery] = useState("");
  const [collapsed, setCollapsed] = useState<readonly Title[]>([]);
  const [expanded, setExpanded] = useState<readonly Title[]>([]);

  const lines = useMemo(() => {
    // A search text takes precedence over the short or long form of the sections. While there is
    // no catalogue, both branches give undefined and the list comes out empty.
    const sections = query
      ? catalogue?.getAvatarByName(query)
      : catalogue?.getAvatarShortCut(expanded.includes("flag"), expanded.includes("token"));
    return (sections ?? []).flatMap(({ title, data }): AvatarLine[] => {
      const isOpen = !collapsed.includes(title);
      const heading: AvatarLine = { kind: "heading", title, isOpen };
      // The heading stays when its section is folded, as it is the line that carries isOpen.
      if (!isOpen) return [heading];
      const rows = data.map((entries): AvatarLine => ({ kind: "pictures", title, entries }));
      const more: AvatarLine = { kind: "more", title, isLong: expanded.includes(title) };
      // An open "flag" section with three rows gives five lines: the heading, three of pictures
      // and "more". A section outside longSections gives four.
      return [heading, ...rows, ...(longSections.includes(title) ? [more] : [])];
    });
  }, [catalogue, query, collapsed, expanded]);

  const toggle = (titles: readonly Title[], title: Title) =>
    titles.includes(title) ? titles.filter((other) => other !== title) : [...titles, title];

  return {
    lines,
    query,
    chosen,
    search: (text: string) => {
      setQuery(text);
      // A match inside a folded section would stay out of sight, so each change of the search text
      // opens them all.
      setCollapsed([]);
    },
    fold: (title: Title) => {
      // The setter does not change collapsed within this call, so the test below still sees the
      // state before the press: a title missing there is being folded now.
      setCollapsed(toggle(collapsed, title));
      // A long section opens short again.
      if (!collapsed.includes(title)) setExpanded(expanded.filter((other) => other !== title));
    },
    showMore: (title: Title) => setExpanded(toggle(expanded, title)),
    choose: (key: string) => {
      // Without a main wallet there is no address to file the choice under, so nothing is
      // dispatched or tracked.
      if (!wallet) return;
      dispatch(setAvatar(wallet, key));
      mixpanelTrackEvent(MIXPANEL_EVENTS.ChangeAvatarIdenticon, { key });
    },
  };
}
