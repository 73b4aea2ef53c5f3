import type { TokenPage } from '@/lib/common/useTokenPages';

/**
 * Reads a page in the form that `useTokenPages` takes. `listOf` finds the list in the answer. The services leave an
 * empty list out, or answer nothing at all.
 */
export const tokenPage = <A extends { next_page_token?: string | null }, T>(
  answer: A | undefined,
  listOf: (answer: A) => readonly T[] | null | undefined,
): TokenPage<T> => ({
  items: (answer && listOf(answer)) ?? [],
  nextPageToken: answer?.next_page_token || undefined,
});
