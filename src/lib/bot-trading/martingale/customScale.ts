import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { CustomPriceScale } from '../../trade/orderModel/martingale';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { isSet } from '../isSet';

/** An order of a round that the user lays out by hand, as typed. */
export interface MartingaleDIYRow {
  /** Fall of the price from the order before, in percent. The first order has "0". */
  price_scale: string;
  /** Part of the investment for this order, in whole shares. */
  shares: string;
  /** Percentage by which the price must rise again before a tracking bot buys. */
  tp?: string;
}

/** The orders of a bot's record, with their percents as the user types them. */
export function rowsOf({ data }: CustomPriceScale): MartingaleDIYRow[] {
  const percent = (fraction: DecimalInput) => SafeDecimal.mul(fraction, 100).toString();
  return data.map(({ price_scale, shares, tp }) => ({
    price_scale: percent(price_scale),
    shares: String(shares),
    ...(tp !== undefined && { tp: percent(tp) }),
  }));
}

const MOST_ROWS = 25;
const MOST_SHARES = 10_000;

export const STANDARD_ROWS: readonly MartingaleDIYRow[] = [
  { price_scale: '0', shares: '1' },
  { price_scale: '1', shares: '2' },
];
export const TRACKING_ROWS: readonly MartingaleDIYRow[] = STANDARD_ROWS.map((row) => ({ ...row, tp: '0' }));

export const totalShares = (rows: readonly { shares: DecimalInput }[]): SafeDecimal =>
  SafeDecimal.sum(rows.map(({ shares }) => shares));

/** Total fall of the price that the rows cover, such as "-2.98%". */
export function maxDrawback(rows: readonly MartingaleDIYRow[]): string {
  const left = rows.reduce(
    (price, { price_scale }) => price.mul(new SafeDecimal(1).sub(new SafeDecimal(price_scale).div(100))),
    new SafeDecimal(1),
  );
  const fall = new SafeDecimal(1).sub(left).mul(100).toDP(2);
  return fall.isZero() ? '0%' : `-${fall}%`;
}

/** Shares of the next row, which grow by the ratio of the last two rows. */
function nextShares([last, before]: readonly MartingaleDIYRow[]): string {
  if (!last) return '1';
  const square = SafeDecimal.mul(last.shares, last.shares);
  const next = before && isSet(before.shares) ? square.div(before.shares) : square;
  return SafeDecimal.min(MOST_SHARES, SafeDecimal.max(1, next.toDP(0))).toString();
}

/** Adds a row; throws the text of the reason why there can't be more. */
export function addRow(
  rows: readonly MartingaleDIYRow[],
  supportTracking: boolean,
  $st: TextLookup,
): MartingaleDIYRow[] {
  if (totalShares(rows).gt(MOST_SHARES)) throw $st('martingale_DIY_error_shares_exceed', { max: '10,000' });
  if (rows.length >= MOST_ROWS) throw $st('martingale_DIY_error_orders_exceed', { max: MOST_ROWS });
  const last = rows.at(-1);
  const row = {
    price_scale: last && isSet(last.price_scale) ? last.price_scale : '1',
    shares: nextShares(rows.slice(-2).reverse()),
  };
  return [...rows, supportTracking ? { ...row, tp: last?.tp || '0' } : row];
}

/** Removes the last row; throws when it is the only one. */
export function deleteRow(rows: readonly MartingaleDIYRow[], $st: TextLookup): MartingaleDIYRow[] {
  if (rows.length <= 1) throw $st('martingale_DIY_error_delete_on_min');
  return rows.slice(0, -1);
}

/** Text of a field for shares while the user types: never above the highest number. */
export const typedShares = (text: string): string =>
  new SafeDecimal(text).gt(MOST_SHARES) ? String(MOST_SHARES) : text;

/**
 * Checks a row once the user has left its fields. For a refused row the answer is the earlier row, so that all fields
 * show again what will be ordered; `refusal` is the text for the user, where there is one.
 */
export function acceptRow(
  earlier: MartingaleDIYRow,
  typed: MartingaleDIYRow,
  { isFirst, supportTracking }: { isFirst: boolean; supportTracking: boolean },
  $st: TextLookup,
): { row: MartingaleDIYRow; refusal?: string } {
  const step = new SafeDecimal(typed.price_scale);
  // A fall of 100% would be an order at no price.
  if (!isFirst && (step.lte(0) || step.gte(100))) return { row: earlier };
  if (new SafeDecimal(typed.shares).lte(0)) return { row: earlier };
  const row = { price_scale: typed.price_scale, shares: typed.shares };
  if (!supportTracking) return { row };
  const tp = typed.tp || '0';
  if (!isFirst && step.lte(tp)) {
    return { row: earlier, refusal: $st('martingale_DIY_trailing_need_less_than_price_scale_tip') };
  }
  return { row: { ...row, tp } };
}
