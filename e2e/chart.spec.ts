import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { chartIds } from '@/features/charts/testIds';
import { marketIds } from '@/features/markets/testIds';
import { expect, test } from './fixtures';

const BTC = 'BTC/USD';

async function openMarket(page: Page, symbol = BTC): Promise<void> {
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByTestId(marketIds.row(symbol)).first().click();
  await expectDrawn(page);
}

async function expectDrawn(page: Page): Promise<void> {
  await expect(page.getByTestId(chartIds.chart).locator('canvas').first()).toBeVisible();
  await expect(page.getByTestId(chartIds.loading)).toHaveCount(0);
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@chart' }, () => {
    test.use({ theme });

    test('a market shows its price, chart, order book, trades and depth', async ({ page, shot }) => {
      await openMarket(page);
      await expect(page.getByTestId(chartIds.price)).toHaveText(/^\d/);
      await expect(page.getByTestId(chartIds.bid)).toHaveCount(10);
      await shot(`chart-${theme}`);
      await page.getByRole('tab', { name: 'Trades' }).click();
      await expect(page.getByTestId(chartIds.trade)).toHaveCount(10);
      await page.getByRole('tab', { name: 'Depth' }).click();
      await expect(page.getByTestId(chartIds.spread)).toHaveText(/^\d\.\d\d%$/);
      await page.getByTestId(chartIds.depth).scrollIntoViewIfNeeded();
      await shot(`chart-depth-${theme}`);
    });
  });
}

test('the page goes on with another market of the coin @chart', async ({ page, sandbox }) => {
  await openMarket(page);
  await page.getByTestId(chartIds.pair).click();
  await page.getByTestId(chartIds.related('BTC/USDT')).click();
  await expect(page.getByTestId(chartIds.pair)).toHaveText('BTC/USDT');
  await expectDrawn(page);
  await sandbox.command('prices', { symbol: 'BTC/USDT', price: '12345.67' });
  await expect(page.getByTestId(chartIds.price)).toHaveText(/^12,3/);
});
