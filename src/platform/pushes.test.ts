/*
 * Drives startPushes with both notification kits mocked. The mocks store the listeners that the
 * app registers, and the tests call these by name to play an arriving message or a tap. Which
 * message started the app, and whether its scripts were reloaded, is set in shared variables that
 * are reset before each test.
 */
import { Platform } from 'react-native';
import { type PushKit, type PushMessage, startPushes } from './pushes';

/** Listeners that the app gave to both kits, by name. */
const mockHeard: Record<string, (value: unknown) => void> = {};
/**
 * Makes a pretend registration function. Firebase's functions take the messaging object first and
 * Expo's take the listener alone, so the last argument is the listener in both cases. The returned
 * function stands for the one that ends the listening.
 */
const mockHear =
  (name: string) =>
  (...values: unknown[]) => {
    mockHeard[name] = values.at(-1) as (value: unknown) => void;
    return () => {};
  };
/**
 * The message whose tap started the app, as each kit would name it; null when there was none.
 */
const mockFirst = { remote: null as unknown, own: null as unknown };
const mockSchedule = jest.fn();
let mockHandler: (notification: unknown) => Promise<object>;

// startPushes imports the kits dynamically, so this factory runs only after `mockHear` has its
// value. Jest lifts the mocks above the imports and lets their factories use outer variables whose
// names begin with "mock".
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => 'messaging',
  setBackgroundMessageHandler: () => {},
  getToken: async () => 'token',
  onTokenRefresh: mockHear('token'),
  onMessage: mockHear('message'),
  onNotificationOpenedApp: mockHear('opened'),
  getInitialNotification: async () => mockFirst.remote,
  registerDeviceForRemoteMessages: async () => {},
}));
jest.mock('expo-notifications', () => ({
  AndroidImportance: { HIGH: 6 },
  setNotificationHandler: ({ handleNotification }: { handleNotification: typeof mockHandler }) => {
    mockHandler = handleNotification;
  },
  setNotificationChannelAsync: jest.fn(async () => null),
  scheduleNotificationAsync: (request: unknown) => mockSchedule(request),
  addNotificationResponseReceivedListener: (react: never) => ({ remove: mockHear('own')(react) }),
  getLastNotificationResponse: () => mockFirst.own,
  clearLastNotificationResponse: () => {},
}));
let mockReloaded = false;
jest.mock('./reload', () => ({ wasReloaded: async () => mockReloaded }));
jest.mock('./permissions', () => ({ askForNotifications: jest.fn() }));

/**
 * Builds a tap as Expo's kit reports it. The page equals the identifier, so the data tells which
 * tap came through. With type "push" it counts as a message of Firebase's kit, without a type as
 * the app's own.
 */
const response = (identifier: string, type?: string) => ({
  notification: { request: { identifier, trigger: type ? { type } : null, content: { data: { page: identifier } } } },
});

let kit: PushKit;
// Starts a new kit each time, which also hands a new handler to `mockHandler`. The first messages
// can still be set afterwards, since they are read only in `onTap`.
beforeEach(async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  Object.assign(mockFirst, { remote: null, own: null });
  mockReloaded = false;
  kit = (await startPushes({ isSetUp: true, testOrigin: '' })) as PushKit;
});

it('counts each tap once, whichever kit tells of it', async () => {
  mockFirst.remote = { messageId: '1', data: { page: 'started' } };
  mockFirst.own = response('own started');
  const taps: unknown[] = [];
  kit.onTap(({ page }) => taps.push(page));
  // Firebase's kit reports the tap that started the app a second time.
  mockHeard.opened?.(mockFirst.remote);
  // Expo's kit also reports taps on messages of Firebase's kit, and it reports the tap that started the app twice.
  mockHeard.own?.(response('own started'));
  // Dropped because of its trigger, not its id: Expo's identifier "started" differs from
  // Firebase's id "1", so comparing ids wouldn't reveal the repeat.
  mockHeard.own?.(response('started', 'push'));
  mockHeard.opened?.({ messageId: '2', data: { page: 'opened' } });
  mockHeard.own?.(response('opened', 'push'));
  mockHeard.own?.(response('own'));
  // Firebase's first message is fetched behind several promises; this waits until they have
  // settled. Its id "1" was already heard through `opened`, so it adds no tap.
  await new Promise(setImmediate);
  // Sorted, because only the set of taps matters here, not the order in which the kits report
  // them.
  expect(taps.sort()).toEqual(['opened', 'own', 'own started', 'started']);
});

it('opens what has started the app only once, though its scripts start again', async () => {
  mockFirst.remote = { messageId: '1', data: { page: 'started' } };
  // Firebase's kit would still name the starting message after a reload, so the app must not ask
  // it then.
  mockReloaded = true;
  const react = jest.fn();
  kit.onTap(react);
  await new Promise(setImmediate);
  expect(react).not.toHaveBeenCalled();
});

it('shows a message that comes while the app is in front, once', async () => {
  const messages: PushMessage[] = [];
  kit.onMessage((message) => messages.push(message));
  const notification = { title: 'News', body: 'Something', android: { channelId: 'orders' } };
  mockHeard.message?.({ messageId: '1', notification, data: { page: 'Security' } });
  // Without a notification part the message has no words, but it still reaches the listener.
  mockHeard.message?.({ messageId: '2', data: { page: 'Security' } });
  expect(messages.map(({ words }) => words?.title)).toEqual(['News', undefined]);
  await kit.show(messages[0] as PushMessage);
  expect(mockSchedule).toHaveBeenCalledWith({
    identifier: '1',
    content: { title: 'News', body: 'Something', sound: 'default', data: { page: 'Security' } },
    trigger: { channelId: 'orders' },
  });
  // Both have the identifier "1"; the trigger alone decides that the app's own copy gets a banner
  // and the remote one doesn't.
  const { notification: own } = response('1');
  const { notification: remote } = response('1', 'push');
  expect(await mockHandler(own)).toMatchObject({ shouldShowBanner: true });
  expect(await mockHandler(remote)).toMatchObject({ shouldShowBanner: false });
});

it('is nothing in a build without the Firebase project', async () => {
  expect(await startPushes({ isSetUp: false, testOrigin: '' })).toBeUndefined();
});
