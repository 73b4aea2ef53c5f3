import { Platform } from 'react-native';
import { askForNotifications } from './permissions';
import { wasReloaded } from './reload';

type Data = Readonly<Record<string, unknown>>;

/** What the exchange tells a phone. */
export interface PushMessage {
  id: string;
  /** One without words is for the app alone. */
  words?: { title?: string; body?: string };
  /** Android's name for messages of the same kind, which people can silence by themselves. */
  channelId: string;
  data: Data;
}

export interface PushKit {
  /** Asks people whether they want messages, as long as the system lets the app ask. */
  allow(): Promise<void>;
  /** By which the exchange reaches this phone. */
  getToken(): Promise<string>;
  /** Calls back with each new one. */
  onToken(react: (token: string) => void): void;
  /** Calls back with messages that come while the app is in front: the system doesn't show them then. */
  onMessage(react: (message: PushMessage) => void): () => void;
  show(message: PushMessage): Promise<void>;
  /** Calls back with what somebody has tapped, also when that has started the app: each tap once. */
  onTap(react: (data: Data) => void): () => void;
  /** Takes away the number on the app's icon. */
  clearBadge(): void;
  /** Takes away all that still lies on the phone. */
  clear(): void;
}

export interface PushOptions {
  /** Whether the app's Google project is built in. */
  isSetUp: boolean;
  /** Where the exchange of the test build answers. */
  testOrigin: string;
}

const DEFAULT_CHANNEL = 'default';

/**
 * Firebase's kit receives messages, Expo's shows those that come while the app is in front. Both tell of taps: each is
 * heard only of its own.
 */
export async function startPushes({ isSetUp }: PushOptions): Promise<PushKit | undefined> {
  if (!isSetUp) return undefined;
  const [firebase, notifications] = await Promise.all([
    import('@react-native-firebase/messaging'),
    import('expo-notifications'),
  ]);
  const messaging = firebase.getMessaging();
  // The kit complains of messages for the app alone that nobody takes.
  firebase.setBackgroundMessageHandler(messaging, async () => {});
  notifications.setNotificationHandler({
    handleNotification: async ({ request }) => {
      const isOwn = !isRemote(request.trigger);
      return { shouldShowBanner: isOwn, shouldShowList: isOwn, shouldPlaySound: isOwn, shouldSetBadge: false };
    },
  });
  const openChannel = async (id: string) => {
    if (Platform.OS !== 'android') return;
    const importance = notifications.AndroidImportance.HIGH;
    await notifications.setNotificationChannelAsync(id, { name: 'Local Channel', importance, sound: 'default' });
  };
  await openChannel(DEFAULT_CHANNEL);

  return {
    async allow() {
      await askForNotifications();
      if (Platform.OS === 'ios') await firebase.registerDeviceForRemoteMessages(messaging);
    },
    getToken: () => firebase.getToken(messaging),
    onToken: (react) => void firebase.onTokenRefresh(messaging, react),
    onMessage: (react) =>
      firebase.onMessage(messaging, ({ messageId = '', notification, data = {} }) => {
        const channelId = notification?.android?.channelId ?? DEFAULT_CHANNEL;
        const words = notification && { title: notification.title, body: notification.body };
        react({ id: messageId, words, channelId, data });
      }),
    async show({ id, words, channelId, data }) {
      await openChannel(channelId);
      const content = { ...words, data: { ...data }, sound: 'default' };
      const trigger = Platform.OS === 'android' ? { channelId } : null;
      await notifications.scheduleNotificationAsync({ identifier: id || undefined, content, trigger });
    },
    onTap(react) {
      // Each kit names the one that has started the app, and also tells of its tap once somebody listens.
      const heard = new Set<string>();
      const hear = (id: string | undefined, data: Data = {}) => {
        if (id && heard.has(id)) return;
        if (id) heard.add(id);
        react(data);
      };
      const hearOwn = (response: import('expo-notifications').NotificationResponse | null) => {
        const request = response?.notification.request;
        if (request && !isRemote(request.trigger)) hear(request.identifier, request.content.data);
      };
      const hearRemote = (message: import('@react-native-firebase/messaging').RemoteMessage | null) => {
        if (message) hear(message.messageId, message.data);
      };
      const findFirst = async () => ((await wasReloaded()) ? null : firebase.getInitialNotification(messaging));
      void findFirst().then(hearRemote, () => {});
      const endRemote = firebase.onNotificationOpenedApp(messaging, hearRemote);
      const own = notifications.addNotificationResponseReceivedListener(hearOwn);
      hearOwn(notifications.getLastNotificationResponse());
      notifications.clearLastNotificationResponse();
      return () => {
        endRemote();
        own.remove();
      };
    },
    clearBadge: () => void notifications.setBadgeCountAsync(0).catch(() => {}),
    clear: () => void notifications.dismissAllNotificationsAsync().catch(() => {}),
  };
}

const isRemote = (trigger: unknown): boolean =>
  typeof trigger === 'object' && trigger !== null && 'type' in trigger && trigger.type === 'push';
