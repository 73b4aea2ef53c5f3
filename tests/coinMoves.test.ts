/*
 * Sends coins in and out of sandbox accounts and checks the confirmations on the way. A withdrawal
 * is opened with its exact contents, confirmed by codes and, for a large sum, also by a link and a
 * face, and only then sent with the `txn_id` that the opening gave. Transfers go on only as the
 * clock is advanced, so a test can look at the states between. Where the totals of the sandbox are
 * compared, they have to be the same before and after.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { AccountService } from '@/lib/account/AccountService';
import { TEST_VENDOR_PATH } from '@/lib/account/wireIdentity';
import { TRANSACTION_PATHS } from '@/lib/account/wireTransactions';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { MINUTE } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { WireWithdrawal } from '@/lib/trade/wireWallet';
import { OUTSIDE_ADDRESS } from '../sandbox/outsideAddress';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { call, command, send } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const key = { market: ExchangeID.VURUDUZ2, cloudKeyId: '' };
const api = createTradeAPI(key);
const usage = 'withdraw';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
afterAll(() => sandbox.close());

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
const wait = (minutes: number) => command(sandbox, 'clock', { advanceMs: minutes * MINUTE });
/**
 * Gives undefined, not "0", for a coin that the user doesn't have.
 */
const free = async (coin: string) => (await answer(AssetAPILib.fetchFullBalance())).trade.currencies[coin]?.free;
const lastOf = async (type: 'deposit' | 'withdraw') => (await answer(api.fetchDepositWithdrawHistoryV2('', type)))[0];

/**
 * Without changes this is a withdrawal of 100 USDT to an address outside the exchange. The changes
 * come last, so a test names just what it wants to be different.
 */
const withdrawal = (changes: Partial<WireWithdrawal>): WireWithdrawal => ({
  exchange: key.market,
  code: 'USDTTRC20',
  address: OUTSIDE_ADDRESS,
  tag: '',
  amount: '100',
  note: '',
  ...changes,
});

const open = async (biz_params: WireWithdrawal) => answer(AccountService.generateMfaParams({ usage, biz_params }));

/**
 * The codes have to be requested first. The one sent by email is then read from the sandbox, as
 * there is no real mailbox, and joined to the data that came with the answer.
 */
async function codesOf({ email, accessToken }: SandboxUser): Promise<Record<string, string>> {
  const { data } = await answer(sendVerifyCode(usage, ['email'], 'en', { session: { token: accessToken } }));
  return { ...data, email_code: (await command(sandbox, 'codes', { account: email })).code } as Record<string, string>;
}

/**
 * Goes through the email code alone, which is enough for the small sums of the last test. The
 * `txn_id` it returns is good for one withdrawal of this very body.
 */
async function confirmed(user: SandboxUser, body: WireWithdrawal): Promise<string> {
  const { txn_id } = await open(body);
  await answer(AccountService.verifyVerifyCode({ txn_id, usage, ...(await codesOf(user)) }));
  return txn_id;
}

it('a large sum needs codes, link and face, and arrives at another user less its fee', async () => {
  // The first user only lends an address. It has to be requested before the second user signs in,
  // since requests go out as whoever is signed in.
  await useSandbox(sandbox);
  const { address, tag } = await answer(api.requestCoinAddress('USDTTRC20'));
  const receiver = (await answer(AssetAPILib.getAddressInfo(address))).exists;
  expect([tag, receiver]).toEqual(['', true]);

  const user = await useSandbox(sandbox, { USDT: '20000' });
  const before = await totals();
  const body = withdrawal({ address, amount: '15000' });
  const { txn_id, verify_items } = await open(body);
  const kinds = verify_items?.flatMap(({ items }) => items.map(({ verify_type }) => verify_type));
  // The same kind can be listed more than once, so duplicates are dropped before the comparison.
  expect([...new Set(kinds)]).toEqual(['email', 'hyperlink', 'kyc_face']);
  // Hides the imported `send` within this test. `totals` is declared outside and still uses the
  // imported one.
  const send = () => answer(AccountService.withdraw({ ...body, txn_id }));
  await answer(AccountService.verifyVerifyCode({ txn_id, usage, ...(await codesOf(user)) }));
  // The codes are only the first of three confirmations, so the withdrawal is still held back.
  await expect(send()).rejects.toMatchObject({ message: 'The confirmation is not complete' });

  const { code_id } = await answer(AccountService.sendHyperlink({ txn_id, usage, type: 'email' }));
  expect(await answer(AccountService.verifyHyperlink({ txn_id, usage, code_id }))).toEqual({ is_confirmed: false });
  const { path } = await command(sandbox, 'link', { account: user.email });
  // The id is the last part of the path that the user would open.
  const link_id = path.split('/').at(-1);
  await call(sandbox, servicePath('accountServiceHost') + TRANSACTION_PATHS.confirmLink, { body: { link_id } });
  expect(await answer(AccountService.verifyHyperlink({ txn_id, usage, code_id }))).toEqual({ is_confirmed: true });
  const { token, request_id } = await answer(AccountService.requestFaceParams({ txn_id, usage }));
  await call(sandbox, `${TEST_VENDOR_PATH}/faces`, { body: { token } });
  await wait(1);
  expect(await answer(AccountService.verifyFaceResult({ txn_id, usage, request_id }))).toEqual({ result: 'PASSED' });

  await send();
  // A confirmation is used up by the withdrawal it allows, so sending the same request twice can't
  // pay twice.
  await expect(send()).rejects.toMatchObject({ message: 'There is no such confirmation' });
  // The 15000 leave the balance at once, 20000 − 15000 = 5000, although the withdrawal is still
  // being reviewed. The fee of 1 isn't charged on top of that.
  expect([await free('USDT'), (await lastOf('withdraw'))?.status]).toEqual(['5000', 'reviewing']);
  await wait(2);
  expect(await lastOf('withdraw')).toMatchObject({ status: 'complete', amount: '15000', fee: '1', internal: true });
  expect(await totals()).toBe(before);
});

it('a deposit counts after its confirmations, and only at an address of a user', async () => {
  await useSandbox(sandbox);
  const { address, tag = '' } = await answer(api.requestCoinAddress('XRP'));
  const before = await totals();
  // The address is the same in both calls, and only the tag tells whose coins they are. Without it
  // the payment reaches nobody.
  const pay = (to: string) => command(sandbox, 'coins', { coin: 'XRP', address, tag: to, amount: '50' });
  expect(await pay('')).toEqual({ arrives: false });
  expect(await pay(tag)).toEqual({ arrives: true });
  expect(await lastOf('deposit')).toMatchObject({ status: 'confirmed', confirmations: 0, tag });
  // The deposit is already listed, but it adds nothing to the balance until the clock has gone on.
  expect(await free('XRP')).toBeUndefined();
  await wait(1);
  expect([await free('XRP'), (await lastOf('deposit'))?.status]).toEqual(['50', 'complete']);
  expect(await totals()).toBe(before);
});

// Each row breaks one rule of an otherwise good withdrawal from a balance of 1000 USDT and names a
// word of the error. "100." is refused although JavaScript would read it as the number 100.
it.each<[string, Partial<WireWithdrawal>, string]>([
  ['more than there is', { amount: '5000' }, 'BALANCE_NOT_ENOUGH'],
  ['an amount that is no plain decimal', { amount: '100.' }, 'AMOUNT_ILLEGAL'],
  ['less than the least', { amount: '9.9' }, 'BELOW_MIN_LIMIT'],
  ['too many decimals', { amount: '20.1234567' }, 'INVALID_WITHDRAW_PRECISION'],
  ['an address of another chain', { address: `0x${'a'.repeat(40)}` }, 'COIN_ADDRESS_ABNORMAL'],
  ['a chain that is closed', { code: 'USDTBSC', address: `0x${'a'.repeat(40)}` }, 'INVALID_COIN'],
])('refuses %s before anybody is asked for a code', async (_, changes, word) => {
  await useSandbox(sandbox, { USDT: '1000' });
  await expect(open(withdrawal(changes))).rejects.toMatchObject({ message: expect.stringContaining(word) });
});

it('sends nothing but what was confirmed, and gives back what is refused or called off', async () => {
  const user = await useSandbox(sandbox, { USDT: '1000' });
  // Holds withdrawals back at the exchange, so that there is time to call one off or refuse it.
  await command(sandbox, 'withdrawals', { wait: true });
  const body = withdrawal({ amount: '400' });
  const txn_id = await confirmed(user, body);
  // The confirmation belongs to a withdrawal of 400, so it doesn't cover 900. This failed attempt
  // doesn't use it up: the next call succeeds with the same `txn_id`.
  const other = answer(AccountService.withdraw({ ...body, amount: '900', txn_id }));
  await expect(other).rejects.toMatchObject({ message: 'Something else was confirmed' });

  const { id } = await answer(AccountService.withdraw<{ id: string }>({ ...body, txn_id }));
  // The 400 are taken off as soon as the withdrawal is accepted, and calling it off brings the
  // balance back to 1000.
  expect(await free('USDT')).toBe('600');
  await answer(AssetAPILib.withdrawCancel(id, key));
  expect([await free('USDT'), (await lastOf('withdraw'))?.status]).toEqual(['1000', 'canceled']);

  await wait(2);
  // The first `txn_id` is spent, so the same body has to be confirmed anew.
  await answer(AccountService.withdraw({ ...body, txn_id: await confirmed(user, body) }));
  await command(sandbox, 'withdrawals', { account: user.email, reason: 'risky_account' });
  expect(await lastOf('withdraw')).toMatchObject({ status: 'failed', approvalReason: 'risky_account' });
  expect(await free('USDT')).toBe('1000');

  await command(sandbox, 'restrict', { account: user.email, reason: 'remote_login' });
  // A restricted account is stopped at the opening already, and the error tells when the
  // restriction ends.
  await expect(open(body)).rejects.toMatchObject({ data: { restrict_expired_on: expect.any(Number) } });
});
