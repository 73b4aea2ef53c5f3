import { map, type Observable, Subject, tap } from 'rxjs';
import { follow, type Live } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer, useSubject } from '@/lib/common/streamHooks';
import { refreshAccountDetail } from '../account/futuresAccount';
import { FuturesApi } from '../api/futuresApi';
import { statisticsCalls } from '../api/statisticsCalls';
import { type FuturesUser, futuresUsers, sharedOf } from '../FuturesUser';
import { useOfFuturesUser } from '../useOfFuturesUser';

interface TrialBalance {
  /** Money that the exchange has lent the user to try contracts with; absent when there is none. */
  trialBalance?: string;
  /** Money that can be taken out of the account. */
  transferable?: string;
}

const readTrialBalance = (): Observable<TrialBalance> =>
  FuturesApi.queryTrialBalance().pipe(
    map(({ balances = [] }) => {
      const dollars = balances.find(({ coin }) => coin === 'USDT');
      const trial = new SafeDecimal(dollars?.trial_amount).toDecimalPlaces(2, SafeDecimal.ROUND_DOWN);
      return { trialBalance: trial.gt(0) ? trial.toString() : undefined, transferable: dollars?.transferable };
    }),
  );

/** Trial money of the signed-in user, for `Loaded`. */
export function useFuturesTrialBalance() {
  const user = useSubject(futuresUsers());
  return useAnswer(`trial balance of ${user?.id}`, readTrialBalance);
}

class PlayMoney {
  private readonly given = new Subject<boolean>();
  readonly live: Observable<Live<boolean>>;

  constructor(user: FuturesUser) {
    this.live = follow<boolean, boolean>({
      name: 'play money',
      read: () => statisticsCalls.checkAppliedVirtualCoin().pipe(map(({ is_applied }) => is_applied)),
      changes: this.given,
      apply: (_, isApplied) => [isApplied, true],
      gaps: outcomeLost,
    }).pipe(sharedOf(user));
  }

  readonly apply = (): Observable<unknown> =>
    statisticsCalls.applyVirtualCoin().pipe(
      tap(() => {
        this.given.next(true);
        refreshAccountDetail();
      }),
    );
}

const playMoneyOf = (user: FuturesUser) => new PlayMoney(user);

/** Whether the user has play money, and the way to get some. `isApplied` is absent until it is known. */
export function useApplyVirtualCoin() {
  const user = useSubject(futuresUsers());
  const live = useOfFuturesUser('play money', (of) => of.part(playMoneyOf).live);
  return { isApplied: live?.data, failure: live?.failure, applyVirtualCoin: user?.part(playMoneyOf).apply };
}
