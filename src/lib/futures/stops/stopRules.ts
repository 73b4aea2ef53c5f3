import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { above0 } from '../above0';
import { CustomOrderSide, CustomOrderType, FuturePositionSide, TriggerType } from '../wireFutures';
import type { WireTrigger } from '../wireFuturesRecords';

/** Take-profit or stop-loss. */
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

/** Position that a stop is calculated for. For an order that isn't filled yet, the position that it will open. */
export interface StopPosition {
  position_side: FuturePositionSide;
  leverage: DecimalInput;
  avgPrice: DecimalInput;
  /** Amount of the position, below 0 for a short one. */
  positionQuantity: DecimalInput;
  /** Amount that the stop closes; the whole position where there is none. */
  closeQty?: DecimalInput;
  currencyPrecision?: number;
}

const { ROUND_DOWN, ROUND_FLOOR } = SafeDecimal;
const NO_BOUND = String(Number.MAX_VALUE);

const { known } = SafeDecimal;

/**
 * Side of the position that a trigger closes. Where an account has one position for each contract, the trigger's own
 * side tells.
 */
export const closedSide = ({ position_side, side }: Pick<WireTrigger, 'position_side' | 'side'>): Side => {
  if (position_side !== FuturePositionSide.BOTH) return position_side;
  return side === CustomOrderSide.SELL ? 'long' : 'short';
};

/** 1 for a stop that fires when the price rises, -1 for one that fires when it falls. */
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

/** Prices, percentages and profits of stops. A figure that isn't known yet is an empty text. */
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

  /** Profit at a price, in percent of the margin: the leverage counts. */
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

  /** Profit from closing the position at a price. */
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

  /** Gives a stop-loss its sign: users type a loss without one. */
  roundPnlFlagWithMode: (profit: string, mode: StopMode): string =>
    mode === 'sl' && profit && !profit.startsWith('-') ? `-${profit}` : profit,

  formatTriggerPrice: (price: DecimalInput, decimals: number): string =>
    known(price)?.toDecimalPlaces(decimals, ROUND_DOWN).toString() ?? '',

  absolute: (amount: DecimalInput): string => known(amount)?.abs().toString() ?? '',

  getMaxCloseAmount: ({ limit }: SymbolRecord): string => String(limit?.dumping.max ?? NO_BOUND),

  /** Id that ties two stops which are created together. Each pair needs a new id, or its stops would join others. */
  generatePairId: (): string => `TPSL_PAIR_${Date.now()}`,

  getCreateTriggerOrderType(closeMode: TPSLCloseMode, checkLimit = false): CustomOrderType {
    if (checkLimit) return CustomOrderType.LIMIT;
    return closeMode === TPSLCloseMode.CloseAll ? CustomOrderType.CLOSE : CustomOrderType.MARKET_QTY;
  },
};

/** Stops that came with an order. */
export function getTPSLByTriggerOrder({ triggers = [] }: { triggers?: readonly WireTrigger[] }) {
  const last = (mode: StopMode) => triggers.findLast((trigger) => TPSLUtils.getOrderTPSLMode(trigger) === mode);
  return { tpOrder: last('tp'), slOrder: last('sl') };
}
