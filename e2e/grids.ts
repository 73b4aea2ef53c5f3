import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { bearer, call } from '../sandbox/testClient';
import { signIn } from './account';
import { expect, type TestSandbox } from './fixtures';

export const ANN = { email: 'ann@zorvik.test', password: 'abcdefg1' };
export const GRIDS = `${servicePath('tradeServiceHost')}/orders/grid_v4`;
/** A grid of ten steps of 1,200 USD, around the price. */
const GRID = { base: 'BTC', quote: 'USD', bottom: '54000', top: '66000', row: 11, grid_type: 'arithmetic' };
export const SAVINGS = 10_000;

export const setPrice = (sandbox: TestSandbox, price: number) =>
  sandbox.command('prices', { symbol: 'BTC/USD', price: String(price) });

/** Function that reads how much of a coin a user has outside of bots. */
export const balancesOf =
  (sandbox: TestSandbox, accessToken: string) =>
  async (coin: string): Promise<number> => {
    const options = { method: 'GET', headers: bearer(accessToken) };
    const { data } = await call(sandbox, `${servicePath('balanceApiHost')}/full_balance/`, options);
    return Number(data.asset_exclude_bot.currencies[coin]?.total ?? 0);
  };

/** Sets up Ann, who has 10,000 USD and a grid that works with half of them. */
export async function startGrid(sandbox: TestSandbox, more: object = {}) {
  await setPrice(sandbox, 60_000);
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USD: String(SAVINGS) } });
  const headers = bearer(accessToken);
  const body = { ...GRID, earn_coin: 'USD', quote_total_investment: '5000', ...more };
  const { data } = await call(sandbox, `${GRIDS}/`, { body, headers });
  const id: string = data.qv_order_id;
  return { id, balanceOf: balancesOf(sandbox, accessToken) };
}

export const cardOf = (page: Page, id: string) => page.getByTestId(botIds.card(id));
/** Cards of all bots that are listed. */
export const cardsOf = (page: Page) => page.getByTestId(/^bot-card-(?!mode)/);
export const openBots = (page: Page) => page.getByTestId(navigationIds.tab('TRADE')).click();

/** Signs Ann in, and opens the list with her grid at work. */
export async function openRunning(page: Page, id: string): Promise<void> {
  await signIn(page, ANN);
  await openBots(page);
  // Before its buttons are there, a card doesn't tell what the bot is at.
  await expect(cardOf(page, id).getByTestId(botIds.more)).toBeVisible();
  await expect(cardOf(page, id).getByTestId(botIds.work)).toHaveCount(0);
}

export async function openOperation(page: Page, id: string, type: string): Promise<void> {
  await cardOf(page, id).getByTestId(botIds.more).click();
  await page.getByTestId(botIds.operation(type)).click();
}
