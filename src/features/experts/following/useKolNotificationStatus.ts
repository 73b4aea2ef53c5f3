import { useState } from 'react';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import type { WireNotifications } from '@/lib/trade/wireExperts';

export const NotificationsTypeEnum = { app: 'app', sms: 'sms' } as const;
export type NotificationsTypeEnum = (typeof NotificationsTypeEnum)[keyof typeof NotificationsTypeEnum];

/** What the signed-in user is told of an expert. Only followers are told anything. */
export function useKolNotificationStatus(userId: string, isFollowed: boolean) {
  const read = () => expertCalls.queryNotifications(userId);
  const { data } = useOwnLive(
    ['notifications', userId],
    isFollowed ? (reloads) => followByReading({ name: 'expert notifications', read, reloads }) : undefined,
  );
  const [changed, setChanged] = useState<Partial<WireNotifications>>({});
  return {
    status: data && { ...data, ...changed },
    /** What has been changed here since. */
    note: (change: Partial<WireNotifications>) => setChanged((before) => ({ ...before, ...change })),
  };
}
