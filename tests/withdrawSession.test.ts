import { createHash, generateKeyPairSync, sign } from 'node:crypto';
import { firstValueFrom, type Observable, of } from 'rxjs';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { AccountService } from '@/lib/account/AccountService';
import { type AccountSessionParams, NO_MEANS, type VerifyDataRequest } from '@/lib/account/AccountSession';
import type { QVAccount } from '@/lib/account/QVAccount';
import { WithdrawSession } from '@/lib/account/transactionSessions';
import { TEST_VENDOR_PATH } from '@/lib/account/wireIdentity';
import { isOutcomeUnknown, type RequestFailure } from '@/lib/common/failure';
import { servicePath } from '@/lib/common/wireHosts';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { OUTSIDE_ADDRESS } from '../sandbox/outsideAddress';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { call, command } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const key = { market: ExchangeID.VURUDUZ2, cloudKeyId: '' };
const api = createTradeAPI(key);
const usage = 'withdraw';
const address = OUTSIDE_ADDRESS;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
afterAll(() => sandbox.close());

const answer = <T>(stream: Observable<T>): Promise<T> => firstValueFrom(stream);
const withdrawals = () => answer(api.fetchDepositWithdrawHistoryV2('', 'withdraw'));

type Asked = Pick<VerifyDataRequest, 'verifyTypes' | 'paramData' | 'verify_failed'>;
type End = { id: string } | RequestFailure;

type Means = Pick<AccountSessionParams, 'requestCaptcha' | 'requestPasskey' | 'biometricKeyMd5'>;

/** Withdraws USDT; `respond` stands for the pages, and answers what the session is told. */
function withdraw(amount: string, respond: (request: VerifyDataRequest) => Promise<object>, means: Means = {}) {
  const asked: Asked[] = [];
  const end = new Promise<{ end: End; session: WithdrawSession }>((resolve) => {
    const session = new WithdrawSession({
      qvAccount: {} as QVAccount,
      lang: 'en',
      onSuccess: (result) => resolve({ end: result, session }),
      onError: (error) => resolve({ end: error, session }),
      onCancel: () => {},
      ...means,
      requestVerifyData: (request) => {
        const { verifyTypes, paramData, verify_failed } = request;
        asked.push({ verifyTypes, paramData, verify_failed });
        respond(request).then((given) => request.callback({ ...given }));
      },
    }).start({ exchange: key.market, code: 'USDTTRC20', address, tag: '', amount, note: '' }, { device_id: 'test' });
  });
  return { asked, end };
}

async function codesFor({ email }: SandboxUser, txnId: string | undefined) {
  const { data } = await answer(sendVerifyCode(usage, ['email'], 'en', { txnId }));
  return { ...data, email_code: (await command(sandbox, 'codes', { account: email })).code };
}

it('asks for link, codes and face of a large sum, again after a wrong code, and sends it once', async () => {
  const user = await useSandbox(sandbox, { USDT: '20000' });
  const respond = async ({ txn_id, verifyTypes: [type], verify_failed }: VerifyDataRequest) => {
    const transaction = { txn_id, usage };
    if (type === 'hyperlink') {
      await answer(AccountService.sendHyperlink({ ...transaction, type: 'email' }));
      const { path } = await command(sandbox, 'link', { account: user.email });
      const link = path.split('/').at(-1);
      await answer(AccountService.openHyperlink(link));
      await answer(AccountService.confirmHyperlink(link, 'request'));
      return {};
    }
    if (type === 'kyc_face') {
      const { token } = await answer(AccountService.requestFaceParams(transaction));
      await call(sandbox, `${TEST_VENDOR_PATH}/faces`, { body: { token } });
      await command(sandbox, 'clock', { advanceMs: 5000 });
      return {};
    }
    if (!verify_failed) return { email_code_id: 'none', email_code: '000000' };
    return codesFor(user, txn_id);
  };
  const { asked, end } = withdraw('15000', respond);
  expect((await end).end).toEqual({ id: expect.any(String) });
  expect(asked.map(({ verifyTypes, verify_failed }) => [...verifyTypes, verify_failed?.code])).toEqual([
    ['hyperlink', undefined],
    ['email_code', undefined],
    ['email_code', -4210],
    ['kyc_face', undefined],
  ]);
  expect(asked[1]?.paramData.maskAccounts).toEqual([
    { account_type: 'email', account_value: `${user.email.slice(0, 3)}****@zorvik.test` },
  ]);
  expect(await withdrawals()).toHaveLength(1);
});

const { publicKey, privateKey } = generateKeyPairSync('ec', {
  namedCurve: 'P-256',
  publicKeyEncoding: { type: 'spki', format: 'pem' },
  privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
});

/** Signs a challenge as a phone's own passkeys do. */
function signWithPasskey({ challenge }: { challenge: string }) {
  const client = Buffer.from(JSON.stringify({ type: 'webauthn.get', challenge }));
  const device = Buffer.from('device');
  const signed = Buffer.concat([device, createHash('sha256').update(client).digest()]);
  const [clientDataJSON, authenticatorData] = [client, device].map((bytes) => bytes.toString('base64url'));
  return {
    response: {
      clientDataJSON,
      authenticatorData,
      signature: sign('sha256', signed, privateKey).toString('base64url'),
    },
  };
}

const solve = (data: string) => {
  const { challenge } = JSON.parse(data);
  return of({ geetest_challenge: challenge, geetest_validate: 'sandbox' });
};

it.each<[kinds: string[], means: Means, asked: string[]]>([
  [['captcha'], { requestCaptcha: solve }, ['email_code']],
  [['passkey', 'FaceId'], { requestPasskey: (params) => of(signWithPasskey(params as never)) }, ['email_code']],
  [['Passcode', 'TouchId'], { biometricKeyMd5: 'key' }, ['email_code', 'verify_TouchId']],
])('sends the money once its %s is proved', async (kinds, means, expected) => {
  const user = await useSandbox(sandbox, { USDT: '1000' });
  await command(sandbox, 'confirmations', { account: user.email, kinds, publicKey });
  const respond = async ({ txn_id, verifyTypes: [type], paramData }: VerifyDataRequest) => {
    if (type === 'email_code') return codesFor(user, txn_id);
    const signature = sign('sha256', Buffer.from(String(paramData.nonce)), privateKey).toString('base64');
    return { biometric_type: paramData.type, biometric_signature: signature };
  };
  const { asked, end } = withdraw('100', respond, means);
  expect((await end).end).toEqual({ id: expect.any(String) });
  expect(asked.flatMap(({ verifyTypes }) => verifyTypes)).toEqual(expected);
});

it.each(['passkey', 'FaceId', 'TouchId', 'Passcode'])(
  'asks for nothing and sends nothing when it has no means for a %s',
  async (kind) => {
    const user = await useSandbox(sandbox, { USDT: '1000' });
    await command(sandbox, 'confirmations', { account: user.email, kinds: [kind] });
    const { asked, end } = withdraw('100', async () => ({}));
    const { end: failure, session } = await end;
    expect([failure, session.isSent, asked]).toEqual([expect.objectContaining({ code: NO_MEANS }), false, []]);
    expect(await withdrawals()).toHaveLength(0);
  },
);

it('knows whether the money may have left when an answer is lost', async () => {
  const user = await useSandbox(sandbox, { USDT: '1000' });
  const wallet = servicePath('walletApiHost');
  const lose = (path: string) =>
    command(sandbox, 'faults', { kind: 'lose', method: 'POST', path: wallet + path, times: 1 });
  const respond = ({ txn_id }: VerifyDataRequest) => codesFor(user, txn_id);

  await lose('/generate_mfa_params/');
  const unopened = await withdraw('100', respond).end;
  expect([isOutcomeUnknown(unopened.end), unopened.session.isSent]).toEqual([true, false]);

  await lose('/withdraw/');
  const unheard = await withdraw('100', respond).end;
  expect([isOutcomeUnknown(unheard.end), unheard.session.isSent]).toEqual([true, true]);
  expect(await withdrawals()).toHaveLength(1);
});
