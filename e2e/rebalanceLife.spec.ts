/*
 * Follows a running portfolio bot on its own page: how it trades back to its shares, takes other
 * coins and money, and ends. openBasket creates the bot with a direct call instead of the form,
 * and hands back functions that read the account's balances and change the bot's coins with the
 * same token. The tests move prices and the clock, wait for the page to show the result, and then
 * compare the free balance. Two of the tests run in both themes, and the last one runs once.
 */
import type { Page } from '@playwright/test';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { rebalanceDetailIds as ids } from '@/features/rebalance/detail/testIds';
import { rebalanceIds as formIds } from '@/features/rebalance/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { overlayIds } from '@/ui/overlays/testIds';
import { bearer, call } from '../sandbox/testClient';
import { signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';
import { ANN, cardOf, openBots } from './grids';

const BOTS = `${servicePath('tradeServiceHost')}/orders/smart_rebalance/`;
/**
 * At these prices, the 1,000 USDT for a coin buy about 0.02 BTC, 0.4 ETH, 10 SOL or 12.5 LTC
 * before fees. The shares and amounts expected below follow from that, so a change here moves
 * them.
 */
const PRICES = { BTC: 50_000, ETH: 2500, SOL: 100, LTC: 80 };
const COINS = Object.keys(PRICES);

/**
 * The percent is fixed, so the list must have exactly four coins to make a whole.
 */
const quartersOf = (coins: string[]) => coins.map((base) => ({ base, percent: '0.25' }));

const setPrice = (sandbox: TestSandbox, coin: string, price: number) =>
  sandbox.command('prices', { symbol: `${coin}/USDT`, price: String(price) });

/** Ann has 5,000 USDT, and a bot that keeps 4,000 of them in four coins, each at a quarter. Its page is open. */
async function openBasket(page: Page, sandbox: TestSandbox, rebalance_enabled = true) {
  // The prices must stand before the bot is created, since its first buys are made at them.
  for (const [coin, price] of Object.entries(PRICES)) await setPrice(sandbox, coin, price);
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USDT: '5000' } });
  const headers = bearer(accessToken);
  // The limit of 0.02 is counted in points of the whole portfolio: a quarter may grow to 27%
  // before the bot trades. It is not 2% of the coin's own share, which would be reached at 25.5%.
  const body = {
    subType: 'multi_coins',
    quote: 'USDT',
    investment: '4000',
    portfolio: quartersOf(COINS),
    rebalance_enabled,
    rebalance_trigger_type: 'threshold',
    rebalance_param: '0.02',
  };
  const { data } = await call(sandbox, BOTS, { body, headers });
  await signIn(page, ANN);
  await openBots(page);
  // The id from the answer to the create call finds the card of this very bot.
  await cardOf(page, data.qv_order_id).getByTestId(botIds.detail).click();
  return {
    balanceOf: async (coin: string): Promise<number> => {
      const path = `${servicePath('balanceApiHost')}/full_balance/`;
      const answer = await call(sandbox, path, { method: 'GET', headers });
      // A coin that the account doesn't list counts as 0. What the bot holds isn't in this number,
      // so it tells what is free. It is read once, without a retry, so a test first waits for the
      // page to show that a trade is done.
      return Number(answer.data.asset_exclude_bot.currencies[coin]?.total ?? 0);
    },
    /** Changes the coins of the bot, and waits until it takes the next change. */
    async change(portfolio: object[]): Promise<void> {
      const bot = `${BOTS}${data.qv_order_id}/`;
      await call(sandbox, `${bot}portfolio/`, { body: { portfolio }, headers });
      // The answer to the change isn't taken for its end. The status is asked for again and again
      // until the bot is running.
      const step = async () => (await call(sandbox, bot, { method: 'GET', headers })).data.qv_order_data.status;
      await expect.poll(step).toBe(OrderInnerStatus.running);
    },
  };
}

const openTab = (page: Page, name: string) => page.getByTestId(ids.tab(name)).click();
/**
 * Takes the last match, so that an id that occurs more than once doesn't make the click fail.
 */
const press = (page: Page, testID: string) => page.getByTestId(testID).last().click();
/**
 * Matches by the start of the id, whatever follows it. The latest record comes first.
 */
const records = (page: Page) => page.getByTestId(/^rebalance-record-/);
const share = (page: Page, coin: string) => page.getByTestId(ids.heldShare(coin));

async function openOperation(page: Page, type: string): Promise<void> {
  // The sheet that covered the page is leaving.
  await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
  await press(page, botIds.pageMore);
  await press(page, botIds.operation(type));
}

/** Expects each coin to be a quarter. Fees, and lots that can't be split, leave it a little off. */
async function expectQuarters(page: Page, coins = COINS): Promise<void> {
  // Takes 24.80 to 25.19 with two decimals, or a bare 25. As the check is repeated until it holds,
  // it also waits for a rebalancing that is still under way.
  for (const coin of coins) await expect(share(page, coin)).toHaveText(/^(24\.[89]\d|25(\.[01]\d)?)%$/);
}

// Registers the two tests once for each theme. The theme is part of the names of the screenshots,
// so that the runs don't share one.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@rebalance' }, () => {
    test.use({ theme });

    test('a portfolio is brought back to its shares when a price has moved them too far', async ({
      page,
      sandbox,
      advance,
      shot,
    }) => {
      const { balanceOf } = await openBasket(page, sandbox);
      await expect(records(page)).toHaveCount(1);
      for (const coin of COINS) await expect(records(page)).toContainText(`Buy ${coin}`);
      await openTab(page, 'SROrderBalance');
      await expectQuarters(page);
      // The 4,000 invested, less the fees of the first buys.
      await expect(page.getByTestId(ids.worth)).toHaveText(/^3,99\d/);
      expect(await balanceOf('USDT')).toBe(1000);

      // The share of SOL is 26.97 %: not yet 2 % off.
      await setPrice(sandbox, 'SOL', 110.8);
      // Waits until the page has taken in this price. Otherwise the next one could come before the
      // smaller drift was seen at all.
      await expect(share(page, 'SOL')).toHaveText(/^26\.9/);
      await shot(`rebalance-drift-${theme}`);
      // Ten SOL are now worth 1,114 of 4,114, which is 27.08% and more than 2 points off, so the
      // bot sells some of them.
      await setPrice(sandbox, 'SOL', 111.4);
      await expectQuarters(page);
      await expect(page.getByTestId(ids.worth)).toHaveText(/^4,1\d\d/);
      await openTab(page, 'SROrderIncome');
      await expect(records(page)).toHaveCount(2);
      await expect(records(page).first()).toContainText('Sell SOL');
      await expect(records(page).first()).toContainText('Buy BTC');
      await shot(`rebalance-records-${theme}`);
      // The sale was spent on the other coins within the bot: neither its money nor its coins
      // reach the free balance.
      expect(await balanceOf('USDT')).toBe(1000);
      expect(await balanceOf('SOL')).toBe(0);

      // A bot that rebalances by time also looks when there is nothing to trade.
      await page.getByTestId(ids.rule).click();
      await page.getByText('By time').click();
      await shot(`rebalance-rules-${theme}`);
      await page.getByText('Every 15 min').click();
      await expect(page.getByTestId(ids.rule)).toContainText('every 15 min');
      // The clock moves in milliseconds, here by the 15 minutes of the rule just chosen.
      await advance(15 * 60_000);
      await expect(records(page)).toHaveCount(3);
      await expect(records(page).first()).toContainText('nothing to trade');
      // The filter hides the look without trades, which brings three records back to two.
      await page.getByTestId(ids.doneOnly).click();
      await expect(records(page)).toHaveCount(2);
      await expect(records(page).first()).toContainText('Sell SOL');
    });

    test('a portfolio takes another coin and more money, and ends as money', async ({
      page,
      sandbox,
      shot,
      advance,
    }) => {
      // openBasket doesn't set a price for XRP, so the test does it.
      await setPrice(sandbox, 'XRP', 2);
      const { balanceOf } = await openBasket(page, sandbox);
      await openOperation(page, 'changeCoins');
      await press(page, formIds.coin('LTC'));
      await press(page, formIds.choice('LTC'));
      await press(page, formIds.choice('XRP'));
      await press(page, formIds.chosen);
      // The new coin comes in with 1%: three times 25 and 1 make 76.
      await expect(page.getByTestId(formIds.shareSum)).toHaveText('76% (must be 100%)');
      await expect(page.getByTestId(createBotIds.submit)).toBeDisabled();
      await page.getByTestId(formIds.share('XRP')).fill('25');
      await press(page, createBotIds.submit);
      await shot(`rebalance-swap-${theme}`);
      await press(page, overlayIds.action(1));
      // Time may pass only when the button is busy, which shows that the press has been taken. The
      // change then needs the six seconds to go through and close the form.
      await expect(page.getByTestId(overlayIds.action(1))).toHaveAttribute('aria-busy', 'true');
      await advance(6000);
      await expect(page.getByTestId(createBotIds.submit)).toHaveCount(0);
      await expect(records(page)).toHaveCount(2);
      await expect(records(page).first()).toHaveText(/^Coins or allocations changed.*Sell LTC.*Buy XRP/);
      await openTab(page, 'SROrderBalance');
      await expectQuarters(page, ['BTC', 'ETH', 'SOL', 'XRP']);
      // The swap was paid with what LTC brought in, so the free 1,000 are untouched.
      expect(await balanceOf('USDT')).toBe(1000);

      await openOperation(page, 'addPosition');
      await page.getByTestId(botIds.amount).fill('600');
      await press(page, overlayIds.action(1));
      // 600 more on a worth of a little under 4,000. They leave the free balance, which falls from
      // 1,000 to 400.
      await expect(page.getByTestId(ids.worth)).toHaveText(/^4,59\d/);
      await expectQuarters(page, ['BTC', 'ETH', 'SOL', 'XRP']);
      expect(await balanceOf('USDT')).toBe(400);
      await openOperation(page, 'reducePosition');
      await page.getByTestId(botIds.amount).fill('1000');
      await press(page, overlayIds.action(1));
      await expect(page.getByTestId(ids.worth)).toHaveText(/^3,59\d/);
      // The whole 1,000 arrive on top of the 400. The cost of selling is borne by what stays in
      // the bot.
      expect(await balanceOf('USDT')).toBe(1400);
      await expect(page.getByTestId(ids.holdings)).toContainText('Total with the earlier loss');

      await openOperation(page, 'stop');
      await press(page, botIds.coins(true));
      await press(page, overlayIds.action(1));
      await expect(page.getByTestId(ids.state)).toContainText('Stopped by you');
      // 4,000 and the added 600. Taking out 1,000 later doesn't lower the highest investment.
      await expect(page.getByTestId(ids.holdings)).toContainText('Highest investment4,600 USDT');
      await shot(`rebalance-ended-${theme}`);
      // All but the fees has come back.
      expect(await balanceOf('USDT')).toBeGreaterThan(4970);
      expect(await balanceOf('USDT')).toBeLessThan(5000);
      // LTC left the portfolio before the end and XRP came in later, so five coins must be gone
      // from the account.
      for (const coin of [...COINS, 'XRP']) expect(await balanceOf(coin)).toBe(0);
    });
  });
}

test('what is too little to be sold of a coin that left comes back to its owner @rebalance', async ({
  page,
  sandbox,
  shot,
}) => {
  // Rebalancing is off here. With it on, the fall of LTC below would make the bot buy more of it,
  // and no small rest would remain.
  const { balanceOf, change } = await openBasket(page, sandbox, false);
  await openTab(page, 'SROrderBalance');
  await expectQuarters(page);
  await page.getByTestId(ids.allocate).click();
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('There are no small leftovers.');

  // About 12.5 LTC are now worth 2.50 USDT of some 3,000, a share of 0.08%. That is too little to
  // sell when the coin leaves.
  await setPrice(sandbox, 'LTC', 0.2);
  await expect(share(page, 'LTC')).toHaveText(/^0\.0/);
  await change(quartersOf(['BTC', 'ETH', 'SOL', 'XRP']));
  // Waits until XRP has been bought, by which time LTC is no longer part of the portfolio and
  // counts as a leftover.
  await expect(share(page, 'XRP')).toHaveText(/^2[45]\./);
  await page.getByTestId(ids.allocate).click();
  await expect(page.getByTestId(overlayIds.sheet)).toContainText('LTC12.');
  await shot('rebalance-small-rests');
  await page.getByTestId(overlayIds.action(1)).click();
  // The balance below is read once, so the coin must first be gone from the bot.
  await expect(page.getByTestId(ids.held('LTC'))).toHaveCount(0);
  // The owner gets the LTC themselves and not their worth: 12.5 less the fee of the buy.
  expect(await balanceOf('LTC')).toBeGreaterThan(12);
  await openTab(page, 'SROrderIncome');
  await expect(records(page).first()).toContainText('Returned LTC');
});
