/*
 * Plays the life of a grid bot through its detail page: the price moves in the sandbox, and the
 * page has to show the orders, trades and end that follow. A test starts its grid first, because
 * openGrid and cardOf need the id that startGrid returns, and then signs in as ANN. Checks on the
 * page wait and retry, while balances and call counts are read once, so those reads stand after a
 * page check that shows the bot has ended.
 */
import type { Locator, Page } from '@playwright/test';
import { botIds } from '@/features/bots/testIds';
import { gridDetailIds } from '@/features/grid/detail/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, test, textOf } from './fixtures';
import { ANN, cardOf, GRIDS, openBots, SAVINGS, setPrice, startGrid } from './grids';

const openTab = (page: Page, name: string) => page.getByTestId(gridDetailIds.tab(name)).click();

async function openGrid(page: Page, id: string): Promise<void> {
  await signIn(page, ANN);
  await openBots(page);
  await cardOf(page, id).getByTestId(botIds.detail).click();
}

/**
 * The id of order 0 ends in its number. slice cuts that digit off and the pattern puts \d in its
 * place, so every numbered row of one side matches, and with no end anchor two-digit numbers do
 * too.
 */
const ordersOf = (page: Page, side: 'buy' | 'sell'): Locator =>
  page.getByTestId(new RegExp(`^${gridDetailIds.order(side, 0).slice(0, -1)}\\d`));

async function expectLadder(page: Page, buys: number, sells: number): Promise<void> {
  await expect(ordersOf(page, 'buy')).toHaveCount(buys);
  await expect(ordersOf(page, 'sell')).toHaveCount(sells);
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@grid-bot' }, () => {
    test.use({ theme });

    test('the price leaves the range and comes back, and the grid trades on', async ({ page, sandbox, shot }) => {
      const { id } = await startGrid(sandbox);
      await openGrid(page, id);
      await expectLadder(page, 5, 5);
      // Price and distance stand without a space because the texts of separate elements are
      // joined. Both distances are counted from 60,000: 60,000 × 0.98 = 58,800 and 60,000 × 1.02 =
      // 61,200.
      await expect(page.getByTestId(gridDetailIds.order('buy', 1))).toContainText('58,800-2.00%');
      await expect(page.getByTestId(gridDetailIds.order('sell', 1))).toContainText('61,200+2.00%');
      await shot(`grid-ladder-${theme}`);

      await setPrice(sandbox, 70_000);
      await expect(page.getByTestId(gridDetailIds.none('sell'))).toBeVisible();
      await expectLadder(page, 10, 0);
      await shot(`grid-above-${theme}`);
      await setPrice(sandbox, 50_000);
      await expect(page.getByTestId(gridDetailIds.none('buy'))).toBeVisible();
      await expectLadder(page, 0, 10);
      // Ten sells stood at 50,000. On the way up to 59,000 four of them fill and turn into buys,
      // which leaves 4 and 6; the sum stays ten at each price tested here.
      await setPrice(sandbox, 59_000);
      await expectLadder(page, 4, 6);

      await openTab(page, 'transaction');
      const trades = page.getByTestId(/^grid-transaction-/);
      // Five sells filled on the way to 70,000 and four between 50,000 and 59,000, which makes
      // nine. One more below 60,001 gives #10, and the newest trade stands first.
      await expect(trades.first()).toContainText('#9');
      await setPrice(sandbox, 60_001);
      await expect(trades.first()).toContainText('#10');
      await trades.first().click();
      await expect(page.getByTestId(gridDetailIds.transactions)).toContainText('Sell BTC');
      await shot(`grid-trades-${theme}`);
    });
  });
}

test('a grid waits for its trigger price and ends by a stop-loss that was changed @grid-bot', async ({
  page,
  sandbox,
  shot,
}) => {
  const { id } = await startGrid(sandbox, { condition: '58000', loss_stop: '40000' });
  await openGrid(page, id);
  const state = page.getByTestId(gridDetailIds.state);
  await expect(state).toContainText('Starts when BTC falls to 58,000 USD');
  // Reaching the trigger exactly is enough. From here on 58,000 is also the price that a new
  // stop-loss is measured against.
  await setPrice(sandbox, 58_000);
  await expect(ordersOf(page, 'buy').first()).toBeVisible();

  await openTab(page, 'parameter');
  const lossStop = page.getByTestId(gridDetailIds.stopPrice('stop-loss'));
  await expect(lossStop).toContainText('40,000.00 USD');
  await lossStop.click();
  const field = page.getByTestId(gridDetailIds.priceField).locator('input');
  // 59,000 lies above the present 58,000, so it is refused. The sheet stays open after that, and
  // the same field takes the next value.
  await field.fill('59000');
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(page.getByRole('alert')).toHaveText('The stop-loss price must be below the current price.');
  // 53,000 is 5,000 below the price, and 5,000 / 58,000 = 8.62%, shown as 8.6%.
  await field.fill('53000');
  // Half of the grid's money is in coins that cost 58,000 and more, and the grid buys on the way down.
  const outcome = page.getByText(
    /^53,000 USD, 8\.6% below the price\. If the price goes straight there, the bot ends with a loss of about [\d.]+ USD \([\d.]+%\)/,
  );
  await expect(outcome).toBeVisible();
  await shot('grid-stop-loss');
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(lossStop).toContainText('53,000.00 USD');
  await shot('grid-parameters');

  await openTab(page, 'placed');
  // 52,900 is under the new stop of 53,000 but far above the old 40,000, so the bot ends here only
  // if the change was really stored.
  await setPrice(sandbox, 52_900);
  await expect(state).toContainText('Stop-loss reached');
  await page.getByTestId(headerIds.back).click();
  await page.getByTestId(botIds.history).first().click();
  await expect(cardOf(page, id).getByTestId(botIds.ended)).toHaveText('Stop-loss reached');
});

test('who walks through a page by the keyboard stays on it @grid-bot', async ({ page, sandbox }) => {
  const { id } = await startGrid(sandbox);
  await openGrid(page, id);
  await openTab(page, 'transaction');
  // Seeing the total on its own tab first gives the later checks a meaning: it exists, and is
  // merely out of sight.
  await expect(page.getByTestId(gridDetailIds.total)).toBeInViewport();
  await openTab(page, 'placed');
  await expect(page.getByTestId(gridDetailIds.total)).not.toBeInViewport();
  // A browser scrolls whatever takes the focus into view. If one of the twelve steps landed in the
  // content of the other tab, the total could slide in and the price out.
  for (let step = 0; step < 12; step++) await page.keyboard.press('Tab');
  await expect(page.getByTestId(gridDetailIds.total)).not.toBeInViewport();
  await expect(page.getByTestId(gridDetailIds.price)).toBeInViewport({ ratio: 1 });
});

test('stopping turns all coins into one @grid-bot', async ({ page, sandbox }) => {
  const { id, balanceOf } = await startGrid(sandbox);
  await signIn(page, ANN);
  await openBots(page);
  await cardOf(page, id).getByTestId(botIds.stop).click();
  // Keeping the coins is what the sheet has chosen at first, so their sale must be picked.
  await page.getByTestId(botIds.coins(true)).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(cardOf(page, id)).toHaveCount(0);
  expect(await balanceOf('BTC')).toBe(0);
  // All money has come back, but for what buying and selling half of it has cost.
  expect(await balanceOf('USD')).toBeGreaterThan(0.998 * SAVINGS);
});

test('stopping gives the coins back as they are @grid-bot', async ({ page, sandbox, shot }) => {
  const { id, balanceOf } = await startGrid(sandbox);
  await openGrid(page, id);
  await openTab(page, 'parameter');
  await page.getByTestId(gridDetailIds.stop).click();
  const keep = page.getByTestId(botIds.coins(false));
  await expect(keep).toHaveAttribute('aria-checked', 'true');
  await expect(keep).toContainText(/[\d.]+ BTC/);
  // Without a match btc is undefined and Number makes it NaN, which no real balance equals, so the
  // test fails.
  const [, btc] = /([\d.]+) BTC/.exec(await textOf(keep)) ?? [];
  await shot('grid-stop');
  await page.getByTestId(overlayIds.action(1)).click();
  await openTab(page, 'placed');
  await expect(page.getByTestId(gridDetailIds.state)).toContainText('Stopped by you');
  expect(await balanceOf('BTC')).toBe(Number(btc));
  expect(await balanceOf('USD')).toBeGreaterThan(SAVINGS / 2);
});

test('a bot whose stop got no answer ends once, and the list tells @grid-bot', async ({
  page,
  sandbox,
  expectError,
}) => {
  expectError(/ERR_/);
  const { id } = await startGrid(sandbox);
  await signIn(page, ANN);
  await openBots(page);
  const cancel = `${GRIDS}/${id}/cancel/`;
  // The fault hits a single POST: the sandbox carries out the stop, but the page never gets the
  // answer.
  await sandbox.command('faults', { method: 'POST', path: cancel, kind: 'lose', times: 1 });
  await cardOf(page, id).getByTestId(botIds.stop).click();
  // Two quick presses must make one request. The count of 1 below would also catch a repeat after
  // the lost answer.
  await page.getByTestId(overlayIds.action(1)).dblclick();
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('this may have worked or not');
  await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
  await expect(cardOf(page, id)).toHaveCount(0);
  expect(await callsOf(sandbox, cancel)).toBe(1);
  await page.getByTestId(botIds.history).first().click();
  await expect(cardOf(page, id).getByTestId(botIds.ended)).toHaveText('Stopped by you');
});
