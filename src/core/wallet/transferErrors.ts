import { isRecord } from '@/lib/common/isRecord';
import type { MessageKey } from '@/locales/en';
import type { Translate } from '../i18n/translate';

export const FundErrorCode = {
  enumBalanceInSufficient: 100,
  enumFundBalanceInSufficient: 101,
  enumFundCreateOrderFailed: 102,
} as const;

const BY_CODE = new Map<unknown, MessageKey>([
  [-1, 'url_error_bad_request'],
  [-2, 'account_sign_expired'],
  [-3, 'url_error_order_not_found'],
  [-4, 'url_error_invalid_param'],
  [-5, 'url_error_account_in_transfer'],
  [-6, 'url_error_insufficient'],
  [-7, 'url_error_fund_not_found'],
  [-8, 'url_error_invalid_price'],
  [-9, 'url_error_invalid_amount'],
  [-10, 'url_error_buy_time_expired'],
  [-11, 'url_error_sell_time_expired'],
  [-12, 'url_error_insufficient'],
  [-13, 'url_error_buy_time_started'],
  [-14, 'url_error_transfer_failed'],
  [-15, 'url_error_rpc_transfer_failed'],
  [-16, 'url_error_transfer_stuck'],
  [-42, 'reached_your_maximum_purchase_amount'],
  [FundErrorCode.enumBalanceInSufficient, 'fund_logic_error_balance_insufficient'],
  [FundErrorCode.enumFundBalanceInSufficient, 'fund_logic_error_fund_balance_insufficient'],
  [FundErrorCode.enumFundCreateOrderFailed, 'fund_logic_error_create_order'],
  [40_300_200, 'future_spot_transfer_failed_cause_adjusting'],
  [50_001_201, 'transfer_err_to_future'],
]);

/** Codes for transfers that broke off on their way: the coins may have been moved. */
const BROKEN_OFF: readonly unknown[] = [-14, -15, -16];

/** Whether a refused transfer may have been made all the same. `parseError` then says where to look. */
export const isBrokenOff = (error: unknown): boolean => isRecord(error) && BROKEN_OFF.includes(Number(error.code));

/** Text that says why coins couldn't be moved between accounts or into a fund. Check `isOutcomeUnknown` first. */
export function parseError(error: unknown, $st: Translate): string {
  if (error instanceof Error) return error.message;
  if (!isRecord(error) || !('code' in error)) return JSON.stringify(error) ?? '';
  const key = BY_CODE.get(Number(error.code));
  return key ? $st(key) : String(error.message ?? '');
}
