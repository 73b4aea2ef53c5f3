import type { Page } from '@playwright/test';
import { addressIds } from '@/features/address-book/testIds';
import { historyIds, transferIds } from '@/features/transfers/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { coinIds } from '@/ui/coins/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signInWithCode } from './account';
import { typeCodes } from './confirmations';
import { expect, type TestSandbox, test } from './fixtures';

const ANN = { email: 'ann@zorvik.test', password: 'Sunflower7' };
const HOME = `T${'a1'.repeat(16)}b`;

/** The pages below keep their fields. */
const onTop = (page: Page, id: string) => page.getByTestId(id).filter({ visible: true });

async function openBook(page: Page, sandbox: TestSandbox): Promise<void> {
  await sandbox.command('accounts', { ...ANN, authenticator: true, balances: { USDT: '5000', XRP: '300' } });
  await signInWithCode(page, sandbox, ANN);
  await page.getByTestId(walletIds.action('send')).click();
  await page.getByTestId(transferIds.send).click();
  await page.getByTestId(transferIds.addressBook).click();
}

async function fillAddress(page: Page, address: string, name: string): Promise<void> {
  await page.getByTestId(addressIds.add).click();
  await onTop(page, coinIds.address).fill(address);
  await page.getByTestId(addressIds.name).fill(name);
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@address-book' }, () => {
    test.use({ theme });

    test('an address is saved, and coins are sent to it', async ({ page, sandbox, shot }) => {
      await openBook(page, sandbox);
      await expect(page.getByText("You haven't saved an address yet")).toBeVisible();
      await shot(`address-book-empty-${theme}`);
      await fillAddress(page, HOME, 'My wallet');
      await shot(`address-add-${theme}`);
      await page.getByTestId(addressIds.save).click();
      await page.getByTestId(addressIds.saved('My wallet')).click();
      await shot(`address-settings-${theme}`);
      await page.getByTestId(addressIds.action('withdraw')).click();

      await expect(onTop(page, coinIds.address)).toHaveValue(HOME);
      await onTop(page, transferIds.amount).fill('100');
      await onTop(page, transferIds.submit).click();
      await expect(page.getByTestId(overlayIds.fact('address'))).toContainText(HOME);
      await page.getByTestId(overlayIds.action(1)).click();
      await typeCodes(page, sandbox, ANN.email);
      await page.getByTestId(transferIds.followWithdrawal).click();
      await expect(page.getByTestId(historyIds.record)).toContainText(HOME);
    });
  });
}
