import { useNotificationPush } from './useNotificationPush';
import { useZorvikLink } from './useZorvikLink';

/** What reaches the app from outside, for as long as it runs. Draws nothing. */
export default function OutsideHooks({ startAddress }: { startAddress: string | undefined }) {
  useZorvikLink(startAddress);
  useNotificationPush();
  return null;
}
