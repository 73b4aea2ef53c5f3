import { interval, merge, Subject } from 'rxjs';
import { outcomeLost } from '@/lib/common/lostOutcome';

/** Speaks after each change that the user makes, and when a balance tells that a stake may have come back. */
export const stakingChanged = new Subject<void>();

/** Rewards and terms change by the day, and no service tells. */
const ASK_EVERY = 60_000;

/** Speaks when what is staked may have changed by itself, or by a request whose answer was lost. */
export const stakingNews = merge(interval(ASK_EVERY), outcomeLost);

/** When whoever shows what is staked reads it again. */
export const stakingGaps = merge(stakingNews, stakingChanged);
