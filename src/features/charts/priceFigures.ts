import type { ExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { TickerPriceType } from '@/core/settings/displaySettings';
import { percentText, priceText, priceWithCoin } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { NumberUtils } from '@/ui/numbers/NumberUtils';

/** How the user wants to see prices: in which currency first, and at which exchange rate. */
export interface PriceView {
  priceType: TickerPriceType;
  exchangeRate: ExchangeRate;
}

export interface PriceFigures {
  price: string;
  /** The price in the other currency; nothing for a market whose quote is the display currency. */
  other?: string;
  percent: string;
  /** Difference to the price 24 hours ago. */
  change: string;
  high: string;
  low: string;
  volume: string;
}

function changeText(change: SafeDecimal | undefined, symbol: SymbolRecord): string {
  if (!change) return UNKNOWN_FIGURE;
  const sign = change.gt(0) ? '+' : '-';
  return `${change.isZero() ? '0' : sign + priceText(change.abs(), symbol)} ${symbol.quote}`;
}

/** Texts for a market's current price and its figures of the last 24 hours. */
export function priceFigures(ticker: TickerRecord | undefined, symbol: SymbolRecord, view: PriceView): PriceFigures {
  const { priceType, exchangeRate } = view;
  const own = priceText(ticker?.latest, symbol);
  const fiat = priceText(SafeDecimal.known(ticker?.fiat)?.mul(exchangeRate.exchangeRate));
  const isOne = symbol.quote === exchangeRate.currency;
  const isFiatFirst = priceType === TickerPriceType.fiat && !isOne;
  const other = isFiatFirst ? `${own} ${symbol.quote}` : `${fiat} ${exchangeRate.currency}`;
  const fraction = SafeDecimal.known(ticker?.changePercent);
  const before = fraction && ticker && new SafeDecimal(ticker.latest).div(fraction.add(1));
  const change = before && new SafeDecimal(ticker.latest).sub(before);
  return {
    price: isFiatFirst ? fiat : own,
    other: isOne ? undefined : other,
    percent: percentText(fraction?.mul(100), { sign: true }),
    change: changeText(change, symbol),
    high: priceText(ticker?.high, symbol),
    low: priceText(ticker?.low, symbol),
    volume: NumberUtils.toShortString(ticker?.quoteVol),
  };
}

/** Text for the index price, at which dual investments are settled. */
export const indexPriceText = (dollars: string, symbol: SymbolRecord): string => priceWithCoin(dollars, 'USD', symbol);
