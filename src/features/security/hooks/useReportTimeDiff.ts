/*
 * Runs once when the component that uses the hook mounts: it measures the server's time, then
 * sends two clock readings in one event, and unmounting cancels the measurement.
 */
import { useEffect } from 'react';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { measureServerTime, now } from '@/lib/common/serverTime';

/** Reports how far the phone's clock is off: the usual reason why codes are refused. */
export function useReportTimeDiff(): void {
  useEffect(() => {
    const measuring = requestWithRetry(measureServerTime, { name: 'clock report', maxRetryCount: 2 }).subscribe({
      // Both clocks are read after the measurement has succeeded: value1 is the phone's own clock,
      // value2 is now() from serverTime.
      next: () =>
        ReportUtils.reportEvent('zorvik_otp_auth_time_diff', [DATA_REPORT_CHANNEL.enumFirebase], {
          value1: String(Date.now()),
          value2: String(now()),
        }),
      // Without an error handler, RxJS would throw a failed measurement as an uncaught error. As
      // it is, a failure only means that no report is sent.
      error: () => {},
    });
    return () => measuring.unsubscribe();
  }, []);
}
