import { of } from 'rxjs';
import { signInChanged } from '../common/signIn';
import { installTestDependency, settled, TestServer } from '../common/testing';
import { ACCESS_REFUSED } from '../common/wireRefusals';
import type { AccountSessionParams, VerifyDataRequest } from './AccountSession';
import { KelvoSwapSession } from './kelvoSessions';
import type { QVAccount } from './QVAccount';
import { BindOtpSessionV3, BiometricsUnbindSession, PasskeyDeleteSession } from './securitySessions';
import type { VerifyItemKind } from './wireTransactions';

const TXN = 't1';

/**
 * Runs a session whose transaction wants these kinds of proofs. Answers the steps in their order, and the end of the
 * session.
 */
async function run(
  kinds: string[] | null,
  start: (params: AccountSessionParams) => void,
  { nextUserAt, refusedAt }: { nextUserAt?: string; refusedAt?: string } = {},
) {
  installTestDependency();
  const steps: string[] = [];
  const end: unknown[] = [];
  const verify_items = kinds?.map((verify_type) => ({ items: [{ verify_type, nonce: 'n' }] }));
  const server = new TestServer(({ url = '' }) => {
    const path = url.replace(/^.*\/(\w+)\/?(\?.*)?$/, '$1');
    steps.push(path);
    if (path === nextUserAt) signInChanged();
    // The service refuses the renewed token as well.
    if (path === refusedAt && steps.filter((step) => step === path).length < 3)
      return { body: { code: ACCESS_REFUSED, message: 'No such token' } };
    const mfa = { txn_id: TXN, verify_items };
    const answers: Record<string, object> = {
      // The wallet service answers the data itself, the account service wraps it in a second `data`.
      generate_mfa_params: url.includes('walletApiHost') ? mfa : { data: mfa },
      fetch_passkey_params: { params: { challenge: 'c' }, request_id: 'r' },
    };
    return { body: { code: 0, data: answers[path] ?? { data: {} } } };
  });
  const removePasskey = async (params: object) => {
    steps.push('removePasskey');
    return params;
  };
  start({
    qvAccount: { removePasskey, bindOTPV3: removePasskey } as unknown as QVAccount,
    lang: 'en',
    onSuccess: (result) => end.push(result),
    onError: ({ serverMessage }) => end.push(serverMessage),
    onCancel: () => end.push('canceled'),
    requestVerifyData: ({ verifyTypes, paramData, callback }: VerifyDataRequest) => {
      steps.push(verifyTypes.join());
      callback({ email_code: '1', email_code_id: 'e', biometric_type: paramData.type, biometric_signature: 's' });
    },
    requestPasskey: () => of('signed'),
  });
  await settled();
  const bodyOf = (path: string) => {
    const request = server.requests.find(({ url }) => url?.includes(path));
    return request && JSON.parse(request.data);
  };
  return { steps, end, bodyOf };
}

const device = { device_id: 'd' };
const all: VerifyItemKind[] = ['FaceId', 'passkey', 'email'];

it('removes a passkey once codes and a passkey have confirmed it', async () => {
  const { steps, end, bodyOf } = await run(all, (params) => new PasskeyDeleteSession(params).start('p1', TXN, 'x'));
  expect(steps).toEqual([
    ...['generate_mfa_params', 'email_code', 'verify_multi_codes', 'fetch_passkey_params', 'verify_passkey'],
    'removePasskey',
  ]);
  expect(end).toEqual([{ credential_id: 'p1', txn_id: TXN }]);
  const usage = 'passkey_unbind';
  expect(bodyOf('generate_mfa_params')).toMatchObject({ txn_id: TXN, usage, ext: 'x' });
  expect(bodyOf('verify_passkey')).toMatchObject({ txn_id: TXN, usage, request_id: 'r', params: 'signed' });
});

it('removes a device whose kind the service writes in its own way', async () => {
  const { steps, bodyOf } = await run(['TOUCHID', 'SMS'], (params) =>
    new BiometricsUnbindSession(params).start('b1', TXN, ''),
  );
  expect(steps).toEqual(['generate_mfa_params', 'verify_TouchId', 'verify_biometric', 'unbind_biometric_key']);
  expect(bodyOf('verify_biometric')).toMatchObject({ type: 'touchid', signature: 's' });
  expect(bodyOf('unbind_biometric_key')).toEqual({ bio_device_id: 'b1', txn_id: TXN });
});

it('goes ahead at once where the service wants no proof', async () => {
  const { steps, end } = await run(null, (params) => new PasskeyDeleteSession(params).start('p1', TXN, 'x'));
  expect([steps, end]).toEqual([['generate_mfa_params', 'removePasskey'], [{ credential_id: 'p1', txn_id: TXN }]]);
});

it('changes nothing where a passkey is wanted that nobody can give', async () => {
  const { steps, end } = await run(['passkey'], (params) =>
    new BindOtpSessionV3({ ...params, requestPasskey: undefined }).start('ann', TXN, ''),
  );
  expect([steps, end]).toEqual([['generate_mfa_params'], ['AccountSession requestPasskey not config']]);
});

const swap = (params: AccountSessionParams) =>
  new KelvoSwapSession(params).start({ from: 'BTC' }, device, ({ txn_id }) => of(txn_id));

it('swaps coins with the signature of the device alone', async () => {
  const { steps, end } = await run(all, swap);
  expect(steps).toEqual(['generate_mfa_params', 'verify_FaceId', 'verify_biometric']);
  expect(end).toEqual([TXN]);
});

it.each(['generate_mfa_params', 'verify_biometric'])('does nothing for who signs in during %s', async (request) => {
  const { steps, end } = await run(all, swap, { nextUserAt: request });
  expect([steps.at(-1), end]).toEqual([request, ['Its sign-in has ended']]);
});

it('asks for no more codes once the sign-in has ended', async () => {
  const start = (params: AccountSessionParams) => new PasskeyDeleteSession(params).start('p1', TXN, 'x');
  const { steps, end } = await run(all, start, { refusedAt: 'verify_multi_codes' });
  expect([steps.filter((step) => step === 'email_code'), end]).toEqual([['email_code'], ['No such token']]);
});
