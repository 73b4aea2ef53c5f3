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
  const { data } = useOwnLive(
    ['notifications', userId],
    isFollowed ? (reloads) => followByReading({ name: 'expert notifications', read, reloads }) : undefined,
  );
  const [changed, setChanged] = useState<Partial<WireNotifications>>({});
  return {
    status: data && { ...data, ...changed },
    /** Adds a change that the user has just made to the status that was read. */
    note: (change: Partial<WireNotifications>) => setChanged((before) => ({ ...before, ...change })),
  };
}
