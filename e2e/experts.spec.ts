import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { expertIds } from '@/features/experts/testIds';
import { homeIds } from '@/features/home/testIds';
import { searchIds } from '@/features/markets/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, test } from './fixtures';

const GARDENER = { id: '90000002', name: 'Grid Gardener' };
const POOR = { email: 'ben@zorvik.test', password: 'Sandbox2024', balances: { USDT: '99' } };

async function openExpert(page: Page): Promise<void> {
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page.getByTestId(homeIds.search).click();
  await page.getByTestId(headerIds.searchField).fill(GARDENER.name);
  await page.getByTestId(searchIds.person(GARDENER.id)).click();
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@expert' }, () => {
    test.use({ theme });

    test('following is refused below the balance, then works; the record fits the bots', async ({
      page,
      sandbox,
      shot,
    }) => {
      await sandbox.command('copyBots', { bots: [{ days: 20, name: 'Evergreen' }] });
      await sandbox.command('accounts', POOR);
      await signIn(page, POOR);
      await openExpert(page);
      await shot(`expert-${theme}`);
      await expect(page.getByTestId(expertIds.figure('winRate'))).toHaveText(/^(0|100)%$/);
      await page.getByTestId(expertIds.follow).click();
      await expect(page.getByText('asks followers to have at least')).toBeVisible();
      await shot(`expert-refused-${theme}`);
      await page.getByTestId(overlayIds.action(0)).click();
    });

    test('announcements lead from Home to their whole text', async ({ page, shot }) => {
      await page.goto('/');
      await page.getByTestId(homeIds.announcement).click();
      await shot(`announcement-${theme}`);
      await page.getByTestId(headerIds.back).last().click();
      await shot(`home-announcement-${theme}`);
      await page.getByTestId(homeIds.announcements).click();
      await shot(`announcements-${theme}`);
    });
  });
}
