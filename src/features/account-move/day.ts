import { AppConstants } from '@/core/constants/AppConstants';

/** The least time between two invitations; a short one in the test build. */
export const DayMilliseconds = AppConstants.useBetaApi ? 300_000 : 86_400_000;
