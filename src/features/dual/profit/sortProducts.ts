import { SortMethod } from '@/core/market/marketVocabulary';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DualProduct } from '@/lib/earn/dualFigures';

export const DualCoinSortKey = { price: 'price', date: 'date', annualized: 'annualized' } as const;
export type DualCoinSortKey = (typeof DualCoinSortKey)[keyof typeof DualCoinSortKey];

export interface ProductOrder {
  key: DualCoinSortKey;
  method: SortMethod;
}

type Sorted = Pick<DualProduct, 'strike' | 'expire_time' | 'annualizedRate'>;

const COMPARE: Record<DualCoinSortKey, (one: Sorted, other: Sorted) => number> = {
  price: (one, other) => new SafeDecimal(one.strike).comparedTo(other.strike),
  date: (one, other) => one.expire_time - other.expire_time,
  annualized: (one, other) => new SafeDecimal(one.annualizedRate).comparedTo(other.annualizedRate),
};

/** Sorts products by a column. Those with equal values there are sorted by day and price. */
export function sortProducts<Product extends Sorted>(products: readonly Product[], { key, method }: ProductOrder) {
  const usual = [...products].sort((one, other) => COMPARE.date(one, other) || COMPARE.price(one, other));
  if (method === SortMethod.unknown) return usual;
  const sign = method === SortMethod.desc ? -1 : 1;
  return usual.sort((one, other) => sign * COMPARE[key](one, other));
}

/**
 * Order after a press on a column's title: first up, then down, then back to the usual order. Only one column counts at
 * a time.
 */
export function nextOrder(before: ProductOrder, key: DualCoinSortKey): ProductOrder {
  if (before.key !== key || before.method === SortMethod.unknown) return { key, method: SortMethod.asc };
  return { key, method: before.method === SortMethod.asc ? SortMethod.desc : SortMethod.unknown };
}
