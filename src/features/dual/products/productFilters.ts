import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DualProduct } from '@/lib/earn/dualFigures';

export interface ProductFilters {
  /** The last moment, in milliseconds. */
  end?: number;
  /** The least that it earns in a year, in per cent. */
  rate?: number;
  /** Empty for no bound. */
  minStrike: string;
  maxStrike: string;
}

export const NO_FILTERS: ProductFilters = { minStrike: '', maxStrike: '' };

/** Per cent a year. */
export const RATES = [5, 20, 50, 100] as const;

/** The earliest end first, and of one day those that earn most. */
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
