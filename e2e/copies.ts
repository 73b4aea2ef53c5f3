import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { copyIds } from '@/features/copy-bots/testIds';
import { feedIds } from '@/features/feed/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, type TestSandbox } from './fixtures';

const STOPS = { profit_stop: '99000', loss_stop: '50000' };
export const GRID = {
  days: 2,
  name: 'Evergreen',
  symbol: 'BTC/USDT',
  params: { top: '80000', bottom: '60000', row: 21, ...STOPS },
};

/** How long a stopped grid takes at most to sell what it holds and to end, in milliseconds. */
export const CLOSING = 10_000;

export const openHome = (page: Page) => page.getByTestId(navigationIds.tab('ZORVIK')).click();
export const confirmSheet = (page: Page) =>
  page.getByTestId(overlayIds.sheet).getByTestId(overlayIds.action(1)).click();
export const start = (page: Page) => page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1));
export const confirm = (page: Page) => start(page).click();

/** Enters an amount, and reads what is asked before the copy starts. */
export async function copy(page: Page, amount: string, coin = 'USDT'): Promise<void> {
  await page.getByTestId(copyIds.copy).click();
  await page.getByTestId(copyIds.payWith(coin)).click();
  await page.getByTestId(botIds.amount).fill(amount);
  await confirmSheet(page);
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText(`${Number(amount).toLocaleString('en')} ${coin}`);
}

/** Leaves the page on which a user who has copied a bot is asked to tell about it. */
export async function tellLater(page: Page): Promise<void> {
  await expect(page.getByTestId(feedIds.publish)).toBeInViewport();
  await page.getByTestId(headerIds.back).last().click();
}

/** Signs in, and opens the page of a grid that can be copied. */
export async function openGrid(page: Page, sandbox: TestSandbox, user?: Parameters<typeof signIn>[1]): Promise<string> {
  const { ids } = await sandbox.command('copyBots', { bots: [{ ...GRID, days: 0 }] });
  await signIn(page, user);
  await openHome(page);
  await page.getByTestId(copyIds.card(ids[0])).getByRole('button', { name: 'See details' }).click();
  return ids[0];
}
