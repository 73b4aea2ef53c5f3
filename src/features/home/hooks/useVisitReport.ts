/*
 * Reports one visit for the signed-in user once the account has been read. The effect hangs on the
 * user id, so a re-render isn't counted but a change of user is.
 */
import { useEffect } from 'react';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { useAppSelector } from '@/core/store/AppState';

/** Counts the users who open the app. */
export function useVisitReport(): void {
  const userId = useAppSelector(({ accountInfo }) => (accountInfo.isInitialized ? accountInfo.userId : undefined));
  useEffect(() => {
    if (userId) ReportUtils.reportEvent('usapp_visit_app', [DATA_REPORT_CHANNEL.enumMixpanel]);
  }, [userId]);
}
