import type { FollowOrder } from '@/features/trading';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** Seconds between two pieces. */
export const PIECE_INTERVALS = [10, 30, 60, 300] as const;

/** What people enter to have a large order done in pieces. */
export interface TwapFields {
  interval: number;
  /** Of each piece, in the coin that is given away. */
  amount: string;
  times: string;
}

export const EMPTY_FIELDS: TwapFields = { interval: PIECE_INTERVALS[0], amount: '', times: '' };

export type TwapSides = Record<ExchangeOrderSide, TwapFields>;

/** Decimals of a piece that was reckoned from its order: the form cuts what its coin doesn't have. */
const PLACES = 8;

/**
 * What a form begins with that makes an order after another one. How much to trade everybody says for themselves; only
 * who moves an order to another account takes that along.
 */
export function followedFields({ order, copyType }: FollowOrder = {}): { side: ExchangeOrderSide; sides: TwapSides } {
  const sides = { buy: EMPTY_FIELDS, sell: EMPTY_FIELDS };
  if (order?.orderType !== ExchangeOrderType.twap) return { side: ExchangeOrderSide.buy, sides };
  const { interval, totalTimes, ...record } = order.exchangeTWAPOrder;
  const side = record.side === ExchangeOrderSide.buy ? ExchangeOrderSide.buy : ExchangeOrderSide.sell;
  const { total_volume: total } = order.originOrderData.qv_order_data ?? {};
  const piece = new SafeDecimal(total).div(totalTimes || 1).toDecimalPlaces(PLACES, SafeDecimal.ROUND_DOWN);
  const followed = {
    ...EMPTY_FIELDS,
    interval: PIECE_INTERVALS.find((each) => each === interval) ?? EMPTY_FIELDS.interval,
    amount: copyType === OrderFollowType.migrate_reopen && piece.gt(0) ? piece.toFixed() : '',
    times: totalTimes ? String(totalTimes) : '',
  };
  return { side, sides: { ...sides, [side]: followed } };
}

/** Decimals of the coin that a side gives away. */
export const placesOf = ({ precision, precisionCost, amount }: SymbolRecord, side: ExchangeOrderSide): number =>
  (side === ExchangeOrderSide.buy ? (precisionCost ?? precision) : amount) ?? 0;

/** What all pieces come to; nothing while one of the fields is empty. */
export function totalOf({ amount, times }: TwapFields, places: number): SafeDecimal | undefined {
  const [piece, count] = [NumberCommonUtils.formatterDecimal(amount, places), new SafeDecimal(times).floor()];
  return piece.gt(0) && count.gt(0) ? piece.mul(count) : undefined;
}

/** The order as the trade service takes it. */
export const requestOf = (
  { interval, times }: TwapFields,
  { base, quote }: PairName,
  side: ExchangeOrderSide,
  total: SafeDecimal,
) => ({
  type: ExchangeOrderType.twap,
  base,
  quote,
  total_volume: total.toNumber(),
  total_times: new SafeDecimal(times).floor().toNumber(),
  side,
  interval,
});
