/*
 * Tests signing up, signing in, renewing tokens and signing out with the real account manager
 * against a sandbox server. `signIn` and `signUp` of a test user give a result, and `enter` then
 * turns that result into a signed-in state in the store and the manager. Faults are ordered from
 * the sandbox before the call that should meet them. The manager and the store are shared by all
 * tests here, so each test ends signed out and each begins with a reset sandbox.
 */
import { firstValueFrom } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { $st } from '@/core/i18n/translate';
import { AppState } from '@/core/store/AppState';
import { httpClient } from '@/lib/common/httpClient';
import { parseTradeError } from '@/lib/trade/serverErrors/tradeErrors';
import type { Sandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { endCore, enter, someone, startCore } from './coreApp';

const PASSWORD = 'Sunflower7';
const manager = AccountManager.shared;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startCore();
});
beforeEach(() => command(sandbox, 'reset'));
// The manager outlives the test, so a user left signed in would be carried into the next one.
afterEach(() => firstValueFrom(manager.signOut()));
afterAll(() => endCore(sandbox));

const user = (name: string, password: string, typing?: { firstCode: string }) =>
  someone(sandbox, name, password, typing);
const userId = () => AppState.getState().accountInfo.userId;
/**
 * `more` comes last, so a test can add settings such as `authenticator` or replace the default
 * password.
 */
const openAccount = (email: string, more = {}) => command(sandbox, 'accounts', { email, password: PASSWORD, ...more });

it('signs up with a wrong code first, and in again with the password', async () => {
  const person = user('new@zorvik.test', PASSWORD, { firstCode: '000000' });
  const [account] = await enter(await person.signUp());
  // The code is asked for twice: the first request has no failure to report, the second carries
  // the refusal of 000000.
  expect(person.asked.map(({ verify_failed }) => verify_failed?.code)).toEqual([undefined, -4209]);
  expect(account).toMatchObject({ app: 'v2', accounts: [{ account: 'new@zorvik.test' }] });
  // 22 characters and `==` are the Base64 form of 16 bytes.
  expect(manager.getSidCookie()).toMatch(/^sid=.{22}==; Path=\/; Domain=(localhost|127\.0\.0\.1); HttpOnly$/);
  // The session cookie stays with the manager and must not get into the account record.
  expect(account).not.toHaveProperty('sidCookie');
  await firstValueFrom(manager.signOut());
  expect(userId()).toBeUndefined();
  await enter(await user('new@zorvik.test', PASSWORD).signIn());
  expect(userId()).toBe(account.userId);
});

it('signs in with an authenticator, and tells how many tries a wrong password leaves', async () => {
  await openAccount('otp@zorvik.test', { authenticator: true });
  const failure = await user('otp@zorvik.test', 'Moonflower7')
    .signIn()
    .catch((error) => error);
  expect(AccountManager.parseErrorTips($st, failure)).toContain('4 attempts');
  const person = user('otp@zorvik.test', PASSWORD);
  await enter(await person.signIn());
  // One request in all: the authenticator code is enough, and no other check is asked for.
  expect(person.asked.map(({ verifyTypes }) => verifyTypes)).toEqual([['verify_otp']]);
});

it('signs in with tokens that stand in the answer itself, without a second envelope', async () => {
  await openAccount('a@zorvik.test');
  const result = await user('a@zorvik.test', PASSWORD).signIn();
  const { response } = httpClient.interceptors;
  // Rewrites the answer on its way in: the tokens move from `data.data` up to `data`, beside a
  // code of 0. Other addresses pass unchanged.
  const unwrapping = response.use((answer) => {
    const { data } = answer.data;
    return answer.config.url?.includes('/login_by_token') ? { ...answer, data: { code: 0, data: data.data } } : answer;
  });
  await enter(result);
  // The client is shared, so the rewriting must not stay for later tests.
  response.eject(unwrapping);
  expect(userId()).toBeDefined();
});

it('ends a sign-in whose answer is lost, and the next try succeeds', async () => {
  await openAccount('a@zorvik.test');
  // With `times: 1` the first sign-in loses its answer and the second one, by the same person,
  // gets through.
  await command(sandbox, 'faults', { kind: 'lose', method: 'POST', path: '/account/account/login_v3', times: 1 });
  const { signIn } = user('a@zorvik.test', PASSWORD);
  await expect(signIn()).rejects.toMatchObject({ code: -99900 });
  await enter(await signIn());
  expect(userId()).toBeDefined();
});

it('leaves nothing behind when the exchange of the short-lived token fails', async () => {
  await openAccount('a@zorvik.test');
  const result = await user('a@zorvik.test', PASSWORD).signIn();
  const client = manager.qvAccount;
  // Set after `signIn`, so that the fault hits the exchange during `enter`. Up to four calls are
  // refused, so repeating the request wouldn't help either.
  await command(sandbox, 'faults', {
    kind: 'refuse',
    method: 'POST',
    path: '/apis/mapi/v1/api_key/',
    code: -1,
    times: 4,
  });
  await expect(enter({ ...result, app: 'v1' })).rejects.toMatchObject({ code: -1 });
  expect(HostConfigInitManager.share.configVersion).toBe('v2');
  // `toBe` asks for the very same client object, so a new one with equal settings would fail here.
  expect(manager.qvAccount).toBe(client);
  expect(manager.getRefreshToken()).toBeUndefined();
});

it('gives two sign-ins at once to the later user, with record and tokens', async () => {
  const users = ['ann@zorvik.test', 'ben@zorvik.test'];
  for (const name of users) await openAccount(name);
  const results = await Promise.all(users.map((name) => user(name, PASSWORD).signIn()));
  // Holds back the first account record by 200 ms, so that it can arrive after the second user's
  // and must not replace it.
  await command(sandbox, 'faults', {
    kind: 'delay',
    ms: 200,
    method: 'POST',
    path: '/account/account/user_info',
    times: 1,
  });
  await Promise.all(results.map(enter));
  // Asks the service who owns the tokens in use. Comparing that with the stored `userId` shows a
  // mix of one user's record and the other's tokens.
  const { userId: whoseTokens } = await firstValueFrom(manager.requestAccountInfo());
  expect(AppState.getState().accountInfo).toMatchObject({ userId: whoseTokens, accounts: [{ account: users[1] }, {}] });
});

it('renews tokens that a service refuses, until the sign-in ends: then it signs out once, with one notice', async () => {
  const prompt = jest.fn();
  manager.setSignExpiredPrompt(prompt);
  await openAccount('a@zorvik.test');
  await enter(await user('a@zorvik.test', PASSWORD).signIn());
  // `true` forces a renewal; without it the manager may hand out the token it has.
  const token = () => firstValueFrom(manager.getAccessToken(true));
  const first = await firstValueFrom(manager.getAccessToken());
  const renewed = await token();
  expect(renewed).not.toBe(first);

  await command(sandbox, 'reset');
  // Puts the client's clock three hours ahead and holds it there while the renewals run.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3 * 3_600_000);
  // Three requests at once must share one sign-out: each is rejected, yet the notice appears a
  // single time.
  const outcomes = await Promise.allSettled([token(), token(), token()]);
  jest.restoreAllMocks();
  expect(outcomes.map(({ status }) => status)).toEqual(['rejected', 'rejected', 'rejected']);
  expect(userId()).toBeUndefined();
  expect(prompt).toHaveBeenCalledTimes(1);
  await expect(token()).rejects.toMatchObject({ code: -109916, serverMessage: 'sign expired' });
  // Whatever was to be sent, an order too, says why it wasn't.
  const reasons = outcomes.map((outcome) => outcome.status === 'rejected' && parseTradeError(outcome.reason, $st));
  // A set of one text proves that all three failures give the same reason.
  expect(new Set(reasons)).toEqual(new Set(['Your sign-in has ended. Please sign in again.']));
});
