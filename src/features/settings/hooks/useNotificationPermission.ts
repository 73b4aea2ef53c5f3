import { useEffect, useState } from 'react';
import { usePageFocused } from '@/core/PageFocusManager';
import { checkPostNotifications, type PermissionResult } from '@/platform/permissions';

/**
 * Whether the app may show notifications; undefined until that is known. Read again whenever the page comes to the
 * front, since the user can change it in the phone's settings.
 */
export function useNotificationPermission(): [permission: PermissionResult | undefined, readAgain: () => void] {
  const isFocused = usePageFocused();
  const [permission, setPermission] = useState<PermissionResult>();
  const read = () => {
    checkPostNotifications().then(setPermission, () => setPermission('denied'));
  };
  useEffect(() => {
    if (isFocused) checkPostNotifications().then(setPermission, () => setPermission('denied'));
  }, [isFocused]);
  return [permission, read];
}
