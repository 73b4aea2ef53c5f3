/*
 * Moves dollars between a bank and the exchange by card-like payments, wires and withdrawals, and
 * follows each until it arrives, fails or comes back. Before each test a user gets 1000 dollars
 * and the sum of all accounts is noted; after it the sum must be the same. The helpers pay() and
 * withdraw() go through the whole chain of calls, since each step needs an id or a secret from the
 * one before, and days() lets the sandbox's time pass.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { AccountService } from '@/lib/account/AccountService';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { servicePath } from '@/lib/common/wireHosts';
import { authorized, signed } from '@/lib/trade/api/calls';
import { createPaymentIntent, queryPaymentOrderInfo } from '@/lib/trade/api/dollarCalls';
import { DOLLAR_PATHS, TEST_PAYMENT_PATH } from '@/lib/trade/wireDollars';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { call, command, send } from '../sandbox/testClient';
import { passDay, type SandboxUser, useSandbox } from './sandboxApp';

const usage = 'fiat_currency_withdraw';

let sandbox: Sandbox;
let user: SandboxUser;
let before: string;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  user = await useSandbox(sandbox, { USD: '1000' });
  // Read after the user has been given money, so that the comparison covers just what the test
  // itself moves.
  before = await totals();
});
afterEach(async () => expect(await totals()).toBe(before));
afterAll(() => sandbox.close());

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
const at = (path: keyof typeof DOLLAR_PATHS) => sandbox.url + servicePath('walletApiHost') + DOLLAR_PATHS[path];
const free = async () => (await answer(AssetAPILib.fetchFullBalance())).trade.currencies.USD?.free;
// biome-ignore lint/suspicious/noExplicitAny: each service answers something else
const read = (path: keyof typeof DOLLAR_PATHS) => answer(signed<any>('GET', at(path)));
const days = async (count: number) => {
  // One day after the other, each awaited, so that what falls due on a day is done before the next
  // begins.
  for (let day = 0; day < count; day++) await passDay(sandbox);
};

async function passCheck(amount: string): Promise<string> {
  const { id } = await answer(authorized.post<{ id: string }>(at('newCheck'), { amount }));
  const ask = () => answer(authorized.get<{ result?: string }>(at('check'), { task_id: id }));
  // The check isn't finished at the first question, so the caller has to ask again. The array is
  // evaluated from left to right, which keeps the two answers in order.
  expect([(await ask()).result, (await ask()).result]).toEqual([undefined, 'PASSED']);
  return id;
}

async function pay(amount: string): Promise<void> {
  const body = { task_id: await passCheck(amount), amount, type: 'DEPOSIT' as const };
  const order = () => answer(createPaymentIntent(body));
  const { channel_client_secret: client_secret, order_id } = await order();
  // The same passed check can't be used for a second order, which keeps a repeated tap from paying
  // twice.
  await expect(order()).rejects.toBeTruthy();
  expect(await answer(queryPaymentOrderInfo({ order_id }))).toMatchObject({ order_id, amount });
  // Stands for the user finishing the payment; the secret links it to the order that was created
  // above.
  await call(sandbox, TEST_PAYMENT_PATH, { body: { client_secret } });
}

async function withdraw(amount: string): Promise<unknown> {
  const biz_params = { amount, channel: 'FBO', currency: 'USD' };
  // The id returned here ties everything together: the code is verified for it, and the withdrawal
  // then refers to it.
  const { txn_id } = await answer(AccountService.generateMfaParams({ usage, biz_params }));
  const { data } = await answer(sendVerifyCode(usage, ['email'], 'en', { session: { token: user.accessToken } }));
  // Can only be read after sendVerifyCode has run, and belongs to the user's account in the
  // sandbox.
  const { code } = await command(sandbox, 'codes', { account: user.email });
  await answer(AccountService.verifyVerifyCode({ txn_id, usage, ...data, email_code: code }));
  const bank = { transfer_type: 'wire', bank_account_us: { routing_number: '021000021', account_number: '12345678' } };
  const body = { txn_id, bank_id: null, bank, bank_name: 'My bank', amount, file_ids: ['statement.pdf'] };
  return answer(ObservableUtils.postWithAccessAndSpotAuth(at('withdraw'), undefined, body));
}

it('a payment from a bank arrives days later, and then stays for two weeks', async () => {
  await pay('250');
  expect([await free(), (await read('payments')).records[0].status]).toEqual(['1000', 'PENDING']);
  await days(3);
  expect([await free(), (await read('payments')).records[0].status]).toEqual(['1250', 'SUCCEED']);
  // The balance of 1250 would cover 1100, but 250 of it came by the recent payment, and the other
  // 1000 are not enough.
  await expect(withdraw('1100')).rejects.toMatchObject({ message: expect.stringContaining('DEPOSIT_NOT_CONFIRM') });
  await days(14);
  await withdraw('1100');
  // 1250 less 1100; after the two weeks the paid dollars can leave as well.
  expect(await free()).toBe('150');
});

it('a payment that bounces brings nothing, and asks for a proof', async () => {
  // Decides the end of the payment beforehand, so it has to come before pay().
  await command(sandbox, 'payments', { account: user.email, end: 'bounces' });
  await pay('250');
  await days(3);
  expect((await read('payments')).records).toMatchObject([{ status: 'FAILED', need_proof: true }]);
  expect(await free()).toBe('1000');
});

it('all payments of ten days have a limit: those that bounce take nothing of it', async () => {
  const refused = async (amount: string) => {
    const { id: task_id } = await answer(authorized.post<{ id: string }>(at('newCheck'), { amount }));
    const ask = () => answer(authorized.get<{ rejectTags?: string[] }>(at('check'), { task_id }));
    // As in passCheck(), the first answer may still be empty, so it asks once more. Undefined
    // after that means that nothing speaks against the amount.
    return (await ask()).rejectTags ?? (await ask()).rejectTags;
  };
  await command(sandbox, 'payments', { account: user.email, end: 'bounces', amount: '5000' });
  // 4990 and three times 5000 make 19990. Another 10 just reaches 20000 and is accepted, while
  // 10.01 goes beyond it.
  for (let times = 0; times < 4; times++) await pay(times ? '5000' : '4990');
  expect([await refused('10'), await refused('10.01')]).toEqual([undefined, ['ROLLING_QUOTE_AMOUNT_EXCEEDED']]);
  await days(10);
  // After ten days the earlier payments no longer count, so a full 5000 fits again.
  expect(await refused('5000')).toBeUndefined();
});

it('only the right reference brings a wire in', async () => {
  const { account_identifier: reference } = await answer(
    ObservableUtils.getWithTradeAuthV3<{ account_identifier: string }>(at('wireBanks')),
  );
  expect(await command(sandbox, 'wire', { reference: 'ZV1', amount: '500' })).toEqual({ arrives: false });
  // Differs from the line before only in the reference, so that is what decides whether the money
  // finds the user.
  expect(await command(sandbox, 'wire', { reference, amount: '500' })).toEqual({ arrives: true });
  await days(1);
  expect([await free(), (await read('wires')).records[0].status]).toEqual(['1500', 'success']);
});

it('dollars on their way to a bank are held, leave less the fee, or come back', async () => {
  await withdraw('400');
  // The 400 leave the available balance at once, though the withdrawal is still pending.
  expect([await free(), (await read('withdrawals')).records[0].status]).toEqual(['600', 'pending']);
  await command(sandbox, 'payouts', { account: user.email, reason: 'OTHERS:The name differs' });
  expect([await free(), (await read('withdrawals')).records[0].status]).toEqual(['1000', 'failed']);
  // The bank stays on the list even though the withdrawal to it failed.
  expect((await read('banks')).banks).toMatchObject([{ bank_id: 'b1', bank_name: 'My bank' }]);
  await days(1);
  await withdraw('400');
  await days(2);
  // The balance falls by 400 and not by 409.99: the fee comes out of the amount that is sent.
  expect([await free(), (await read('withdrawals')).records[0]]).toMatchObject([
    '600',
    { status: 'success', fee: '9.99' },
  ]);
});
