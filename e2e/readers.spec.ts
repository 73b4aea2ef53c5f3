import type { Page } from '@playwright/test';
import { transferIds } from '@/features/transfers/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { coinIds } from '@/ui/coins/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signInWithCode } from './account';
import { typeCodes } from './confirmations';
import { expect, test } from './fixtures';

const SENDER = { email: 'sender@zorvik.test', password: 'Sandbox2024' };

/** What the keyboard is on, and a screen reader has just read. */
const told = (page: Page) => page.locator(':focus');

test.describe('without a mouse, or with a screen reader', { tag: '@readers' }, () => {
  test('a new page and the end of a payment are told, and the way back leads to what was pressed', async ({
    page,
    sandbox,
  }) => {
    await sandbox.command('accounts', { ...SENDER, authenticator: true, balances: { USDT: '500' } });
    await signInWithCode(page, sandbox, SENDER);
    const coin = page.getByTestId(walletIds.coin('USDT'));
    await coin.press('Enter');
    await page.getByTestId(walletIds.coinAction('send')).press('Enter');
    await expect(told(page)).toHaveRole('heading');
    await page.getByTestId(coinIds.address).fill(`T${'a1'.repeat(16)}b`);
    await page.getByTestId(transferIds.amount).fill('50');
    await page.getByTestId(transferIds.submit).press('Enter');
    await page.getByTestId(overlayIds.action(1)).press('Enter');
    await typeCodes(page, sandbox, SENDER.email);
    await expect(told(page)).toHaveText(/is on its way/);
    await page.getByTestId(headerIds.back).last().press('Enter');
    await expect(page.getByTestId(transferIds.submit)).toBeFocused();
    await page.getByTestId(headerIds.back).press('Enter');
    await expect(coin).toBeFocused();
  });
});
