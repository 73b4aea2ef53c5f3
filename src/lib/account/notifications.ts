import type { Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { ObservableUtils } from '../common/ObservableUtils';
import { NOTIFICATION_PATHS } from './wireReminders';

const address = (call: keyof typeof NOTIFICATION_PATHS): string => hosts().kolTApi + NOTIFICATION_PATHS[call];

/** Marks a notification as read, once the user has seen its subject. Nothing waits for the answer. */
export const markNotificationRead = (message_id: string): void => {
  ObservableUtils.postV2(address('read'), { message_id }, undefined, true).subscribe({ error: () => {} });
};

// No screen shows these lists yet, so their answers aren't checked. A new screen needs readers for them.

export const notificationListGet = (params: object): Observable<unknown> =>
  ObservableUtils.getV2(address('list'), params, undefined, true);

export const notificationUnreadCountGet = (): Observable<unknown> =>
  ObservableUtils.getV2(address('unreadCount'), undefined, undefined, true);

export const notificationAllReadPost = (): Observable<unknown> =>
  ObservableUtils.postV2(address('allRead'), {}, undefined, true);
