/*
 * Follows a wire transfer from the instructions to the money in the wallet. openInstructions
 * prepares a verified user with 10 dollars and stops at the page before the bank details. One test
 * copies the reference there and pays with it in the sandbox, the other spoils the answer that
 * brings the details.
 */
import type { Page } from '@playwright/test';
import { fundingIds, wireIds } from '@/features/usd-funding/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { HOUR } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS } from '@/lib/trade/wireDollars';
import { listIds } from '@/ui/lists/testIds';
import { signIn } from './account';
import { expect, failUntilPressed, type TestSandbox, test, textOf } from './fixtures';

const SENDER = { email: 'sender@zorvik.test', password: 'Sandbox2024' };
/**
 * The request that brings the bank details, which the last test answers with something incomplete.
 */
const DETAILS = servicePath('walletApiHost') + DOLLAR_PATHS.wireBanks;

async function openInstructions(page: Page, sandbox: TestSandbox): Promise<void> {
  await sandbox.command('accounts', { ...SENDER, kycLevel: 2 });
  await sandbox.command('deposits', { account: SENDER.email, balances: { USD: '10' } });
  await signIn(page, SENDER);
  await page.getByTestId(walletIds.action('deposit')).click();
  await page.getByTestId(fundingIds.way('wire')).click();
  await expect(page.getByTestId(wireIds.next)).toBeVisible();
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@wire' }, () => {
    // Without these permissions the test couldn't read back what the page copied.
    test.use({ theme, permissions: ['clipboard-read', 'clipboard-write'] });

    test('the copied reference brings the dollars', async ({ page, sandbox, advance, shot }) => {
      await openInstructions(page, sandbox);
      // Compared again at the end: the totals must be the same although 500 dollars have reached
      // the account in between.
      const before = await sandbox.totals();
      await shot(`wire-instructions-${theme}`);
      await page.getByTestId(wireIds.next).click();
      const line = (name: string) => page.getByTestId(wireIds.line(name)).first();
      await expect(line('bank')).toHaveText('JPMorgan Chase Bank');
      await shot(`wire-details-${theme}`);
      await page.getByTestId(wireIds.copy('reference')).first().click();
      const reference = await textOf(line('reference'));
      // Polled, because the clipboard is written asynchronously and may lag behind the press.
      await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe(reference);

      await page.getByTestId(wireIds.sent).first().click();
      await shot(`wire-sent-${theme}`);
      await page.getByTestId(wireIds.done).click();
      await expect(page.getByTestId(walletIds.coin('USD'))).toContainText('10');
      // Names no account, only the reference, so the dollars find their owner solely through what
      // the page gave to copy.
      expect(await sandbox.command('wire', { reference, amount: '500' })).toEqual({ arrives: true });
      await advance(2 * HOUR);
      // 10 + 500 = 510, once two hours have passed on the clock.
      await expect(page.getByTestId(walletIds.coin('USD'))).toContainText('510');
      expect(await sandbox.totals()).toEqual(before);
    });
  });
}

test('bank details without a reference are not shown, but asked for again', { tag: '@wire' }, async ({
  page,
  sandbox,
}) => {
  await openInstructions(page, sandbox);
  // The answer counts as a success and names a beneficiary and a bank, but no reference. Without
  // one nobody could tell whose money it is.
  const bank = { beneficiary: { name: 'Zorvik' }, beneficiary_bank: { name: 'A Bank', account_number: '1' } };
  // Set before the next page is opened, since opening it asks for the details.
  const pressAgain = await failUntilPressed(page, DETAILS, { json: { code: 0, data: { banks: [bank] } } });
  await page.getByTestId(wireIds.next).click();
  await pressAgain(page.getByTestId(listIds.retry));
  await expect(page.getByTestId(wireIds.line('reference')).first()).toHaveText(/^ZV\d+$/);
});
