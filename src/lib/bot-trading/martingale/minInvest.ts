import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { SimpleTrading } from '../SimpleTrading';
import { totalShares } from './customScale';
import { MartingaleVolumeScaleDefault } from './limits';

const { ROUND_CEIL } = SafeDecimal;

const costDecimals = ({ precision, precisionCost }: SymbolRecord): number =>
  Math.max(precision ?? 0, precisionCost ?? 0);

/** Smallest value of an order at a price that the market allows both for buying and for selling. */
export function leastOrderCost(symbol: SymbolRecord, price: DecimalInput): SafeDecimal {
  const { precision, precisionCost, limit } = symbol;
  const decimals = Math.min(precision ?? precisionCost, precisionCost ?? precision);
  const cost = SafeDecimal.max(SimpleTrading.getMinCost(symbol, price), limit?.spending.min).toDP(decimals, ROUND_CEIL);
  const amount = SafeDecimal.max(SimpleTrading.getMinAmount(symbol, price), limit?.dumping.min);
  return SafeDecimal.max(cost, amount.mul(price).toDP(decimals, ROUND_CEIL));
}

/** Cost of a whole round as a multiple of its first order, if all its prices were the same. */
export function computedQuoteBatch(volumeScale: DecimalInput, safetyOrders: DecimalInput): SafeDecimal {
  const scale = new SafeDecimal(volumeScale || MartingaleVolumeScaleDefault);
  if (scale.eq(1)) return new SafeDecimal(safetyOrders).add(1);
  const one = new SafeDecimal(1);
  return one.sub(scale.pow(safetyOrders)).div(one.sub(scale)).add(1);
}

/** Smallest investment of a bot with even steps, as a decimal text. */
export const calculateMartingaleMinInvest = (
  symbol: SymbolRecord,
  safetyOrders: DecimalInput,
  volumeScale: DecimalInput,
  price: DecimalInput,
): string =>
  leastOrderCost(symbol, price)
    .mul(computedQuoteBatch(volumeScale, safetyOrders))
    .mul(5)
    .toDP(costDecimals(symbol), ROUND_CEIL)
    .toString();

/** Smallest investment of a bot whose round is laid out by hand, as a decimal text; empty without rows. */
export const calcMTGDiyMinInvest = (symbol: SymbolRecord, rows: unknown, price: DecimalInput): string =>
  Array.isArray(rows)
    ? totalShares(rows).mul(leastOrderCost(symbol, price)).mul('1.2').toDP(costDecimals(symbol), ROUND_CEIL).toString()
    : '';
