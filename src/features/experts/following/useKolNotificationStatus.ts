import { useState } from 'react';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import type { WireNotifications } from '@/lib/trade/wireExperts';

export const NotificationsTypeEnum = { app: 'app', sms: 'sms' } as const;
export type NotificationsTypeEnum = (typeof NotificationsTypeEnum)[keyof typeof NotificationsTypeEnum];

/** Which notifications about an expert the user gets. Only followers get any. */
export function useKolNotificationStatus(userId: string, isFollowed: boolean) {
  const read = () => expertCalls.queryNotifications(userId);
  const { data, reload } = useOwnLive(
    ['notifications', userId],
    isFollowed ? (reloads) => followByReading({ name: 'expert notifications', read, reloads }) : undefined,
  );
  /** Changes of the user. They count until the status is read again. */
  const [changed, setChanged] = useState<{ of?: WireNotifications; status: Partial<WireNotifications> }>({
    status: {},
  });
  if (changed.of !== data) setChanged({ of: data, status: {} });
  return {
    status: data && { ...data, ...changed.status },
    /** Adds a change that the user has just made to the status that was read. An open sheet keeps this function. */
    note: (change: Partial<WireNotifications>) => {
      setChanged((before) => ({ ...before, status: { ...before.status, ...change } }));
      // A running read may answer with the status from before the change, so a new one takes its place.
      reload();
    },
  };
}
