/**
 * One page of a list that has its newest entries in front. The token of the next page counts what is left, so that
 * nothing is told twice when more has come in front; it is empty at the end.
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
