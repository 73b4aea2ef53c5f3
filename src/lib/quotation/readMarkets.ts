import { parseDisplay } from '../trade/symbolNames';
import { ExchangeID } from '../trade/wireExchangeIds';
import { ExchangeSymbolType, type LimitRange, type SymbolRecord } from './symbolRecord';
import type { WireFuturesMarket, WireSpotMarket, WireSwapMarket } from './wire';

const USUAL_DECIMALS = 8;
const UNLIMITED: LimitRange = { min: null, max: null };

/** Some services send decimals as the negative exponent of the smallest step. */
const decimals = (sent: number | string): number => Math.abs(Number(sent));

interface Decimals {
  price?: number | string;
  amount?: number | string;
  cost?: number | string;
}

const readDecimals = ({ price = USUAL_DECIMALS, amount = USUAL_DECIMALS, cost }: Decimals = {}) => ({
  precision: decimals(price),
  amount: decimals(amount),
  ...(cost !== undefined && { precisionCost: decimals(cost) }),
});

/** The number 0 stands for no bound, the text "0" for a bound of 0. */
const bound = (sent: unknown): number | null => (sent ? Number(sent) : null);
const range = (min: unknown, max: unknown): LimitRange => ({ min: bound(min), max: bound(max) });

function requireNames({ symbol, base, quote }: { symbol: string; base: string; quote: string }): void {
  if (!symbol || !base || !quote) throw new Error('A market lacks one of its names');
}

export function readSpotMarket(market: WireSpotMarket): SymbolRecord {
  requireNames(market);
  const { tags, symbol, base, quote, precision, limits } = market;
  const { baseDisplay, quoteDisplay = quote, isLeverage, type } = parseDisplay(base, quote, ExchangeID.VURUDUZ2);
  return {
    tags,
    symbol,
    base,
    quote,
    baseDisplay,
    quoteDisplay,
    isLeverage,
    symbolType: type,
    isSpot: true,
    ...readDecimals(precision),
    ...(limits && {
      limit: {
        amount: limits.amount,
        price: limits.price,
        cost: limits.cost ?? UNLIMITED,
        spending: limits.spending ?? UNLIMITED,
        dumping: limits.dumping ?? UNLIMITED,
      },
    }),
  };
}

/** A perpetual future of the futures account. */
export function readFuturesMarket(market: WireFuturesMarket): SymbolRecord {
  requireNames(market);
  const { tags, symbol, base, quote, min_notional } = market;
  const [baseDisplay = base, quoteDisplay = quote] = market.display_symbol.split('_');
  return {
    tags,
    symbol,
    base,
    quote,
    baseDisplay,
    quoteDisplay,
    isLeverage: false,
    isSpot: false,
    symbolType: ExchangeSymbolType.future_perpetual,
    precision: market.quote_precision,
    amount: market.base_precision,
    precisionCost: market.spending_precision,
    limit: {
      amount: range(market.min_qty_limit, market.max_qty_limit),
      price: UNLIMITED,
      cost: range(min_notional, null),
      spending: range(min_notional, market.max_spending),
      dumping: range(market.min_qty_market, market.max_qty_market),
    },
    originData: market,
  };
}

/** A perpetual swap, the contract that arbitrage bots hold against their coins. */
export function readSwapMarket(market: WireSwapMarket): SymbolRecord {
  requireNames(market);
  const { symbol, base, quote, precision, limits } = market;
  const ranges = limits && {
    amount: range(limits.amount?.min, limits.amount?.max),
    price: range(limits.price?.min, limits.price?.max),
    cost: range(limits.cost?.min, limits.cost?.max),
    spending: range(limits.spending?.min, limits.spending?.max),
    dumping: range(limits.dumping?.min, limits.dumping?.max),
  };
  const isCoinMargined = base.endsWith('.CMSWAP');
  return {
    symbol,
    base,
    quote,
    quoteDisplay: quote,
    isLeverage: false,
    isSpot: false,
    baseDisplay: base.includes('.') ? base.slice(0, base.lastIndexOf('.')) : base,
    symbolType: isCoinMargined ? ExchangeSymbolType.cm_swap_rozarid : ExchangeSymbolType.swap_rozarid,
    ...readDecimals(precision),
    ...(ranges && { limit: ranges }),
  };
}
