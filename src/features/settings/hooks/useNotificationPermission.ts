import { useEffect, useState } from 'react';
import { usePageFocused } from '@/core/PageFocusManager';
import { checkPostNotifications, type PermissionResult } from '@/platform/permissions';

/** Read anew whenever the page comes back: people change it in the phone's settings. Absent until it is known. */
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
