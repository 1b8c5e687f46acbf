import { useCallback, useEffect, useRef, useState } from "react";
import { latest } from "~/core/latest";
import type { ApiResponse } from "~/services/http";

export const PAGE_SIZE = 10;

type Page<Row> = {
  page_data?: Row[];
  /** Where the service does not tell, a page that is not full is the last one. */
  isLast?: boolean;
};

type Pages<Row> = {
  ask: (page: number) => Promise<ApiResponse<Page<Row>>>;
  /** What tells rows apart. The first one stays, and a reload brings all of them anew. */
  idOf: (row: Row) => string;
  /** Nothing is asked before. The first page is read anew each time that this turns true. */
  isWanted?: boolean;
};

/** A service's list, page by page. What is added to it meanwhile moves rows to the next page, where they come once more. */
export function usePages<Row>({ ask, idOf, isWanted = true }: Pages<Row>) {
  const question = useRef({ ask, idOf });
  question.current = { ask, idOf };
  const [asking] = useState(latest);
  const [rows, setRows] = useState<Row[]>([]);
  /** The page to ask for next; none after the last one. */
  const [next, setNext] = useState<number | undefined>(1);
  const [state, setState] = useState<"loading" | "ready" | "failed">("loading");

  const load = useCallback(
    async (page: number) => {
      const isNewest = asking();
      setState("loading");
      const { ok, data } = await question.current.ask(page);
      if (!isNewest()) return;
      if (!ok) return setState("failed");
      const found = data?.page_data ?? [];
      setRows((known) => {
        const byId = new Map<string, Row>();
        for (const row of page === 1 ? found : [...known, ...found]) {
          const id = question.current.idOf(row);
          if (!byId.has(id)) byId.set(id, row);
        }
        return [...byId.values()];
      });
      setNext((data?.isLast ?? found.length < PAGE_SIZE) ? undefined : page + 1);
      setState("ready");
    },
    [asking],
  );
  useEffect(() => {
    if (isWanted) load(1);
  }, [isWanted, load]);

  return {
    rows,
    isLoading: state === "loading",
    hasFailed: state === "failed",
    // A page that has failed is asked for again when the user comes back to the end.
    loadMore: next && state !== "loading" ? () => load(next) : undefined,
    retry: () => load(next ?? 1),
    refresh: () => load(1),
  };
}
