import { map, type Observable, Subject, timer } from 'rxjs';
import { followByReading, type Live } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { statisticsCalls } from '../api/statisticsCalls';
import { type FuturesUser, futuresUsers, sharedOf } from '../FuturesUser';
import { type Loading, useOfFuturesUser } from '../useOfFuturesUser';
import type { WireBalancesStat } from '../wireFuturesStatistics';

export interface BalancesStat extends WireBalancesStat {
  /** Time when the figures were read, in milliseconds. */
  updated_at: number;
}

const READ_EVERY = 5000;

class SharedStat {
  readonly reloads = new Subject<void>();
  readonly live: Observable<Live<BalancesStat>>;

  constructor(user: FuturesUser) {
    this.live = followByReading({
      name: 'statistics of the futures account',
      read: () => statisticsCalls.getBalancesStat().pipe(map((stat) => ({ ...stat, updated_at: now() }))),
      news: timer(READ_EVERY, READ_EVERY),
      gaps: outcomeLost,
      reloads: this.reloads,
    }).pipe(sharedOf(user));
  }
}

const statOf = (user: FuturesUser) => new SharedStat(user);

const reload = () => futuresUsers().value?.part(statOf).reloads.next();

/** Money in the account when the day began, and what has come in since. All screens share what is read. */
export const useFuturesPnl = (enabled = true): Loading<BalancesStat> => ({
  isReloading: false,
  ...useOfFuturesUser('statistics', (user) => user.part(statOf).live, enabled),
  reload,
});

/** Today's profit or loss, without the money that came in or went out. */
export const calculateTotalFuturesPnl = (
  { withdraw_deposit, midnight_access }: WireBalancesStat,
  totalAsset: DecimalInput,
): string => new SafeDecimal(totalAsset).sub(withdraw_deposit).sub(midnight_access).toString();

/** Today's profit or loss of an account that is worth `totalAsset` now; none until both figures are known. */
export function useTodayFuturesPnlV2(totalAsset: string | undefined, enabled = true): string | undefined {
  const { data } = useFuturesPnl(enabled);
  return data && totalAsset ? calculateTotalFuturesPnl(data, totalAsset) : undefined;
}
