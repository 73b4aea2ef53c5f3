import type { FollowOrder } from '@/features/trading';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** Choices for the time between two pieces, in seconds. */
export const PIECE_INTERVALS = [10, 30, 60, 300] as const;

/** Fields of the form for an order in pieces. */
export interface TwapFields {
  interval: number;
  /** Size of each piece, in the coin that the order spends or sells. */
  amount: string;
  times: string;
}

export const EMPTY_FIELDS: TwapFields = { interval: PIECE_INTERVALS[0], amount: '', times: '' };

export type TwapSides = Record<ExchangeOrderSide, TwapFields>;

/** Decimals of a piece that is worked out from a copied order. The form cuts those that its coin doesn't have. */
const PLACES = 8;

/**
 * Fields of a form that copies another order. The amount isn't copied, unless the user's account has moved and they
 * open their own order again.
 */
export function followedFields({ order, copyType }: FollowOrder = {}): { side: ExchangeOrderSide; sides: TwapSides } {
  const sides = { buy: EMPTY_FIELDS, sell: EMPTY_FIELDS };
  if (order?.orderType !== ExchangeOrderType.twap) return { side: ExchangeOrderSide.buy, sides };
  const { interval, totalTimes, totalVolume, side: known } = order.exchangeTWAPOrder;
  const side = known === ExchangeOrderSide.buy ? ExchangeOrderSide.buy : ExchangeOrderSide.sell;
  const piece = new SafeDecimal(totalVolume).div(totalTimes || 1).toDecimalPlaces(PLACES, SafeDecimal.ROUND_DOWN);
  const followed = {
    ...EMPTY_FIELDS,
    interval: PIECE_INTERVALS.find((each) => each === interval) ?? EMPTY_FIELDS.interval,
    amount: copyType === OrderFollowType.migrate_reopen && piece.gt(0) ? piece.toFixed() : '',
    times: totalTimes ? String(totalTimes) : '',
  };
  return { side, sides: { ...sides, [side]: followed } };
}

/** Decimals of the coin that a buy spends or a sale sells. */
export const placesOf = ({ precision, precisionCost, amount }: SymbolRecord, side: ExchangeOrderSide): number =>
  (side === ExchangeOrderSide.buy ? (precisionCost ?? precision) : amount) ?? 0;

/** Amount of all pieces together; nothing while a field is empty. */
export function totalOf({ amount, times }: TwapFields, places: number): SafeDecimal | undefined {
  const [piece, count] = [NumberCommonUtils.formatterDecimal(amount, places), new SafeDecimal(times).floor()];
  return piece.gt(0) && count.gt(0) ? piece.mul(count) : undefined;
}

/** Request that starts the order. */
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
