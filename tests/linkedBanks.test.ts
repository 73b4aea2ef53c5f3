/*
 * Follows a bank account from linking to paying, through the app's calls and a sandbox that plays
 * both the vendor and the bank. A link token is exchanged for a public token at the vendor, the
 * public token adds the account, and 30 seconds on the sandbox clock approve it. Payments then
 * need a mailed code for each, and days on the clock to arrive. Whatever a test does, the totals
 * of the sandbox must read the same afterwards as before it.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { AccountService } from '@/lib/account/AccountService';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { DAY } from '@/lib/common/durations';
import { dollarHistory } from '@/lib/trade/api/dollarHistory';
import {
  addLinkedBank,
  type LinkedBankRecord,
  payFromLinkedBank,
  proveLinkedBank,
  refusalOf,
  removeLinkedBank,
  requestLinkedBanks,
  requestLinkToken,
  tellLinkRenewed,
} from '@/lib/trade/api/linkedBankCalls';
import { ACH_DEPOSIT_USAGE, TEST_LINK_PATH } from '@/lib/trade/wireLinkedBanks';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { call, command, send } from '../sandbox/testClient';
import { passDay, type SandboxUser, useSandbox } from './sandboxApp';

let sandbox: Sandbox;
let user: SandboxUser;
let before: string;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  user = await useSandbox(sandbox, { USD: '1000' });
  // Read only once the user is set up, so that the 1000 USD given to them are part of what
  // afterEach compares with.
  before = await totals();
});
afterEach(async () => expect(await totals()).toBe(before));
afterAll(() => sandbox.close());

const answer = <T>(request: Observable<T>): Promise<T> => firstValueFrom(request);
/**
 * Turns success into 'done', so a test that expects a refusal word also fails when nothing was
 * refused.
 */
const refusal = (request: Promise<unknown>) => request.then(() => 'done', refusalOf);
const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
const dollars = async () => (await answer(AssetAPILib.fetchFullBalance())).trade.currencies.USD?.free;
const banks = () => answer(requestLinkedBanks());
/**
 * Sets how the sandbox treats this user's accounts, either before linking (needsProof, reason) or
 * after it (expire).
 */
const plan = (next: object) => command(sandbox, 'linkedBanks', { account: user.email, ...next });
const wait = (advanceMs: number) => command(sandbox, 'clock', { advanceMs });

/** Answers the token that the vendor gives to a user who has gone through its screens. */
async function passVendor(accountId?: string): Promise<string> {
  // With an account id the token renews that account; without one it is for a new account, and is
  // refused while another account is in the way.
  const link_token = await answer(requestLinkToken(accountId));
  return (await call(sandbox, TEST_LINK_PATH, { body: { link_token } })).data.public_token;
}

const link = async (): Promise<LinkedBankRecord> =>
  answer(
    addLinkedBank({ channel: 'CIRCLE', plaid_public_token: await passVendor(), plaid_institution_name: 'My Bank' }),
  );

/**
 * Moves the clock by the 30 seconds that a review takes and answers the first account in the list.
 * It doesn't look at the status, so a test that plans for proof or a refusal can't use it.
 */
async function approvedBank(): Promise<LinkedBankRecord> {
  await link();
  await wait(30_000);
  const [bank] = await banks();
  if (!bank) throw new Error('There is no account');
  return bank;
}

/**
 * Has a code mailed, reads it from the sandbox instead of a mailbox, and pays with it. A code in
 * the change replaces only the code and keeps the id of the real one, so '000000' is refused as a
 * wrong code for a known id.
 */
async function pay(bank: LinkedBankRecord, change: { code?: string; amount?: string } = {}): Promise<unknown> {
  const { data } = await answer(
    sendVerifyCode(ACH_DEPOSIT_USAGE, ['email'], 'en', { session: { token: user.accessToken } }),
  );
  const { code } = await command(sandbox, 'codes', { account: user.email });
  const payment = {
    channel: bank.channel,
    ach_account_id: bank.id,
    amount: change.amount ?? '250.5',
    currency: 'USD' as const,
    authorization_date: '12/30/2026',
    agreement: JSON.stringify(new Array(9).fill({ label: 'Name', value: 'Ann' })),
  };
  return answer(
    payFromLinkedBank(payment, { email_code: change.code ?? code, email_code_id: data.email_code_id ?? '' }),
  );
}

it('an account is reviewed, keeps others out, runs out, is renewed and removed', async () => {
  const { id } = await link();
  expect(await banks()).toMatchObject([{ id, status: 'PENDING', plaid_info: { plaid_institution_name: 'My Bank' } }]);
  // One account under review is enough to keep a second from being linked.
  expect(await refusal(answer(requestLinkToken()))).toBe('CIRCLE_ACH_ACCOUNT_TOO_MUCH');
  await wait(30_000);
  expect(await banks()).toMatchObject([{ status: 'SUCCESS' }]);

  await plan({ expire: true });
  expect(await banks()).toMatchObject([{ status: 'REAUTHENTICATION' }]);
  // Only the vendor can let the user in again.
  expect(await refusal(answer(tellLinkRenewed(id)))).toBe('CIRCLE_ACH_RE_AUTHENTICATION');
  // The public token isn't needed here: going through the vendor's screens is what makes the next
  // call succeed, where the same call was refused a moment ago.
  await passVendor(id);
  await answer(tellLinkRenewed(id));
  expect(await banks()).toMatchObject([{ status: 'SUCCESS' }]);
  await answer(removeLinkedBank(id));
  expect(await banks()).toEqual([]);
});

it('an account waits for its proof, and a refused one makes room for another', async () => {
  await plan({ needsProof: true, reason: 'BANK_ACCOUNT_INELIGIBLE' });
  const { id } = await link();
  // Twice the time that approves an account without proof, so PENDING shows that the review is
  // waiting for the file.
  await wait(60_000);
  expect(await banks()).toMatchObject([{ status: 'PENDING', verify_required: true }]);
  await answer(proveLinkedBank({ id, is_joint: true, file: 'license.png' }));
  await wait(30_000);
  expect(await banks()).toMatchObject([{ status: 'FAILD', fail_reason: 'BANK_ACCOUNT_INELIGIBLE' }]);
  // A refused account no longer blocks a new one but stays in the list, hence two accounts
  // afterwards.
  await link();
  expect(await banks()).toHaveLength(2);
});

it('a payment is there after three days, to the cent, and once for each code', async () => {
  const bank = await approvedBank();
  await expect(pay(bank, { code: '000000' })).rejects.toMatchObject({ code: -4209 });
  await wait(60_000);
  await pay(bank);
  // While the payment is pending it is already in the history, but the balance is still the 1000
  // from the start.
  expect([await dollars(), await answer(dollarHistory.ach_deposit())]).toMatchObject([
    '1000',
    [{ amount: '250.5', status: 'PENDING', method: 'ach' }],
  ]);
  for (let day = 0; day < 3; day++) await passDay(sandbox);
  const [paid] = await answer(dollarHistory.ach_deposit());
  expect([await dollars(), paid]).toMatchObject(['1250.5', { status: 'COMPLETE' }]);
  // The money can be spent on arrival but withdrawn only 14 days later. If either time were
  // missing, the fallback to 0 would make this fail.
  expect((paid?.withdrawableTime ?? 0) - (paid?.updateTime ?? 0)).toBe(14 * DAY);
});

it('what all payments may be goes down with each, for ten days', async () => {
  const bank = await approvedBank();
  const left = async () => {
    const { details } = await answer(
      AccountService.getDwRemainQuotas<{ details: { quota: string }[] }>('CIRCLE-ACH', 'deposit'),
    );
    return Number(details[0]?.quota);
  };
  // The quota starts at 10000. Payments of 5000 and 4000 leave 1000, so 1000.01 is one cent too
  // much. After ten days both payments have dropped out and the full quota is back.
  expect(await left()).toBe(10_000);
  for (const amount of ['5000', '4000']) {
    await pay(bank, { amount });
    await wait(60_000);
  }
  expect(await left()).toBe(1000);
  expect(await refusal(pay(bank, { amount: '1000.01' }))).toBe('CIRCLE_PARAMETER_ERROR');
  for (let day = 0; day < 10; day++) await passDay(sandbox);
  expect(await left()).toBe(10_000);
});

it.each([
  ['an account that has run out', () => plan({ expire: true }), 'CIRCLE_ACH_RE_AUTHENTICATION'],
  [
    'a bank that refuses',
    () => command(sandbox, 'linkedBankPayments', { account: user.email, refuse: 'CIRCLE_BALANCE_NOT_ENOUGH' }),
    'CIRCLE_BALANCE_NOT_ENOUGH',
  ],
])('%s pays nothing', async (_, arrange, word) => {
  const bank = await approvedBank();
  // Has to come after the account is approved, since only an account that exists can run out.
  await arrange();
  expect(await refusal(pay(bank))).toBe(word);
  expect(await answer(dollarHistory.ach_deposit())).toEqual([]);
});
