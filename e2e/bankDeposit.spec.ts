import type { Page } from '@playwright/test';
import { bankPaymentIds } from '@/features/bank-payments/testIds';
import { fundingIds } from '@/features/usd-funding/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { bankPaymentWindowIds } from '@/platform/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, test } from './fixtures';

const way = (page: Page, name: string) => page.getByTestId(fundingIds.way(name));

async function openWays(page: Page): Promise<void> {
  await page.getByTestId(walletIds.action('deposit')).click();
  await expect(way(page, 'bank')).toBeInViewport();
}

/** From the account tab to the amount. */
async function typeAmount(page: Page, keys: string): Promise<void> {
  await openWays(page);
  await way(page, 'bank').click();
  await page.getByTestId(overlayIds.action(1)).click();
  for (const key of keys) await page.getByTestId(bankPaymentIds.key(key)).click();
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@bank-deposit' }, () => {
    test.use({ theme });

    test('every way for dollars, and the one that the bank pays', async ({ page, sandbox, shot }) => {
      await sandbox.command('channels', { channel: 'CHECKOUT-CARD', deposit: 'MAINTAIN' });
      await sandbox.command('channels', { channel: 'CIRCLE-CARD', deposit: 'MAINTAIN' });
      await signIn(page);
      await openWays(page);
      await shot(`dollars-deposit-${theme}`);
      await expect(way(page, 'card')).toBeDisabled();
      await page.getByRole('tab', { name: 'Withdraw' }).click();
      await expect(way(page, 'ach')).toBeInViewport();
      await shot(`dollars-withdraw-${theme}`);
      await page.keyboard.press('Escape');

      await typeAmount(page, '25.');
      await shot(`bank-deposit-amount-${theme}`);
      await page.getByTestId(bankPaymentIds.deposit).click();
      await page.getByTestId(bankPaymentWindowIds.pay).click();
      await expect(page.getByTestId(overlayIds.leaves)).toHaveText('25 USD');
      await shot(`bank-deposit-authorize-${theme}`);
    });
  });
}
