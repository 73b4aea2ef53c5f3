/**
 * One page of a list, newest entries first. The next page's token is the number of entries that are left, so that no
 * entry comes twice when newer ones are added meanwhile. After the last page the token is empty.
 */
export function tokenPage<T, R>(
  list: readonly T[],
  token: string | undefined,
  size: number,
  record: (item: T) => R,
): { results: R[]; next_page_token: string } {
  const start = Math.max(0, list.length - (wholeNumberOf(token) || list.length));
  const left = list.length - start - size;
  return { results: list.slice(start, start + size).map(record), next_page_token: left > 0 ? String(left) : '' };
}

export function wholeNumberOf(text: string | undefined): number {
  const number = Number(text || 0);
  return Number.isSafeInteger(number) && number > 0 ? number : 0;
}
