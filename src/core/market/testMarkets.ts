import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TickerMap, TickerRecord } from '@/lib/quotation/ticker';
import type { SymbolData } from './ExchangeSymbolCache';

/** For tests: a spot market by its name, "BTC/USDT". */
export function testSymbol(name: string, changes: Partial<SymbolRecord> = {}): SymbolRecord {
  const [base = '', quote = ''] = name.split('/');
  return {
    symbol: name,
    base,
    quote,
    baseDisplay: base,
    quoteDisplay: quote,
    isLeverage: false,
    isSpot: true,
    symbolType: 'spot',
    precision: 2,
    amount: 4,
    ...changes,
  };
}

/** For tests: the markets as the app lists them. */
export const testSymbolData = (...symbols: SymbolRecord[]): SymbolData => ({
  allSymbols: symbols,
  symbolMap: new Map(symbols.map((record) => [`${record.base}_${record.quote}`, record])),
  quotes: [...new Set(symbols.map(({ quote }) => quote))],
});

/** For tests: tickers of some markets, as the exchange would send them. */
export const testTickers = (tickers: Record<string, Partial<TickerRecord>>): TickerMap =>
  new Map(
    Object.entries(tickers).map(([symbol, ticker]) => {
      const [base, quote] = symbol.split('/');
      return [symbol, { symbol, base, quote, ...ticker } as TickerRecord];
    }),
  );
