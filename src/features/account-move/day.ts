import { AppConstants } from '@/core/constants/AppConstants';

/** Least time between two invitations, in milliseconds; shorter in the test build. */
export const DayMilliseconds = AppConstants.useBetaApi ? 300_000 : 86_400_000;

/**
 * Whether the user can be invited again. If `last` lies far in the future, the phone's clock was wrong: it doesn't
 * count.
 */
export const isNewDay = (last: number | undefined): boolean =>
  last === undefined || Math.abs(Date.now() - last) > DayMilliseconds;
