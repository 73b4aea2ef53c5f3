import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { copyIds } from '@/features/copy-bots/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';

const GRID = { days: 2, name: 'Evergreen', symbol: 'BTC/USDT', params: { top: '80000', bottom: '60000', row: 21 } };

const openHome = (page: Page) => page.getByTestId(navigationIds.tab('ZORVIK')).click();
const totals = async ({ url }: TestSandbox) => (await fetch(`${url}/sandbox/totals`)).text();

async function copy(page: Page, amount: string): Promise<void> {
  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(botIds.amount).fill(amount);
  await page.getByTestId(overlayIds.sheet).getByTestId(overlayIds.action(1)).click();
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText(`${Number(amount).toLocaleString('en')} USDT`);
}

const start = (page: Page) => page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1));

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
      await page.getByTestId(copyIds.rank(ids[5])).click();
      await expect(page.getByTestId(copyIds.settings)).toContainText('Price range');
      await shot(`copy-bot-${theme}`);
      await page.getByTestId(copyIds.days).scrollIntoViewIfNeeded();
      await expect(page.getByTestId(copyIds.day).first()).toContainText('USDT');
      await shot(`copy-bot-days-${theme}`);
    });
  });
}

test('a grid is copied twice; its original ends, one copy is closed, and the other runs on', {
  tag: '@copy-bot',
}, async ({ page, sandbox, shot }) => {
  const { ids } = await sandbox.command('copyBots', { bots: [GRID] });
  await signIn(page);
  const before = await totals(sandbox);
  await openHome(page);
  await page.getByTestId(copyIds.card(ids[0])).getByRole('button', { name: 'See details' }).click();
  await copy(page, '1000');
  await shot('copy-confirm');
  await start(page).dblclick();
  const cards = page.getByTestId(/^bot-card-/);
  await expect(cards).toHaveCount(1);
  await shot('copy-own');
  await copy(page, '500');
  await start(page).click();
  await expect(cards).toHaveCount(2);
  await expect(page.getByTestId(copyIds.summary)).toContainText('1,500');
  await shot('copy-own-two');

  await sandbox.command('endBot', { bot: ids[0], note: 'The price left the range' });
  await expect(page.getByTestId(copyIds.ended).last()).toContainText('The price left the range', { timeout: 40_000 });
  await page.getByTestId(copyIds.stopToo).last().click();
  await page.getByTestId(overlayIds.sheet).getByRole('button', { name: /500/ }).last().click();
  await shot('copy-close');
  expect(await totals(sandbox)).toBe(before);
});
