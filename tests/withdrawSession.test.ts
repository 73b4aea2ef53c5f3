import { firstValueFrom, type Observable } from 'rxjs';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { AccountService } from '@/lib/account/AccountService';
import type { VerifyDataRequest } from '@/lib/account/AccountSession';
import type { QVAccount } from '@/lib/account/QVAccount';
import { WithdrawSession } from '@/lib/account/transactionSessions';
import { TEST_VENDOR_PATH } from '@/lib/account/wireIdentity';
import { TRANSACTION_PATHS } from '@/lib/account/wireTransactions';
import { isOutcomeUnknown, type RequestFailure } from '@/lib/common/failure';
import { servicePath } from '@/lib/common/wireHosts';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { call, command } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const key = { market: ExchangeID.VURUDUZ2, cloudKeyId: '' };
const api = createTradeAPI(key);
const usage = 'withdraw';
const address = `T${'a1'.repeat(16)}b`;

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
afterAll(() => sandbox.close());

const answer = <T>(stream: Observable<T>): Promise<T> => firstValueFrom(stream);
const withdrawals = () => answer(api.fetchDepositWithdrawHistoryV2('', 'withdraw'));

type Asked = Pick<VerifyDataRequest, 'verifyTypes' | 'paramData' | 'verify_failed'>;
type End = { id: string } | RequestFailure;

/** Withdraws USDT; `respond` stands for the pages, and answers what the session is told. */
function withdraw(amount: string, respond: (request: VerifyDataRequest) => Promise<object>) {
  const asked: Asked[] = [];
  const end = new Promise<{ end: End; session: WithdrawSession }>((resolve) => {
    const session = new WithdrawSession({
      qvAccount: {} as QVAccount,
      lang: 'en',
      onSuccess: (result) => resolve({ end: result, session }),
      onError: (error) => resolve({ end: error, session }),
      onCancel: () => {},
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
      const confirm = servicePath('accountServiceHost') + TRANSACTION_PATHS.confirmLink;
      await call(sandbox, confirm, { body: { link_id: path.split('/').at(-1) } });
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
