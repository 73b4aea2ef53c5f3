import {
  DCMActivityDisableCode,
  DCMActivityDisableDetails,
  DCMActivityType,
  DualCoinType,
  type WireDualActivity,
} from '@/lib/earn/wireDual';
import type { Account } from '../../accounts';
import { textField } from '../../fields';
import type { Call } from '../../service';
import type { Trading } from '../trading';
import { type Investment, isTrial, wasCalledOff } from './investments';

export const VERIFIED = 2;
const TRIAL = { id: 'trial-2026', amount: '100', coin: 'USDT' };
/** A trial takes no product that earns more. */
export const TRIAL_RATE = '0.0015';

/** The one that a call names; others are refused. */
export const investmentOf = (trading: Trading, { method, account, body, query }: Call): Investment =>
  trading.dual.find(account.userId, textField(method === 'GET' ? query : body, 'client_dual_id'));

/** Money that each verified user may invest once. */
export function trialOf(trading: Trading, account: Account): WireDualActivity {
  // What was called off before it had opened comes back whole, the fund too.
  const isUsed = trading.dual.of(account.userId).some((each) => isTrial(each) && !wasCalledOff(each));
  const disable_code = isUsed
    ? DCMActivityDisableCode.already_use
    : account.kycLevel === VERIFIED
      ? DCMActivityDisableCode.enabled
      : DCMActivityDisableCode.key_disable;
  return {
    activity_id: TRIAL.id,
    activity_type: DCMActivityType.user_adv,
    disable_code,
    extra: isUsed ? { disable_detail: DCMActivityDisableDetails.DualAlreadyJoinMsg } : {},
    invest_amount: TRIAL.amount,
    ...{ base: 'BTC', quote: TRIAL.coin, currency: TRIAL.coin, dual_type: DualCoinType.currency },
  };
}
