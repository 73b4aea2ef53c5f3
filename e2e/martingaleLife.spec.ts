/*
 * Follows bots through their lives on their own page while the test moves the market price.
 * `openBot` creates a bot through the server's interface instead of the form, then opens it from
 * the list. After that a price change or an operation sets off orders, and `expectLadder` together
 * with the round's number tells whether the right ones were filled. The steps of a test build on
 * each other: prices, rounds and amounts carry over from one to the next.
 */
import type { Page } from '@playwright/test';
import { botIds } from '@/features/bots/testIds';
import { martingaleDetailIds as ids } from '@/features/martingale/detail/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { bearer, call } from '../sandbox/testClient';
import { signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';
import { ANN, cardOf, openBots, setPrice } from './grids';

const BOTS = `${servicePath('tradeServiceHost')}/orders/martingale`;
/** Settings of a bot that buys at 60,000, and up to three times more, each time 2% lower. */
const COIN = {
  base: 'BTC',
  price_scale_type: 'percentage',
  price_scale_param: '0.02',
  safety_orders: 3,
  volume_scale: '1.5',
  take_profit_ratio: '0.01',
};

/** Ann has 10,000 USD, and a bot that works with 3,000 of them. Its page is open. */
async function openBot(page: Page, sandbox: TestSandbox, subType = 'normal', coin: object = {}): Promise<string> {
  // The price must be set before the bot is created, because its first buy and the steps below are
  // reckoned from it.
  await setPrice(sandbox, 60_000);
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USD: '10000' } });
  const body = {
    sub_order_type: subType,
    quote: 'USD',
    quote_total_investment: '3000',
    portfolio: [{ ...COIN, ...coin }],
  };
  const { data } = await call(sandbox, `${BOTS}/`, { body, headers: bearer(accessToken) });
  await signIn(page, ANN);
  await openBots(page);
  await cardOf(page, data.qv_order_id).getByTestId(botIds.detail).click();
  return data.qv_order_id;
}

async function openOperation(page: Page, type: string): Promise<void> {
  await page.getByTestId(botIds.pageMore).click();
  await page.getByTestId(botIds.operation(type)).click();
}

const openTab = (page: Page, name: string) => page.getByTestId(ids.tab(name)).click();

/** Expects these lines in the ladder: orders that were filled, open buys, and the sale. */
async function expectLadder(page: Page, bought: number, buys: number): Promise<void> {
  // The counts are exact and are waited for. A fresh round reads 1 and 3: the first buy is filled,
  // and the three safety orders are open.
  await expect(page.getByTestId(ids.line('bought'))).toHaveCount(bought);
  await expect(page.getByTestId(ids.line('buy'))).toHaveCount(buys);
  await expect(page.getByTestId(ids.line('sale'))).toHaveCount(1);
}

// Both themes run the whole story, and the theme in each picture's name keeps the two sets apart.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@martingale' }, () => {
    test.use({ theme });

    test('a bot buys the fall, sells the rise, and goes on until it is stopped', async ({ page, sandbox, shot }) => {
      const id = await openBot(page, sandbox);
      await expectLadder(page, 1, 3);
      // The first lower buy waits at 60,000 x 0.98 = 58,800 and the next near 57,600, so 58,700
      // fills exactly one of them.
      await setPrice(sandbox, 58_700);
      await expectLadder(page, 2, 2);
      // The middle between 60,000 and 58,800 is 59,400; the digits after that are left open.
      await expect(page.getByTestId(ids.averagePrice)).toContainText('59,4');
      await shot(`martingale-round-${theme}`);

      // 1% above an average of about 59,400 is about 60,000, so this price completes the sale. Had
      // the lower buy not been filled, the sale would have waited for 60,600.
      await setPrice(sandbox, 60_100);
      await expect(page.getByTestId(ids.round)).toHaveText('Round #2');
      await expectLadder(page, 1, 3);
      await openTab(page, 'MTGRecords');
      await expect(page.getByTestId(ids.roundRow(2))).toContainText('To be sold');
      await expect(page.getByTestId(ids.roundRow(1))).toContainText('+9.');
      await page.getByTestId(ids.roundRow(1)).click();
      // The finished round holds two buys: the one it began with and the one at the fall.
      await expect(page.getByTestId(ids.rounds).getByText('Buy BTC')).toHaveCount(2);
      await shot(`martingale-rounds-${theme}`);

      await openTab(page, 'MTGOpenOrders');
      await openOperation(page, 'addPosition');
      await page.getByTestId(botIds.amount).fill('500');
      await shot(`martingale-add-${theme}`);
      await page.getByTestId(overlayIds.action(1)).click();
      // The added position counts as one more filled order, while the three open buys stay as they
      // were.
      await expectLadder(page, 2, 3);

      await page.getByTestId(ids.renew).click();
      await expect(page.getByTestId(overlayIds.fact('profit'))).toContainText('USD');
      await shot(`martingale-renew-${theme}`);
      await page.getByTestId(overlayIds.action(1)).click();
      await expect(page.getByTestId(ids.round)).toHaveText('Round #3');
      await expectLadder(page, 1, 3);

      await openOperation(page, 'reducePosition');
      await page.getByTestId(botIds.amount).fill('500');
      await shot(`martingale-reduce-${theme}`);
      await page.getByTestId(overlayIds.action(1)).click();
      // Taking money out ends the round as well, so the ladder starts afresh in the next one.
      await expect(page.getByTestId(ids.round)).toHaveText('Round #4');
      await expectLadder(page, 1, 3);
      await openTab(page, 'MTGRecords');
      await page.getByTestId(ids.investments).click();
      // A list of texts is compared in order and in number: there are exactly two transfers, the
      // later one first.
      await expect(page.getByTestId(/^bot-transfer-/)).toContainText(['-500 USD', '+500 USD']);
      await page.getByTestId(headerIds.back).last().click();
      await expect(page.getByTestId(/^bot-transfer-/)).toHaveCount(0);

      // The bot got 3,000 and then 500. If, say, 3 of the 500 taken out were profit, 497 came from
      // the investment, and 3,500 - 497 = 3,003 is left, which the pattern below allows.
      await openTab(page, 'MTGParameters');
      // Of the 500 that were taken out, a little was profit.
      await expect(page.getByTestId(ids.parameter('investment'))).toContainText(/^Investment3,00\d\.\d\d USD$/);
      await shot(`martingale-parameters-${theme}`);
      await page.getByTestId(ids.stop).click();
      await page.getByTestId(botIds.coins(true)).click();
      await page.getByTestId(overlayIds.action(1)).click();
      await openTab(page, 'MTGOpenOrders');
      await expect(page.getByTestId(ids.state)).toContainText('Stopped by you');
      await openTab(page, 'MTGRecords');
      await expect(page.getByTestId(ids.roundRow(4))).toContainText('Sold at the end');
      await expect(page.getByTestId(ids.rounds)).toContainText('500 USD');
      await shot(`martingale-ended-${theme}`);
      await openTab(page, 'MTGParameters');
      // Once the bot has ended, the figure is the 3,000 and the added 500 together, without what
      // was taken out.
      await expect(page.getByTestId(ids.parameter('investment'))).toHaveText('Investment3,500 USD');
      await page.getByTestId(headerIds.back).click();
      await expect(cardOf(page, id)).toHaveCount(0);
    });
  });
}

test('a tracking bot buys once the price turns up, and sells once it turns down @martingale', async ({
  page,
  sandbox,
  shot,
}) => {
  // These shares are 0.5% for the buys and 0.4% for the sale.
  const trailing = { price_scale_trailing_percentage: '0.005', take_profit_trailing_percentage: '0.004' };
  await openBot(page, sandbox, 'smart_trade', trailing);
  await expectLadder(page, 1, 3);
  const ladder = page.getByTestId(ids.ladder);
  // This is below the buy at 58,800, but nothing is bought yet: the bot now follows the price
  // down. From here a rise of 0.5% leads to 58,000 x 1.005 = 58,290, which 58,300 passes.
  await setPrice(sandbox, 58_000);
  await expect(ladder).toContainText('Trails to buy');
  await shot('martingale-trails-buy');
  // The price rises by 0.5% from its lowest point.
  await setPrice(sandbox, 58_300);
  await expectLadder(page, 2, 2);

  // The average is below 60,000, so the 1% target is below 60,600 and 61,000 is past it. The sale
  // then waits for a fall of 0.4%, to 61,000 x 0.996 = 60,756, which 60,700 passes.
  await setPrice(sandbox, 61_000);
  await expect(ladder).toContainText('Trails to sell');
  await shot('martingale-trails-sale');
  await setPrice(sandbox, 60_700);
  await expect(page.getByTestId(ids.round)).toHaveText('Round #2');
  await openTab(page, 'MTGRecords');
  await expect(page.getByTestId(ids.roundRow(1))).toContainText('+');
});
