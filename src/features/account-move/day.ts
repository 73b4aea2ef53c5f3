import { AppConstants } from '@/core/constants/AppConstants';

/** The least time between two invitations; a short one in the test build. */
export const DayMilliseconds = AppConstants.useBetaApi ? 300_000 : 86_400_000;

/** Whether people can be invited again. A last time that is still to come is one of a clock that was wrong. */
export const isNewDay = (last: number | undefined): boolean =>
  last === undefined || Math.abs(Date.now() - last) > DayMilliseconds;
