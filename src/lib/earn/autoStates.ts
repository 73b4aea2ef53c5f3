import { SECOND } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';
import { isOpening } from './dualFigures';
import {
  DCAutoOrderSubState,
  DCAutoPrepareState,
  StructuredCopyOrderType,
  TrueDCAutoStrategyState,
  type WireAutoStrategy,
} from './wireAutoStrategy';
import { DualSettlementStatus } from './wireDual';
import { DCAutoSubOrderType, OrderReinvestState } from './wireDualAuto';

const { init, closed, waitRelease } = TrueDCAutoStrategyState;
const SOON = 5 * SECOND;
const LATER = 180 * SECOND;
/** Time after the start of a strategy within which an investment counts as the strategy's first one. */
const FIRST_WITHIN = 10 * SECOND;

const isPending = ({ prepare_state = DCAutoPrepareState.none }: WireAutoStrategy): boolean =>
  prepare_state !== DCAutoPrepareState.none;

/** Whether the investment of the current round is still being bought. */
const isBilling = (strategy: WireAutoStrategy): boolean =>
  strategy.current_invest !== undefined && !isPending(strategy) && isOpening(strategy.current_invest);

export const checkIsFirstOrder = ({ current_invest, create_time }: WireAutoStrategy): boolean =>
  current_invest !== undefined && current_invest.create_time - create_time < FIRST_WITHIN;

/** Whether a strategy has stopped and waits for the end of its last investment. */
const isCollecting = ({ true_strategy_state }: WireAutoStrategy): boolean => true_strategy_state === waitRelease;

export const isCloseable = (strategy: WireAutoStrategy): boolean =>
  strategy.strategy_state !== closed && strategy.sub_state === DCAutoOrderSubState.running && !isPending(strategy);

/** Whether the user has asked to close a strategy and can still take that back. */
export const isRestartable = (strategy: WireAutoStrategy): boolean =>
  strategy.strategy_state !== closed &&
  !isCollecting(strategy) &&
  (strategy.prepare_state === DCAutoPrepareState.prepare_close ||
    strategy.sub_state === DCAutoOrderSubState.user_closed);

export const hasRunningRound = (strategy: WireAutoStrategy): boolean =>
  strategy.current_invest !== undefined &&
  !isBilling(strategy) &&
  strategy.current_invest.settlement_state !== DualSettlementStatus.PAID;

/** Reason why a strategy has ended; undefined while it runs. */
export function closedReason({ sub_state }: WireAutoStrategy): 'noProducts' | 'user' | undefined {
  if (sub_state === DCAutoOrderSubState.undeal_closed) return 'noProducts';
  return sub_state === DCAutoOrderSubState.user_closed ? 'user' : undefined;
}

/** Time after which a strategy is read again: short while something is about to change, none once it is closed. */
export function refreshPeriod(strategy: WireAutoStrategy): number | undefined {
  if (strategy.strategy_state === closed) return undefined;
  const isMoving =
    strategy.strategy_state === init ||
    isPending(strategy) ||
    isBilling(strategy) ||
    strategy.current_invest?.settlement_state === DualSettlementStatus.PAID;
  return isMoving ? SOON : LATER;
}

/**
 * Whether it is time to read a strategy again, to be asked each second. A new state alone is no reason to read at once.
 */
export const isRefreshDue = (strategy: WireAutoStrategy, readAt: number, moment = now()): boolean =>
  moment - readAt > (refreshPeriod(strategy) ?? Number.POSITIVE_INFINITY) - SECOND;

export const copiedOrderType = ({ sub_order_type }: WireAutoStrategy): StructuredCopyOrderType =>
  sub_order_type === DCAutoSubOrderType.cycle_buy || sub_order_type === DCAutoSubOrderType.adv_cycle_buy
    ? StructuredCopyOrderType.auto_cycle
    : StructuredCopyOrderType.auto_bottom_gain;

export const isReinvesting = ({ auto_state }: WireAutoStrategy): boolean => auto_state !== OrderReinvestState.close;
