import type { Translate } from '@/core/i18n/translate';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { DCMActivityDisableCode, DUAL_REFUSALS } from '@/lib/earn/wireDual';
import { parseTradeError } from '@/lib/trade/serverErrors/tradeErrors';
import type { MessageKey } from '@/locales/en';

const TEXTS: Readonly<Record<number, MessageKey>> = {
  [DUAL_REFUSALS.termsMoved]: 'trade_error_params_out_of_date',
  [DUAL_REFUSALS.quota]: 'trade_error_DCFM_quota_not_enough',
  [DUAL_REFUSALS.ended]: 'trade_error_product_out_of_date',
  [DUAL_REFUSALS.maintenance]: 'dual_fm_maintenance_desc',
  [DUAL_REFUSALS.unverified]: 'dcfm_trial_fund_need_kyc',
  [DUAL_REFUSALS.balance]: 'not_enough_balance',
  [DCMActivityDisableCode.already_use]: 'dcfm_trial_fund_already_use',
  40300940: 'dual_error_email',
  40021108: 'dual_error_too_many',
};

/** Text that says why an investment wasn't made. */
export function DCFMTradingFormatterInvestError(failure: unknown, $st: Translate): string {
  const text = TEXTS[Number(ErrorGenerate.formatterError(failure).code)];
  return (text ? $st(text) : parseTradeError(failure, $st)) || $st('service_failed');
}

/**
 * Text that says why the terms couldn't be read before the user invests. After a lost answer it doesn't warn of money
 * that may have moved: none has.
 */
export const unreadText = (failure: unknown, $st: Translate): string =>
  isOutcomeUnknown(failure)
    ? ErrorGenerate.formatterError(failure).message
    : DCFMTradingFormatterInvestError(failure, $st);
