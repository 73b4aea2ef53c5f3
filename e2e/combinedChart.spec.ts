/*
 * Follows a chart of one coin priced in another through its life: made from the tools of the
 * market page, drawn as a line and as candles, found again in the user's list and deleted. The
 * sandbox is given prices on two days first, so that the price and its change over a day are known
 * exactly.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { chartIds, combinedIds as ids } from '@/features/charts/testIds';
import { marketIds } from '@/features/markets/testIds';
import { rebalanceIds } from '@/features/rebalance/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { expect, test } from './fixtures';

const openTools = async (page: Page) => {
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByTestId(marketIds.tab('tools')).click();
};

test('a chart of one coin in another is made, found again and deleted', { tag: '@combined-chart' }, async ({
  page,
  sandbox,
  shot,
}) => {
  const day = 86_400_000;
  const hold = (coin: string, price: string) => sandbox.command('prices', { symbol: `${coin}/USDT`, price });
  await hold('ETH', '2000');
  await hold('SOL', '100');
  // The first prices must be set before the clock moves on, as the change is measured against
  // them: 2,000 / 100 = 20 then, 22 now.
  await sandbox.command('clock', { advanceMs: day });
  await hold('ETH', '2200');
  await openTools(page);
  await shot('combined-tools');
  await page.getByTestId(ids.create).click();
  await page.getByTestId(ids.submit).click();
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Choose two coins first.');
  // The order matters: place 0 is the coin that is priced, place 1 the one it is priced in.
  // Swapped, the price would be 100 / 2,200.
  for (const [place, coin] of ['ETH', 'SOL'].entries()) {
    await page.getByTestId(ids.coin(place)).click();
    await page.getByTestId(rebalanceIds.choice(coin)).click();
  }
  await shot('combined-sheet');
  await page.getByTestId(ids.submit).click();

  // 2,200 / 100, and 10 % more than a day before.
  await expect(page.getByTestId(ids.price)).toHaveText('22.0000');
  await expect(page.getByTestId(ids.change)).toHaveText('+10.00%');
  await expect(page.getByTestId(chartIds.loading)).toHaveCount(0);
  await expect(page.getByTestId(ids.submit)).toHaveCount(0);
  await shot('combined-chart-line');
  await page.getByTestId(ids.settings).click();
  await page.getByText('Candles').click();
  await page.keyboard.press('Escape');
  await expect(page.getByTestId(chartIds.loading)).toHaveCount(0);
  await shot('combined-chart');

  // Loads the app anew, so the chart is found in the list only if it was stored.
  await openTools(page);
  await page.getByTestId(ids.mine).click();
  await shot('combined-mine');
  await page.getByTestId(ids.row('ETH/SOL')).click();
  await expect(page.getByTestId(ids.price)).toHaveText('22.0000');
  await page.getByTestId(headerIds.back).last().click();
  await page.getByTestId(ids.remove('ETH/SOL')).click();
  await expect(page.getByText('You have no charts of two coins yet.')).toBeVisible();
  // The sheet for a new chart opens on this page.
  await page.getByTestId(ids.create).last().click();
  await expect(page.getByTestId(ids.submit)).toBeVisible();
});
