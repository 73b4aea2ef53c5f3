/*
 * Runs the manager against a fake push kit and a spied post call, to see which registrations go
 * out and whether a message may be shown before the exchange has confirmed the current user. A
 * test sets what post answers, changes the user through updateAccountInfo, and then reads the
 * recorded calls or tries show. The answer has to be set first, as the request can go out within
 * that call. Repeats run on fake timers, so the clock is moved on to prove that a request is
 * repeated, or that it isn't.
 */
import { NEVER, of, Subject, throwError } from 'rxjs';
import { UNREADABLE_ANSWER } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { installTestDependency } from '@/lib/common/testing';
import type { PushKit, PushMessage } from '@/platform/pushes';
import { AppConstants } from '../constants/AppConstants';
import { Log } from '../log/Log';
import { AppState } from '../store/AppState';
import { PushNotificationManager } from './PushNotificationManager';

const post = jest.spyOn(ObservableUtils, 'post');
/**
 * Set when init hands its listener to onToken; calling it plays a token renewal by the system.
 */
let renew: (token: string) => void;
const kit = {
  allow: jest.fn(async () => {}),
  getToken: jest.fn(async () => 't1'),
  onToken: (react) => {
    renew = react;
  },
  onMessage: () => () => {},
  show: jest.fn(async () => {}),
  onTap: () => () => {},
  clearBadge: () => {},
  clear: jest.fn(),
} satisfies PushKit;
const message: PushMessage = { id: '1', words: { title: 'News' }, channelId: 'default', data: {} };

AppState.store = { getState: () => ({ accountInfo: {} }) } as never;

let manager: PushNotificationManager;
beforeEach(() => {
  installTestDependency();
  jest.useFakeTimers();
  jest.clearAllMocks();
  // Set again for each test: clearAllMocks forgets the calls but keeps the return value of the
  // test before.
  post.mockReturnValue(of({}));
  // User, token and isChanging last as long as the instance, so a shared one would carry them from
  // test to test.
  manager = new PushNotificationManager();
  manager.init(kit);
});
afterEach(() => jest.useRealTimers());

/** The token of each registration, and whether it was sent in a user's name. */
const registrations = () => post.mock.calls.map(([, body, , inName]) => [(body as { token: string }).token, inName]);

it('registers the phone anew for each user, for none, and with each token', async () => {
  await manager.updateAccountInfo({ userId: 'ann' });
  await manager.updateAccountInfo({ userId: 'ann', nickname: 'Ann' });
  renew('t2');
  await manager.updateAccountInfo({});
  await manager.updateAccountInfo({});
  // Five steps give three entries, as the repeated user ids (ann, then none) are skipped. The last
  // entry has t1 again because getToken still answers t1 after the renewal.
  expect(registrations()).toEqual([
    ['t1', true],
    ['t2', true],
    ['t1', false],
  ]);
});

it('says that a user has gone until it is answered, and shows nothing of theirs meanwhile', async () => {
  await manager.updateAccountInfo({ userId: 'ann' });
  await manager.show(message);
  expect(kit.show).toHaveBeenCalledTimes(1);

  // A network failure counts as unanswered, so the request is repeated and isChanging stays true.
  post.mockReturnValue(throwError(() => ({ code: 'ERR_NETWORK', message: '', path: '' })));
  await manager.updateAccountInfo({});
  expect(kit.clear).toHaveBeenCalledTimes(1);
  await manager.show(message);
  jest.advanceTimersByTime(60_000);
  expect(post.mock.calls.length).toBeGreaterThan(5);
  expect(kit.show).toHaveBeenCalledTimes(1);

  // Each attempt calls post anew, so the next one takes up this answer, which ends the repeats and
  // lets messages through.
  post.mockReturnValue(of({}));
  jest.advanceTimersByTime(10_000);
  const answered = post.mock.calls.length;
  jest.advanceTimersByTime(60_000);
  expect(post).toHaveBeenCalledTimes(answered);
  await manager.show(message);
  expect(kit.show).toHaveBeenCalledTimes(2);
  await manager.show({ ...message, words: undefined });
  expect(kit.show).toHaveBeenCalledTimes(2);
});

// With no user before and none now, isChanging still becomes true: the last sign-out may never
// have reached the exchange.
it('shows nothing at a start without a user until the exchange knows that there is none', async () => {
  post.mockReturnValue(NEVER);
  await manager.updateAccountInfo({});
  await manager.show(message);
  expect(kit.show).not.toHaveBeenCalled();
});

// Neither case is repeated. The unreadable answer is turned into a value, which clears isChanging,
// so one message is shown; the refusal ends without a value, so isChanging stays true and none is.
it.each([
  ['an answer without a body is one', UNREADABLE_ANSWER, 1],
  ['a refusal would come again', -1, 0],
])('asks no more after an answer: %s', async (_, code, shown) => {
  jest.spyOn(Log, 'e').mockImplementation(() => {});
  post.mockReturnValue(throwError(() => ({ code, message: '', path: '' })));
  await manager.updateAccountInfo({});
  jest.advanceTimersByTime(60_000);
  expect(post).toHaveBeenCalledTimes(1);
  await manager.show(message);
  expect(kit.show).toHaveBeenCalledTimes(shown);
});

// The second case is recognised by its status alone.
it.each([
  ['the exchange', { code: 429 }],
  ['the exchange, in its own words', { code: 40020001, status: 429 }],
  ['the service that renews tokens', { code: -99999 }],
])('registers the phone later when %s was too busy', async (_, failure) => {
  post.mockReturnValueOnce(throwError(() => ({ message: '', path: '', ...failure })));
  await manager.updateAccountInfo({ userId: 'ann' });
  jest.advanceTimersByTime(60_000);
  expect(registrations()).toEqual([
    ['t1', true],
    ['t1', true],
  ]);
});

it('takes no late answer about the user before for one about this one', async () => {
  const answer = new Subject();
  post.mockReturnValue(answer);
  await manager.updateAccountInfo({ userId: 'ann' });
  // This token never comes, so the sign-out isn't sent and ann's request is still the one in
  // progress.
  kit.getToken.mockReturnValueOnce(new Promise(() => {}));
  void manager.updateAccountInfo({});
  answer.next({});
  await manager.show(message);
  expect(kit.show).not.toHaveBeenCalled();
});

it('shows whoever signs in next nothing until the exchange knows of them', async () => {
  post.mockReturnValue(NEVER);
  await manager.updateAccountInfo({});
  // A first user after nobody wouldn't set isChanging by itself. It stays true from the sign-out,
  // which has had no answer.
  await manager.updateAccountInfo({ userId: 'ben' });
  await manager.show(message);
  expect(kit.show).not.toHaveBeenCalled();
});

it('never says of the user before what is already old', async () => {
  post.mockReturnValue(throwError(() => ({ code: 'ERR_NETWORK', message: '', path: '' })));
  await manager.updateAccountInfo({ userId: 'ann' });
  post.mockReturnValue(NEVER);
  // The new registration makes switchMap drop the repeats for ann; her failed request has ended,
  // so ben's goes out at once.
  await manager.updateAccountInfo({ userId: 'ben' });
  const count = post.mock.calls.length;
  jest.advanceTimersByTime(60_000);
  expect(post).toHaveBeenCalledTimes(count);
});

it('tells of a user once the exchange has answered about the one before: it might hear that last', async () => {
  const answer = new Subject();
  post.mockReturnValueOnce(answer);
  await manager.updateAccountInfo({});
  await manager.updateAccountInfo({ userId: 'ann' });
  expect(registrations()).toEqual([['t1', false]]);
  // A failure ends the wait as well as a success would; only then is ann's request sent.
  answer.error({ code: 'ERR_NETWORK', message: '', path: '' });
  expect(registrations()).toEqual([
    ['t1', false],
    ['t1', true],
  ]);
});

// The locale is split at its first hyphen: zh-TW gives zh and TW, while en has no second part and
// gets the region unknown.
it.each([
  [true, 'zh-TW', { platform: 'ios_cn', lang: 'zh', region: 'TW' }],
  [true, 'en', { platform: 'ios_foreign', lang: 'en', region: 'unknown' }],
  [false, 'pt-BR', { platform: 'android', lang: 'pt', region: 'BR' }],
])('tells the language of the phone: an iPhone %s, %s', async (isIos, locale, device) => {
  jest.replaceProperty(AppConstants, 'isIos', isIos);
  jest.replaceProperty(AppConstants, 'locale', locale);
  await manager.updateAccountInfo({});
  expect(post.mock.calls[0]?.[1]).toMatchObject(device);
});
