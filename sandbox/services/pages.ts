/** One page of a list by token. The token of the next page is empty at the end. */
export function tokenPage<T, R>(
  list: readonly T[],
  token: string | undefined,
  size: number,
  record: (item: T) => R,
): { results: R[]; next_page_token: string } {
  const start = readToken(token);
  const end = start + size;
  return { results: list.slice(start, end).map(record), next_page_token: end < list.length ? String(end) : '' };
}

export function readToken(token: string | undefined): number {
  const start = Number(token || 0);
  return Number.isSafeInteger(start) && start > 0 ? start : 0;
}
