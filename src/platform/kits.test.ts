/*
 * Checks what the app's wrappers pass on to the kits for reports, analytics, captcha and request
 * times. Mocks replace the kits and note their calls in one shared list, which `told` reads and
 * empties, so a test sees the calls made since the last reading. The wrappers load their kits late
 * and call them through promises, so `told` first lets pending work finish. The order of the tests
 * matters: the first one notes the first frame, which the later ones rely on.
 */
import { Platform } from 'react-native';
import { startAppsFlyer } from './appsFlyer';
import { requestCaptchaToken } from './captcha';
import { startCrashReports, withoutSecrets } from './crashReports';
import { startFirebaseAnalytics } from './firebaseAnalytics';
import { noteFirstFrame } from './firstFrame';
import { startMixpanel } from './mixpanel';
import { reportRecord } from './reportRecord';
import { startRequestTimes } from './requestTimes';

/** Calls to all kits, in order. */
const mockCalls: unknown[][] = [];
/**
 * Makes functions that note their name and arguments and all return the same `answer`. The name of
 * the kit isn't noted, so `logEvent` looks alike for AppsFlyer and Firebase but for its arguments.
 * The prefix `mock` is needed: Jest lifts `jest.mock` above the imports and lets its factories use
 * only variables of this file that are named so.
 */
const mockKit = (names: readonly string[], answer?: unknown) =>
  Object.fromEntries(
    names.map((name) => [
      name,
      (...values: unknown[]) => {
        mockCalls.push([name, ...values]);
        return answer;
      },
    ]),
  );

jest.mock('react-native-appsflyer', () => ({
  default: {
    ...mockKit(['disableAdvertisingIdentifier', 'setCustomerUserId', 'setAdditionalData']),
    ...mockKit(['initSdk', 'logEvent'], Promise.resolve('')),
    // Answers at once, as if the install data had already come; the call itself isn't noted.
    onInstallConversionData: (react: (answer: object) => void) => react({ data: { media_source: 'friend' } }),
  },
}));
jest.mock('mixpanel-react-native', () => ({
  Mixpanel: class {
    constructor(...values: unknown[]) {
      // Made once per instance, so every `getPeople()` gives the same object, whose `set` lands in
      // the shared list.
      const people = mockKit(['set']);
      Object.assign(this, mockKit(['init', 'identify'], Promise.resolve()), mockKit(['track', 'reset']), {
        getPeople: () => people,
      });
      mockCalls.push(['new', ...values]);
    }
  },
}));
jest.mock('@react-native-firebase/analytics', () => ({
  getAnalytics: () => 'analytics',
  ...mockKit(['logEvent', 'setUserId', 'setUserProperty', 'setUserProperties', 'resetAnalyticsData']),
}));
jest.mock('@react-native-firebase/app', () => ({ getApp: () => 'app' }));
jest.mock('@react-native-firebase/perf', () => ({
  ...mockKit(['initializePerformance'], 'perf'),
  httpMetric: (...values: unknown[]) => {
    mockCalls.push(['httpMetric', ...values]);
    return mockKit(['putAttribute', 'start', 'setHttpResponseCode', 'setResponseContentType', 'stop']);
  },
}));
jest.mock('@sentry/react-native', () => ({
  reactNavigationIntegration: () => mockKit(['registerNavigationContainer']),
  ...mockKit(['init', 'setTags', 'setUser', 'captureException']),
}));

jest.mock('@google-cloud/recaptcha-enterprise-react-native', () => ({
  Recaptcha: {
    fetchClient: async (siteKey: string) => {
      mockCalls.push(['fetchClient', siteKey]);
      if (siteKey === 'wrong') throw new Error('no');
      // `push` returns the new length, which is never 0, so the result is always 'solved'.
      return { execute: async (...values: unknown[]) => mockCalls.push(['execute', ...values]) && 'solved' };
    },
  },
  RecaptchaAction: { custom: (action: string) => action },
}));

/**
 * `setImmediate` fires only after the promise callbacks that are already queued, and those they
 * queue in turn, have run.
 */
const settled = () => new Promise(setImmediate);
const told = async () => {
  await settled();
  return mockCalls.splice(0);
};

it('lets no kit load before the first frame', async () => {
  const kits = [
    startAppsFlyer({ devKey: 'key', appId: '', onMediaSource: () => {} }),
    startMixpanel('token'),
    startFirebaseAnalytics(true),
  ];
  expect(await told()).toEqual([]);
  noteFirstFrame();
  // The kits are awaited only after the first frame; awaited earlier, they would never be ready
  // and the test would hang.
  await Promise.all(kits);
  expect((await told()).length).toBeGreaterThan(0);
});

it('records what a kit without its key would be told', async () => {
  reportRecord.clear();
  (await startAppsFlyer({ devKey: '', appId: '', onMediaSource: () => {} })).logEvent('a', {});
  (await startMixpanel('')).track('b', {});
  (await startFirebaseAnalytics(false)).logEvent('c', {});
  startCrashReports({ dsn: '', environment: 'production', tags: {}, ignored: [] }).setUser(null);
  expect(await startRequestTimes(false)).toBeUndefined();
  expect(await told()).toEqual([]);
  // The record lists the newest entry first: Sentry was told last and AppsFlyer first.
  expect(reportRecord.list().map(({ vendor }) => vendor)).toEqual(['Sentry', 'Firebase', 'Mixpanel', 'AppsFlyer']);
});

it('tells AppsFlyer of installs, users and events', async () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  const onMediaSource = jest.fn();
  const kit = await startAppsFlyer({ devKey: 'key', appId: '42', onMediaSource });
  kit.setCustomerUserId('ann');
  kit.setAdditionalData({ locale: 'en' });
  kit.logEvent('buy', { coin: 'BTC' });
  expect(await told()).toEqual([
    ['initSdk', { devKey: 'key', appId: '42', isDebug: false, onInstallConversionDataListener: true }],
    ['setCustomerUserId', 'ann'],
    ['setAdditionalData', { locale: 'en' }],
    ['logEvent', 'buy', { coin: 'BTC' }],
  ]);
  expect(onMediaSource).toHaveBeenCalledWith('friend');
});

it('keeps AppsFlyer from the advertising id of Android before anything else', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  await startAppsFlyer({ devKey: 'key', appId: '42', onMediaSource: () => {} });
  // The app id is passed on for iOS, as the test above shows, but is undefined on Android.
  expect(await told()).toEqual([
    ['disableAdvertisingIdentifier', true],
    ['initSdk', expect.objectContaining({ appId: undefined })],
  ]);
});

it('tells Mixpanel whose properties it gets, and anew after a sign-out', async () => {
  const kit = await startMixpanel('token');
  const ann = { user_id: 'ann', locale: 'en' };
  kit.setPeople(ann);
  // The same user again leads to a second `set` but to no second `identify`.
  kit.setPeople(ann);
  kit.track('buy', { coin: 'BTC' });
  // Both `set` calls wait for `identify` and so come after `track` in the list. This pause lets
  // them arrive before the reset.
  await settled();
  kit.reset();
  kit.setPeople(ann);
  // Shows the first argument only where it is a text: `identify` keeps its 'ann', while `set`,
  // which gets an object, is just 'set'.
  expect((await told()).map(([name, value]) => `${name} ${typeof value === 'string' ? value : ''}`.trim())).toEqual([
    'new token',
    'init',
    'identify ann',
    'track buy',
    'set',
    'set',
    'reset',
    'identify ann',
    'set',
  ]);
});

it('tells Firebase what it takes: short names, short texts and numbers', async () => {
  const kit = await startFirebaseAnalytics(true);
  // Has 48 characters, so the name is cut to 40, ending in 'submi', and the full one goes along as
  // `event_name`.
  const long = 'account_register_google_create_new_submit_failed';
  // The text and the number stay as they are, while `true` becomes 'true' and the list '[1]'.
  kit.logEvent('buy', { coin: 'BTC', count: 2, isNew: true, list: [1], none: undefined });
  kit.logEvent(long, {});
  kit.setUserProperties({ nickname: 'x'.repeat(50), media_source: null });
  kit.resetAnalyticsData();
  expect(await told()).toEqual([
    ['logEvent', 'analytics', 'buy', { coin: 'BTC', count: 2, isNew: 'true', list: '[1]' }],
    ['logEvent', 'analytics', long.slice(0, 40), { event_name: long }],
    ['setUserProperties', 'analytics', { nickname: 'x'.repeat(36), media_source: null }],
    ['resetAnalyticsData', 'analytics'],
  ]);
});

it('has one captcha client, and another after a failure', async () => {
  await expect(requestCaptchaToken('wrong', 'login')).rejects.toThrow();
  expect(await requestCaptchaToken('key', 'login')).toBe('solved');
  await requestCaptchaToken('key', 'withdraw');
  // Leaves out the failed fetch for 'wrong'. One fetch for 'key' then serves both actions.
  expect((await told()).slice(1)).toEqual([
    ['fetchClient', 'key'],
    ['execute', 'login', 5000],
    ['execute', 'withdraw', 5000],
  ]);
});

it('measures a request from its start to its answer', async () => {
  const measure = await startRequestTimes(true);
  const end = measure?.('https://api.test/orders/', 'post', 'phone');
  end?.({ status: 200, contentType: undefined });
  // Leaves out the call that sets up the kit. The method arrives in capitals, and a missing
  // content type as null.
  expect((await told()).slice(1)).toEqual([
    ['httpMetric', 'perf', 'https://api.test/orders/', 'POST'],
    ['putAttribute', 'device_id', 'phone'],
    ['start'],
    ['setHttpResponseCode', 200],
    ['setResponseContentType', null],
    ['stop'],
  ]);
});

it('reports crashes of whoever is signed in, without what only they may know', async () => {
  const reports = startCrashReports({
    dsn: 'https://key@crash.test/1',
    environment: 'production',
    tags: {},
    ignored: [],
  });
  const error = new Error('broken');
  reports.setUser({ id: 'ann' });
  reports.captureError(error);
  reports.setUser(null);
  reports.followNavigation('container');
  // Leaves out the first two calls, which come from the start of the kit.
  expect((await told()).slice(2)).toEqual([
    ['setUser', { id: 'ann' }],
    ['captureException', error],
    ['setUser', null],
    ['registerNavigationContainer', 'container'],
  ]);
  const report = {
    message: 'GET https://api.test/orders/?token=secret failed',
    extra: { body: 'secret' },
    request: { headers: { Authorization: 'secret' } },
    breadcrumbs: [{ data: { url: 'wss://api.test/user?tk=secret', status_code: 200 } }],
    spans: [{ data: { 'http.query': 'secret' }, description: 'GET https://api.test/a#secret' }],
  };
  // Addresses lose all from '?' or '#' on, but the words around them stay, such as 'failed'.
  // `extra`, `request` and 'http.query' don't appear, while the harmless `status_code` is kept.
  expect(withoutSecrets(report)).toEqual({
    message: 'GET https://api.test/orders/ failed',
    breadcrumbs: [{ data: { url: 'wss://api.test/user', status_code: 200 } }],
    spans: [{ data: {}, description: 'GET https://api.test/a' }],
  });
});
