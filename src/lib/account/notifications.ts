import { hosts } from '../common/dependency';
import { ObservableUtils } from '../common/ObservableUtils';
import { NOTIFICATION_READ_PATH } from './wireReminders';

/** Once people have seen what it is about. Nothing waits for that. */
export const markNotificationRead = (message_id: string): void => {
  ObservableUtils.postV2(hosts().kolTApi + NOTIFICATION_READ_PATH, { message_id }, undefined, true).subscribe({
    error: () => {},
  });
};
