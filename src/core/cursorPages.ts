/** By list: with which cursor each of its pages begins, as far as they have been read. */
const beginnings = new Map<string, (string | undefined)[]>();

/**
 * A page by its number, from 1, of a list that knows no page numbers: each of its pages names the cursor of the next. The
 * first one has none. Reading the first page again starts the list anew.
 */
export async function readByCursor<Row>(
  list: string,
  page: number,
  read: (cursor: string | undefined) => Promise<{ rows: Row[]; next: string | undefined }>,
): Promise<Row[]> {
  const begins = (page > 1 && beginnings.get(list)) || [""];
  beginnings.set(list, begins);
  for (let at = Math.min(page, begins.length); ; at++) {
    const cursor = begins[at - 1];
    if (cursor === undefined) return [];
    const { rows, next } = await read(cursor || undefined);
    begins[at] = next;
    if (at === page) return rows;
  }
}
