import { useEffect } from "react";

/** Marks a list's row for `useRowOrder`. */
export const listRow = { dataSet: { row: "true" } };

/**
 * A list uses its rows again for others, so after some scrolling they follow one another in the page as they come, and Tab
 * would jump about. Each press of it puts them in order first.
 */
export function useRowOrder() {
  useEffect(() => {
    const order = ({ key }: KeyboardEvent) => {
      if (key !== "Tab") return;
      const rows = [...document.querySelectorAll<HTMLElement>("[data-row]")];
      for (const list of new Set(rows.map(({ parentElement }) => parentElement))) if (list) sortRows(list);
    };
    document.addEventListener("keydown", order, true);
    return () => document.removeEventListener("keydown", order, true);
  }, []);
}

function sortRows(list: HTMLElement) {
  const rows = [...list.children] as HTMLElement[];
  const sorted = rows.toSorted((one, other) => one.offsetTop - other.offsetTop);
  if (sorted.every((row, at) => row === rows[at])) return;
  // A row that is moved loses the focus, so the others move around the one that has it.
  const focused = sorted.findIndex((row) => row.contains(document.activeElement));
  if (focused < 0) return list.append(...sorted);
  sorted[focused]?.before(...sorted.slice(0, focused));
  sorted[focused]?.after(...sorted.slice(focused + 1));
}
