/*
 * Follows dollars from a bank account through the app: choosing the way, typing an amount, the
 * window of the payment service, the app's own question, and the history. Helpers create the
 * payer, open the form and type, and the tests then change one condition through sandbox commands,
 * such as a refused check, a bounce or a lost answer. Several tests compare the sandbox's totals
 * before and after, which must agree whether the payment arrives, fails or is still pending. Days
 * of waiting are skipped by advancing the clock.
 */
import type { Page } from '@playwright/test';
import { bankPaymentIds } from '@/features/bank-payments/testIds';
import { fundingIds } from '@/features/usd-funding/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { DAY } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS, TEST_PAYMENT_PATH } from '@/lib/trade/wireDollars';
import { bankPaymentWindowIds } from '@/platform/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';

const PAYER = { email: 'payer@zorvik.test', password: 'Sandbox2024' };

const way = (page: Page, name: string) => page.getByTestId(fundingIds.way(name));
/**
 * Finds the payments in the history whatever their ids are, so a test can count them without
 * knowing an id.
 */
const payments = (page: Page) => page.getByTestId(/^usdHistory\.move\./);
const toast = (page: Page) => page.getByTestId(overlayIds.toast);

/** Signs in somebody with ten dollars. */
async function begin(page: Page, sandbox: TestSandbox): Promise<void> {
  // The last test shows what a level of 1 does: the ways to deposit stay shut behind a notice. The
  // tests that use this helper need them open.
  await sandbox.command('accounts', { ...PAYER, kycLevel: 2 });
  // With a deposit of 25 these ten make the 35 that the wallet has to show at the end of the first
  // test.
  await sandbox.command('deposits', { account: PAYER.email, balances: { USD: '10' } });
  await signIn(page, PAYER);
}

/** Types an amount for a deposit and presses the button. Begins on the account tab. */
async function deposit(page: Page, keys: string): Promise<void> {
  await page.getByTestId(walletIds.action('deposit')).click();
  await way(page, 'bank').click();
  await page.getByTestId(overlayIds.action(1)).click();
  // Walks through the characters, so "25." presses the keys 2, 5 and the point, one by one.
  for (const key of keys) await page.getByTestId(bankPaymentIds.key(key)).click();
  // Starts the check of the payment, and leaves it to the caller what happens in the window that
  // may follow.
  await page.getByTestId(bankPaymentIds.deposit).click();
}

/** Expects a history without deposits. Begins on the page of an amount. */
async function expectNoDeposits(page: Page): Promise<void> {
  await page.getByTestId(headerIds.back).click();
  await page.getByTestId(walletIds.action('deposit')).click();
  await page.getByTestId(fundingIds.history).click();
  // Other lists may lie in the document unseen, and their empty notes must not stand in for this
  // one.
  await expect(page.getByTestId(listIds.empty).filter({ visible: true })).toBeInViewport();
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@bank-deposit' }, () => {
    test.use({ theme });

    test('dollars from a bank account arrive days later', async ({ page, sandbox, advance, shot }) => {
      // Set before the sheet is opened, which then has to show the way by card as disabled.
      for (const channel of ['CHECKOUT-CARD', 'CIRCLE-CARD']) {
        await sandbox.command('channels', { channel, deposit: 'MAINTAIN' });
      }
      await begin(page, sandbox);
      // These totals cover more than the payer's balance: that rises from 10 to 35, and still they
      // are expected to be the same at the end.
      const before = await sandbox.totals();
      await page.getByTestId(walletIds.action('deposit')).click();
      await expect(way(page, 'card')).toBeDisabled();
      await shot(`dollars-deposit-${theme}`);
      await page.getByRole('tab', { name: 'Withdraw' }).click();
      await expect(way(page, 'ach')).toBeInViewport();
      await shot(`dollars-withdraw-${theme}`);
      await page.keyboard.press('Escape');

      // Ends in a point with no digits behind it, and the question still has to say 25 USD.
      await deposit(page, '25.');
      // Pressing pay in the window isn't the end: the app asks once more, and the payment starts
      // with the second answer.
      await page.getByTestId(bankPaymentWindowIds.pay).click();
      await expect(page.getByTestId(overlayIds.leaves)).toHaveText('25 USD');
      await shot(`bank-deposit-authorize-${theme}`);
      await page.getByTestId(overlayIds.action(1)).click();
      await expect(page.getByTestId(bankPaymentIds.history)).toBeInViewport();
      await shot(`bank-deposit-started-${theme}`);
      await page.getByTestId(bankPaymentIds.history).click();
      await expect(payments(page)).toContainText('Pending');
      // The payment has to be pending at first. Three days later the same row changes to complete,
      // without being opened anew.
      await advance(3 * DAY);
      await expect(payments(page)).toContainText('Complete');
      await shot(`bank-deposit-arrived-${theme}`);
      await page.getByTestId(headerIds.back).click();
      await expect(page.getByTestId(walletIds.coin('USD'))).toContainText('35');
      expect(await sandbox.totals()).toEqual(before);
    });
  });
}

test.describe('payments from a bank account', { tag: '@bank-deposit' }, () => {
  test('nothing is paid when it is canceled, declined or refused by the check', async ({ page, sandbox, shot }) => {
    await begin(page, sandbox);
    const before = await sandbox.totals();
    await deposit(page, '25');
    await page.getByTestId(bankPaymentWindowIds.cancel).click();
    await expect(toast(page)).toContainText('canceled');

    // The page keeps the amount after each failed try, so the same button starts the next one
    // without any typing.
    const again = page.getByTestId(bankPaymentIds.deposit);
    await again.click();
    await page.getByTestId(bankPaymentWindowIds.pay).click();
    // Declines the app's own question after the window has agreed, which has to stop the payment
    // just as well.
    await page.getByTestId(overlayIds.action(0)).click();
    await expect(toast(page)).toContainText('Payment canceled');

    await again.click();
    // The window still hands back something to authorize here, so the refusal shows itself only
    // after the question is answered.
    await page.getByTestId(bankPaymentWindowIds.failure).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(toast(page)).toContainText('declined');

    // Gives two reasons at once. The message is expected to speak of the frequency, although that
    // reason comes second.
    await sandbox.command('paymentChecks', { refuse: ['COUNTRY_HIGH_RISK', 'FREQUENCY_LIMIT_EXCEEDED'] });
    await again.click();
    await expect(toast(page)).toContainText('many bank payments');
    await shot('bank-deposit-refused');
    await expectNoDeposits(page);
    expect(await sandbox.totals()).toEqual(before);
  });

  test('one that bounces says why, and asks for a proof', async ({ page, sandbox, advance, shot }) => {
    await begin(page, sandbox);
    const before = await sandbox.totals();
    // Comes before the deposit, because it settles how the payments of this account will end.
    await sandbox.command('payments', { account: PAYER.email, end: 'bounces' });
    await deposit(page, '25');
    await page.getByTestId(bankPaymentWindowIds.pay).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await page.getByTestId(bankPaymentIds.history).click();
    await advance(3 * DAY);
    await expect(payments(page)).toContainText('Failed');
    await shot('bank-deposit-bounced');
    expect(await sandbox.totals()).toEqual(before);
  });

  test('after a lost answer there is one payment, and people are led to it', async ({ page, sandbox, expectError }) => {
    expectError(/ERR_/);
    await begin(page, sandbox);
    const before = await sandbox.totals();
    // The payment is made and only its answer is lost. The app can't tell whether to try again, so
    // it has to lead to the history.
    await sandbox.command('faults', { method: 'POST', path: TEST_PAYMENT_PATH, kind: 'lose', times: 1 });
    await deposit(page, '25');
    await page.getByTestId(bankPaymentWindowIds.pay).click();
    const authorize = page.getByTestId(overlayIds.action(1));
    // A click from within the page skips Playwright's own wait for an enabled button, so the test
    // has to wait here.
    await expect(authorize).toBeEnabled();
    // Both clicks happen in one go within the page, leaving no time for the button to be drawn as
    // disabled. A guard that relies on drawing alone would let two payments through.
    await authorize.evaluate((button: HTMLElement) => {
      button.click();
      button.click();
    });
    // The question before this dialog may still be on its way out.
    const dialog = page.getByTestId(overlayIds.dialog).filter({ hasText: "can't tell" });
    await dialog.getByTestId(overlayIds.action(1)).click();
    await expect(payments(page)).toHaveCount(1);
    await expect(payments(page)).toContainText('Pending');
    // The form below is empty: nobody pays twice by one more press.
    await expect(page.getByTestId(bankPaymentIds.amount)).toHaveText('$0');
    expect(await sandbox.totals()).toEqual(before);
  });

  test('whoever leaves while the payment is checked pays nothing', async ({ page, sandbox, advance, shot }) => {
    await begin(page, sandbox);
    // Keeps the check from finishing, so that the page can be left in the middle of it.
    await sandbox.command('paymentChecks', { wait: true });
    await deposit(page, '25');
    await expect(page.getByTestId(bankPaymentIds.deposit)).toBeDisabled();
    await shot('bank-deposit-checking');
    await page.getByTestId(headerIds.back).click();
    // Without arguments the command lifts the wait. The check can now finish, and the time that
    // follows gives a forgotten payment its chance to start.
    await sandbox.command('paymentChecks');
    await advance(5000);
    // Counted at the service as well, since a missing window alone wouldn't prove that no payment
    // was created.
    expect(await callsOf(sandbox, servicePath('walletApiHost') + DOLLAR_PATHS.newPayment)).toBe(0);
    await expect(page.getByTestId(bankPaymentWindowIds.window)).toHaveCount(0);
  });
});

test('ways to deposit open once the identity check has passed, in the open sheet too, and close with their form @bank-deposit', async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  await sandbox.command('accounts', { ...PAYER, kycLevel: 1 });
  await signIn(page, PAYER);
  await page.getByTestId(walletIds.action('deposit')).click();
  await expect(page.getByText('Please complete identity verification')).toBeVisible();
  // The level changes while the sheet is open. The app isn't told, and has to find out during the
  // ten seconds that follow.
  await sandbox.command('identity', { account: PAYER.email, kycLevel: 2 });
  await advance(10_000);
  await expect(page.getByText('Please complete identity verification')).toHaveCount(0);
  await way(page, 'bank').click();
  await page.getByTestId(overlayIds.action(1)).click();
  for (const key of '25') await page.getByTestId(bankPaymentIds.key(key)).click();
  // The way closes after the amount is typed, so the app learns of it only when the button is
  // pressed.
  await sandbox.command('channels', { channel: 'STRIPE-ACH', deposit: 'MAINTAIN' });
  await page.getByTestId(bankPaymentIds.deposit).click();
  await expect(page.getByTestId(bankPaymentIds.closed)).toContainText('under maintenance');
  await shot('bank-deposit-closed');
  await sandbox.command('channels', { channel: 'STRIPE-ACH', deposit: 'OPEN' });
  // Gives the app a minute to notice that the way is open again. The button has to return without
  // the form being opened anew.
  await advance(60_000);
  await expect(page.getByTestId(bankPaymentIds.deposit)).toBeInViewport();
});
