/*
 * Drives the app's identity and account services against one sandbox server, which serves all
 * tests here and is closed after the last. Before each test useSandbox sets up a user, and a
 * command puts that user at level 0. Tests act as the user through the services and as the
 * reviewer through commands, then read the outcome back as the app would see it. Reviews end when
 * the sandbox clock is moved, so no test has to wait in real time.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { AccountService } from '@/lib/account/AccountService';
import { IdentityService } from '@/lib/account/IdentityService';
import { TEST_VENDOR_PATH } from '@/lib/account/wireIdentity';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  user = await useSandbox(sandbox, { USDT: '1000' });
  await command(sandbox, 'identity', { account: user.email, kycLevel: 0 });
});
afterAll(() => sandbox.close());

/**
 * Takes the first value and unsubscribes. An error of the call becomes a rejection, which is what
 * the tests match codes and messages on.
 */
const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const admit = () => answer(IdentityService.queryKYCAccessToken(user.userId, 'USA'));
const saveNumber = (ssnTin: string) =>
  answer(
    IdentityService.saveKYCLevel1({
      userId: user.userId,
      site: 'USA',
      country: 'USA',
      documentType: 'PASSPORT',
      profile: { ssnTin },
    }),
  );
/**
 * Puts the level reached first and the result of each level after it: [1, 'PASSED', 'NOT_STARTED']
 * is a user at level 1 whose second level hasn't begun. Without kycInfo only the level is left.
 */
const levels = async () => {
  const { kycLevel, kycInfo } = await answer(AccountService.getKycData());
  return [kycLevel, ...(kycInfo?.levelInfo ?? []).map(({ result }) => result)];
};
/**
 * Uses the token it is given, or else asks for a new one, which rejects for a user who may not
 * begin. A refused hand-in doesn't reject: it resolves to a body with a code, such as -4.
 */
const handIn = async (token?: string) =>
  send(sandbox, `${TEST_VENDOR_PATH}/documents`, { body: { token: token ?? (await admit()) } }).then(JSON.parse);

const order = () => {
  const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: '' });
  const limit = { base: 'BTC', quote: 'USDT', type: 'limit', side: 'buy', price: '20000', amount: '0.01' } as const;
  return answer(api.createOrderObservable({ customParam: limit }));
};

it('knows a user after a number and documents, and refuses their orders until then', async () => {
  // At level 0 there is no token yet; saving a valid number is what opens the second level.
  await expect(admit()).rejects.toMatchObject({ code: -4 });
  await expect(saveNumber('666-12-3456')).rejects.toMatchObject({
    message: expect.stringContaining('check its digits'),
  });
  await saveNumber('123-45-6789');
  expect(await levels()).toEqual([1, 'PASSED', 'NOT_STARTED']);
  await expect(order()).rejects.toMatchObject({ message: expect.stringContaining('verify your identity') });

  expect(await handIn()).toMatchObject({ code: 0 });
  expect(await levels()).toEqual([1, 'PASSED', 'REVIEWING']);
  // This verdict comes while the review is still running. The 40 seconds after it would otherwise
  // be enough to end in PASSED, as they are further down.
  await command(sandbox, 'identity', { account: user.email, result: 'HALF_FAILED', reasons: ['BAD_SELFIE'] });
  // The review that was under way doesn't pass the user any more.
  await command(sandbox, 'clock', { advanceMs: 40_000 });
  expect(await levels()).toEqual([1, 'PASSED', 'HALF_FAILED']);

  await handIn();
  await command(sandbox, 'clock', { advanceMs: 40_000 });
  expect(await levels()).toEqual([2, 'PASSED', 'PASSED']);
  await order();
});

it('ends the check of a user who is refused for good', async () => {
  const refuse = (kycLevel: number) =>
    command(sandbox, 'identity', { account: user.email, kycLevel, result: 'FAILED', reasons: ['BLOCKLIST'] });
  await refuse(0);
  await expect(saveNumber('123-45-6789')).rejects.toMatchObject({ code: -4 });
  await command(sandbox, 'identity', { account: user.email, kycLevel: 1 });
  // The token has to be fetched before the refusal, so that the hand-in itself is what gets
  // refused, even with a token given earlier.
  const token = await admit();
  await refuse(1);
  expect(await handIn(token)).toMatchObject({ code: -4 });
  // Lets the time of a review go by, to show that the refused hand-in hasn't started one.
  await command(sandbox, 'clock', { advanceMs: 40_000 });
  expect(await levels()).toEqual([1, 'PASSED', 'FAILED']);
});

it('lets a refused user begin again with another document, three times', async () => {
  const refuse = () =>
    command(sandbox, 'identity', {
      account: user.email,
      kycLevel: 1,
      result: 'FAILED',
      reasons: ['NOT_SUPPORT_PROVINCE'],
    });
  // Each pass refuses the user, finds the way in shut, and resets level 2 to NOT_STARTED. The
  // fourth reset, after the loop, is one too many.
  for (let time = 0; time < 3; time++) {
    await refuse();
    await expect(admit()).rejects.toMatchObject({ code: -4 });
    await answer(IdentityService.resetKycLevel2('PASSPORT'));
    expect(await levels()).toEqual([1, 'PASSED', 'NOT_STARTED']);
  }
  await refuse();
  await expect(answer(IdentityService.resetKycLevel2('PASSPORT'))).rejects.toMatchObject({
    message: expect.stringMatching(/^KYC_RESET_COUNT_TOO_MUCH:/),
  });
});

it('takes a number that was missing', async () => {
  await command(sandbox, 'identity', { account: user.email, kycLevel: 2, result: 'PASSED', reasons: ['EMPTYSSN'] });
  const reasons = async () => (await answer(AccountService.getKycData())).lv2Info?.failReason ?? [];
  expect(await reasons()).toEqual(['EMPTYSSN']);
  // Five digits are turned down with -3401. Nine digits without dashes are taken, and the reason
  // then disappears from the list.
  await expect(answer(IdentityService.saveSsn('12345'))).rejects.toMatchObject({ code: -3401 });
  await answer(IdentityService.saveSsn('123456789'));
  expect(await reasons()).toEqual([]);
});

it('asks where the money comes from once a command makes that due', async () => {
  const status = () => answer(IdentityService.getQuestionnaireStatus());
  expect(await status()).toBe('notRequired');
  await command(sandbox, 'questionnaire', { account: user.email, status: 'required' });
  expect(await status()).toBe('required');
  expect((await answer(IdentityService.getQuestions())).map(({ type }) => type)).toContain('attachment');
});
