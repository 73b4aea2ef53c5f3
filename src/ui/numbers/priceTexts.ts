import { priceText } from '@/lib/common/figures';
import type { MarketDecimals } from '@/lib/common/marketDecimals';
import { NumberCommonUtils, shown, UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { groupDigits } from '@/lib/common/NumberFormatter';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/** So many that a price is read well, and no fewer when its last digit is a zero: prices that tick stand still. */
export function placesFor(price: number): number {
  if (price >= 100) return 2;
  return price >= 1 ? 4 : 3 - Math.floor(Math.log10(price));
}

const isKnown = (price: number | undefined): price is number => price !== undefined && price > 0;

/** A price in the display currency. */
export function fiatPrice(
  dollars: number | undefined,
  exchangeRate: number,
  locale: string,
  placesOf: (price: number) => number = placesFor,
): string {
  if (!isKnown(dollars)) return UNKNOWN_FIGURE;
  const price = new SafeDecimal(dollars).mul(exchangeRate);
  return groupDigits(NumberCommonUtils.toFix(price, placesOf(price.toNumber())), locale);
}

export const quotePrice = (price: DecimalInput, market: MarketDecimals, _locale: string): string =>
  priceText(price, market);

/** An amount of dollars in the display currency, with its code: "+1,234.50 EUR". */
export function convertedAmount(
  dollars: DecimalInput,
  { currency, exchangeRate }: { currency: string; exchangeRate: number },
  { locale, sign = false }: { locale: string; sign?: boolean },
): string {
  return shown(dollars, (amount) => {
    const converted = amount.mul(exchangeRate).toDecimalPlaces(2, SafeDecimal.ROUND_DOWN);
    return `${sign && converted.gt(0) ? '+' : ''}${groupDigits(converted.toFixed(2), locale)} ${currency}`;
  });
}
