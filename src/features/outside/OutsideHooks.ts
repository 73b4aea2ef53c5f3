import { useEffect } from 'react';
import { measureRequests } from '@/core/reports/requestTimes';
import { useNotificationPush } from './useNotificationPush';
import { useZorvikLink } from './useZorvikLink';

/** Follows links and push messages while the app runs, and measures how long its requests take. Draws nothing. */
export default function OutsideHooks({ startAddress }: { startAddress: string | undefined }) {
  useZorvikLink(startAddress);
  useNotificationPush();
  useEffect(() => {
    void measureRequests();
  }, []);
  return null;
}
