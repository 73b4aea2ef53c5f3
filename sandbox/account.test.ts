/*
 * Plays the app's part against a running sandbox: it signs up, signs in, resets passwords and
 * renews tokens, and checks the answers and their codes. Most flows take several calls. The first
 * answer gives a `session_id` and names in `require` the field that it wants next, and the
 * following call sends both back. Codes that a person would read in a message come from the
 * sandbox's own commands, which also move its clock, so no test waits. One sandbox serves all
 * tests and is reset before each.
 */
import { constants, publicEncrypt } from 'node:crypto';
import { derivePrivateKey, deriveSession, deriveVerifier, generateEphemeral } from 'secure-remote-password/client';
import { servicePath } from '../src/lib/common/wireHosts';
import { TEST_ACCOUNT_KEY } from '../src/lib/common/wireTestKeys';
import { type Sandbox, startSandbox } from './server';
import { bearer, call, command } from './testClient';

const PASSWORD = 'Sunflower7';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
});
beforeEach(() => command(sandbox, 'reset'));
afterAll(() => sandbox.close());

type Fields = Record<string, string>;

/**
 * The services repeat the word in their paths: "account/login_v3" is called as
 * "/account/account/login_v3".
 */
const account = (path: string, body: object, headers = {}) => call(sandbox, `/account/${path}`, { body, headers });
const codesOf = (name: string) => command(sandbox, 'codes', { account: name });

const riskOf = async (accessToken: string) =>
  (await call(sandbox, '/account/user/has_high_risk', { method: 'GET', headers: bearer(accessToken) })).data;

/** Computes the app's half of the password proof. */
function prove({ salt, user_id, srp_B }: Fields, secret: string, password: string): Fields {
  // The proof is bound to `user_id`, not to the address that was typed, so the verifier must have
  // been derived with the same id and salt.
  const privateKey = derivePrivateKey(salt ?? '', user_id ?? '', password);
  return { client_M: deriveSession(secret, srp_B ?? '', salt ?? '', user_id ?? '', privateKey).proof };
}

/**
 * Sends a verifier instead of the password. PKCS #1 v1.5 padding takes at least 11 bytes of each
 * RSA block, so a long verifier doesn't fit into one: 512 characters become pieces of 501 and 11,
 * each encrypted by itself. Base64 has no "|", which keeps the separator unambiguous, and the
 * order of the pieces must stay. A key that came with the step goes before the test key.
 */
function encryptPassword({ salt, user_id, key }: Fields, password: string): Fields {
  const verifier = deriveVerifier(derivePrivateKey(salt ?? '', user_id ?? '', password));
  const encryption = { key: key ?? TEST_ACCOUNT_KEY, padding: constants.RSA_PKCS1_PADDING };
  const encrypt = (piece: string) => publicEncrypt(encryption, Buffer.from(piece)).toString('base64');
  return { password_secret: [verifier.slice(0, 501), verifier.slice(501)].map(encrypt).join('|||') };
}

/**
 * Signs in with the two calls of the password proof. The secret half of the ephemeral stays here
 * until the second call, as the proof needs it together with the server's `srp_B`. A refusal of
 * the first call is returned whole, so callers can check its code just like the result of the
 * second.
 */
async function signIn(name: string, password: string) {
  const ephemeral = generateEphemeral();
  const { data: step, ...refused } = await account('account/login_v3', { account: name, srp_A: ephemeral.public });
  if (refused.code) return { ...refused, data: step };
  expect(step).toMatchObject({ done: false, require: ['verify_password'] });
  const proof = prove(step.data, ephemeral.secret, password);
  return account('account/login_v3', { session_id: step.session_id, ...proof });
}

/**
 * Goes through the whole registration with PASSWORD and returns the last answer, whose token is
 * not yet exchanged for an access token.
 */
async function signUp(name: string, kind: 'email' | 'phone_number') {
  const { data: step } = await account('account/register_v2', { account: name, account_type: kind });
  const { code } = await codesOf(name);
  const field = kind === 'email' ? 'email_code' : 'sms_code';
  const next = await account('account/register_v2', { session_id: step.session_id, [field]: code });
  const password = encryptPassword(next.data.data, PASSWORD);
  return account('account/register_v2', { session_id: step.session_id, ...password });
}

test('sign up with a wrong code first, then sign in with the temporary token and read the profile', async () => {
  const path = 'account/register_v2';
  // Capitals are meant: the code is looked up below in lower case, and the profile must show that
  // spelling too.
  const { data: first } = await account(path, { account: 'New@Zorvik.test', account_type: 'email' });
  expect(first).toMatchObject({ done: false, require: ['email_code'] });
  const { session_id } = first;
  const { code } = await codesOf('new@zorvik.test');
  // A fixed wrong code could happen to be the right one, so "000000" gives way to "111111" in that
  // case.
  const wrong = code === '000000' ? '111111' : '000000';
  expect(await account(path, { session_id, email_code: wrong })).toMatchObject({ code: -4209 });
  // The same session goes on, so a wrong code must not end it.
  const { data: second } = await account(path, { session_id, email_code: code });
  expect(second).toMatchObject({ session_id, done: false, require: ['password_secret'] });
  const { data: last } = await account(path, { session_id, ...encryptPassword(second.data, PASSWORD) });
  expect(last).toMatchObject({ done: true, data: { app: 'v2' } });

  const { data: tokens } = await account('account/login_by_token', { token: last.data.token });
  const user = await account('account/user_info', {}, bearer(tokens.data.access_token.token));
  expect(user.data.data.accounts).toEqual([
    { account: 'new@zorvik.test', account_type: 'email', account_info_tag: 'master' },
  ]);
  expect((await signIn('new@zorvik.test', PASSWORD)).data).toMatchObject({ done: true });
});

test('a request that is sent again gets the same answer and counts once', async () => {
  const { data: step } = await account('account/register_v2', { account: 'a@b.co', account_type: 'email' });
  const body = { session_id: step.session_id, email_code: (await codesOf('a@b.co')).code };
  const next = await account('account/register_v2?ts=1', body);
  expect(next.data.require).toEqual(['password_secret']);
  // By now the session waits for a password. An answer equal to the first one shows that the code
  // was not judged a second time. Query and body must both be the same for this.
  expect(await account('account/register_v2?ts=1', body)).toEqual(next);
});

test('wrong passwords are counted, lock the account for half an hour, and are forgotten after a reset', async () => {
  const name = 'demo@zorvik.test';
  const unused = [];
  // The calls run one after the other, since each answer tells how many tries are left: 4 after
  // the first, 0 after the fifth.
  for (let count = 0; count < 5; count++) unused.push((await signIn(name, 'wrong')).data.un_used);
  expect(unused).toEqual([4, 3, 2, 1, 0]);
  // Even the right password is refused while the lock lasts.
  expect(await signIn(name, 'Sandbox2024')).toMatchObject({ code: -109907, data: { incr_ex: expect.any(Number) } });
  await command(sandbox, 'clock', { advanceMs: 30 * 60_000 });
  expect((await signIn(name, 'Sandbox2024')).data).toMatchObject({ done: true });

  const { data: step } = await account('account/forget_password_v2', { account: name });
  const body = { session_id: step.session_id, email_code: (await codesOf(name)).code };
  const { data: next } = await account('account/forget_password_v2', body);
  await account('account/forget_password_v2', {
    session_id: step.session_id,
    ...encryptPassword(next.data, PASSWORD),
  });
  expect(await signIn(name, 'Sandbox2024')).toMatchObject({ code: -8209 });
  const { data: signedIn } = await signIn(name, PASSWORD);
  expect(signedIn).toMatchObject({ done: true });
  // After a new password, nothing can be withdrawn for a day: somebody else may have changed it.
  const { data: tokens } = await account('account/login_by_token', { token: signedIn.data.token });
  expect(await riskOf(tokens.data.access_token.token)).toMatchObject({ restrict_reason: 'change_password' });
});

test('without the password a code is enough to have the authenticator removed, and then nothing leaves for a day', async () => {
  const user = { email: 'otp@zorvik.test', password: PASSWORD, authenticator: true };
  const { accessToken } = await command(sandbox, 'accounts', user);
  const reset = `${servicePath('accountWebHost')}/authenticator_reset`;
  const name = { account: user.email };
  // The password may be left out, as in the next call, but one that is given must be right.
  const wrong = await call(sandbox, `${reset}/code`, { body: { ...name, password: 'a guess' } });
  expect(wrong).toMatchObject({ code: -8209 });
  const { data: sent } = await call(sandbox, `${reset}/code`, { body: name });
  const { code } = await codesOf(user.email);
  await call(sandbox, reset, { body: { ...name, ...sent, code } });
  // The removal waits: right after the request nothing is restricted, and a minute later on the
  // sandbox's clock the authenticator is gone and the ban holds.
  expect(await riskOf(accessToken)).toEqual({ restrict_withdraw: false });
  await command(sandbox, 'clock', { advanceMs: 60_000 });
  // Done at once, without the `verify_otp` step that an account with an authenticator gets in the
  // next test.
  expect((await signIn(user.email, PASSWORD)).data).toMatchObject({ done: true });
  expect(await riskOf(accessToken)).toMatchObject({ restrict_reason: 'admin_unbind_otp' });
});

test('an authenticator is asked for at sign-in, and a new device of others for a code', async () => {
  await command(sandbox, 'accounts', { email: 'otp@zorvik.test', password: PASSWORD, authenticator: true });
  const { data: step } = await signIn('otp@zorvik.test', PASSWORD);
  expect(step).toMatchObject({ done: false, require: ['verify_otp'] });
  // The authenticator's code has a field of its own, apart from the codes that are sent.
  const body = { session_id: step.session_id, otp_code: (await codesOf('otp@zorvik.test')).authenticatorCode };
  expect((await account('account/login_v3', body)).data).toMatchObject({ done: true });

  const phone = '+12025550177';
  await signUp(phone, 'phone_number');
  const { data: known } = await signIn(phone, PASSWORD);
  // The password was right, yet the sign-in isn't done: a code by text message is asked for, and
  // its id comes along.
  expect(known).toMatchObject({ require: ['sms_code'], data: { sms_code_id: expect.any(String) } });
});

test('codes can be sent again after a minute, also as a call', async () => {
  const phone = '+12025550178';
  const { data: step } = await account('account/register_v2', { account: phone, account_type: 'phone_number' });
  // There is no account yet, so the registration step hands out a token that only serves here to
  // ask for codes.
  const headers = bearer(step.data.verification_code_token_data.token);
  const send = () => account('mfa/txn/v1/send_verify_code', { type: 'voice', usage: 'register' }, headers);
  // Registering has just sent a code, so another one is refused until a minute has passed.
  expect(await send()).toMatchObject({ code: -4 });
  await command(sandbox, 'clock', { advanceMs: 60_000 });
  const { data: sent } = await send();
  // The code is read after the second sending and goes back with the id of that sending, in the
  // fields for calls.
  const answer = { voice_code: (await codesOf(phone)).code, voice_code_id: sent.code_id };
  const next = await account('account/register_v2', { session_id: step.session_id, ...answer });
  expect(next.data.require).toEqual(['password_secret']);
});

test('tokens renew until the sign-in ends', async () => {
  const { accessToken, refreshToken } = await command(sandbox, 'accounts', { email: 'a@b.co', password: PASSWORD });
  const renew = (kind: string) => account(`account/refresh_${kind}_token`, { refresh_token: refreshToken });
  // Two hours outlast the access token but not the refresh token.
  await command(sandbox, 'clock', { advanceMs: 2 * 3_600_000 });
  expect(await account('account/user_info', {}, bearer(accessToken))).toMatchObject({ code: 40101612 });
  const { data } = await renew('access');
  expect(await account('account/user_info', {}, bearer(data.data.token))).toMatchObject({ code: 0 });
  expect(await renew('refresh')).toMatchObject({ code: 0 });
  // Signing out needs a valid access token, so the renewed one is used. Afterwards the refresh
  // token is worth nothing either.
  await account('account/logout', {}, bearer(data.data.token));
  expect(await renew('access')).toMatchObject({ code: -20202 });
});

test('a new Google identity registers, a bound one signs in, and an address with a password is refused', async () => {
  // Puts the code beside the inner data, so that one object shows both outcomes. A refusal without
  // data leaves just the code.
  const verify = (email: string) =>
    account('third_account/verify', { type: 'google', token: `sandbox-google:${email}` }).then(({ code, data }) => ({
      code,
      ...data?.data,
    }));
  const first = await verify('g@b.co');
  expect(first).toMatchObject({ has_bound: false, email: 'g@b.co' });
  const registered = await account('third_account/register', { token: first.biz_token });
  expect(registered.data.data).toMatchObject({ app: 'v2' });
  // Asks anew, because registration has changed the answer for the same identity from unbound to
  // bound.
  const second = await verify('g@b.co');
  expect(second).toMatchObject({ has_bound: true });
  const { data: step } = await account('third_account/auth', { token: second.biz_token, srp_A: '' });
  expect(step.data.maskAccounts).toEqual([{ account_type: 'email', account_value: 'g****@b.co' }]);
  expect(await verify('demo@zorvik.test')).toMatchObject({ code: -101304 });
});
