/*
 * Drives the trading form in a browser through Playwright, with orders that wait at a price, trade
 * at once or are spread over several prices. A sandbox behind the page sets market prices, creates
 * accounts, injects faults and counts requests, so the tests compare what the screen says with
 * what was really sent. Most tests begin with openTrading, which fixes the price and the balance
 * from which later figures follow. Pressing submit doesn't wait for an answer, so a toast, an
 * emptied field or the list of orders has to be awaited before the next step.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { buySellIds } from '@/features/buy-sell/testIds';
import { chartIds } from '@/features/charts/testIds';
import { marketIds } from '@/features/markets/testIds';
import { tradingIds } from '@/features/trading/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, openByHand, signIn } from './account';
import { expect, holdAnswers, type TestSandbox, test } from './fixtures';

/**
 * Aims faults at the orders and counts the calls for them. A refused order is in the count as
 * well, since it did reach the service.
 */
const ORDER = `${servicePath('zorvikSpotApiHost')}/order/`;
const OPEN_ORDERS = `${servicePath('zorvikSpotApiHost')}/open_orders/`;

const setPrice = (sandbox: TestSandbox, price: string) => sandbox.command('prices', { symbol: 'BTC/USD', price });

/** Opens the trade page on BTC/USD at 60,000, with 25,000 USD and 0.75 BTC to trade with. */
async function openTrading(page: Page, sandbox: TestSandbox): Promise<void> {
  // The price is set before the sign-in, so the form finds 60,000 when it opens.
  await setPrice(sandbox, '60000');
  await signIn(page);
  await openByHand(page);
  // Both figures must be on the screen before a test goes on, because shares of the balance and
  // checks of an amount are worked out from them.
  await expect(page.getByTestId(tradingIds.price)).toHaveText('60,000.00');
  await expect(page.getByTestId(tradingIds.available)).toHaveText('25,000 USD');
}

/**
 * Without exact, a name would also match tabs that merely contain it.
 */
const kind = (page: Page, name: 'Limit' | 'Market' | 'Split') => page.getByRole('tab', { name, exact: true });
/**
 * A locator looks up its rows again at each use, so the same call works before and after the list
 * changes.
 */
const openOrders = (page: Page) => page.getByTestId(tradingIds.openOrder);
/**
 * Resolves once the button is clicked, not once the order is answered. Whoever calls it has to
 * wait for a visible result.
 */
const submit = (page: Page) => page.getByTestId(tradingIds.submit).click();
/**
 * An earlier toast may still be on the page, so the last one counts. A string has to match the
 * whole text, a pattern only a part of it.
 */
const expectToast = (page: Page, text: string | RegExp) =>
  expect(page.getByTestId(overlayIds.toast).last()).toHaveText(text);

async function fillLimit(page: Page, price: string, quantity: string): Promise<void> {
  await page.getByTestId(tradingIds.priceField).fill(price);
  await page.getByTestId(tradingIds.quantity).fill(quantity);
}

/** Fills in the form that splits an amount into three orders. */
async function fillSplit(page: Page): Promise<void> {
  // Three orders between these bounds stand at 50,000, 51,000 and 52,000. Bought below a market of
  // 60,000, they stay open and can be counted. The quantity is that of a single order, so together
  // they need 1,530 USD.
  await page.getByTestId(tradingIds.lower).fill('50000');
  await page.getByTestId(tradingIds.upper).fill('52000');
  await page.getByTestId(tradingIds.count).fill('3');
  await page.getByTestId(tradingIds.quantity).fill('0.01');
}

// Runs the two longest flows once for each theme. The theme is part of the screenshot names, so
// that the second run doesn't use those of the first.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@manual-trade' }, () => {
    test.use({ theme });

    test('orders at a price wait for it, and can be canceled until then', async ({ page, sandbox, shot }) => {
      await openTrading(page, sandbox);
      await shot(`manual-trade-${theme}`);
      // The price goes in first, because the share of a balance in USD can only be turned into BTC
      // with it.
      await page.getByTestId(tradingIds.priceField).fill('59000');
      await page.getByTestId(tradingIds.share(100)).click();
      // 25,000 / 59,000 is 0.4237288…, cut to six decimals and not rounded. 0.423729 BTC would
      // cost 25,000.01 USD, more than there is, while 0.423728 BTC costs 24,999.95.
      await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('0.423728');
      await expect(page.getByTestId(tradingIds.total)).toHaveValue('24999.95');
      await submit(page);
      await expectToast(page, 'Order placed');
      // The form empties itself when an order has been placed, which makes the empty field a sign
      // that the next one can be filled in.
      await expect(page.getByTestId(tradingIds.priceField)).toHaveValue('');
      await expect(openOrders(page)).toContainText(['59,000']);

      await page.getByTestId(tradingIds.side('sell')).click();
      // The two sell orders, 0.5 and 0.25, use up the whole 0.75 BTC.
      await fillLimit(page, '61000', '0.5');
      await submit(page);
      // Filling in the next order before this would race with the form emptying itself, which
      // could wipe the new values.
      await expect(page.getByTestId(tradingIds.priceField)).toHaveValue('');
      await fillLimit(page, '62000', '0.25');
      await submit(page);
      await expect(openOrders(page)).toHaveCount(3);
      await shot(`manual-trade-orders-${theme}`);

      // Reaches the sell order at 61,000 but neither the one at 62,000 nor the buy order at
      // 59,000, so two of the three stay open.
      await setPrice(sandbox, '61000');
      await expect(openOrders(page)).toHaveCount(2);
      await openOrders(page).filter({ hasText: '62,000' }).getByTestId(tradingIds.cancel).click();
      await expect(page.getByTestId(overlayIds.dialog)).toContainText('your order to sell 0.25 BTC at 62,000 USD?');
      // Action 1 confirms in these dialogs and sheets, action 0 leaves them without going ahead.
      await page.getByTestId(overlayIds.action(1)).click();
      await expectToast(page, 'Canceled');
      await expect(openOrders(page)).toHaveCount(1);

      await page.getByTestId(tradingIds.history).click();
      const finished = page.getByTestId(tradingIds.finishedOrder);
      // A list of patterns fixes both number and order: two finished orders, with the
      // cancellation, which happened last, on top.
      await expect(finished).toHaveText([/Canceled.*62,000/, /filled.*61,000/]);
      await shot(`manual-trade-history-${theme}`);
    });

    test('market orders trade at once, spread ones at several prices', async ({ page, sandbox, shot }) => {
      await openTrading(page, sandbox);
      await kind(page, 'Market').click();
      await page.getByTestId(tradingIds.share(50)).click();
      // A market order to buy is entered in USD, so half of 25,000 gives 12,500. When selling, the
      // same field takes BTC, as the 0.25 below.
      await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('12500');
      await submit(page);
      await expectToast(page, 'Order placed');
      // The pattern leaves room for a few USD that the order didn't spend. Waiting here also makes
      // sure that the trade is in the balance before the side changes.
      await expect(page.getByTestId(tradingIds.available)).toHaveText(/^12,50\d/);
      await page.getByTestId(tradingIds.side('sell')).click();
      await page.getByTestId(tradingIds.quantity).fill('0.25');
      await submit(page);
      await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('');
      // 12,500 USD buy about 0.208 BTC at 60,000, and 0.75 + 0.208 − 0.25 is about 0.708. The open
      // digits allow for small differences.
      await expect(page.getByTestId(tradingIds.available)).toHaveText(/^0\.70\d+ BTC$/);

      await kind(page, 'Split').click();
      const spread = async (lower: string, upper: string) => {
        await page.getByTestId(tradingIds.lower).fill(lower);
        await page.getByTestId(tradingIds.upper).fill(upper);
        await page.getByTestId(tradingIds.count).fill('3');
        await page.getByTestId(tradingIds.quantity).fill('0.01');
      };
      // The lower price lacks a digit.
      await spread('6500', '67000');
      // 6,500 is far from the market of 60,000, so the form asks before it sends anything.
      await submit(page);
      await expect(page.getByTestId(overlayIds.sheet)).toContainText('Is this price right?');
      await expect(page.getByTestId(overlayIds.fact('price'))).toContainText('6,500 – 67,000 USD');
      await shot(`manual-trade-spread-question-${theme}`);
      // Turns the question down, which leads back to the form, where the bounds are replaced.
      await page.getByTestId(overlayIds.action(0)).click();
      await spread('65000', '67000');
      // The orders stand at 65,000, 66,000 and 67,000 with 0.01 BTC each: 650 + 660 + 670 = 1,980
      // USD.
      await expect(page.getByTestId(tradingIds.volume)).toHaveText('1,980 USD');
      await shot(`manual-trade-spread-${theme}`);
      await submit(page);
      await expectToast(page, '3 orders placed');
      await page.getByTestId(tradingIds.side('buy')).click();
      // These buy orders lie below the market as the sell orders lie above it, so none trades and
      // 3 + 3 stay open.
      await spread('50000', '52000');
      await submit(page);
      await expect(openOrders(page)).toHaveCount(6);
      await page.getByTestId(tradingIds.cancelAll).click();
      await expect(page.getByTestId(overlayIds.dialog)).toContainText('your 6 orders for BTC/USD');
      await page.getByTestId(overlayIds.action(1)).click();
      await expect(openOrders(page)).toHaveCount(0);
    });
  });
}

test('what stands against an order is said, and the form stays as it is @manual-trade', async ({ page, sandbox }) => {
  await openTrading(page, sandbox);
  await submit(page);
  await expectToast(page, 'Enter a price.');
  // 0.00001 BTC is worth just 0.59 USD at this price.
  await fillLimit(page, '59000', '0.00001');
  await submit(page);
  await expectToast(page, /^The amount is too low\. Minimum: 0\.0000\d+ BTC$/);
  // One BTC at 59,000 costs more than the 25,000 USD in the account.
  await fillLimit(page, '59000', '1');
  await submit(page);
  await expectToast(page, /^Your balance is too low/);

  // One cent above twice the market price. The order costs about 12,000 USD, so it's the price
  // that raises a question here and not the balance.
  await fillLimit(page, '120000.01', '0.1');
  await submit(page);
  await expect(page.getByTestId(overlayIds.sheet)).toContainText('Is this price right?');
  // On a page that is zoomed in, nobody comes to the button without the warning.
  const [size, button] = [page.viewportSize(), page.getByTestId(overlayIds.action(1))];
  await page.setViewportSize({ width: 640, height: 360 });
  // Makes sure that the button starts out of sight. Otherwise focusing it wouldn't scroll, and the
  // check of the warnings would prove nothing.
  await expect(button).not.toBeInViewport();
  await button.focus();
  await expect(page.getByTestId(overlayIds.warnings)).toBeInViewport();
  // The size is null when the page has no fixed viewport, and then there is nothing to go back to.
  if (size) await page.setViewportSize(size);
  await page.getByTestId(overlayIds.action(0)).click();
  // Four presses on submit so far, and none of them has led to a request.
  expect(await callsOf(sandbox, ORDER)).toBe(0);

  // Refuses a single order. The same form, sent again without being filled in anew, then goes
  // through.
  await sandbox.command('faults', {
    method: 'POST',
    path: ORDER,
    kind: 'refuse',
    code: -50009,
    message: 'Not now',
    times: 1,
  });
  await fillLimit(page, '59000', '0.1');
  await submit(page);
  await expectToast(page, /./);
  await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('0.1');
  await expect(openOrders(page)).toHaveCount(0);
  await submit(page);
  await expect(openOrders(page)).toHaveCount(1);
});

test('after a lost answer there is one order, and the form is empty @manual-trade', async ({
  page,
  sandbox,
  expectError,
  shot,
}) => {
  expectError(/ERR_|Failed to load/);
  await openTrading(page, sandbox);
  // The list has to be loaded and empty before its answers are held. Only then does the check that
  // this text disappears mean something.
  await expect(page.getByText('No open orders')).toBeVisible();
  // The order is placed but its answer doesn't arrive, so the page can't know the outcome by
  // itself.
  await sandbox.command('faults', { method: 'POST', path: ORDER, kind: 'lose', times: 1 });
  await fillLimit(page, '59000', '0.1');
  // For a while the list of open orders, which would show what became of this one, doesn't answer either.
  const showOrders = await holdAnswers(page, OPEN_ORDERS);
  // The second press comes while the first order is under way and must not send another, which the
  // count at the end confirms.
  await page.getByTestId(tradingIds.submit).dblclick();
  await expect(page.getByTestId(overlayIds.dialog)).toContainText("can't tell if your order was placed");
  await page.getByTestId(overlayIds.action(0)).click();
  await expect(page.getByText('This list may be out of date')).toBeVisible();
  // With an order in doubt, an old empty list must not claim that there are none.
  await expect(page.getByText('No open orders')).toHaveCount(0);
  await shot('manual-outdated');
  // Lets the list answer. The order turns up in it, and that settles the doubt and empties the
  // form.
  showOrders();
  await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('');
  await expect(openOrders(page)).toHaveCount(1);
  expect(await callsOf(sandbox, ORDER)).toBe(1);
});

test('without a connection no order leaves the phone, and the form stays @manual-trade', async ({
  page,
  context,
  sandbox,
  expectError,
}) => {
  expectError(/ERR_|Failed to load/);
  await openTrading(page, sandbox);
  await fillLimit(page, '59000', '0.1');
  await context.setOffline(true);
  await submit(page);
  await expectToast(page, /Check your connection/);
  // An order that never left can't have been placed, so unlike after a lost answer there is no
  // doubt to explain.
  await expect(page.getByTestId(overlayIds.dialog)).toHaveCount(0);
  await context.setOffline(false);
  await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('0.1');
  await submit(page);
  await expect(openOrders(page)).toHaveCount(1);
  // The attempt without a connection isn't in the count, as it didn't reach the service.
  expect(await callsOf(sandbox, ORDER)).toBe(1);

  await kind(page, 'Split').click();
  await fillSplit(page);
  await context.setOffline(true);
  await submit(page);
  await expectToast(page, /Check your connection/);
  await expect(page.getByTestId(overlayIds.dialog)).toHaveCount(0);
  await context.setOffline(false);
  await submit(page);
  // One order from before and three from the split. Each goes out as a request of its own, so the
  // calls come to four as well.
  await expect(openOrders(page)).toHaveCount(4);
  expect(await callsOf(sandbox, ORDER)).toBe(4);
});

test('an order that fails keeps none of the others, neither placed nor canceled @manual-trade', async ({
  page,
  sandbox,
}) => {
  await openTrading(page, sandbox);
  await kind(page, 'Split').click();
  await fillSplit(page);
  // Hits just one of the three requests, whichever arrives first.
  await sandbox.command('faults', { method: 'POST', path: ORDER, kind: 'refuse', code: -50009, times: 1 });
  await submit(page);
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('One order had a problem');
  await page.getByTestId(overlayIds.action(0)).click();
  await expect(openOrders(page)).toHaveCount(2);
  // The refusal neither stopped the other orders nor was followed by a new attempt: three calls,
  // two open orders.
  expect(await callsOf(sandbox, ORDER)).toBe(3);

  // Of the two cancellations one is refused, so one order stays open and the other is gone.
  await sandbox.command('faults', { method: 'DELETE', path: ORDER, kind: 'refuse', code: -50008, times: 1 });
  await page.getByTestId(tradingIds.cancelAll).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(openOrders(page)).toHaveCount(1);
  await expectToast(page, /./);
});

test('what is typed stays while prices tick, and goes with its pair @manual-trade', async ({ page, sandbox }) => {
  await openTrading(page, sandbox);
  await fillLimit(page, '59000.5', '0.1');
  // Puts the focus and the caret behind the last digit, where typing goes on after the prices have
  // moved.
  await page.getByTestId(tradingIds.quantity).press('End');
  for (const price of ['60100', '60200']) {
    await setPrice(sandbox, price);
    // Turns 60100 into 60,100.00, which works for prices of five digits. Waiting for it makes sure
    // that the form was drawn anew with each price.
    await expect(page.getByTestId(tradingIds.price)).toHaveText(`${price.slice(0, 2)},${price.slice(2)}.00`);
  }
  // Types into whatever has the focus, without looking for the field. 0.1 becomes 0.15 only if
  // value, focus and caret all survived the ticks.
  await page.keyboard.type('5');
  await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('0.15');
  await expect(page.getByTestId(tradingIds.priceField)).toHaveValue('59000.5');

  await page.getByTestId(tradingIds.submit).scrollIntoViewIfNeeded();
  // The wheel scrolls what lies under the pointer, so the pointer is moved over the page first.
  await page.mouse.move(195, 400);
  await page.mouse.wheel(0, 400);
  // The pair has to be out of sight here, or finding it in sight after the way through the chart
  // would show nothing.
  await expect(page.getByTestId(tradingIds.pair)).not.toBeInViewport();
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByTestId(marketIds.row('ETH/USD')).first().click();
  await page.getByTestId(chartIds.buySell).click();
  // A user who comes from a chart sees first what is traded.
  await expect(page.getByTestId(tradingIds.pair)).toBeInViewport();
  await expect(page.getByTestId(tradingIds.pair)).toHaveText('ETH/USD');
  await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('');
});

test('a user with a single factor is warned before each order @manual-trade', async ({ page, sandbox }) => {
  // Has an account of its own, which is created below without a phone number. openTrading can't be
  // used, since it signs in without these details and waits for a balance of 25,000 USD.
  const user = { email: 'single@zorvik.test', password: 'Sandbox2024' };
  await setPrice(sandbox, '60000');
  await sandbox.command('accounts', { ...user, phone: '', balances: { USD: '1000' } });
  await signIn(page, user);
  await openByHand(page);
  await expect(page.getByTestId(tradingIds.available)).toHaveText('1,000 USD');
  // Costs 590 of the 1,000 USD, so the balance doesn't stand in the way.
  await fillLimit(page, '59000', '0.01');
  await submit(page);
  const sheet = page.getByTestId(overlayIds.sheet);
  await expect(sheet).toContainText('Protect your account');
  await sheet.getByRole('button', { name: 'Cancel', exact: true }).click();
  await expect(sheet).toHaveCount(0);
  // The form has kept its values, so the order can be sent again at once to try the other way out
  // of the sheet.
  await submit(page);
  await page.keyboard.press('Escape');
  await expect(sheet).toHaveCount(0);
  expect(await callsOf(sandbox, ORDER)).toBe(0);
  await submit(page);
  await sheet.getByRole('checkbox', { name: 'Continue without it today' }).click();
  await sheet.getByTestId(overlayIds.action(1)).click();
  await expect(openOrders(page)).toHaveCount(1);
});

test('people find the view that they left, and what they typed there @manual-trade', async ({ page, sandbox }) => {
  await openTrading(page, sandbox);
  // Picks the switch of the view in front. The filter is applied anew at each click, so one
  // locator serves for both directions.
  const switchView = page.getByTestId(buySellIds.switchView).filter({ visible: true });
  await fillLimit(page, '59000', '0.1');
  await switchView.click();
  await expect(page.getByTestId(tradingIds.submit)).toBeHidden();
  await switchView.click();
  await expect(page.getByTestId(tradingIds.submit)).toBeVisible();
  await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('0.1');
  // A new start loses what the page held in memory, so the view must have been stored to open
  // again.
  await page.reload();
  await page.getByTestId(navigationIds.tab('BUY_SELL')).click();
  await expect(page.getByTestId(tradingIds.submit)).toBeInViewport();
});

test('an order that was canceled after a part fill says so @manual-trade', async ({ page, sandbox, shot }) => {
  await openTrading(page, sandbox);
  // Just below the market, so the order waits until someone sells at this price.
  await fillLimit(page, '59999', '0.1');
  await submit(page);
  await expect(openOrders(page)).toHaveCount(1);
  await page.getByTestId(tradingIds.side('sell')).click();
  // Meets the user's own waiting order: 0.04 of 0.1 BTC is 40%. The sell order is filled
  // completely and doesn't stay in the list.
  await fillLimit(page, '59999', '0.04');
  await submit(page);
  await expect(openOrders(page)).toContainText('0.04 (40%)');
  await openOrders(page).getByRole('button', { name: 'Cancel: buy 0.1 BTC at 59,999 USD' }).click();
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('the rest of your order to buy 0.1 BTC');
  await expect(page.getByTestId(overlayIds.action(1))).toHaveText('Cancel order');
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(openOrders(page)).toHaveCount(0);
  await page.getByTestId(tradingIds.history).click();
  // The sell order is finished too, so the row is picked by its text.
  await expect(
    page.getByTestId(tradingIds.finishedOrder).filter({ hasText: 'Partly filled, then canceled' }),
  ).toHaveCount(1);
  await shot('manual-trade-part');
});
