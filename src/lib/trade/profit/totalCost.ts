import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** Investment of a grid in the base coin. A trigger price stands in for the price at the start. */
export function _calcTotalCostByEarnBase(
  baseAmount: number,
  price: number,
  fixedPrice: number | undefined,
  quoteAmount: number,
): number {
  if (price === 0) return 0;
  return new SafeDecimal(quoteAmount)
    .div(fixedPrice || price)
    .add(baseAmount)
    .toNumber();
}

/** Investment of a grid in the quote coin. A trigger price stands in for the price at the start. */
export function _calcTotalCostByEarnQuote(
  baseAmount: number,
  price: number,
  fixedPrice: number | undefined,
  quoteAmount: number,
): number {
  return new SafeDecimal(baseAmount)
    .mul(fixedPrice || price)
    .add(quoteAmount)
    .toNumber();
}
