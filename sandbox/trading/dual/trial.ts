import { DCMActivityDisableCode, DCMActivityType, DualCoinType, type WireDualActivity } from '@/lib/earn/wireDual';
import type { Account } from '../../accounts';
import { textField } from '../../fields';
import type { Call } from '../../service';
import type { Trading } from '../trading';
import { type Investment, isTrial, wasCalledOff } from './investments';

export const VERIFIED = 2;
const TRIAL = { id: 'trial-2026', amount: '100', coin: 'USDT' };
/** Highest rate of a product that a trial can invest in. */
export const TRIAL_RATE = '0.0015';

/** The investment that a request names; an unknown one is refused. */
export const investmentOf = (trading: Trading, { method, account, body, query }: Call): Investment =>
  trading.dual.find(account.userId, textField(method === 'GET' ? query : body, 'client_dual_id'));

/** Trial of a user: money of the exchange that each verified user may invest once. */
export function trialOf(trading: Trading, account: Account): WireDualActivity {
  // A trial that was canceled before it was filled can be used again.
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
    invest_amount: TRIAL.amount,
    ...{ base: 'BTC', quote: TRIAL.coin, dual_type: DualCoinType.currency },
  };
}
