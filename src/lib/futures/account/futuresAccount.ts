import { auditTime, distinctUntilChanged, map, merge, type Observable, of, Subject, timer } from 'rxjs';
import { follow, type Live } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { getAccountOpens, getFuturesOrderChanges } from '../api/changes';
import { FuturesApi } from '../api/futuresApi';
import { type FuturesUser, futuresUsers, ofFuturesUser, sharedOf } from '../FuturesUser';
import type { WireFuturesAccount } from '../wireFuturesRecords';
import { type FuturesAccount, toAccount } from './toAccount';

const READ_EVERY = 5000;
/** Milliseconds for which changes are gathered before the account is read: one often comes with others. */
const GATHER = 200;

/** Reads the account once, as it is now, for a check before an action. It fails rather than guess. */
export const readFuturesAccount = (): Observable<FuturesAccount> =>
  FuturesApi.queryFutureBalance().pipe(map(toAccount));

const saysTheSame = <T>(one: Live<T>, other: Live<T>): boolean =>
  one.data === other.data && one.failure === other.failure && one.isReloading === other.isReloading;

class SharedAccount {
  readonly changes = new Subject<void>();
  readonly reloads = new Subject<void>();
  readonly live: Observable<Live<FuturesAccount>>;
  private text = '';

  constructor(user: FuturesUser) {
    this.live = follow<FuturesAccount, unknown>({
      name: 'futures account',
      read: (known) => FuturesApi.queryFutureBalance().pipe(map((answer) => this.keep(answer, known))),
      // Profits change with every price, and the exchange sends no message about that.
      changes: timer(READ_EVERY, READ_EVERY),
      apply: (account) => [account, false],
      gaps: merge(
        getAccountOpens(),
        outcomeLost,
        merge(this.changes, getFuturesOrderChanges()).pipe(auditTime(GATHER)),
      ),
      reloads: this.reloads,
    }).pipe(distinctUntilChanged(saysTheSame), sharedOf(user));
  }

  /** Keeps the same object while the answer stays the same, so that nothing on screen draws again. */
  private keep(answer: WireFuturesAccount, known?: FuturesAccount): FuturesAccount {
    const text = JSON.stringify(answer);
    if (known && text === this.text) return known;
    this.text = text;
    return toAccount(answer);
  }
}

export const sharedAccountOf = (user: FuturesUser): SharedAccount => new SharedAccount(user);

/**
 * Account that the signed-in user trades contracts with, read every five seconds and after each change. All subscribers
 * share what is read. After a failure the last good answer stays.
 */
export const futuresAccount = (): Observable<Live<FuturesAccount>> =>
  ofFuturesUser<Live<FuturesAccount>>((user) => user.part(sharedAccountOf).live, of({ isReloading: false }));

/**
 * Reads the account again. To be called after every change that the exchange doesn't report as an order: of leverage,
 * margin or deposits.
 */
export const refreshAccountDetail = (): void => futuresUsers().value?.part(sharedAccountOf).changes.next();

/** Reads the account again because the user asked for it. */
export const reloadAccount = (): void => futuresUsers().value?.part(sharedAccountOf).reloads.next();
