import { FeeRateSortKey, SortMethod } from '@/core/market/marketVocabulary';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FundingRate } from '@/lib/quotation/fundingRates';

/** Periods over which funding rates are averaged, in the order in which presses change them. */
export const PERIODS = [
  { days: 7, average: 'average_7days', title: 'annualized_7_days' },
  { days: 30, average: 'average_30days', title: 'annualized_30_days' },
  { days: 180, average: 'average_180days', title: 'annualized_180_days' },
] as const;
export type Period = (typeof PERIODS)[number];

export const LEVERAGES = [1, 2, 3] as const;
/** Highest leverage, which only the largest coins allow. */
export const MOST_LEVERAGE = 3;

export const isMainCoin = (base: string): boolean => base === 'BTC' || base === 'ETH';

export interface FeeRateSort {
  key: FeeRateSortKey;
  method: SortMethod;
}

const { coin, rate } = FeeRateSortKey;
const { asc, desc } = SortMethod;

export const FIRST_SORT: FeeRateSort = { key: rate, method: desc };

/**
 * Order after a press on a column's title. A new column begins with what users look for: coins from A, figures from the
 * highest.
 */
export function nextSort(sort: FeeRateSort, key: FeeRateSortKey): FeeRateSort {
  if (sort.key === key) return { key, method: sort.method === asc ? desc : asc };
  return { key, method: key === coin ? asc : desc };
}

/** Compares two figures. Those that aren't known come last, whichever way the list is sorted. */
function compareFigures(one: string | undefined, other: string | undefined, isRising: boolean): number {
  const [a, b] = [SafeDecimal.known(one), SafeDecimal.known(other)];
  if (!a || !b) return Number(!a) - Number(!b);
  return isRising ? a.comparedTo(b) : b.comparedTo(a);
}

export function sortFundingRates(
  rates: readonly FundingRate[],
  { key, method }: FeeRateSort,
  { average }: Period,
): FundingRate[] {
  const isRising = method === asc;
  if (key === coin) return [...rates].sort((a, b) => a.base.localeCompare(b.base) * (isRising ? 1 : -1));
  const figure = key === rate ? 'last_funding_fee_rate' : average;
  return [...rates].sort((a, b) => compareFigures(a[figure], b[figure], isRising));
}
