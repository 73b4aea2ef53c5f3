import { isRecord } from '../common/isRecord';
import { anything, flag, listOf, number, oneOf, type Reader, recordOf, text } from '../common/readers';
import { parseDisplay } from '../trade/symbolNames';
import { ExchangeID } from '../trade/wireExchangeIds';
import { ExchangeSymbolType, type LimitRange, type SymbolLimit, type SymbolRecord } from './symbolRecord';

const USUAL_DECIMALS = 8;
/**
 * Highest number of decimals that is believed. No price has more, and a wrong number would make prices fill the screen.
 */
const MOST_DECIMALS = 30;
const UNLIMITED: LimitRange = { min: null, max: null };

/** Reads a name. An empty one counts as missing: a coin without a name can't be traded. */
const name: Reader<string> = (value) => text(value) || undefined;

/** Reads a number of decimals. Some services send the negative exponent of the smallest step instead. */
const decimals: Reader<number> = (value) => {
  const count = Math.abs(number(value) ?? Number.NaN);
  return Number.isInteger(count) && count <= MOST_DECIMALS ? count : undefined;
};

type Bound = (sent: unknown) => number | null;

const plainBound: Bound = (sent) => number(sent) ?? null;
/** Limit of a contract: the number 0 means no limit, the text "0" a limit of 0. */
const contractBound: Bound = (sent) => (sent ? plainBound(sent) : null);

const limitBy = (bound: Bound): Reader<SymbolLimit> => {
  const range = (value: unknown): LimitRange =>
    isRecord(value) ? { min: bound(value.min), max: bound(value.max) } : UNLIMITED;
  return (value) =>
    isRecord(value)
      ? {
          amount: range(value.amount),
          price: range(value.price),
          cost: range(value.cost),
          spending: range(value.spending),
          dumping: range(value.dumping),
        }
      : undefined;
};

const names = { symbol: name, base: name, quote: name, tags: listOf(text) };
const precision = recordOf({ price: decimals, amount: decimals, cost: decimals });

const spotMarket = recordOf({ ...names, precision, limits: limitBy(plainBound) }, 'symbol', 'base', 'quote');
const swapMarket = recordOf({ ...names, precision, limits: limitBy(contractBound) }, 'symbol', 'base', 'quote');
const futuresMarket = recordOf(
  {
    ...names,
    display_symbol: text,
    quote_precision: decimals,
    base_precision: decimals,
    spending_precision: decimals,
  },
  'symbol',
  'base',
  'quote',
);

const decimalsOf = ({ price = USUAL_DECIMALS, amount = USUAL_DECIMALS, cost }: ReturnType<typeof precision> = {}) => ({
  precision: price,
  amount,
  ...(cost !== undefined && { precisionCost: cost }),
});

/** Reads an entry in the list of spot markets. Decimals and limits may be missing. */
export const readSpotMarket: Reader<SymbolRecord> = (sent) => {
  const market = spotMarket(sent);
  if (!market) return undefined;
  const { limits, tags, symbol, base, quote } = market;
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
    ...decimalsOf(market.precision),
    ...(limits && { limit: limits }),
  };
};

/** Reads an entry in the list of perpetual futures, which the futures account trades. */
export const readFuturesMarket: Reader<SymbolRecord> = (sent) => {
  const market = futuresMarket(sent);
  if (!market || !isRecord(sent)) return undefined;
  const { tags, symbol, base, quote, display_symbol = '' } = market;
  const [baseDisplay, quoteDisplay] = display_symbol.split('_');
  const range = (min: unknown, max: unknown) => ({ min: contractBound(min), max: contractBound(max) });
  return {
    tags,
    symbol,
    base,
    quote,
    baseDisplay: baseDisplay || base,
    quoteDisplay: quoteDisplay || quote,
    isLeverage: false,
    isSpot: false,
    symbolType: ExchangeSymbolType.future_perpetual,
    precision: market.quote_precision ?? USUAL_DECIMALS,
    amount: market.base_precision ?? USUAL_DECIMALS,
    precisionCost: market.spending_precision,
    limit: {
      amount: range(sent.min_qty_limit, sent.max_qty_limit),
      price: UNLIMITED,
      cost: range(sent.min_notional, null),
      spending: range(sent.min_notional, sent.max_spending),
      dumping: range(sent.min_qty_market, sent.max_qty_market),
    },
    originData: sent,
  };
};

/** Reads an entry in the list of perpetual swaps, which arbitrage bots hold against their coins. */
export const readSwapMarket: Reader<SymbolRecord> = (sent) => {
  const market = swapMarket(sent);
  if (!market) return undefined;
  const { symbol, base, quote, limits } = market;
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
    ...decimalsOf(market.precision),
    ...(limits && { limit: limits }),
  };
};

/** Reads a market that an earlier run of the app has stored, perhaps in an older version. */
export const readStoredSymbol: Reader<SymbolRecord> = recordOf(
  {
    ...names,
    baseDisplay: text,
    quoteDisplay: text,
    isLeverage: flag,
    isSpot: flag,
    symbolType: oneOf(Object.values(ExchangeSymbolType)),
    precision: decimals,
    amount: decimals,
    precisionCost: decimals,
    limit: limitBy(plainBound),
    originData: anything,
  },
  'symbol',
  'base',
  'quote',
  'baseDisplay',
  'quoteDisplay',
  'isLeverage',
  'isSpot',
  'symbolType',
  'precision',
  'amount',
);
