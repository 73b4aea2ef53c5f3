import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolLimit, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { above0 } from '../above0';

const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;

type Kind = keyof SymbolLimit;
const leastIn = ({ limit }: SymbolRecord, kind: Kind) => new SafeDecimal(limit?.[kind].min);
/** Largest order of a kind. Some services say 0 where there is no limit. */
const mostIn = ({ limit }: SymbolRecord, kind: Kind) =>
  above0(limit?.[kind].max) ?? new SafeDecimal(Number.POSITIVE_INFINITY);

/** Limits of an order, one for its amount and one for its value: once there is a price, both count. */
interface Bound {
  own: Kind;
  other: Kind;
  /** True for a limit in the coin, false for a limit by value. */
  isBase: boolean;
}
type At = (symbol: SymbolRecord, price?: DecimalInput) => SafeDecimal;

/** Turns a limit by value into a limit in the coin where `isBase`, and else a limit in the coin into one by value. */
const converted = (bound: SafeDecimal, price: SafeDecimal, isBase: boolean) =>
  isBase ? bound.div(price) : bound.mul(price);
const placesOf = ({ amount, precision }: SymbolRecord, isBase: boolean) => (isBase ? amount : precision);

const least =
  ({ own, other, isBase }: Bound): At =>
  (symbol, price) => {
    const at = above0(price);
    if (!at) return leastIn(symbol, own);
    const both = SafeDecimal.max(leastIn(symbol, own), converted(leastIn(symbol, other), at, isBase));
    return both.toDecimalPlaces(placesOf(symbol, isBase), ROUND_CEIL);
  };

const most =
  ({ own, other, isBase }: Bound): At =>
  (symbol, price) => {
    const at = above0(price);
    if (!at) return mostIn(symbol, own);
    const both = SafeDecimal.min(mostIn(symbol, own), converted(mostIn(symbol, other), at, isBase));
    return both.toDecimalPlaces(placesOf(symbol, isBase), ROUND_FLOOR);
  };

const BASE: Bound = { own: 'amount', other: 'cost', isBase: true };
const QUOTE: Bound = { own: 'cost', other: 'amount', isBase: false };
/** Limits of market orders: `DUMPING` for the amount of a sale, `SPENDING` for the money of a purchase. */
const DUMPING: Bound = { own: 'dumping', other: 'cost', isBase: true };
const SPENDING: Bound = { own: 'spending', other: 'amount', isBase: false };

export const minBase = least(BASE);
export const maxBase = most(BASE);
export const minQuote = least(QUOTE);
export const maxQuote = most(QUOTE);
export const minDumping = least(DUMPING);
export const maxDumping = most(DUMPING);
export const minSpending = least(SPENDING);
export const maxSpending = most(SPENDING);
