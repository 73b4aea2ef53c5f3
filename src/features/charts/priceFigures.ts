import type { ExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { TickerPriceType } from '@/core/settings/displaySettings';
import type { Theme } from '@/core/theme/createThemeData';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { groupDigits } from '@/lib/common/NumberFormatter';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { fiatPrice, quotePrice } from '@/ui/numbers/priceTexts';

/** How the user reads prices. */
export interface PriceView {
  priceType: TickerPriceType;
  exchangeRate: ExchangeRate;
  locale: string;
}

export interface PriceFigures {
  price: string;
  /** The same in the other currency; nothing for a market in the display currency. */
  other?: string;
  percent: string;
  /** What a coin costs more or less than a day ago. */
  change: string;
  high: string;
  low: string;
  volume: string;
}

/** A market's price now and over the last day, in words. */
export function priceFigures(ticker: TickerRecord | undefined, symbol: SymbolRecord, view: PriceView): PriceFigures {
  const { priceType, exchangeRate, locale } = view;
  const own = quotePrice(ticker?.latest, symbol, locale);
  const fiat = fiatPrice(ticker?.fiat, exchangeRate.exchangeRate, locale);
  const isOne = symbol.quote === exchangeRate.currency;
  const isFiatFirst = priceType === TickerPriceType.fiat && !isOne;
  const other = isFiatFirst ? `${own} ${symbol.quote}` : `${fiat} ${exchangeRate.currency}`;
  const inQuote = (value: SafeDecimal | string | undefined) =>
    value ? groupDigits(NumberUtils.toPriceBySymbol(value, symbol), locale) : UNKNOWN_FIGURE;
  const fraction = SafeDecimal.known(ticker?.changePercent);
  const before = fraction && ticker && new SafeDecimal(ticker.latest).div(fraction.add(1));
  const change = before && new SafeDecimal(ticker.latest).sub(before);
  return {
    price: isFiatFirst ? fiat : own,
    other: isOne ? undefined : other,
    percent: NumberCommonUtils.toPercent(fraction?.mul(100)),
    change: change ? `${change.gte(0) ? '+' : ''}${inQuote(change)} ${symbol.quote}` : UNKNOWN_FIGURE,
    high: inQuote(ticker?.high),
    low: inQuote(ticker?.low),
    volume: NumberUtils.toShortString(ticker?.quoteVol),
  };
}

/** The price that dual investments settle at. */
export const indexPriceText = (dollars: string, symbol: SymbolRecord): string =>
  dollars ? `${NumberCommonUtils.formatterDecimalToStr(dollars, symbol.precision)} USD` : UNKNOWN_FIGURE;

/** Rising and falling prices; those that aren't known stand in the colour of plain text. */
export function priceColor(ticker: TickerRecord | undefined, theme: Theme): string {
  const change = ticker?.changePercent ?? Number.NaN;
  if (Number.isNaN(change)) return theme.accent;
  return change >= 0 ? theme.increase : theme.decrease;
}
