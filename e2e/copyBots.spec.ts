import { navigationIds } from '@/core/navigation/testIds';
import { copyIds } from '@/features/copy-bots/testIds';
import { signIn } from './account';
import { expect, test } from './fixtures';

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@copy-bot' }, () => {
    test.use({ theme });

    test('HOME shows bots to copy, and those that earned most', async ({ page, sandbox, shot }) => {
      const { ids } = await sandbox.command('copyBots');
      await page.goto('/');
      const card = page.getByTestId(copyIds.card(ids[5]));
      await expect(card).toContainText('Running for 30 days');
      await card.scrollIntoViewIfNeeded();
      await shot(`copy-home-${theme}`);
      await page.getByTestId(copyIds.tab('rank')).click();
      await page.getByTestId(copyIds.rank(ids[0])).scrollIntoViewIfNeeded();
      await shot(`copy-ranking-${theme}`);
      await signIn(page);
      await page.getByTestId(navigationIds.tab('ZORVIK')).click();
      await shot(`copy-home-user-${theme}`);
    });
  });
}
