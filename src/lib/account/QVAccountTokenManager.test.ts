/*
 * Checks when the access token is renewed and which tokens are kept, with a test server in place
 * of the service. Each test seeds a manager through `signedIn`, asks for the access token and
 * compares its text. Renewed tokens carry the index of their request, so the text also tells which
 * request brought them. A later call without `force` shows what was stored, which can differ from
 * what an earlier caller got.
 */
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { installTestDependency, type TestAnswer, TestServer } from '../common/testing';
import { QVAccountTokenManager, type QVAccountTokenUsage, type TokenRecord } from './QVAccountTokenManager';

beforeEach(() => installTestDependency());

/**
 * Rounding down costs up to a second of life, so a limit needs some slack: 302 leaves more than
 * 301 seconds, still above the margin of 300.
 */
const token = (use: QVAccountTokenUsage, text: string, lasts: number): TokenRecord => ({
  use,
  token: text,
  expireAt: Math.floor(Date.now() / 1000) + lasts,
});
const done = (data: object): TestAnswer => ({ body: { code: 0, data: { done: true, data } } });
const renewed = (_: unknown, index: number) => done({ token: `new${index}`, expire_at: Date.now() / 1000 + 3600 });

function signedIn({ access = 3600, refresh = 30 * DAY_IN_SECONDS } = {}) {
  const manager = new QVAccountTokenManager('https://api/accountHost');
  manager.setRefreshToken(token('refresh', 'refresh', refresh));
  manager.setAccessToken(token('access', 'old', access));
  return manager;
}
const textOf = async (answer: Promise<TokenRecord>) => (await answer).token;

// In the last case the refresh token is renewed first and takes `new0`, so the access token of the
// second request is `new1`.
it.each([
  ['with more than five minutes left', { access: 302 }, 'old', 0],
  ['with less', { access: 299 }, 'new0', 1],
  ['and the refresh token too in its last week', { access: 0, refresh: 7 * DAY_IN_SECONDS - 1 }, 'new1', 2],
])('hands out the access token %s', async (_, left, expected, requests) => {
  const server = new TestServer(renewed);
  await expect(textOf(signedIn(left).getAccessToken())).resolves.toBe(expected);
  expect(server.requests).toHaveLength(requests);
});

// The first call registers its renewal before it waits, so the other two find it. It is cleared
// before the callers get their token, which lets the forced calls start a second one although
// `new0` has an hour left.
it('renews once for all who ask meanwhile, and again when the new token is refused too', async () => {
  const server = new TestServer(renewed);
  const manager = signedIn({ access: 0 });
  const answers = await Promise.all([1, 2, 3].map(() => textOf(manager.getAccessToken())));
  expect(answers).toEqual(['new0', 'new0', 'new0']);
  expect(server.requests).toHaveLength(1);
  const refused = await Promise.all([1, 2].map(() => textOf(manager.getAccessToken(true))));
  expect(refused).toEqual(['new1', 'new1']);
  expect(server.requests).toHaveLength(2);
});

// Setting a token changes the sign-in number. The late renewal still answers its caller with
// `new0`, but its number no longer matches, so it stores nothing over `hers`.
it('keeps the tokens of the next user from a renewal that began for the one before', async () => {
  new TestServer(renewed);
  const manager = signedIn({ access: 0 });
  const late = textOf(manager.getAccessToken());
  manager.setRefreshToken(token('refresh', 'hers', 30 * DAY_IN_SECONDS));
  manager.setAccessToken(token('access', 'hers', 3600));
  await expect(late).resolves.toBe('new0');
  await expect(textOf(manager.getAccessToken())).resolves.toBe('hers');
});

// An empty text counts as no token, and the renewal fails before anything is stored. `force` is
// needed because the old token still has an hour.
it('keeps the old token when the service answers without one', async () => {
  new TestServer(() => done({ token: '' }));
  const manager = signedIn();
  await expect(manager.getAccessToken(true)).rejects.toMatchObject({ code: -1 });
  await expect(textOf(manager.getAccessToken())).resolves.toBe('old');
});
