import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** What a grid was started with, in the base coin. A trigger price stands in for the price of that moment. */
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

/** The same in the quote coin. */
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
