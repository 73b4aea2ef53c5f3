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
  /** When it was told, in milliseconds. */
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

/** What the account began the day with, shared by all who show it. */
export const useFuturesPnl = (enabled = true): Loading<BalancesStat> => ({
  isReloading: false,
  ...useOfFuturesUser('statistics', (user) => user.part(statOf).live, enabled),
  reload,
});

/** What was won or lost today: what came in or went out isn't part of it. */
export const calculateTotalFuturesPnl = (
  { withdraw_deposit, midnight_access }: WireBalancesStat,
  totalAsset: DecimalInput,
): string => new SafeDecimal(totalAsset).sub(withdraw_deposit).sub(midnight_access).toString();

/** The same of what the account is worth now; nothing until both are known. */
export function useTodayFuturesPnlV2(totalAsset: string | undefined, enabled = true): string | undefined {
  const { data } = useFuturesPnl(enabled);
  return data && totalAsset ? calculateTotalFuturesPnl(data, totalAsset) : undefined;
}
