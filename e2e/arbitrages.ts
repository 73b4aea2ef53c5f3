import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { arbitrageIds as ids } from '@/features/arbitrage/testIds';
import { marketIds } from '@/features/markets/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, type TestSandbox } from './fixtures';

/** Sets prices at which the contracts bring half a percent, or a tenth, more than their coins cost. */
export async function setArbitragePrices(sandbox: TestSandbox): Promise<void> {
  for (const [symbol, price] of Object.entries({
    'BTC/USDT': '60000',
    'BTC.SWAP/USDT': '60300',
    'ETH/USDC': '3000',
    'ETH.CMSWAP/USD': '3003',
  })) {
    await sandbox.command('prices', { symbol, price });
  }
}

/** Leads from the ranking of funding rates to the form of a coin. */
export async function openArbitrageForm(page: Page, coin: string): Promise<void> {
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByTestId(marketIds.tab('rank')).click();
  await page.getByText('Funding', { exact: true }).first().click();
  await page.getByTestId(ids.funding(coin)).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(page.getByTestId(ids.invest)).toBeVisible();
}

export async function signInToForm(page: Page, sandbox: TestSandbox, coin: string): Promise<void> {
  await setArbitragePrices(sandbox);
  await signIn(page);
  await openArbitrageForm(page, coin);
}
