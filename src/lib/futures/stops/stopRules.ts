import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { above0 } from '../above0';
import { CustomOrderSide, CustomOrderType, FuturePositionSide, TriggerType } from '../wireFutures';
import type { WireTrigger } from '../wireFuturesRecords';

/** Take profit, or stop loss. */
export type StopMode = 'tp' | 'sl';

/** Whether a stop closes the whole position or a part of it. */
export const TPSLCloseMode = { CloseAll: 'CloseAll', CloseAmount: 'CloseAmount' } as const;
export type TPSLCloseMode = (typeof TPSLCloseMode)[keyof typeof TPSLCloseMode];

type Side = 'long' | 'short';

const CONDITIONS: Record<Side, Record<StopMode, TriggerType>> = {
  long: { tp: TriggerType.GREATER_EQUAL, sl: TriggerType.LESS_EQUAL },
  short: { tp: TriggerType.LESS_EQUAL, sl: TriggerType.GREATER_EQUAL },
};

const TRAILING: readonly TriggerType[] = [TriggerType.TRAILING_UP_BACK, TriggerType.TRAILING_DOWN_REV];

/** What a stop reckons with. Of an order that isn't filled yet it is what the position will be. */
export interface StopPosition {
  position_side: FuturePositionSide;
  leverage: DecimalInput;
  avgPrice: DecimalInput;
  /** Signed. */
  positionQuantity: DecimalInput;
  /** The part that the stop closes; all of it where there is none. */
  closeQty?: DecimalInput;
  currencyPrecision?: number;
}

const { ROUND_DOWN, ROUND_FLOOR } = SafeDecimal;
const NO_BOUND = String(Number.MAX_VALUE);

const { known } = SafeDecimal;

/** The position that a trigger closes: where an account has one for each contract, the trigger's own side tells it. */
export const closedSide = ({ position_side, side }: Pick<WireTrigger, 'position_side' | 'side'>): Side => {
  if (position_side !== FuturePositionSide.BOTH) return position_side;
  return side === CustomOrderSide.SELL ? 'long' : 'short';
};

/** Up for the price at which this stop fires, or down. */
const flagOf = (mode: StopMode, side: FuturePositionSide): number =>
  CONDITIONS[side === 'short' ? 'short' : 'long'][mode] === TriggerType.GREATER_EQUAL ? 1 : -1;

const closedQuantity = ({ positionQuantity, closeQty }: StopPosition): SafeDecimal | undefined => {
  const quantity = known(positionQuantity);
  const part = above0(closeQty);
  return quantity && part ? part.mul(quantity.gt(0) ? 1 : -1) : quantity;
};

const belongs = (id: string | undefined): boolean => (id ?? '').length > 1;
const withPositionOrOrder = (trigger: Partial<WireTrigger>): boolean =>
  belongs(trigger.trigger_position_id) || belongs(trigger.trigger_order_id);

/** Prices, percentages and profits of stops. What can't be told yet is an empty text. */
export const TPSLUtils = {
  getTriggerType: (mode: StopMode, side: FuturePositionSide): TriggerType =>
    CONDITIONS[side === 'short' ? 'short' : 'long'][mode],

  getOrderTPSLMode(trigger: Pick<WireTrigger, 'position_side' | 'side' | 'trigger_type'>): StopMode | undefined {
    const { tp, sl } = CONDITIONS[closedSide(trigger)];
    if (trigger.trigger_type === tp) return 'tp';
    return trigger.trigger_type === sl ? 'sl' : undefined;
  },

  withPositionOrOrder,
  withTrigger: (trigger: Partial<WireTrigger>): boolean => belongs(trigger.trigger_trigger_id),
  isTPSLOrder: (trigger: WireTrigger): boolean =>
    withPositionOrOrder(trigger) && !TRAILING.includes(trigger.trigger_type),
  isTrackOrder: (trigger: WireTrigger): boolean =>
    withPositionOrOrder(trigger) && TRAILING.includes(trigger.trigger_type),

  /** In percent of the margin: the leverage counts. */
  getPercent({ position_side: side, leverage, avgPrice }: StopPosition, price: DecimalInput, mode: StopMode): string {
    const [average, levers, trigger] = [above0(avgPrice), above0(leverage), above0(price)];
    if (!average || !levers || !trigger) return '';
    return trigger.sub(average).mul(flagOf(mode, side)).mul(levers).div(average).mul(100).toDecimalPlaces(2).toString();
  },

  getTriggerPrice(position: StopPosition, percent: DecimalInput, mode: StopMode): string {
    const [average, levers, share] = [above0(position.avgPrice), above0(position.leverage), known(percent)];
    if (!average || !levers || !share) return '';
    const distance = average.mul(share).div(100).div(levers).mul(flagOf(mode, position.position_side));
    return average.add(distance).toString();
  },

  /** What closing at a price brings. */
  getEstPnl(position: StopPosition, price: DecimalInput): string {
    const [average, trigger, quantity] = [above0(position.avgPrice), above0(price), closedQuantity(position)];
    if (!average || !trigger || !quantity) return '';
    return trigger
      .sub(average)
      .mul(quantity)
      .toDecimalPlaces(position.currencyPrecision ?? 2, ROUND_FLOOR)
      .toString();
  },

  getTPSLTriggerPriceWithPnl(position: StopPosition, profit: DecimalInput): string {
    const [average, gain, quantity] = [above0(position.avgPrice), known(profit), closedQuantity(position)];
    if (!average || !gain || !quantity || quantity.isZero()) return '';
    return gain.div(quantity).add(average).toString();
  },

  /** People type what they would lose without its sign. */
  roundPnlFlagWithMode: (profit: string, mode: StopMode): string =>
    mode === 'sl' && profit && !profit.startsWith('-') ? `-${profit}` : profit,

  formatTriggerPrice: (price: DecimalInput, decimals: number): string =>
    known(price)?.toDecimalPlaces(decimals, ROUND_DOWN).toString() ?? '',

  absolute: (amount: DecimalInput): string => known(amount)?.abs().toString() ?? '',

  getMaxCloseAmount: ({ limit }: SymbolRecord): string => String(limit?.dumping.max ?? NO_BOUND),

  /** Ties the two stops that are created together. One for each that is set up, or they would join others. */
  generatePairId: (): string => `TPSL_PAIR_${Date.now()}`,

  getCreateTriggerOrderType(closeMode: TPSLCloseMode, checkLimit = false): CustomOrderType {
    if (checkLimit) return CustomOrderType.LIMIT;
    return closeMode === TPSLCloseMode.CloseAll ? CustomOrderType.CLOSE : CustomOrderType.MARKET_QTY;
  },
};

/** The stops that came with an order. */
export function getTPSLByTriggerOrder({ triggers = [] }: { triggers?: readonly WireTrigger[] }) {
  const last = (mode: StopMode) => triggers.findLast((trigger) => TPSLUtils.getOrderTPSLMode(trigger) === mode);
  return { tpOrder: last('tp'), slOrder: last('sl') };
}
