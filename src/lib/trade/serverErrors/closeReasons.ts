/*
 * Turns the type, status and closing reason of an order or bot into words. The status is looked at
 * first, then the type, and the reason last, since some types don't tell one.
 * `queryOrderErrorMessage` picks a key from the tables here, while `queryOrderErrorMessageLocal`
 * asks the service's text table; a separate table holds longer explanations. Reasons are matched
 * exactly, and an unknown one ends in a general text instead of an error.
 */
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import type { MessageKey } from '@/locales/en';
import { BOT_KINDS, isBotType } from '../orderModel/ExchangeOrder';
import { ExchangeOrderStatus, OrderClosedReason } from '../wireOrderStates';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { TextLookup } from './serviceError';

type Reason = string | null | undefined;

/**
 * Whether bots of a type tell why they ended. Bots that copy an expert are missing in `BOT_KINDS`, but tell it as well.
 */
const tellsReason = (type: ExchangeOrderType): boolean =>
  type === ExchangeOrderType.copy_bot || (isBotType(type) && BOT_KINDS[type].tellsReason);

/**
 * Typed as a list of `Reason` so that `includes` accepts null and undefined, which are not in the
 * list and give false.
 */
const LOW_BALANCE: readonly Reason[] = [
  OrderClosedReason.notEnoughBalanceWhenLock,
  'not_enough_balance',
  'error_balance_not_enough_in_run_time',
  'error_balance_not_enough_base',
  'error_balance_not_enough_quote',
  'error_balance_not_enough_both_side',
];

/** Whether a bot ended because its owner's balance was too low. */
export const endedForBalance = (reason: Reason): boolean => LOW_BALANCE.includes(reason);

/**
 * Reasons of a low balance are missing here, because `queryOrderErrorMessage` handles them before
 * it looks into this table. Any other reason without an entry becomes 'order_status_error_appear'.
 */
const REASONS = new Map<string, MessageKey>([
  [OrderClosedReason.userCancel, 'order_msg_user_cancel'],
  [OrderClosedReason.canceled, 'order_msg_user_cancel'],
  [OrderClosedReason.closed, 'order_status_traded'],
  [OrderClosedReason.profitStop, 'order_msg_profit_stop'],
  [OrderClosedReason.lossStop, 'order_msg_loss_stop'],
  [OrderClosedReason.forceLiquidation, 'future_order_liquidated'],
  [OrderClosedReason.autoClose, 'order_status_auto_close'],
  [OrderClosedReason.notEnoughLoanMarket, 'order_canceled_by_not_enough_loan_market'],
  [OrderClosedReason.leveragedTokenSplit, 'order_canceled_by_leveraged_merge_title'],
  [OrderClosedReason.adminCancel, 'order_canceled_by_admin_cancel_title'],
  [OrderClosedReason.followKol, 'order_status_follow_close'],
  [OrderClosedReason.symbolOffline, 'order_status_symbol_offline'],
]);

/** Reasons for the end of a futures smart trade. */
const FUTURES_TRADE_REASONS = new Map<string, MessageKey>([
  ['TAKEOVER', 'future_smart_trade_close_position_takeover'],
  ['MANUAL', 'future_smart_trade_close_position_manual'],
  ['ADMIN', 'future_smart_trade_close_position_admin'],
  ['TRAIL', 'title_track_order'],
  // A stop-loss or take-profit that was reached is no error.
  [OrderClosedReason.profitStop, 'order_msg_profit_stop'],
  [OrderClosedReason.lossStop, 'order_msg_loss_stop'],
]);

/** Message key that tells how an order or bot ended, or is ending. */
export function queryOrderErrorMessage(
  orderType: ExchangeOrderType,
  status: ExchangeOrderStatus,
  reason?: Reason,
): MessageKey {
  // Comes before the reason is read: a bot that is still closing may already carry one, such as
  // 'loss_stop', but shows as closing.
  if (status === ExchangeOrderStatus.canceling) return 'order_status_canceling';
  if (status !== ExchangeOrderStatus.canceled) return 'order_status_traded';
  // Has to come before the balance check, as these trades are judged by their own table alone. A
  // missing or unlisted reason counts as an error here.
  if (orderType === ExchangeOrderType.futures_smart_trade) {
    return FUTURES_TRADE_REASONS.get(reason ?? '') ?? 'order_status_error_appear';
  }
  // Has to come before the check of the type: a 'grid' bot doesn't tell its reasons, yet its low
  // balance is reported. With 'loss_stop' the same bot gets 'order_status_canceled' from the next
  // line.
  if (endedForBalance(reason)) return 'order_status_low_balance';
  if (!tellsReason(orderType)) return 'order_status_canceled';
  // For a bot that tells its reasons, having none means a normal end, unlike for a futures smart
  // trade.
  return reason ? (REASONS.get(reason) ?? 'order_status_error_appear') : 'order_status_traded';
}

/** Text that tells how an order or bot ended, with the reason from the service's own text table. */
export function queryOrderErrorMessageLocal(
  orderType: ExchangeOrderType,
  status: ExchangeOrderStatus,
  reason: Reason,
  $st: TextLookup,
): string {
  if (status === ExchangeOrderStatus.canceling) return $st('order_status_canceling');
  if (status !== ExchangeOrderStatus.canceled) return $st('order_status_traded');
  const isTold = tellsReason(orderType);
  // Futures smart trades are let through although `tellsReason` doesn't count them, so from here
  // on `isTold` is false for them alone.
  if (!isTold && orderType !== ExchangeOrderType.futures_smart_trade) return $st('order_status_canceled');
  if (!reason) return $st(isTold ? 'order_status_traded' : 'order_status_error_normal');
  const code = `BOT_ORDER_CLOSED_REASON_${reason.toUpperCase()}`;
  // The code is passed as the fallback message too, so getting it back unchanged means that the
  // table has no text. For 'loss_stop' the code is BOT_ORDER_CLOSED_REASON_LOSS_STOP.
  const text = getTradeDependencyInstance().translateServerError(code, code, undefined);
  return text === code ? $st('order_status_error_normal') : text;
}

interface Explanation {
  /**
   * Left out where the general title 'order_status_error_normal' will do, as for `followKol`.
   */
  title?: MessageKey;
  info: MessageKey;
}

/** Explanations for bots that stopped without their owner's wish. */
const EXPLANATIONS = new Map<string, Explanation>([
  [
    OrderClosedReason.leveragedTokenSplit,
    { title: 'order_error_leveraged_merge_title_occur', info: 'order_canceled_by_leveraged_merge_desc' },
  ],
  [
    OrderClosedReason.adminCancel,
    { title: 'order_canceled_by_admin_cancel_title', info: 'order_canceled_by_admin_cancel_desc' },
  ],
  ['TAKEOVER', { title: 'order_canceled_by_takeover_title', info: 'order_canceled_by_takeover_desc' }],
  [
    OrderClosedReason.symbolOffline,
    { title: 'order_status_symbol_offline', info: 'order_canceled_by_symbol_offline_desc' },
  ],
  [OrderClosedReason.followKol, { info: 'order_canceled_by_follow_close_desc' }],
  [OrderClosedReason.notEnoughLoanMarket, { info: 'order_canceled_by_not_enough_loan_market' }],
  ['not_enough_balance', { info: 'grid_err_error_balance_not_enough_both_side' }],
  [OrderClosedReason.notEnoughBalanceWhenLock, { info: 'order_canceled_by_balance_when_lock_desc' }],
  ['error_balance_not_enough_in_run_time', { info: 'grid_err_error_balance_not_enough_in_run_time' }],
  ['error_balance_not_enough_base', { info: 'grid_err_error_balance_not_enough_base' }],
  ['error_balance_not_enough_quote', { info: 'grid_err_error_balance_not_enough_quote' }],
  ['error_balance_not_enough_both_side', { info: 'grid_err_error_balance_not_enough_both_side' }],
  ['error_in_place_grid_orders', { info: 'grid_err_error_in_place_grid_orders' }],
]);

export function translateGridErrMsgTitle(reason: Reason, $st: TextLookup): string {
  return $st(EXPLANATIONS.get(reason ?? '')?.title ?? 'order_status_error_normal');
}

/** Whether the app has no explanation for a bot's end: its text then sends the user to support. */
export const isUnexplained = (reason: Reason): boolean => !EXPLANATIONS.has(reason ?? '');

export function translateGridErrMsgInfo(reason: Reason, baseDisplay: string, quote: string, $st: TextLookup): string {
  // The fallback key has to go with `isUnexplained`, which is true for just the reasons that end
  // up here. The pair is passed along for every text, whether it names the coins or not.
  return $st(EXPLANATIONS.get(reason ?? '')?.info ?? 'order_canceled_by_unknown_error_desc', {
    base: baseDisplay,
    quote,
  });
}
