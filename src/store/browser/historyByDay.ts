import dayjs from "dayjs";
import { createAppSelector } from "../createAppSelector";
import type { RootState } from "../types";
import type { BrowserTab } from "./state";

/** The pages of one day, newest first. */
export interface HistorySection {
  /** "DD/MM/YYYY" */
  title: string;
  /** 0 for the newest day. */
  order: number;
  data: BrowserTab[];
}

export const historySelector = createAppSelector([(state: RootState) => state.browser.history], (history) => {
  const sections: HistorySection[] = [];
  for (const visit of [...history].sort((a, b) => (b.date || 0) - (a.date || 0))) {
    const title = dayjs(visit.date || 0).format("DD/MM/YYYY");
    const last = sections.at(-1);
    if (last?.title === title) last.data.push(visit);
    else sections.push({ title, order: sections.length, data: [visit] });
  }
  return sections;
});

const MOST_FOUND = 4;

/** The last few pages visited whose address or title has these words in it. */
export function findVisited(history: HistorySection[], words: string): BrowserTab[] {
  const wanted = words.trim().toLowerCase();
  const found = new Map<string, BrowserTab>();
  for (const { data } of history)
    for (const page of data) {
      if (found.size === MOST_FOUND) return [...found.values()];
      const isMeant = `${page.title ?? ""} ${page.url}`.toLowerCase().includes(wanted);
      if (isMeant && !found.has(page.url)) found.set(page.url, page);
    }
  return [...found.values()];
}
