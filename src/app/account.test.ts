/*
 * Drives the shared account manager and the store's account record over an HTTP adapter that holds
 * each request until a test answers it. A test can so place an answer before or after a sign-out
 * or another sign-in, and check whether it still changes the record. The tests share one manager,
 * one store and the `waiting` list, which is why each ends with a sign-out and an emptied list.
 * The usual path is signIn, then settled so that the requests reach the adapter, then answerAll
 * and a look at the record.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios';
import { firstValueFrom } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import {
  dispatchAccount,
  TYPE_ACCOUNT_MEMBERSHIP,
  TYPE_ACCOUNT_SIGN_IN,
  TYPE_ACCOUNT_SIGN_OUT,
  TYPE_ACCOUNT_UNBIND,
} from '@/core/account/accountActions';
import { UNKNOWN_KYC } from '@/core/account/accountInfo';
import { installAccount } from '@/core/account/installAccount';
import { isTradeEnabled, whenTradeEnabledIsKnown } from '@/core/account/kycGates';
import { LOWEST_MEMBERSHIP } from '@/core/account/membershipLevels';
import { readStoredAccount } from '@/core/account/storedAccount';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { AppState } from '@/core/store/AppState';
import { installTradeDependency } from '@/core/tradeDependency';
import type { SignInName } from '@/lib/account/accountVocabulary';
import { httpClient } from '@/lib/common/httpClient';
import { settled } from '@/lib/common/testing';
import { secretStorage } from '@/platform/secretStorage';
import { getStore } from './store';

const manager = AccountManager.shared;
const account = () => AppState.getState().accountInfo;

/** Requests that wait until the test answers them. */
const waiting: { path: string; answer: (data: unknown, code?: number) => void }[] = [];
// The promise stays open until a test calls `answer`. A refusal is told by a code other than 0
// inside a reply with HTTP status 200, not by a failed request.
httpClient.defaults.adapter = (config: InternalAxiosRequestConfig) =>
  new Promise<AxiosResponse>((resolve) => {
    const answer = (data: unknown, code = 0) =>
      resolve({ data: JSON.stringify({ code, message: '', data }), status: 200, statusText: '', headers: {}, config });
    // Only the path is kept, so tests need to know neither host nor query. The URL has to be
    // absolute: a relative or missing one makes the constructor throw, which rejects the request.
    waiting.push({ path: new URL(config.url ?? '').pathname, answer });
  });

/**
 * Answers the requests for this path that are waiting now; later ones stay open. Answered requests
 * remain in the list, which does no harm, as a promise settles only once. A path that nobody asked
 * for passes without an error.
 */
const answerAll = async (path: string, data: unknown) => {
  for (const request of waiting.filter((each) => each.path === path)) request.answer(data);
  await settled();
};

/**
 * The expiry counts in seconds, not milliseconds: 40 * 24 * 3600 = 3,456,000 seconds, or 40 days
 * from now.
 */
const lasting = { token: 'token', expireAt: Date.now() / 1000 + 40 * 24 * 3600 };
/**
 * Puts both tokens in place before it asks for the profile and dispatches the sign-in. It doesn't
 * wait for the requests that follow, so a test has to await settled before it looks for them in
 * `waiting`.
 */
function signIn(userId: string): void {
  manager.qvAccount.updateToken({ use: 'refresh', ...lasting });
  manager.qvAccount.updateToken({ use: 'access', ...lasting });
  manager.refreshAccountInfo({ userId }, true);
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, { userId, app: 'v2' });
}

beforeAll(async () => {
  installTradeDependency();
  installAccount();
  AppState.store = getStore();
});
afterEach(() => {
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  // Empties the very array that the adapter pushes into, so that no request of this test is
  // answered by the next one.
  waiting.length = 0;
});

// Has to stay the first test: no other one here starts the configuration, and once it is started
// the check for `false` could no longer show that the manager waits for it.
it('asks who is signed in when it knows which edition to ask, also with a storage that cannot be read', async () => {
  manager.initAccountInfo();
  await settled();
  expect(account().isInitialized).toBe(false);
  await HostConfigInitManager.share.start();
  // Both rejections hold for a single read, so the tests that follow read the storage as usual.
  jest.spyOn(secretStorage, 'getItem').mockRejectedValueOnce(new Error('locked'));
  jest.spyOn(AsyncStorage, 'getItem').mockRejectedValueOnce(new Error('broken'));
  await settled();
  expect(account()).toMatchObject({ isInitialized: true, favoriteSymbols: [] });
});

const profile = { done: true, data: { user_id: 'ann', nickname: 'Ann', accounts: [] } };

it('keeps a user out whose profile arrives after the sign-out', async () => {
  signIn('ann');
  await settled();
  // The profile request is still waiting here, so its answer below reaches an account that has
  // already signed out.
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  await answerAll('/account/account/user_info', profile);
  expect(account().userId).toBeUndefined();
  expect(manager.getRefreshToken()).toBeUndefined();
});

it('marks a favourite once the service has it, before the list comes again', async () => {
  signIn('ann');
  await settled();
  await answerAll('/apis/collect-api/v1/favorites/list', null);
  expect(account().favoriteSymbols).toEqual([]);
  manager.addFavoriteSymbol('BTC', 'USD').subscribe();
  await settled();
  // The list isn't answered a second time, so the favourite can only come from the answer to the
  // add request.
  await answerAll('/apis/collect-api/v1/favorites/add', null);
  expect(account().favoriteSymbols).toMatchObject([{ base: 'BTC', quote: 'USD' }]);
});

it('takes what a user has from the device with their tokens', async () => {
  signIn('ann');
  // The first entry is cached under Ann's key and has to go, as do the guest name and the two
  // search histories. The one under `common_data` belongs to no user and has to stay.
  await AsyncStorage.multiSet([
    ['data_cache:ann-key:full_balance', '{"value":{}}'],
    ['data_cache:common_data:zorvik_strategy_param', '{"value":{}}'],
    ['ZENDESK_GUEST_CACHE_KEY', 'ann@zorvik.test'],
    ['KEY_SPOT_SEARCH_HISTORY', '["DOGE"]'],
    ['KEY_BUY_CRYPTO_CHOOSE_ASSET_SEARCH_HISTORY', '["DOGE"]'],
  ]);
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  await settled();
  // Narrows the keys to the kinds written above, since the storage may hold others that this test
  // says nothing about.
  const left = (await AsyncStorage.getAllKeys()).filter((key) => /^data_cache|ZENDESK|SEARCH/.test(key));
  expect(left).toEqual(['data_cache:common_data:zorvik_strategy_param']);
});

// The second case signs the same user in again, so comparing user ids alone isn't enough to tell
// an old answer from a new one.
it.each(['ben', 'ann'])('keeps what was asked before a sign-out out of the record of %s', async (next) => {
  signIn('ann');
  await settled();
  // Moves the old requests out of `waiting`, so that the answerAll at the end reaches only those
  // of the new sign-in.
  const late = waiting.splice(0);
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  signIn(next);
  // One answer carries the fields of several services, so it can be given to each old request
  // whatever that asked for. None of them, such as the fee level 5, may show up in the record.
  for (const { answer } of late) answer({ ...profile, share_code: 'ANN', vip: 5, rebate_level: '30', key_id: 'ann' });
  await settled();
  expect(account()).toEqual({ isInitialized: true, userId: next, app: 'v2' });
  // Shows that the new sign-in's own answers still count: its level 3 arrives as vip3.
  await answerAll('/rebate/api/vip/', { vip: 3 });
  expect(account().membership?.vipLevel).toBe('vip3');
});

it.each([
  ['has ended', {}, -20202],
  ['is renewed', { done: true, data: { token: 'hers', expire_at: lasting.expireAt } }, 0],
])('keeps the tokens of a user when the sign-in before theirs %s late', async (_, answer, code) => {
  signIn('ann');
  // Either outcome of this renewal will do, so a rejection is swallowed. The promise is awaited
  // later only to be sure that the late answer has been dealt with.
  const renewing = firstValueFrom(manager.getAccessToken(true)).catch(() => {});
  await settled();
  const late = waiting.splice(0);
  manager.setQvAccount();
  signIn('ben');
  for (const request of late) request.answer(answer, code);
  await renewing;
  expect(account().userId).toBe('ben');
  // Ben's token is still "token". It would be "hers" if the late renewal had been stored for him,
  // and the check before would fail if the late refusal had signed him out.
  expect(await firstValueFrom(manager.getAccessToken())).toBe(lasting.token);
});

it('signs out when the service is silent, and nobody else when it answers at last', async () => {
  jest.useFakeTimers();
  signIn('ann');
  const signedOut = firstValueFrom(manager.signOut());
  // No request has been answered at this point: the sign-out has to finish by itself within these
  // 5 seconds.
  await jest.advanceTimersByTimeAsync(5000);
  await signedOut;
  expect(account().userId).toBeUndefined();

  signIn('ben');
  manager.signOut().subscribe();
  // One millisecond lets Ben's sign-out send its requests before Cleo signs in. They are then
  // answered while she is the current user, and must not sign her out.
  await jest.advanceTimersByTimeAsync(1);
  signIn('cleo');
  for (const { answer } of waiting) answer({ done: true });
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  expect(account().userId).toBe('cleo');
});

it('tells nobody who is signing out that the sign-in has ended', async () => {
  const prompt = jest.fn();
  manager.setSignExpiredPrompt(prompt);
  // Forces a renewal and refuses it, but answers only paths with "refresh". The request of a
  // sign-out under way stays open, so that the refusal arrives in the middle of it.
  const refuse = async () => {
    const renewing = firstValueFrom(manager.getAccessToken(true)).catch(() => {});
    await settled();
    for (const { path, answer } of waiting) if (path.includes('refresh')) answer(null, -20202);
    await renewing;
  };
  signIn('ann');
  const signedOut = firstValueFrom(manager.signOut());
  await refuse();
  // The refusal neither prompts nor removes the user: Ann stays in the record until her own
  // sign-out has been answered.
  expect([prompt.mock.calls.length, account().userId]).toEqual([0, 'ann']);
  for (const { answer } of waiting) answer({ done: true });
  await signedOut;
  expect(account().userId).toBeUndefined();

  signIn('ben');
  // The counterpart: with no sign-out under way, the same refusal prompts once and ends the
  // sign-in.
  await refuse();
  expect([prompt.mock.calls.length, account().userId]).toEqual([1, undefined]);
});

// The numbers 3 and 9 get the prefix "vip", while 10 becomes the plain text "10" and a level that
// comes as text stays as it is.
it.each([
  [3, 'vip3'],
  [9, 'vip9'],
  [10, '10'],
  ['svip', 'svip'],
])('knows the fee level %s as "%s", also after a restart', async (vip, vipLevel) => {
  signIn('ann');
  await settled();
  await answerAll('/rebate/api/vip/', { vip });
  expect(account().membership?.vipLevel).toBe(vipLevel);
  // Reads the stored record back in place of a restart, so the level must also survive the way
  // through the storage.
  expect((await readStoredAccount())?.membership?.vipLevel).toBe(vipLevel);
});

it('keeps a fee level that is known when the service cannot tell it', async () => {
  signIn('ann');
  dispatchAccount(TYPE_ACCOUNT_MEMBERSHIP, { membership: { ...LOWEST_MEMBERSHIP, vipLevel: 'vip3' } });
  jest.useFakeTimers();
  manager.getMembership();
  // Each round lets 5 seconds pass and then refuses whatever waits, so that repeated tries fail
  // too. With the last pause, 25 seconds pass in all.
  for (let tries = 0; tries < 4; tries++) {
    await jest.advanceTimersByTimeAsync(5000);
    for (const { answer } of waiting) answer(null, -1);
  }
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  expect(account().membership?.vipLevel).toBe('vip3');
});

it('knows no part of friends’ fees that the service cannot tell', async () => {
  signIn('ann');
  jest.useFakeTimers();
  manager.getRebateLevelInfo();
  for (let tries = 0; tries < 4; tries++) {
    await jest.advanceTimersByTimeAsync(5000);
    for (const { answer } of waiting) answer(null, -1);
  }
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  // Makes sure that the service really was asked, and asked again. Without this the undefined
  // level would also pass if no request had been sent. The count works because `waiting` isn't
  // emptied in between.
  expect(waiting.filter(({ path }) => path.endsWith('/rebate/mine/')).length).toBeGreaterThanOrEqual(4);
  expect(account().rebateLevel).toBeUndefined();
});

it('remembers the last user for the sign-in page also when nobody is signed in any more', () => {
  const accounts: SignInName[] = [{ account: 'ann@zorvik.test', account_type: 'email' }];
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, { userId: 'ann', accounts, isSavedPrevious: true });
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  // The second sign-out finds nobody signed in, and must not replace the remembered names with an
  // empty list.
  dispatchAccount(TYPE_ACCOUNT_SIGN_OUT, '');
  expect(account().previousAccounts).toEqual(accounts);
});

it('leaves a user in their edition when a new record does not name it, and a new user in that of the app', () => {
  dispatchAccount(TYPE_ACCOUNT_SIGN_IN, { userId: 'ann', app: 'v1' });
  dispatchAccount(TYPE_ACCOUNT_UNBIND, { userId: 'ann', nickname: 'Ann' });
  expect(account()).toMatchObject({ nickname: 'Ann', app: 'v1' });
  // The same action with another user id must not inherit Ann's v1: the record gets the app's own
  // edition, v2.
  dispatchAccount(TYPE_ACCOUNT_UNBIND, { userId: 'ben' });
  expect(account().app).toBe('v2');
});

/**
 * Builds the service's answer for a user who has passed the given level. The first document has no
 * number, the second has "P1", which the storage check looks for.
 */
const passed = (level: number) => ({
  isOpenRegion: true,
  kycLevel: level,
  kycInfo: {
    levelInfo: [{ level, result: 'PASSED' }],
    userInfo: { docInfo: [{ docType: 'PASSPORT' }, { docNumber: 'P1', docType: 'ID_CARD' }] },
  },
});
const KYC_PATH = '/account/user/get_kyc_info_v3';

it('asks for the identity until it is told, holds it once and stores its status alone', async () => {
  signIn('ann');
  await settled();
  jest.useFakeTimers();
  for (let tries = 0; tries < 8; tries++) {
    // Takes the refused requests out of the list, so that each round answers only new ones. Eight
    // rounds of 10 seconds make 80 seconds of failures, after which the status is still unknown.
    for (const { answer } of waiting.splice(0)) answer(null, -1);
    await jest.advanceTimersByTimeAsync(10_000);
  }
  jest.useRealTimers();
  expect(account().kycStatus).toBeUndefined();
  // Takes effect only if a request is waiting again after the last refusal, and so proves that the
  // asking has gone on.
  await answerAll(KYC_PATH, passed(2));
  expect(account()).toMatchObject({ kycStatus: 'level_2', kycData: { kycLevel: 2, lv2Info: { result: 'PASSED' } } });
  expect(account().kycData?.kycInfo?.userInfo?.docInfo?.[0]).toEqual({ docType: 'PASSPORT' });
  const stored = await AsyncStorage.getItem('key_account_info');
  expect(stored).toContain('level_2');
  // The document number of the identity data may be in memory, but must not reach the device's
  // storage.
  expect(stored).not.toContain('P1');
});

it('lets a check before an order wait for the identity level', async () => {
  signIn('ann');
  const answers: (boolean | string)[] = [];
  const check = () =>
    whenTradeEnabledIsKnown().subscribe({
      next: (is) => answers.push(is),
      // Failures go into the same list as the answers, so an unexpected error shows up in the
      // comparison.
      error: ({ message }) => answers.push(message),
    });
  check();
  await settled();
  // Unknown is `undefined`, not `false`: a check made now gets no answer yet instead of a refusal.
  expect([answers, isTradeEnabled(account())]).toEqual([[], undefined]);
  await answerAll(KYC_PATH, passed(1));
  expect(answers).toEqual([false]);
  check();
  // Makes the level unknown again. The check before this line still gets `false` from level 1; the
  // one after it waits and gets `true` from level 2.
  dispatchAccount(TYPE_ACCOUNT_UNBIND, { userId: 'ann', kycStatus: 'loading', kycData: UNKNOWN_KYC });
  check();
  await settled();
  await answerAll(KYC_PATH, passed(2));
  expect(answers).toEqual([false, false, true]);
});

it('keeps what is known when a profile comes with a field that cannot be read', async () => {
  const accounts: SignInName[] = [{ account: 'ann@zorvik.test', account_type: 'email' }];
  signIn('ann');
  dispatchAccount(TYPE_ACCOUNT_UNBIND, { userId: 'ann', accounts });
  await settled();
  // The number 7 is taken over as the text "7", while the `null` list leaves the known accounts as
  // they were.
  await answerAll('/account/account/user_info', { done: true, data: { user_id: 'ann', uid: 7, accounts: null } });
  expect(account()).toMatchObject({ uid: '7', accounts });
});

it('changes nothing for a fee level that is known already', () => {
  signIn('ann');
  dispatchAccount(TYPE_ACCOUNT_MEMBERSHIP, { membership: LOWEST_MEMBERSHIP });
  const before = account();
  // The copy has equal content but is another object. The state must stay the same object, so that
  // selectors comparing by reference see no change.
  dispatchAccount(TYPE_ACCOUNT_MEMBERSHIP, { membership: { ...LOWEST_MEMBERSHIP } });
  expect(account()).toBe(before);
});
