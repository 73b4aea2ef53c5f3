import { interval, merge, Subject } from 'rxjs';
import { outcomeLost } from '@/lib/common/lostOutcome';

/**
 * Signals each change of the user's stakes by the user, and each change of a balance to which a stake may have come
 * back.
 */
export const stakingChanged = new Subject<void>();

/** How often staking data is read (ms): rewards and terms change by the day, and no service tells when. */
const ASK_EVERY = 60_000;

/** Signals that stakes may have changed by themselves, or by a request whose answer was lost. */
export const stakingNews = merge(interval(ASK_EVERY), outcomeLost);

/** Signals that staking data on the screen should be read again. */
export const stakingGaps = merge(stakingNews, stakingChanged);
