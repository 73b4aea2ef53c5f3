import type { Page } from '@playwright/test';
import { arbitrageIds as ids } from '@/features/arbitrage/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { HOUR } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { bearer, call } from '../sandbox/testClient';
import { signIn } from './account';
import { openArbitrageForm, setArbitragePrices } from './arbitrages';
import { expect, type TestSandbox, test, textOf } from './fixtures';
import { ANN, cardsOf } from './grids';

const FUNDS = 10_000;
const FUNDING_EVERY = 8 * HOUR;
const confirm = (page: Page) => page.getByTestId(overlayIds.action(1)).last().click();

/**
 * Sets up Ann, who has 10,000 USDT; each funding brings her a thousandth of her contracts. Answers a function that
 * reads her available balance of a coin.
 */
async function startAnn(sandbox: TestSandbox): Promise<(coin: string) => Promise<number>> {
  await sandbox.command('funding', { symbol: 'BTC.SWAP/USDT', rate: '0.001' });
  const { refreshToken } = await sandbox.command('accounts', { ...ANN, balances: { USDT: String(FUNDS) } });
  const balances = `${servicePath('balanceApiHost')}/full_balance/`;
  const tokens = `${servicePath('accountServiceHost')}/account/refresh_access_token`;
  return async (coin) => {
    // Hours pass between two readings, and the token of the first is worth nothing by then.
    const fresh = await call(sandbox, tokens, { body: { refresh_token: refreshToken } });
    const { data } = await call(sandbox, balances, { method: 'GET', headers: bearer(fresh.data.data.token) });
    return Number(data.trade.currencies[coin]?.free ?? 0);
  };
}

async function openOperation(page: Page, type: string): Promise<void> {
  await page.getByTestId(botIds.more).click();
  await page.getByTestId(botIds.operation(type)).click();
}

test('a bot waits for its gap, earns, grows and shrinks, and gives everything back', { tag: '@arbitrage' }, async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  const freeOf = await startAnn(sandbox);
  await setArbitragePrices(sandbox);
  await signIn(page, ANN);
  // The last fees have just been paid: none come between two steps.
  const now = await page.evaluate(() => Date.now());
  await advance(FUNDING_EVERY - (now % FUNDING_EVERY) + HOUR);
  await openArbitrageForm(page, 'BTC');
  await page.getByTestId(ids.invest).fill('3000');
  await page.getByTestId(ids.gapLimit).fill('2');
  await page.getByTestId(createBotIds.submit).click();
  const work = cardsOf(page).getByTestId(botIds.work);
  const settle = async () => {
    await advance(15_000);
    await expect(work).toHaveCount(0);
  };
  await expect(page.getByTestId(ids.limitNow)).toContainText('above 2%');
  await expect(page.getByTestId(ids.gapNow)).toContainText('the bot waits');
  await shot('arbitrage-waits');
  await page.getByTestId(ids.changeGap).click();
  await confirm(page);
  await expect(page.getByTestId(ids.limitNow)).toHaveText('It trades at any gap.');
  await settle();

  await advance(2 * FUNDING_EVERY);
  await expect(page.getByTestId(botIds.totalProfit)).toHaveText(/^\+4\.0\d+ \(/);
  await shot('arbitrage-earns');

  await openOperation(page, 'addPosition');
  await page.getByTestId(botIds.amount).fill('1500');
  await confirm(page);
  await expect(work).toContainText('Adding investment');
  // Adding can take days: the card's buttons stay free meanwhile.
  for (const button of [botIds.stop, botIds.detail]) await page.getByTestId(button).click({ trial: true });
  await shot('arbitrage-adds');
  await settle();
  await expect(page.getByTestId(ids.invested)).toHaveText('4,500');
  expect(await freeOf('USDT')).toBe(FUNDS - 4500);

  await openOperation(page, 'reducePosition');
  await page.getByTestId(botIds.amount).fill('0.01');
  await confirm(page);
  await expect(work).toContainText('Taking out investment');
  await settle();
  const invested = Number((await textOf(page.getByTestId(ids.invested))).replace(',', ''));
  expect(await freeOf('USDT')).toBeCloseTo(FUNDS - invested, 1);

  // The bot's contracts need all the margin that they have: the fees can go once there is more.
  await openOperation(page, 'margin');
  const liquidation = page.getByTestId(ids.liquidation);
  await expect(liquidation).toContainText('USDT');
  const before = await textOf(liquidation);
  await page.getByTestId(botIds.amount).fill('50');
  await expect(liquidation).not.toHaveText(before);
  await page.getByTestId(createBotIds.submit).click();
  await expect(page.getByTestId(overlayIds.toast)).toContainText('Margin changed');
  await page.getByTestId(headerIds.back).last().click();
  await expect(page.getByTestId(ids.margin)).toHaveCount(0);

  await openOperation(page, 'release');
  await expect(page.getByTestId(botIds.amount)).toHaveValue('4');
  await confirm(page);
  await advance(3000);
  await page.getByTestId(botIds.releasedClose).click();
  expect(await freeOf('USDT')).toBeCloseTo(FUNDS - invested - 50 + 4, 1);

  await page.getByTestId(botIds.stop).click();
  const said = await textOf(page.getByText(/^You get back about/));
  const free = await freeOf('USDT');
  await confirm(page);
  await expect(work).toContainText('Closing the position');
  await advance(15_000);
  await expect(cardsOf(page)).toHaveCount(0);
  // The sheet counts with the last price, and buyers pay a little less.
  const came = (await freeOf('USDT')) - free;
  expect(came / Number(said.replace(/[^\d.]/g, ''))).toBeCloseTo(1, 3);
  await page.getByTestId(botIds.history).click();
  await shot('arbitrage-closed');
  // The card must tell what the account has got, to the last digit that it shows. This is counted in the ledger's
  // smallest unit, and cut like all figures of a card.
  const units = Math.round(((await freeOf('USDT')) - FUNDS + 60_000 * (await freeOf('BTC'))) * 1e8);
  const places = Math.abs(units) >= 1e8 ? 2 : 4;
  const cut = Math.trunc(units / 10 ** (8 - places)) / 10 ** places;
  await expect(page.getByTestId(ids.total)).toContainText(`${cut.toFixed(places)} (`);
});
