import { auditTime, distinctUntilChanged, map, merge, type Observable, of, Subject, timer } from 'rxjs';
import { follow, type Live } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { getAccountOpens, getFuturesOrderChanges } from '../api/changes';
import { FuturesApi } from '../api/futuresApi';
import { type FuturesUser, futuresUsers, ofFuturesUser, sharedOf } from '../FuturesUser';
import type { WireFuturesAccount } from '../wireFuturesRecords';
import { type FuturesAccount, toAccount } from './toAccount';

const READ_EVERY = 5000;
/** A change often comes with others: they are read together. */
const GATHER = 200;

/** The account as it is now, read once: for checks before something is done. It fails rather than guess. */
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
      // Profits change with every price, and nobody tells.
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

  /** As long as nothing changes, the account stays the same object: nothing that shows it needs to draw. */
  private keep(answer: WireFuturesAccount, known?: FuturesAccount): FuturesAccount {
    const text = JSON.stringify(answer);
    if (known && text === this.text) return known;
    this.text = text;
    return toAccount(answer);
  }
}

export const sharedAccountOf = (user: FuturesUser): SharedAccount => new SharedAccount(user);

/**
 * The account that the signed-in user trades contracts with: read every five seconds, and after each change, for all who
 * look at it together. Over a failure the last good answer stays.
 */
export const futuresAccount = (): Observable<Live<FuturesAccount>> =>
  ofFuturesUser<Live<FuturesAccount>>((user) => user.part(sharedAccountOf).live, of({ isReloading: false }));

/** Belongs behind everything that changes the account and isn't told as an order: leverage, margin, deposits. */
export const refreshAccountDetail = (): void => futuresUsers().value?.part(sharedAccountOf).changes.next();

/** For people who want to see it read again. */
export const reloadAccount = (): void => futuresUsers().value?.part(sharedAccountOf).reloads.next();
