import { interval, merge, Subject, throttleTime } from 'rxjs';
import { outcomeLost } from '@/lib/common/lostOutcome';

/** Signals that the user has changed their stakes. */
export const stakingChanged = new Subject<void>();

/** Signals each change of a balance to which a stake may have come back. */
export const balanceChanged = new Subject<void>();

/** Shortest time (ms) between two reads for changed balances: the balances of some accounts change every second. */
const CHANGED_BALANCES_EVERY = 10_000;

/** How often staking data is read (ms): rewards and terms change by the day, and no service tells when. */
const ASK_EVERY = 60_000;

/** Signals that stakes may have changed by themselves, or by a request whose answer was lost. */
export const stakingNews = merge(interval(ASK_EVERY), outcomeLost);

/** Signals that staking data on the screen should be read again. */
export const stakingGaps = merge(
  stakingNews,
  stakingChanged,
  balanceChanged.pipe(throttleTime(CHANGED_BALANCES_EVERY, undefined, { leading: true, trailing: true })),
);
