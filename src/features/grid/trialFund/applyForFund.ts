import { firstValueFrom, timer } from 'rxjs';
import type { AccountInfo } from '@/core/account/accountInfo';
import { fetchTrialFundStatus, postTrialFund, TrialFundStatus } from '@/core/balances/trialFund';

const QUESTIONS = 5;
const PAUSE = 500;

/**
 * Applies for the trial fund once, and waits a little for the decision. The answer is `APPLYING` when that takes
 * longer.
 */
export async function applyForFund(account: AccountInfo): Promise<TrialFundStatus> {
  let { status } = await firstValueFrom(postTrialFund(account));
  for (let question = 0; question < QUESTIONS && status === TrialFundStatus.APPLYING; question++) {
    if (question > 0) await firstValueFrom(timer(PAUSE));
    status = await fetchTrialFundStatus(account);
  }
  return status;
}
