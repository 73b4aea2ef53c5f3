/*
 * Drives the transfer history in a browser: sandbox commands create dollar movements or a refusal,
 * and the rows are then read by their test ids. Both tests use one ready account and reach the
 * list through the wallet's deposit action. The first builds up movements, then filters them and
 * goes over to rewards and crypto, so its later steps rely on rows and filters left by the earlier
 * ones. The second takes a returned payment from an attached file through a refused sending to an
 * accepted one.
 */
import type { Page } from '@playwright/test';
import { historyIds } from '@/features/transfers/testIds';
import { fundingIds } from '@/features/usd-funding/testIds';
import { usdHistoryIds } from '@/features/usd-history/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS } from '@/lib/trade/wireDollars';
import { headerIds } from '@/ui/headers/testIds';
import { listIds } from '@/ui/lists/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { attachDocument } from './confirmations';
import { expect, failUntilPressed, test } from './fixtures';

const account = READY_ACCOUNT.email;
const PAYMENTS = servicePath('walletApiHost') + DOLLAR_PATHS.payments;

/**
 * Matches by the start of the id and keeps the page's order. A list given to toContainText then
 * checks the number of rows and their order as well as their text.
 */
const moves = (page: Page) => page.getByTestId(/^usdHistory\.move\./);

async function openHistory(page: Page): Promise<void> {
  await page.getByTestId(walletIds.action('deposit')).click();
  await page.getByTestId(fundingIds.history).click();
}

async function choose(page: Page, filter: string, option: string): Promise<void> {
  await page.getByTestId(filter).click();
  // Without exact, the name would also match as a part of a longer one, and two options could fit.
  await page.getByRole('radio', { name: option, exact: true }).click();
}

test.describe('the history', { tag: '@history' }, () => {
  test('follows dollars by itself, one way and state at a time, and says what it could not read', async ({
    page,
    sandbox,
    shot,
  }) => {
    await sandbox.command('payments', { account, end: 'arrives', amount: '500' });
    await sandbox.command('wire', { account, amount: '70' });
    await sandbox.command('rewards', { account, coin: 'USDT', amount: '5' });
    await signIn(page);
    // Has to be in place before the history opens, so that its first read of the payments already
    // fails.
    const pressAgain = await failUntilPressed(page, PAYMENTS, { json: { code: -7, message: 'Not now' } });
    await openHistory(page);
    // The payment by wire shows, although another list couldn't be read.
    await expect(moves(page)).toContainText(['+70 USD']);
    await expect(page.getByTestId(usdHistoryIds.missing)).toContainText(': One-time bank payment.');
    await shot('history-missing');
    await pressAgain(page.getByTestId(usdHistoryIds.missing));
    // Newest first: the wire of 70 was made after the payment of 500, and the 250 that bounces
    // below goes on top of both.
    await expect(moves(page)).toContainText(['+70 USD', '+500 USD']);
    await expect(page.getByTestId(usdHistoryIds.missing)).toHaveCount(0);
    await sandbox.command('payments', { account, end: 'bounces', amount: '250' });
    await expect(moves(page)).toContainText(['250 USD', '+70 USD', '+500 USD']);
    await shot('history-dollars');
    await choose(page, usdHistoryIds.status, 'Failed');
    await expect(moves(page)).toContainText(['250 USD']);
    // The status still stands at Failed, so both filters apply: the failed 250 didn't come by this
    // channel, and no row is left.
    await choose(page, usdHistoryIds.channel, 'Saved bank account');
    await expect(page.getByTestId(listIds.empty).filter({ visible: true })).toBeInViewport();
    await expect(moves(page)).toHaveCount(0);
    await shot('history-none-like-this');

    const ways = page.getByText('Tell us about it');
    await expect(ways).toBeInViewport();

    await page.getByText('Rewards', { exact: true }).click();
    await expect(page.getByTestId(historyIds.record)).toContainText('5 USDT');
    await shot('history-rewards');

    // Until the help centre's answers are there, the button opens its form for all questions.
    const answers = page.waitForResponse(/support_FAQ/);
    await page.getByText('Crypto', { exact: true }).click();
    await (await answers).finished();
    // The wait starts before the click that opens the popup, as one that opens at once would be
    // missed otherwise.
    const help = page.waitForEvent('popup');
    await expect(ways).toHaveCount(2);
    await ways.last().click();
    expect((await help).url()).toContain('/en/help/missing-coins');
    await page.getByTestId(historyIds.tab('withdraw')).click();
    await expect(page.getByRole('tab', { name: 'Crypto', selected: true }).last()).toBeInViewport();
  });

  test('takes a proof of a payment that its bank took back, once there is a file', async ({ page, sandbox, shot }) => {
    await sandbox.command('payments', { account, end: 'bounces', amount: '250' });
    await signIn(page);
    await openHistory(page);
    await expect(moves(page)).toContainText(['Your bank returned the payment.']);
    const send = page.getByTestId(usdHistoryIds.sendProof);
    await expect(send).toBeDisabled();
    await attachDocument(page);
    await expect(send).toBeEnabled();
    await shot('proof-ready');
    const path = servicePath('walletApiHost') + DOLLAR_PATHS.proof;
    // Refuses a single time: the first press meets the error, and the second goes through with the
    // file that is still attached.
    await sandbox.command('faults', { method: 'POST', path, kind: 'refuse', code: -7, times: 1 });
    await send.click();
    await expect(page.getByText("We couldn't send your proof.")).toBeVisible();
    await send.click();
    await expect(send).toHaveCount(0);
    await expect(moves(page)).toContainText(['We have your proof of payment.']);
    await page.getByTestId(headerIds.back).click();
    await openHistory(page);
    await expect(moves(page)).toContainText(['We have your proof of payment.']);
  });
});
