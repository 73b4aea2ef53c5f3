/*
 * Runs `apiRequest` against scripted answers and checks what it sends, when it asks its step
 * handler again and how it fails. A script lists answers in the order of the requests: typically a
 * step comes first, the handler answers it, and the next request carries that answer with the id
 * of the session. Failures are checked by code or message, and by whether the action may have been
 * carried out all the same. Counting requests shows what was sent again.
 */
import { derivePrivateKey, deriveVerifier, generateSalt } from 'secure-remote-password/client';
import { deriveSession, generateEphemeral as serverEphemeral } from 'secure-remote-password/server';
import { isOutcomeUnknown } from '../common/failure';
import { installTestDependency, type TestAnswer, TestServer } from '../common/testing';
import { apiRequest } from './apiRequest';
import { generateEphemeral } from './passwordProof';
import type { StepHandler } from './steps';

beforeEach(() => installTestDependency());

const HOST = 'https://api/accountHost';
const ok = (data: object): TestAnswer => ({ body: { code: 0, message: '', data } });
const refused = (code: number, message = 'no'): TestAnswer => ({ body: { code, message, data: null } });
const step = (require: string[], data: object = {}) => ok({ session_id: 's', done: false, require, data });
const done = ok({ session_id: 's', done: true, data: { token: 't' } });

/**
 * The last answer repeats for all further requests, so one `time out` also covers the second
 * attempt. Without any answers, each request gets `done`.
 */
const serve = (...answers: TestAnswer[]) =>
  new TestServer((_, index) => answers[Math.min(index, answers.length - 1)] ?? done);
const bodies = (server: TestServer) => server.requests.map(({ data }) => JSON.parse(data));
/**
 * Gives no `unattended` mark, so its answers count as the user's and may be refused any number of
 * times.
 */
const typed: StepHandler = (_, next) => next({ email_code: '1' });
const login = (handler: StepHandler = typed) => apiRequest(HOST, 'account/login_v3', { lang: 'en' }, {}, handler);

// A refusal that follows a step doesn't end the operation: the handler gets the same step once
// more, now with the refusal in `verify_failed`. The step's data also contains the fields of the
// opening request, here `lang`.
it('answers steps until the service is done, and shows a refused one again', async () => {
  const server = serve(step(['email_code'], { email_code_id: 'c' }), refused(-4209), done);
  const asked = jest.fn(typed);
  await expect(login(asked)).resolves.toEqual({ token: 't' });
  expect(bodies(server)).toEqual([
    { lang: 'en', version: '2.0' },
    { email_code: '1', session_id: 's' },
    { email_code: '1', session_id: 's' },
  ]);
  const [first, again] = asked.mock.calls.map(([given]) => given);
  expect(first).toEqual({ require: ['email_code'], data: { email_code_id: 'c', lang: 'en' } });
  expect(again).toMatchObject({ require: ['email_code'], verify_failed: { code: -4209 } });
});

// The user's answer is refused nine times and accepted at the tenth attempt. The unattended one
// ends after five requests: the opening, the first answer and three repeats. Without that limit a
// handler that answers by itself would go on forever, since this script keeps refusing.
it('asks the user as often as it takes, but repeats an answer of its own three times at most', async () => {
  serve(step(['email_code']), ...Array(9).fill(refused(-4209)), done);
  await expect(login()).resolves.toEqual({ token: 't' });

  const server = serve(step(['verify_password']), refused(-101601));
  await expect(login((_, next) => next({}, { unattended: true }))).rejects.toMatchObject({ code: -101601 });
  expect(server.requests).toHaveLength(5);
});

// The same code, -4209, ends the operation in the first three cases: no step has been given yet,
// the message says that the session is gone, or the path is one whose steps aren't repeated. An
// envelope in the body takes precedence over the HTTP status, as the case with 401 shows; without
// one the failure gets a code of the client's own.
it.each<[string, string, TestAnswer[], object]>([
  ['a refusal before any step', 'account/login_v3', [refused(-4209)], { code: -4209 }],
  ['an ended session', 'account/login_v3', [step([]), refused(-4209, 'session not existed')], { code: -4209 }],
  ['a refusal where nothing is asked again', 'account/account_unbind', [step([]), refused(-4209)], { code: -4209 }],
  ['another session', 'x', [step([]), ok({ session_id: 'o', done: true })], { message: 'seesion_id not matched' }],
  ['an envelope with status 401', 'x', [{ status: 401, body: { code: -2, message: 'm' } }], { code: -2 }],
  ['status 403', 'x', [{ status: 403 }], { code: -99999, message: 'too many requests' }],
  ['status 404', 'x', [{ status: 404, body: {} }], { code: -99900, message: expect.stringMatching(/^status:404/) }],
  ['no network', 'x', ['lost'], { code: -99900, message: 'unexpected response: Network Error' }],
  ['two time-outs', 'x', ['time out', 'time out'], { code: -99998 }],
])('fails with the word of the service or its own: %s', async (_, path, answers, expected) => {
  serve(...answers);
  await expect(apiRequest(HOST, path, {}, {}, typed)).rejects.toMatchObject(expected);
});

// After a lost connection or a time-out the service may have acted without the client hearing of
// it. A refusal or status 403 is an answer, so the outcome is known.
it.each<[TestAnswer, boolean]>([
  ['lost', true],
  ['time out', true],
  [refused(-4209), false],
  [{ status: 403 }, false],
])('a failure by %j leaves the outcome unknown: %s', async (answer, expected) => {
  serve(answer);
  const failure = await apiRequest(HOST, 'x').catch((error) => error);
  expect(isOutcomeUnknown(failure)).toBe(expected);
});

// Both attempts must carry the same `ts`; with a new one the second would look like a separate
// request.
it('sends a request again after a time-out so that the service knows it', async () => {
  const server = serve('time out', done);
  await expect(login()).resolves.toEqual({ token: 't' });
  const [first, second] = server.requests.map(({ params }) => params.ts);
  expect(first).toBe(second);
});

// Closing an account is not sent again after an unclear failure. The third answer is there to
// expose a repeat: it would turn the unknown outcome into a plain refusal, although the first
// attempt may have closed the account. Binding an account under the same conditions is repeated,
// which makes three requests instead of two.
it.each<TestAnswer>(['time out', { status: 500 }])(
  'closes an account once, whatever comes of it: %j',
  async (answer) => {
    const server = serve(step(['email_code']), answer, refused(-109916, 'sign expired'));
    const failure = await apiRequest(HOST, 'account/close_user', {}, {}, typed).catch((error) => error);
    expect(isOutcomeUnknown(failure)).toBe(true);
    expect(server.requests).toHaveLength(2);

    const other = serve(step(['email_code']), answer, done);
    await expect(apiRequest(HOST, 'account/account_bind', {}, {}, typed)).resolves.toEqual({ token: 't' });
    expect(other.requests).toHaveLength(3);
  },
);

// Plays the service's side of SRP with the library's server half. The verifier comes from the same
// salt, user id and password that the client uses, and the client's key pair is passed in so that
// the test knows its public part.
it('proves the password without sending it, in numbers that the service shares', async () => {
  const [salt, user_id, password] = [generateSalt(), 'u1', 'Sunflower7'];
  const verifier = deriveVerifier(derivePrivateKey(salt, user_id, password));
  const [client, service] = [generateEphemeral(), serverEphemeral(verifier)];
  const server = serve(step(['verify_password', 'password_secret'], { salt, user_id, srp_B: service.public }), done);
  const handler: StepHandler = (_, next) => next({ password });
  await apiRequest(HOST, 'account/login_v3', {}, { clientEphemeral: client }, handler);
  const answer = bodies(server)[1];
  // The handler's `password` must not appear among the fields: the proof `client_M` takes its
  // place.
  expect(Object.keys(answer)).toEqual(['client_M', 'session_id']);
  // `deriveSession` throws if the client's proof doesn't match, so passing means that both sides
  // reached the same session key.
  expect(() => deriveSession(service.secret, client.public, salt, user_id, verifier, answer.client_M)).not.toThrow();
});
