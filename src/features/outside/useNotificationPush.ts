import { useEffect } from 'react';
import { type AccountFollower, followAccount } from '@/core/account/accountFollowers';
import { openOutside } from '@/core/navigation/openOutside';
import { MainRouterName } from '@/core/navigation/routes';
import { PushNotificationManager } from '@/core/pushes/PushNotificationManager';
import { report } from '@/core/reports/analytics';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { FIREBASE_IS_SET_UP, sandboxOrigin, USE_BETA } from '@/core/settings';
import { type PushKit, startPushes } from '@/platform/pushes';

const manager = PushNotificationManager.shared;
const follower: AccountFollower = { userChanged: (account) => void manager.updateAccountInfo(account) };

/** Opens the page that a push message names. All other values of the message are parameters of that page. */
function openMessage({ page, ...params }: Readonly<Record<string, unknown>>): void {
  if (page === MainRouterName.HistoryOrder) report('push_order_filled');
  openOutside(page, params);
}

function follow(kit: PushKit): () => void {
  const noteOpened = () => void ReportManager.report(AppReportEventName.app_notification_open_app);
  kit.clearBadge();
  manager.init(kit);
  followAccount(follower);
  noteOpened();
  const endings = [
    kit.onMessage((message) => void manager.show(message)),
    kit.onTap((data) => {
      kit.clearBadge();
      noteOpened();
      openMessage(data);
    }),
  ];
  return () => {
    for (const end of endings) end();
  };
}

/**
 * Shows push messages of the exchange, and opens the page of a message that the user taps, even if the tap has started
 * the app.
 */
export function useNotificationPush(): void {
  useEffect(() => {
    const testOrigin = USE_BETA ? sandboxOrigin() : '';
    const following = startPushes({ isSetUp: FIREBASE_IS_SET_UP, testOrigin }).then((kit) => kit && follow(kit));
    return () => void following.then((end) => end?.());
  }, []);
}
