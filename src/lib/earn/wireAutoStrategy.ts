import type { DualCoinType, DualInvestmentStatus, DualSettlementStatus } from './wireDual';
import type { DCAutoSubOrderType, OrderReinvestState, WireDualAutoId } from './wireDualAuto';

/** Types of strategies that users can copy. */
export const StructuredCopyOrderType = {
  auto_bottom_gain: 'auto_bottom_gain',
  auto_cycle: 'auto_cycle',
  auto_cycle_bb: 'auto_cycle_bb',
  trader_copy: 'trader_copy',
} as const;
export type StructuredCopyOrderType = (typeof StructuredCopyOrderType)[keyof typeof StructuredCopyOrderType];

/** State of a strategy. `waitRelease`: the strategy has stopped, and its last investment still runs. */
export const TrueDCAutoStrategyState = {
  init: 'init',
  running: 'running',
  closed: 'closed',
  waitRelease: 'wait_release',
} as const;
export type TrueDCAutoStrategyState = (typeof TrueDCAutoStrategyState)[keyof typeof TrueDCAutoStrategyState];
export type DCAutoStrategyState = Exclude<TrueDCAutoStrategyState, 'wait_release'>;

/**
 * Detailed state of a strategy. `changed`: it has ended with the base coin. `undeal_closed`: there was nothing more to
 * buy.
 */
export const DCAutoOrderSubState = {
  running: 'running',
  changed: 'changed',
  user_closed: 'user_closed',
  undeal_closed: 'undeal_closed',
  user_closed_changed: 'user_closed_changed',
} as const;
export type DCAutoOrderSubState = (typeof DCAutoOrderSubState)[keyof typeof DCAutoOrderSubState];

/** Request of the user that the service hasn't carried out yet. */
export const DCAutoPrepareState = {
  none: 'none',
  prepare_close: 'prepare_close',
  prepare_collect: 'prepare_collect',
  prepare_release: 'prepare_release',
  prepare_transfer: 'prepare_transfer',
  prepare_transfer_cancel: 'prepare_transfer_cancel',
  prepare_close_cancel: 'prepare_close_cancel',
  prepare_revoke: 'prepare_revoke',
} as const;
export type DCAutoPrepareState = (typeof DCAutoPrepareState)[keyof typeof DCAutoPrepareState];

/** Investment of one round of a strategy. */
export interface WireRound {
  dual_type: DualCoinType;
  /** Invested amount, counted in the base coin. */
  dual_filled: string;
  currency_filled: string;
  strike: string;
  base_settle_ratio: string;
  currency_settle_ratio: string;
  base_settlement: string;
  create_time: number;
  expire_time: number;
  investment_state: DualInvestmentStatus;
  settlement_state: DualSettlementStatus;
}

/**
 * A strategy that invests again by itself. Amounts are decimal texts, times are milliseconds. Many fields are absent
 * until they have a meaning.
 */
export interface WireAutoStrategy extends WireDualAutoId {
  cate_type?: StructuredCopyOrderType;
  sub_order_type: DCAutoSubOrderType;
  strategy_state: DCAutoStrategyState;
  true_strategy_state?: TrueDCAutoStrategyState;
  sub_state?: DCAutoOrderSubState;
  prepare_state?: DCAutoPrepareState;
  auto_state?: OrderReinvestState;
  round?: number;
  create_time: number;
  close_time?: number;
  close_price?: string;
  stop_run_time?: number;
  stop_run_price?: string;
  /** Price of the last change into the other coin. */
  change_price?: string;
  current_dual_type?: DualCoinType;
  base: string;
  currency: string;
  hold_base_amount?: string;
  hold_currency_amount?: string;
  origin_invest_amount?: string;
  /** Totals that the service keeps. `rota` is the profit as a fraction. */
  auto_static?: { investment?: string; income?: string; rota?: string; apr?: string };
  /** Figures at the last full hour. */
  latest_hour_balance?: { round: number; cycle_income?: string };
  current_invest?: WireRound;
}

export interface WireCopiedStrategies {
  list?: WireAutoStrategy[];
  total_static?: Record<string, unknown>;
}
