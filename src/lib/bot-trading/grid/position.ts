import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TradeLimit } from '../../trade/api/gridChecks';
import { isSet } from '../isSet';
import { findPriceIndexInArr, type GridShape, getPriceInterverArr } from './ladder';

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;

/** Orders around a price: the nearest level has none, those below it buy, those above it sell. */
function ordersAt(grid: GridShape, price: DecimalInput) {
  const ladder = isSet(price) ? getPriceInterverArr(grid) : undefined;
  if (!ladder) return undefined;
  const gap = findPriceIndexInArr(ladder, price);
  return { buys: SafeDecimal.sum(ladder.slice(0, gap)), sells: ladder.length - 1 - gap };
}

interface Holdings {
  base: DecimalInput;
  quote: DecimalInput;
}

/** Base amount of each order that an investment pays for at a price; undefined without a range or a price. */
export function getPerGridValume(grid: GridShape, invest: Holdings, price: DecimalInput): SafeDecimal | undefined {
  const orders = ordersAt(grid, price);
  if (!orders) return undefined;
  const worth = new SafeDecimal(invest.base).mul(price).add(invest.quote);
  return worth.div(orders.buys.add(new SafeDecimal(price).mul(orders.sells)));
}

export interface RequiredBalance {
  needBase: string;
  needQuote: string;
}

export interface GridOrders extends GridShape {
  /** Base amount of one order. */
  perVolume: DecimalInput;
  /** Price at which the grid starts. */
  price: DecimalInput;
  symbol: SymbolRecord;
  fee: DecimalInput;
}

/**
 * Balances that a grid needs to open: what its orders lock, and twice the fees or the smallest order, whichever is
 * more. Undefined when the orders are too small or can't be worked out.
 */
export function calculateGridRequireBalance(
  { perVolume, price, symbol, fee, ...grid }: GridOrders,
  limit?: TradeLimit,
): RequiredBalance | undefined {
  const leastAmount = new SafeDecimal(limit?.amount.min);
  const volume = new SafeDecimal(perVolume);
  const orders = isSet(perVolume) && volume.gte(leastAmount) ? ordersAt(grid, price) : undefined;
  if (!orders) return undefined;
  const base = volume.mul(orders.sells);
  const quote = volume.mul(orders.buys);
  const fees = base.mul(price).add(quote).mul(fee);
  const baseReserve = SafeDecimal.max(fees.div(price), leastAmount).mul(2);
  const quoteReserve = SafeDecimal.max(fees, limit?.cost.min).mul(2);
  return {
    needBase: formatterDecimalToStr(base.add(baseReserve), symbol.amount, ROUND_CEIL),
    needQuote: formatterDecimalToStr(quote.add(quoteReserve), symbol.precision, ROUND_CEIL),
  };
}

interface PairFunds {
  symbol: SymbolRecord;
  earnCoin: string;
  useBothCoins: boolean;
  price: DecimalInput;
  baseAvailable: string;
  quoteAvailable: string;
}

/**
 * Amounts of both coins that make up a part of the balances. The coin in which the investment is counted pays first,
 * and the other coin pays the rest.
 */
export function calcuPairInvest(
  fraction: DecimalInput,
  { symbol, earnCoin, useBothCoins, price, baseAvailable, quoteAvailable }: PairFunds,
): { baseInvest: string; quoteInvest: string } {
  const inBase = (amount: SafeDecimal) => formatterDecimalToStr(amount, symbol.amount);
  const inQuote = (amount: SafeDecimal) => formatterDecimalToStr(amount, symbol.precision);
  if (earnCoin === symbol.base) {
    const other = useBothCoins ? new SafeDecimal(quoteAvailable).div(price) : new SafeDecimal(0);
    const wanted = other.add(baseAvailable).mul(fraction);
    if (wanted.lte(baseAvailable)) return { baseInvest: inBase(wanted), quoteInvest: '0' };
    return { baseInvest: baseAvailable, quoteInvest: inQuote(wanted.sub(baseAvailable).mul(price)) };
  }
  const other = useBothCoins ? new SafeDecimal(baseAvailable).mul(price) : new SafeDecimal(0);
  const wanted = other.add(quoteAvailable).mul(fraction);
  if (wanted.lte(quoteAvailable)) return { baseInvest: '0', quoteInvest: inQuote(wanted) };
  return { baseInvest: inBase(wanted.sub(quoteAvailable).div(price)), quoteInvest: quoteAvailable };
}
