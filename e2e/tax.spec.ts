/*
 * Walks the tax report in a browser, from the support list through the two figures to the mail
 * that sends it. The tests share one seller, whose account and figures are put into the sandbox
 * before the sign-in. The dialogs depend on the age of the account and on what has been shown
 * before, which is why the visits follow each other in a fixed order.
 */
import type { Page } from '@playwright/test';
import { settingsIds } from '@/features/settings/testIds';
import { supportIds } from '@/features/support/testIds';
import { taxIds } from '@/features/tax/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';

const SELLER = { email: 'seller@zorvik.test', password: 'Sandbox2024' };
const SEND = '/wallet-api/v1/send_tax_report/';

/**
 * The account is made before figures are tied to its email, and both before the sign-in. With the
 * default of 5000 days the page opens without a dialog; an age of 0 brings the one for new users.
 */
async function openTaxes(page: Page, sandbox: TestSandbox, figures: object, ageDays = 5000): Promise<void> {
  await sandbox.command('accounts', { ...SELLER, ageDays });
  await sandbox.command('taxes', { account: SELLER.email, ...figures });
  await signIn(page, SELLER);
  await page.getByTestId(walletIds.settings).click();
  await page.getByTestId(settingsIds.entry('support')).click();
  await page.getByTestId(supportIds.entry('taxReport')).click();
}

/**
 * More than one header may be in the document, so the last is taken: a click on several matches
 * fails.
 */
const back = (page: Page) => page.getByTestId(headerIds.back).last().click();
const dialog = (page: Page) => page.getByTestId(overlayIds.dialog);

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@tax' }, () => {
    test.use({ theme });

    test('both figures, and the report by email', async ({ page, sandbox, shot }) => {
      await openTaxes(page, sandbox, { hifo: '-12.5', fifo: '1203.456' });
      await expect(page.getByText('Two ways to count')).toBeVisible();
      await shot(`tax-${theme}`);
      await page.getByTestId(taxIds.open).click();
      // Figures come as plain strings and are shown with two decimals: 1203.456 is rounded to
      // $1,203.46, and the minus stands before the dollar sign.
      await expect(page.getByTestId(taxIds.method('hifo'))).toContainText('-$12.50');
      await expect(page.getByTestId(taxIds.method('fifo'))).toContainText('$1,203.46');
      await expect(page.getByTestId(taxIds.email)).toHaveText(SELLER.email);
      await shot(`tax-report-${theme}`);
      await page.getByTestId(taxIds.method('fifo')).click();
      await page.getByTestId(taxIds.send).click();
      await expect(dialog(page)).toContainText(`We sent it to ${SELLER.email}`);
      await shot(`tax-sent-${theme}`);
      await page.getByTestId(overlayIds.action(0)).click();
      await expect(dialog(page)).toHaveCount(0);
      await back(page);
      await expect(page.getByTestId(taxIds.send)).toHaveCount(0);
      // A user who leaves is asked once for a review.
      await back(page);
      await page.getByTestId(overlayIds.action(0)).click();
      await page.getByTestId(supportIds.entry('taxReport')).click();
      // This second way back meets no dialog, so the list has to come into view without another
      // answer.
      await back(page);
      await expect(page.getByTestId(supportIds.entry('taxReport'))).toBeInViewport();
    });
  });
}

test('a report whose answer is lost is mailed once, and nobody is told that it failed @tax', async ({
  page,
  sandbox,
  expectError,
}) => {
  expectError(/ERR_|Failed to load/);
  await openTaxes(page, sandbox, { hifo: '1', fifo: '2' });
  await page.getByTestId(taxIds.open).click();
  // Set just before the press, and for one request only: a repeated one would get through and make
  // the count 2.
  await sandbox.command('faults', { method: 'GET', path: SEND, kind: 'lose', times: 1 });
  await page.getByTestId(taxIds.send).click();
  await expect(dialog(page)).toContainText('Check your inbox before you send it again.');
  expect(await callsOf(sandbox, SEND)).toBe(1);
});

test('a year without data has no report to send @tax', async ({ page, sandbox }) => {
  await openTaxes(page, sandbox, { none: true });
  await page.getByTestId(taxIds.open).click();
  await expect(page.getByTestId(taxIds.method('hifo'))).toContainText('$0');
  await expect(page.getByTestId(taxIds.send)).toHaveText('Nothing to report for 2026');
  await expect(page.getByTestId(taxIds.send)).toBeDisabled();
});

test('new users are told of the report, once @tax', async ({ page, sandbox }) => {
  await openTaxes(page, sandbox, { hifo: '1', fifo: '2' }, 0);
  await expect(dialog(page)).toContainText('earned or lost by selling in 2026');
  await expect(dialog(page).getByText('Write a review')).toBeVisible();
  await page.getByTestId(overlayIds.action(0)).click();
  await back(page);
  await page.getByTestId(supportIds.entry('taxReport')).click();
  await expect(page.getByTestId(taxIds.open)).toBeVisible();
  // Counted after the page is drawn, as a count of zero would also hold on a page that is still
  // empty.
  await expect(dialog(page)).toHaveCount(0);
});
