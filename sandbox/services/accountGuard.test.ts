/*
 * Runs account name changes and authenticator binding end to end against one sandbox that all the
 * tests share. Requests go through `call` as an app would send them, while `command` sets up
 * accounts, moves the clock and reads the codes that a user would otherwise receive. Operations
 * with several steps pass the `session_id` of one answer into the next request, so the order of
 * the calls within a test matters.
 */
import { type Sandbox, startSandbox } from '../server';
import { bearer, call, command } from '../testClient';
import { REVIEW_MS } from './authenticatorReset';

const USER = { email: 'ann@zorvik.test', password: 'Sunflower7', phone: '' };
const PHONE = '+12025550143';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
// The tests open their account under the same address, so what an earlier test left behind has to
// go first.
beforeEach(() => command(sandbox, 'reset'));
afterAll(() => sandbox.close());

const codesOf = (account: string) => command(sandbox, 'codes', { account });

async function openAccount(authenticator: boolean) {
  const { accessToken } = await command(sandbox, 'accounts', { ...USER, authenticator });
  return (path: string, body: object) => call(sandbox, `/account/${path}`, { body, headers: bearer(accessToken) });
}

test('a second name is bound by two codes; only an authenticator lets one of the two go', async () => {
  const post = await openAccount(true);
  const phone = { account: PHONE, account_type: 'phone_number' };
  const { data: step } = await post('account/account_bind', phone);
  expect(step.require).toEqual(['sms_code', 'verify_otp']);
  // This one authenticator code also serves the unbinding further down.
  const otp_code = (await codesOf(USER.email)).authenticatorCode;
  const bound = await post('account/account_bind', {
    session_id: step.session_id,
    sms_code: (await codesOf(PHONE)).code,
    otp_code,
  });
  expect(bound.data).toMatchObject({ done: true });
  // The account has a phone number by now, so the request is refused in its first step, before any
  // code is asked for.
  expect(await post('account/account_bind', phone)).toMatchObject({ code: -13100 });

  const { data: last } = await post('account/account_unbind', { account: USER.email, account_type: 'email' });
  const sms_code = (await codesOf(PHONE)).code;
  await post('account/account_unbind', { session_id: last.session_id, sms_code, otp_code });
  const { data: user } = await post('account/user_info', {});
  expect(user.data.accounts).toEqual([{ ...phone, account_info_tag: 'master' }]);
  // The phone number is the only name left, and the last name can't go.
  expect(await post('account/account_unbind', phone)).toMatchObject({ code: -10207 });
});

test('a lost authenticator goes once the request of its owner was looked at', async () => {
  const post = await openAccount(true);
  const ask = (path: string, body: object) =>
    call(sandbox, `/en/authenticator_reset${path}`, {
      body: { account: USER.email, password: USER.password, ...body },
    });
  expect(await ask('/code', { password: 'Sunflower8' })).toMatchObject({ code: -8209 });
  const { data: sent } = await ask('/code', {});
  // A wrong code doesn't use up the request: the next line sends the right code with the same
  // `sent` fields and succeeds.
  expect(await ask('', { ...sent, code: '12' })).toMatchObject({ code: -4209 });
  expect(await ask('', { ...sent, code: (await codesOf(USER.email)).code })).toMatchObject({ code: 0 });
  const isBound = async () => (await post('otp/query', {})).data?.data.type;
  expect(await isBound()).toBe('bound');
  // Until the review time has passed on the sandbox's clock, the authenticator still counts as
  // bound.
  await command(sandbox, 'clock', { advanceMs: REVIEW_MS });
  expect(await isBound()).toBe('not_bound');
});

test('of two authenticators that are bound at the same time the first one stays', async () => {
  const post = await openAccount(false);
  const begin = async () => {
    const { session_id } = (await post('otp/bind_v2', {})).data;
    const { data } = await post('otp/bind_v2', { session_id, email_code: (await codesOf(USER.email)).code });
    const { authenticatorCode: otp_code } = await codesOf(USER.email);
    // The last step is handed back as a function, so that a test can hold it until another binding
    // has come equally far.
    return () => post('otp/bind_v2', { session_id: data.session_id, otp_code });
  };
  // Both bindings get past their e-mail code before either is finished, so the second can only be
  // refused in its last step.
  const [first, second] = [await begin(), await begin()];
  expect((await first()).data).toMatchObject({ done: true });
  expect(await second()).toMatchObject({ code: -29200 });
});
