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

/** Enters an amount, and reads what is asked before the copy starts. */
async function copy(page: Page, amount: string, coin = 'USDT'): Promise<void> {
  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(copyIds.payWith(coin)).click();
  await page.getByTestId(botIds.amount).fill(amount);
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText(`${Number(amount).toLocaleString('en')} ${coin}`);
}

const confirmSheet = (page: Page) => page.getByTestId(overlayIds.sheet).getByTestId(overlayIds.action(1)).click();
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

test('a grid is copied twice, once for ETH, and each copy lives by itself when the original has ended', {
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
  const invested = (amount: RegExp) => cards.getByTestId(botIds.invested).filter({ hasText: amount });
  await expect(cards).toHaveCount(1);

  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(copyIds.payWith('ETH')).click();
  await page.getByTestId(botIds.amount).fill('0.2');
  await expect(page.getByTestId(copyIds.brings)).toContainText(/buys about [\d.,]+ USDT/);
  await shot('copy-pay-eth');
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText('0.2 ETH');
  await expect(page.getByTestId(overlayIds.fact('share'))).toBeInViewport();
  await shot('copy-confirm-eth');
  await start(page).click();
  await expect(cards).toHaveCount(2);
  await shot('copy-own-two');

  await page.getByTestId(copyIds.add).click();
  await page.getByTestId(overlayIds.sheet).getByRole('button', { name: /1,000/ }).click();
  await page.getByTestId(botIds.amount).fill('250');
  await shot('copy-add');
  await confirmSheet(page);
  await expect(invested(/1,250/)).toHaveCount(1);
  await expect(cards).toHaveCount(2);

  await sandbox.command('endBot', { bot: ids[0], note: 'The price left the range' });
  await expect(page.getByTestId(copyIds.ended).last()).toContainText('The price left the range', { timeout: 40_000 });
  await page.getByTestId(copyIds.stopToo).last().click();
  await page.getByTestId(overlayIds.sheet).getByRole('button', { name: /1,250/ }).click();
  await shot('copy-close');
  await confirmSheet(page);
  await expect(cards).toHaveCount(1);
  await expect(invested(/1,250/)).toHaveCount(0);
  expect(await totals(sandbox)).toBe(before);
});
