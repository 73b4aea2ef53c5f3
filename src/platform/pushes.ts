import { Platform } from 'react-native';
import { askForNotifications } from './permissions';
import { wasReloaded } from './reload';

type Data = Readonly<Record<string, unknown>>;

/** A message that the exchange sends to a phone. */
export interface PushMessage {
  id: string;
  /** Title and text for the user. A message without them is for the app alone. */
  words?: { title?: string; body?: string };
  /** Android's name for messages of one kind, which the user can silence on their own. */
  channelId: string;
  data: Data;
}

export interface PushKit {
  /** Asks the user to allow messages, if the system still lets the app ask. */
  allow(): Promise<void>;
  /** The token by which the exchange reaches this phone. */
  getToken(): Promise<string>;
  /** Calls back with each new token. */
  onToken(react: (token: string) => void): void;
  /** Calls back with messages that arrive while the app is in front: the system doesn't show them then. */
  onMessage(react: (message: PushMessage) => void): () => void;
  show(message: PushMessage): Promise<void>;
  /** Calls back with the data of each message that the user taps, once a tap, also when the tap has started the app. */
  onTap(react: (data: Data) => void): () => void;
  /** Takes away the number on the app's icon. */
  clearBadge(): void;
  /** Takes away all of the app's messages that still lie on the phone. */
  clear(): void;
}

export interface PushOptions {
  /** Whether the app's Firebase project is built in. */
  isSetUp: boolean;
  /** Address of the test build's exchange. */
  testOrigin: string;
}

const DEFAULT_CHANNEL = 'default';

/**
 * Starts the messages. Firebase's kit receives them, Expo's shows those that arrive while the app is in front. Both
 * kits report taps, and each is heard only for its own messages.
 */
export async function startPushes({ isSetUp }: PushOptions): Promise<PushKit | undefined> {
  if (!isSetUp) return undefined;
  const [firebase, notifications] = await Promise.all([
    import('@react-native-firebase/messaging'),
    import('expo-notifications'),
  ]);
  const messaging = firebase.getMessaging();
  // Firebase's kit complains about messages for the app alone if nothing takes them.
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
      // Ids of messages whose tap was handled. Each kit names the message that has started the app, and reports its tap
      // again once there is a listener.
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
