import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { ExchangeSymbolType } from '@/lib/quotation/symbolRecord';
import { ExchangeID } from './wireExchangeIds';

/** Names of a pair that the user reads. */
export interface ParsedSymbol {
  baseDisplay: string;
  quoteDisplay?: string;
  /** Whether the base coin is a leveraged token. */
  isLeverage: boolean;
  isSpot: true;
  type: ExchangeSymbolType;
}

export interface LeverageInfo {
  /** The coin on which the leveraged token is based. */
  base: string;
  leverage: string;
  isLong: boolean;
}

/** Whether a coin of the exchange's own market is a leveraged token, such as BTC3P. */
export const isLeveragedToken = (coin: string): boolean => /\d[MP]$/.test(coin);

const PERPETUAL = '.PERP';

const beforeDot = (coin: string) => coin.slice(0, coin.indexOf('.'));

export function parseBaseDisplay(base: string): string {
  if (/\dP$/.test(base)) return `${base.slice(0, -1)}L`;
  if (/\dM$/.test(base)) return `${base.slice(0, -1)}S`;
  if (base.startsWith('INCH')) return `1${base.endsWith(PERPETUAL) ? beforeDot(base) : base}`;
  if (base.startsWith('HOT')) return 'HYDRO';
  if (base === 'MBTC') return 'mBTC';
  if (base === 'METH') return 'mETH';
  return base.endsWith(PERPETUAL) ? beforeDot(base) : base;
}

export const parseQuoteDisplay = (quote: string): string => quote;

/** Names of a pair. Only the exchange's own spot market has names of its own for coins. */
export function parseDisplay(
  base: string | null | undefined,
  quote: string | null | undefined,
  exchange: string | null = ExchangeID.VURUDUZ2,
): ParsedSymbol {
  if (!base || !quote || !exchange) {
    return { baseDisplay: base ?? '', isLeverage: false, isSpot: true, type: ExchangeSymbolType.unknown };
  }
  if (exchange !== ExchangeID.VURUDUZ2) {
    return {
      baseDisplay: base,
      quoteDisplay: parseQuoteDisplay(quote),
      isLeverage: false,
      isSpot: true,
      type: ExchangeSymbolType.spot,
    };
  }
  const isLeverage = isLeveragedToken(base);
  const symbol = base.endsWith(PERPETUAL)
    ? getTradeDependencyInstance().getSymbolInfo(toSymbol(base, quote))
    : undefined;
  return {
    baseDisplay: symbol?.baseDisplay ?? parseBaseDisplay(base),
    quoteDisplay: symbol?.quoteDisplay ?? parseQuoteDisplay(quote),
    isLeverage,
    isSpot: true,
    type: isLeverage ? ExchangeSymbolType.leveraged_coin : ExchangeSymbolType.spot,
  };
}

/** "BASE/QUOTE"; empty when a coin is missing. */
export function toSymbol(base: string | null | undefined, quote: string | null | undefined): string {
  return base && quote ? `${base}/${quote}` : '';
}

/** The two coins of a "BASE/QUOTE" text. */
export function TransferToSymbol(symbol: string): { base: string; quote: string } {
  const [base = '', quote] = symbol.split('/');
  return quote === undefined ? { base: '', quote: '' } : { base, quote };
}

export function parseLeverageInfo(parsed: Pick<ParsedSymbol, 'baseDisplay' | 'isLeverage'>): LeverageInfo | undefined {
  if (!parsed.isLeverage) return undefined;
  const name = parsed.baseDisplay;
  return { base: name.slice(0, -2), leverage: name.slice(-2, -1), isLong: name.endsWith('L') };
}

/** The coin that a pair is about. For a leveraged token that is the coin on which it is based. */
export function getCurrencyBase(parsed: Pick<ParsedSymbol, 'baseDisplay' | 'isLeverage'>): string {
  return parseLeverageInfo(parsed)?.base ?? parsed.baseDisplay;
}
