import type { HistoryQuery } from "~/store/reactiveTransaction/paging";

/** Explorers return no more rows at once. */
const MOST = 100;

/** A page of any size, composed of the explorer's own pages, which `read` counts from 0. */
export async function readPage<Row>(
  { page, offset }: Pick<HistoryQuery, "page" | "offset">,
  read: (part: number, size: number) => Promise<Row[]>,
): Promise<Row[]> {
  const size = Math.min(offset, MOST);
  const parts = Math.ceil(offset / size);
  const rows: Row[] = [];
  for (let part = (page - 1) * parts; part < page * parts; part++) {
    const found = await read(part, size);
    rows.push(...found);
    if (found.length < size) break;
  }
  return rows;
}
