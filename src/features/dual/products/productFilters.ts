import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DualProduct } from '@/lib/earn/dualFigures';

export interface ProductFilters {
  /** Moment at which the products have to end, in milliseconds. */
  end?: number;
  /** Lowest annualized return, in percent. */
  rate?: number;
  /** Lowest strike; empty for no bound. */
  minStrike: string;
  maxStrike: string;
}

export const NO_FILTERS: ProductFilters = { minStrike: '', maxStrike: '' };

/** Annualized returns to filter by, in percent. */
export const RATES = [5, 20, 50, 100] as const;

/** The products that fit the filters: the earliest end first, and within a day the highest return first. */
export const filterProducts = (
  products: readonly DualProduct[],
  { end, rate, minStrike, maxStrike }: ProductFilters,
): DualProduct[] =>
  products
    .filter(
      (product) =>
        (end === undefined || product.expire_time === end) &&
        (rate === undefined || new SafeDecimal(product.annualizedRate).mul(100).gte(rate)) &&
        (!minStrike || new SafeDecimal(product.strike).gte(minStrike)) &&
        (!maxStrike || new SafeDecimal(product.strike).lte(maxStrike)),
    )
    .sort(
      (one, other) =>
        one.expire_time - other.expire_time || new SafeDecimal(other.annualizedRate).comparedTo(one.annualizedRate),
    );
