/*
 * Drives the app in a browser against a sandbox to check when and how dollars leave an account by
 * ACH or wire. A typical test sets up an account, opens the form from the wallet, describes a
 * bank, submits, answers the question about the sum and types codes. Commands to the sandbox pay
 * out, refuse, restrict or lose an answer at chosen moments, so their place between the steps on
 * the page matters. Outcomes are read from the history, the sandbox's totals and the number of
 * requests it received.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { buyIds } from '@/features/buy-sell/buy/testIds';
import { fundingIds } from '@/features/usd-funding/testIds';
import { usdWithdrawIds } from '@/features/usd-withdraw/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { OPEN_TRANSACTION_PATH } from '@/lib/account/wireTransactions';
import { servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS } from '@/lib/trade/wireDollars';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signInWithCode } from './account';
import { attachDocument, openLink, showFace, typeCodes } from './confirmations';
import { expect, holdAnswers, type TestSandbox, test } from './fixtures';

/**
 * One object both creates the account in the sandbox and signs in to it, so the two can't drift
 * apart.
 */
const SAVER = { email: 'saver@zorvik.test', password: 'Sandbox2024' };
const account = SAVER.email;
/**
 * Spread into the fault that loses an answer, and its path is counted afterwards, so fault and
 * count are about the same request.
 */
const WITHDRAW = { method: 'POST', path: servicePath('walletApiHost') + DOLLAR_PATHS.withdraw };

const CHANNELS = servicePath('walletApiHost') + DOLLAR_PATHS.channels;

/**
 * The keys double as names of form fields: describeBank passes each one to usdWithdrawIds.field.
 * Country and state are missing because they are picked from lists instead of typed. The known
 * bank is later recognised by the first and last four digits of the account number, so a change
 * here needs a change there.
 */
const BANK = {
  routing: '021000021',
  bankName: 'First Test Bank',
  account: '123456789012',
  name: 'Ann Example',
  city: 'San Francisco',
  street: '1 Sandbox Street',
  postalCode: '94105',
};

/** What people without dollars read before they sell coins for them. */
const SALE = 'Selling crypto helps only if you then have more dollars than are still on hold.';

/**
 * Other overlays number their actions in the same way, so the search is limited to the question
 * about money. In it, action 1 agrees and action 0 turns back to the form.
 */
const confirmButton = (page: Page) => page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1));
/**
 * Rows of the history. With an array, toContainText looks for a row that contains the text and
 * lets other rows be; negated, it demands that no row does.
 */
const moves = (page: Page) => page.getByTestId(/^usdHistory\.move\./);

/** Signs in a user with an authenticator, and ends on the account tab. */
async function signInSaver(page: Page, sandbox: TestSandbox, dollars: string): Promise<void> {
  // The account has to exist in the sandbox before anybody can sign in to it. The balance is a
  // decimal string.
  await sandbox.command('accounts', { ...SAVER, authenticator: true, balances: { USD: dollars } });
  await signInWithCode(page, sandbox, SAVER);
}

/**
 * Has to start where the wallet's coins are shown. If withdrawals are paused, a notice lies over
 * the form afterwards, which the caller has to close.
 */
async function openForm(page: Page, way: 'ach' | 'wireOut'): Promise<void> {
  await page.getByTestId(walletIds.coin('USD')).click();
  await page.getByTestId(walletIds.coinAction('withdraw')).click();
  await page.getByTestId(fundingIds.way(way)).click();
}

async function describeBank(page: Page): Promise<void> {
  for (const [field, text] of Object.entries(BANK)) await page.getByTestId(usdWithdrawIds.field(field)).fill(text);
  await page.getByTestId(usdWithdrawIds.field('country')).click();
  await page.getByTestId(verificationIds.area('US')).click();
  await page.getByTestId(usdWithdrawIds.field('state')).click();
  await page.getByText('California (CA)').click();
  await attachDocument(page);
}

// The whole path runs once per theme. Names of screenshots end with the theme, so the two runs
// keep separate pictures.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@dollar-withdrawal' }, () => {
    test.use({ theme });

    test('a large sum goes to a new bank, which is known from then on', async ({ page, sandbox, advance, shot }) => {
      await signInSaver(page, sandbox, '20000');
      const before = await sandbox.totals();
      await openForm(page, 'ach');
      // An amount that ends with a point has to be accepted: the question further down shows it as
      // 15,000 USD.
      await page.getByTestId(usdWithdrawIds.amount).fill('15000.');
      // Submitted before a bank is described, so this press has to end in alerts and not in the
      // question.
      await page.getByTestId(usdWithdrawIds.submit).click();
      await expect(page.getByRole('alert').first()).toBeVisible();
      await shot(`dollars-out-missing-${theme}`);
      await describeBank(page);
      await shot(`dollars-out-bank-${theme}`);
      await page.getByTestId(usdWithdrawIds.submit).click();
      await expect(page.getByTestId(overlayIds.leaves)).toHaveText('15,000 USD');
      await shot(`dollars-out-question-${theme}`);
      await confirmButton(page).click();
      // The sum of 15,000 to a new bank takes three proofs in this order: the link, the codes and
      // the face. The 25 USD to the same bank further down take just the codes.
      await openLink(page, sandbox, account);
      await typeCodes(page, sandbox, account);
      await showFace(page);
      await expect(page.getByTestId(usdWithdrawIds.done)).toBeInViewport();
      await shot(`dollars-out-sent-${theme}`);

      await page.getByTestId(usdWithdrawIds.history).click();
      await expect(moves(page)).toContainText(['Pending']);
      // Nothing reloads the page between the two states, so the open history has to notice by
      // itself that the payout is completed.
      await sandbox.command('payouts', { account });
      await expect(moves(page)).toContainText(['Completed']);
      await shot(`dollars-out-history-${theme}`);

      // Pages below the top one can stay in the document, so the last back button is the one in
      // front.
      await page.getByTestId(headerIds.back).last().click();
      await page.getByTestId(usdWithdrawIds.done).click();
      // Nobody gets two codes within a minute.
      await advance(60_000);
      await openForm(page, 'ach');
      // Nobody typed the bank again: the first withdrawal left it behind as b1, with the middle of
      // 123456789012 masked.
      await expect(page.getByTestId(usdWithdrawIds.bank('b1'))).toContainText('First Test Bank (1234 **** **** 9012)');
      await shot(`dollars-out-known-bank-${theme}`);
      await page.getByTestId(usdWithdrawIds.amount).fill('25.');
      await page.getByTestId(usdWithdrawIds.submit).click();
      await confirmButton(page).click();
      await typeCodes(page, sandbox, account);
      await expect(page.getByTestId(usdWithdrawIds.done)).toBeInViewport();
      await sandbox.command('payouts', { account });
      // 15,025 USD have left the account by now, yet the totals have to match, so they must count
      // what was paid out as well.
      expect(await sandbox.totals()).toEqual(before);
    });
  });
}

test.describe('dollars leave', { tag: '@dollar-withdrawal' }, () => {
  test('once when the answer is lost, and come back when the bank refuses them', async ({
    page,
    sandbox,
    expectError,
    shot,
  }) => {
    // Losing an answer makes the browser report a failed request. Such errors are announced before
    // one can occur.
    expectError(/ERR_|Failed to load/);
    await signInSaver(page, sandbox, '1000');
    const before = await sandbox.totals();
    await openForm(page, 'wireOut');
    await page.getByTestId(usdWithdrawIds.amount).fill('400');
    await describeBank(page);
    // Both double presses stand for an impatient user. The counts at the end show that they opened
    // one transaction and sent one withdrawal.
    await page.getByTestId(usdWithdrawIds.submit).dblclick();
    // Of 400 USD, 390.01 arrive, so 9.99 are kept back on the way.
    await expect(page.getByTestId(overlayIds.fact('arrives'))).toContainText('390.01 USD');
    await confirmButton(page).dblclick();
    // A wrong code has to be refused before the withdrawal itself is requested, otherwise the
    // count of that request would be 2 below.
    await typeCodes(page, sandbox, account, '000000');
    await expect(page.getByText('The verification code is wrong.')).toBeVisible();
    // Set after the wrong code and for one time, so that it hits the withdrawal sent with the
    // right codes. The sandbox carries it out and just the answer goes missing, which is why the
    // history then has one row.
    await sandbox.command('faults', { ...WITHDRAW, kind: 'lose', times: 1 });
    await typeCodes(page, sandbox, account);
    // The app can't know whether the money left, so it points to the history instead of sending
    // again.
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('history');
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(moves(page)).toHaveCount(1);
    expect([await callsOf(sandbox, OPEN_TRANSACTION_PATH), await callsOf(sandbox, WITHDRAW.path)]).toEqual([1, 1]);
    // The history shows the part of the reason after the colon, as a sentence with a full stop.
    await sandbox.command('payouts', { account, reason: 'OTHERS:The name differs' });
    await expect(moves(page)).toContainText(['The name differs.']);
    await expect(moves(page)).not.toContainText(['Fee']);
    await shot('dollars-out-refused');
    expect(await sandbox.totals()).toEqual(before);
  });

  test('not as long as a bank could still take them back', async ({ page, sandbox, shot }) => {
    await signInSaver(page, sandbox, '100');
    // The account holds 600 USD now, but the 500 that arrived by payment are on hold. So 300 is
    // refused, with 100 USD named as what can go.
    await sandbox.command('payments', { account, end: 'arrives', amount: '500' });
    await openForm(page, 'ach');
    await page.getByTestId(usdWithdrawIds.amount).fill('300');
    await page.getByTestId(usdWithdrawIds.submit).click();
    await expect(page.getByRole('alert').first()).toContainText('100 USD');
    await shot('dollars-out-held');
    // The refusal comes from the form itself: no transaction was opened for it.
    expect(await callsOf(sandbox, OPEN_TRANSACTION_PATH)).toBe(0);
  });

  test('not before coins are sold, nor while withdrawals are paused, which is told first', async ({
    page,
    sandbox,
    shot,
  }) => {
    // The account gets USDT and no dollars, which signInSaver can't do. It has to exist before it
    // can be restricted.
    await sandbox.command('accounts', { ...SAVER, authenticator: true, balances: { USDT: '494' } });
    await sandbox.command('restrict', { account, reason: 'change_password' });
    await signInWithCode(page, sandbox, SAVER);
    await page.getByTestId(walletIds.action('deposit')).click();
    await page.getByRole('tab', { name: /^Withdraw/ }).click();
    await page.getByTestId(fundingIds.way('ach')).click();
    await expect(page.getByText('Withdrawals are paused')).toBeInViewport();
    await shot('dollars-out-paused');
    // The pause is told first. Closing its notice uncovers the hint that there is nothing to
    // withdraw.
    await page.getByTestId(overlayIds.action(0)).click();
    await expect(page.getByText(`You can withdraw 0 USD. ${SALE}`)).toBeInViewport();
    await shot('dollars-out-only-crypto');
  });

  test('not after a sale of coins that were bought with dollars on hold, which is told before anybody pays for it', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await signInSaver(page, sandbox, '0');
    // The purchase for 100 USD leaves 0.55 of these 100.55. The hold stays at the full payment, so
    // selling the coins again would free nothing.
    await sandbox.command('payments', { account, end: 'arrives', amount: '100.55' });
    await page.getByTestId(navigationIds.tab('BUY_SELL')).click();
    await page.getByTestId(buyIds.quick('100')).click();
    await page.getByTestId(buyIds.submit).click();
    await page.getByTestId(overlayIds.action(1)).last().click();
    await page.getByTestId(buyIds.done).click();
    await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
    await page.getByTestId(walletIds.action('withdraw')).click();
    await page.getByTestId(fundingIds.way('ach')).click();
    await expect(page.getByText(`You can withdraw 0 USD. ${SALE}`)).toBeInViewport();
    await shot('dollars-out-coins-held');
    await page.getByTestId(usdWithdrawIds.deposits).click();
    await expect(moves(page)).toContainText(['100.55 USD']);
    await page.getByTestId(headerIds.back).last().click();
    // With a dollar to withdraw, nobody has to think of a sale.
    await sandbox.command('deposits', { account, balances: { USD: '0.45' } });
    // The form stays open while time passes, so it has to read the balance again. It finds 0.55 +
    // 0.45 = 1 USD, which the hold still covers completely.
    await advance(60_000);
    await expect(page.getByText('You can withdraw 0 USD. Another 1 USD is still on hold.')).toBeInViewport();
    // Checked after the new hint is visible. Earlier, the absence of the old one could just mean
    // that the page wasn't ready.
    await expect(page.getByText(SALE)).toHaveCount(0);
  });

  test("up to the day's limit, which is told before anybody types", async ({ page, sandbox, shot }) => {
    await signInSaver(page, sandbox, '1200000');
    await openForm(page, 'wireOut');
    const limit = page.getByText('You can withdraw 1,000,000 USD more today.');
    await expect(limit).toBeInViewport();
    await shot('dollars-out-day-limit');
    // The sum lies below the balance of 1,200,000 and above the day's 1,000,000, so the alert can
    // be about nothing but the limit.
    await page.getByTestId(usdWithdrawIds.amount).fill('1100000');
    await page.getByTestId(usdWithdrawIds.amount).blur();
    await expect(page.getByRole('alert')).toHaveText('You can withdraw 1,000,000 USD more today.');
    // Hint and alert use the same sentence. A count of 1 shows that the alert replaces the hint
    // and doesn't repeat it.
    await expect(limit).toHaveCount(1);
  });

  test('while coins may not, which is told, if the exchange lets them', async ({ page, sandbox }) => {
    await signInSaver(page, sandbox, '1000');
    const pause = { account, reason: 'change_password' };
    await sandbox.command('restrict', pause);
    await openForm(page, 'wireOut');
    await expect(page.getByText('Withdrawals are paused')).toBeInViewport();
    await page.getByTestId(overlayIds.action(0)).click();
    await page.getByTestId(usdWithdrawIds.amount).fill('400');
    await describeBank(page);
    // Ends before the codes, because the first attempt is refused on confirmation and never gets
    // that far. The form keeps its content, so the second attempt needs no typing.
    const withdraw = async () => {
      await page.getByTestId(usdWithdrawIds.submit).click();
      await confirmButton(page).click();
    };
    await withdraw();
    await expect(page.getByTestId(overlayIds.toast)).toContainText('Try again after');
    // Now the restriction is one on coins, and the same withdrawal of dollars goes through.
    await sandbox.command('restrict', { ...pause, coins: true });
    await withdraw();
    await typeCodes(page, sandbox, account);
    await expect(page.getByTestId(usdWithdrawIds.done)).toBeInViewport();
  });

  test('not over a way that has closed since its form was opened', async ({ page, sandbox }) => {
    await signInSaver(page, sandbox, '1000');
    await openForm(page, 'wireOut');
    await page.getByTestId(usdWithdrawIds.amount).fill('400');
    await describeBank(page);
    // Closed after the form was filled in, so the app has to check the way once more on submit.
    // The question must not appear.
    await sandbox.command('channels', { channel: 'FBO', withdraw: 'MAINTAIN' });
    await page.getByTestId(usdWithdrawIds.submit).click();
    await expect(page.getByText('Withdrawals to banks are under maintenance')).toBeVisible();
    await expect(page.getByTestId(overlayIds.money)).toHaveCount(0);
  });

  test('never asked about on another page, however late the answer is', async ({ page, sandbox }) => {
    await signInSaver(page, sandbox, '1000');
    await openForm(page, 'wireOut');
    await page.getByTestId(usdWithdrawIds.amount).fill('400');
    await describeBank(page);
    // Put in place after the form has loaded and before it is submitted, so the check made on
    // submit is what waits. Calling the returned function lets the answers through.
    const answer = await holdAnswers(page, CHANNELS);
    await page.getByTestId(usdWithdrawIds.submit).click();
    // Going back during the check must not leave the form: the question appears over it, and
    // turning it down shows the form again.
    await page.goBack();
    answer();
    await expect(page.getByTestId(overlayIds.leaves)).toHaveText('400 USD');
    await page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(0)).click();
    await expect(page.getByTestId(usdWithdrawIds.submit)).toBeInViewport();
  });
});
