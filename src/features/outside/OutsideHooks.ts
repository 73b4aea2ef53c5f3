import { useEffect } from 'react';
import { measureRequests } from '@/core/reports/requestTimes';
import { useNotificationPush } from './useNotificationPush';
import { useZorvikLink } from './useZorvikLink';

/** What reaches the app from outside, for as long as it runs, and how long its own requests take. Draws nothing. */
export default function OutsideHooks({ startAddress }: { startAddress: string | undefined }) {
  useZorvikLink(startAddress);
  useNotificationPush();
  useEffect(() => {
    void measureRequests();
  }, []);
  return null;
}
