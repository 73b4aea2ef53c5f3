import type { Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { ObservableUtils } from '../common/ObservableUtils';
import { NOTIFICATION_PATHS } from './wireReminders';

const address = (call: keyof typeof NOTIFICATION_PATHS): string => hosts().kolTApi + NOTIFICATION_PATHS[call];

/** Once people have seen what it is about. Nothing waits for that. */
export const markNotificationRead = (message_id: string): void => {
  ObservableUtils.postV2(address('read'), { message_id }, undefined, true).subscribe({ error: () => {} });
};

// No screen shows the user's notifications yet. Whoever builds one reads these answers as the service then writes them.

export const notificationListGet = (params: object): Observable<unknown> =>
  ObservableUtils.getV2(address('list'), params, undefined, true);

export const notificationUnreadCountGet = (): Observable<unknown> =>
  ObservableUtils.getV2(address('unreadCount'), undefined, undefined, true);

export const notificationAllReadPost = (): Observable<unknown> =>
  ObservableUtils.postV2(address('allRead'), {}, undefined, true);
