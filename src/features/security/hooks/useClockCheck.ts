/*
 * Measures the server's time while the caller wants it and shows an alert if the phone's clock is
 * too far off.
 */
import { useEffect } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { measureServerTime, now } from '@/lib/common/serverTime';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';

const MOST_OFF = 10_000;

/** Warns a user whose phone has a wrong clock: codes of an authenticator on this phone would be refused. */
export function useClockCheck(isWanted: boolean): void {
  const $st = useStr();
  useEffect(() => {
    if (!isWanted) return;
    const measuring = requestWithRetry(measureServerTime, { name: 'clock check', maxRetryCount: 2 }).subscribe({
      next: () => {
        // Both times are in milliseconds, and a fast clock counts like a slow one: 9,999 off stays
        // silent, 10,000 warns.
        if (Math.abs(Date.now() - now()) < MOST_OFF) return;
        const title = $st('bind_otp_failed_risk');
        commonAlertShow({
          title,
          content: $st('bind_otp_failed_risk_content'),
          singleButton: true,
          confirmTitle: $st('trade_got_it'),
        });
      },
      // Without a measurement nothing is known about the clock, so the user isn't bothered.
      error: () => {},
    });
    return () => measuring.unsubscribe();
  }, [isWanted, $st]);
}
