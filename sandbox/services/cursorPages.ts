const USUAL_PAGE = 20;
const LONGEST_PAGE = 100;
const LAST_PAGE = '0';

interface Row {
  readonly id: string;
  readonly at: number;
}

/** Splits a parameter with several words, which are joined with ",". */
export const listOf = (words: string | undefined): string[] => words?.split(',').filter(Boolean) ?? [];

/** Compares two rows to sort them, newest first. */
export const newestFirst = (one: Row, other: Row): number => other.at - one.at || Number(other.id) - Number(one.id);

/**
 * One page of a list, newest first. The cursor names the last row of the page before: newer rows may have been added
 * since, and that row may be gone. After the last page the cursor is "0".
 */
export function cursorPage<T extends Row>(
  rows: readonly T[],
  { limit, page_cursor: cursor = LAST_PAGE }: Readonly<Record<string, string>>,
): { rows: T[]; next_page_cursor: string } {
  const [at, id] = cursor.split('_');
  const sorted = [...rows].sort(newestFirst);
  const left = id ? sorted.filter((row) => newestFirst({ at: Number(at), id }, row) < 0) : sorted;
  const page = left.slice(0, Math.min(Number(limit) || USUAL_PAGE, LONGEST_PAGE));
  const last = page.at(-1);
  return { rows: page, next_page_cursor: last && page.length < left.length ? `${last.at}_${last.id}` : LAST_PAGE };
}
