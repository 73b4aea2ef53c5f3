import { navigationIds } from '@/core/navigation/testIds';
import { expect, test } from './fixtures';

const TABS = ['ZORVIK', 'MARKET', 'TRADE', 'BUY_SELL', 'ACCOUNT'];

for (const theme of ['light', 'dark'] as const) {
  test.describe(() => {
    test.use({ theme });
    test(`the start view gives way to five tabs, ${theme} @start`, async ({ page, shot }) => {
      await page.goto('/');
      for (const name of TABS) {
        const tab = page.getByTestId(navigationIds.tab(name));
        await tab.click();
        await expect(tab).toHaveAttribute('aria-selected', 'true');
        await expect(page.getByTestId(navigationIds.start)).toHaveCount(0);
        await shot(`tab-${name}-${theme}`);
      }
    });
  });
}
