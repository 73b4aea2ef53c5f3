/*
 * Drives the simple view's sale and conversion forms in a browser, against a sandbox whose prices,
 * balances, faults and order outcomes the tests set by command. The usual path is openForm, which
 * signs in at a fixed price, then ask, which fills in an amount and opens the question, then
 * confirm; tests about small balances, a bot's shortfall or a closing account reach the forms by
 * other ways. A command has to come before the step that it is meant to affect. Many tests then
 * compare the page with the sandbox's own record, its totals or the requests it received.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { buyIds } from '@/features/buy-sell/buy/testIds';
import { convertIds } from '@/features/buy-sell/convert/testIds';
import { buySellIds } from '@/features/buy-sell/testIds';
import { securityIds } from '@/features/security/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { ONE_STEP_PATHS } from '@/lib/trade/wireOneStep';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { BALANCES, expect, type TestSandbox, test, textOf } from './fixtures';

/**
 * Serves both as the path whose answer gets lost and as the prefix by which orders and the
 * questions about them are found among the requests, so the two can't drift apart.
 */
const ORDERS = servicePath('walletApiHost') + ONE_STEP_PATHS.conversions;
const account = READY_ACCOUNT.email;

/**
 * Changes the dollar price of BTC alone. Tests that need another coin's price send the command
 * themselves.
 */
const setPrice = (sandbox: TestSandbox, price: string) => sandbox.command('prices', { symbol: 'BTC/USD', price });
/** An element of the page in front. */
const seen = (page: Page, id: string) => page.getByTestId(id).filter({ visible: true });
/**
 * Goes through seen, so that the same field on a page hidden behind this one doesn't make the
 * match ambiguous.
 */
const received = (page: Page) => seen(page, convertIds.amount('to'));
/**
 * If several overlays have an action(1), the last in the page's order is taken. It returns the
 * locator and doesn't click, so a test can also tap it twice.
 */
const confirm = (page: Page) => page.getByTestId(overlayIds.action(1)).last();
const orders = (page: Page) => page.getByTestId(convertIds.order);
/** Whether the app knows that its order was placed: it asks what becomes of it. */
const follows = async (sandbox: TestSandbox) =>
  (await sandbox.requests()).some(({ method, path }) => method === 'GET' && path.startsWith(ORDERS));
/**
 * Counts the orders that reached the sandbox, whether or not their answers came back. This is how
 * a test tells one order from two that look alike on the page.
 */
const sent = async (sandbox: TestSandbox) =>
  (await sandbox.requests()).filter(({ method, path }) => method === 'POST' && path.startsWith(ORDERS)).length;

/** Opens a page of the simple view, with BTC at 60,000 dollars. */
async function openForm(page: Page, sandbox: TestSandbox, name: 'Sell' | 'Convert'): Promise<void> {
  // The price is set before signing in, so that the form already starts from it and the amounts
  // that the tests expect can be worked out from 60,000.
  await setPrice(sandbox, '60000');
  await signIn(page);
  await page.getByTestId(navigationIds.tab('BUY_SELL')).click();
  await page.getByTestId(buySellIds.tab(name)).click();
}

/** Fills in the form, and opens the question before the order. */
async function ask(page: Page, amount: string): Promise<void> {
  await seen(page, convertIds.amount('from')).fill(amount);
  // The amount to receive holds a digit once it has been worked out. Without this wait, the form
  // could be submitted before there is anything to ask about.
  await expect(received(page)).toHaveText(/\d/);
  await seen(page, convertIds.submit).click();
  await expect(page.getByTestId(overlayIds.money)).toBeInViewport();
}

// Each theme has a describe of its own, which keeps test.use to that theme and gives the two tests
// different full names. The theme is also part of the screenshots' names, so one run doesn't
// overwrite the other's.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@sell' }, () => {
    test.use({ theme });

    test('who sells a coin gets what was shown, to the last digit', async ({ page, sandbox, shot }) => {
      const before = await sandbox.totals();
      await openForm(page, sandbox, 'Sell');
      await shot(`sell-empty-${theme}`);
      await ask(page, '0.1');
      // Kept as text and not turned into a number: the question, the result and the history must
      // all repeat it digit for digit, and rounding in one of them would show.
      const shown = await textOf(received(page));
      await expect(page.getByTestId(overlayIds.leaves)).toHaveText('0.1 BTC');
      await expect(page.getByTestId(overlayIds.fact('get'))).toContainText(`${shown} USD`);
      await shot(`sell-question-${theme}`);
      await confirm(page).click();
      await expect(page.getByTestId(buyIds.received)).toHaveText(`${shown} USD`);
      await shot(`sell-result-${theme}`);
      await page.getByTestId(buyIds.done).click();
      await expect(seen(page, convertIds.amount('from'))).toHaveValue('');
      await page.getByTestId(buySellIds.history).click();
      await expect(orders(page)).toHaveCount(1);
      await expect(orders(page)).toContainText(`${shown} USD`);
      await shot(`sell-history-${theme}`);
      // Selling moves coins from one holder to another, so the totals have to be the same as
      // before the sale.
      expect(await sandbox.totals()).toEqual(before);
    });
  });
}

test('the question shows a new price before anything is sold @sell', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'Sell');
  await ask(page, '0.1');
  const got = page.getByTestId(overlayIds.fact('get'));
  // 0.1 BTC is worth 6,000 dollars at 60,000 and 5,000 at 50,000. What the user gets lies a little
  // below that, so the first digits are compared: 5,96 now, and 4,97 once the price has fallen
  // while the question stays open.
  await expect(got).toContainText('5,96');
  await setPrice(sandbox, '50000');
  await expect(got).toContainText('4,97');
  // The label comes first in the fact's text and the amount stands in its last line. It is read
  // after the new price has shown, so the result is held against the amount that the user really
  // confirmed.
  const shown = (await textOf(got)).split('\n').at(-1) ?? '';
  await confirm(page).click();
  await expect(page.getByTestId(buyIds.received)).toHaveText(shown);
});

test('a lost answer and a double tap leave one order, which the history knows @sell', async ({
  page,
  sandbox,
  expectError,
}) => {
  // The lost answer appears in the browser as this network error, so the test announces it before
  // the step that causes it.
  expectError(/ERR_CONTENT_LENGTH_MISMATCH/);
  await openForm(page, sandbox, 'Sell');
  // With times at 1, the fault hits the first POST of an order and no later one. A second order
  // from the double tap would therefore be answered, and would show in the history and in the
  // count.
  await sandbox.command('faults', { method: 'POST', path: ORDERS, kind: 'lose', times: 1 });
  await ask(page, '0.1');
  await confirm(page).dblclick();
  await expect(page.getByTestId(overlayIds.dialog)).toContainText("We can't tell if your order went through");
  await expect(seen(page, convertIds.amount('from'))).toHaveValue('');
  // Here the button of the dialog leads to the history, which has the order even though its answer
  // never arrived.
  await confirm(page).click();
  await expect(orders(page)).toHaveCount(1);
  expect(await sent(sandbox)).toBe(1);
});

test('a sale that fails is called one @sell', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'Sell');
  // Decides how the account's order will end, so it has to be sent before the question is
  // confirmed.
  await sandbox.command('oneStepOrders', { account, end: 'fails' });
  await ask(page, '0.1');
  await confirm(page).click();
  await expect(page.getByTestId(buyIds.failure)).toContainText('Nothing was sold');
});

test('a slow order is followed to its end by the open history @convert', async ({ page, sandbox, advance }) => {
  await openForm(page, sandbox, 'Convert');
  await sandbox.command('oneStepOrders', { account, end: 'late' });
  await ask(page, '0.1');
  await confirm(page).click();
  // Waits for the first question about the order before moving the time. Otherwise the 11 seconds
  // could pass while the order was still being placed, and nothing would be followed yet.
  await expect.poll(() => follows(sandbox)).toBe(true);
  await advance(11_000);
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('still under way');
  await confirm(page).click();
  const state = page.getByTestId(convertIds.orderStatus);
  await expect(state).toHaveText('Under way');
  await advance(30_000);
  await expect(state).toHaveText('Done');
  // Two waits and a change of page have asked about the order again and again, but must not have
  // placed it a second time.
  expect(await sent(sandbox)).toBe(1);
});

test('only coins with a market are offered; an order that fails says why @convert', async ({ page, sandbox, shot }) => {
  await openForm(page, sandbox, 'Convert');
  await shot('convert-empty');
  await seen(page, convertIds.coin('from')).click();
  // A coin without a market stays in the list, but has dashes where others have a value.
  await expect(page.getByTestId(buyIds.option('AAVE'))).toHaveText(/0 AAVE--$/);
  await page.getByTestId(buyIds.option('XRP')).click();
  // XRP trades against dollars, so that these stay.
  await expect(seen(page, convertIds.coin('to'))).toHaveText('USD');
  await seen(page, convertIds.coin('to')).click();
  await expect(page.getByTestId(buyIds.option('BTC'))).toBeVisible();
  // The choice on this side depends on the coin on the other: with XRP to give, BTC is offered and
  // ETH is not.
  await expect(page.getByTestId(buyIds.option('ETH'))).toHaveCount(0);
  await page.getByTestId(buyIds.option('BTC')).click();
  // The sandbox fails the order with this raw reason. The page must turn it into words of its own,
  // that the price moved, and tell where the coins are.
  await sandbox.command('oneStepOrders', { account, end: 'fails', reason: 'CreateTradeOrder err' });
  await ask(page, '1000');
  await shot('convert-question');
  await confirm(page).click();
  await expect(page.getByTestId(buyIds.failure)).toContainText('the price moved');
  await expect(page.getByTestId(buyIds.failure)).toContainText('Your coins should still be in your balance.');
});

test('dollar coins change one for one @convert', async ({ page, sandbox, shot }) => {
  const before = await sandbox.totals();
  await openForm(page, sandbox, 'Convert');
  await page.getByTestId(convertIds.exchange).click();
  await page.getByTestId(convertIds.evenCoins).click();
  await expect(page.getByTestId(convertIds.evenCoins)).toBeHidden();
  // Fills in the whole balance, which is why ask with its typed amount isn't used here. At one for
  // one, the 25,000 BUSD in the toast equal the amount given.
  await seen(page, convertIds.most).click();
  await shot('convert-even');
  await seen(page, convertIds.submit).click();
  await confirm(page).click();
  await expect(page.getByTestId(overlayIds.toast).last()).toHaveText('You got 25,000 BUSD');
  expect(await sandbox.totals()).toEqual(before);
});

test('small balances become USDT, to their last digit @convert', async ({ page, sandbox, shot }) => {
  const user = { email: 'leaving@zorvik.test', password: 'Sandbox2024' };
  await sandbox.command('accounts', {
    ...user,
    balances: { BTC: '0.5', DOGE: '12.3456789', XRP: '0.000001', SOL: '0.02', USDT: '1' },
  });
  // Taken after the account is made, so that the coins it begins with are already counted.
  const before = await sandbox.totals();
  // The phone's clock is behind.
  await sandbox.command('clock', { advanceMs: 600_000 });
  await signIn(page, user);
  await page.getByText('Convert small balances').click();
  await page.getByTestId(convertIds.smallAll).click();
  const bitcoin = page.getByTestId(convertIds.smallCoin('BTC'));
  // Choosing all leaves out the 0.5 BTC, which is no small balance. It can still be ticked by
  // hand, as the next step does.
  await expect(bitcoin).not.toBeChecked();
  await bitcoin.click();
  await shot('convert-small');
  await page.getByTestId(convertIds.smallSubmit).click();
  // Four coins are chosen: three are named and XRP is the one more. The USDT isn't among them, as
  // it is what the others become.
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText('BTC, SOL, DOGE and 1 more');
  await shot('convert-small-question');
  // Goes back without converting. The choice is still there, so one more click on BTC takes it out
  // before the real order.
  await page.getByTestId(overlayIds.action(0)).click();
  await bitcoin.click();
  await page.getByTestId(convertIds.smallSubmit).click();
  await confirm(page).click();
  await expect(page.getByTestId(convertIds.smallCoin('DOGE'))).toHaveCount(0);
  await expect(bitcoin).toBeVisible();
  await page.getByTestId(convertIds.smallHistory).click();
  // At least nine digits and points in a row, so an amount cut to a few decimal places doesn't
  // pass.
  const received = /[\d.]{9,} USDT/;
  await expect(page.getByTestId(convertIds.smallRecord)).toContainText(received);
  await page.getByTestId(convertIds.smallRecord).click();
  await expect(page.getByText('12.3456789 DOGE')).toBeVisible();
  await expect(page.getByText(received).last()).toBeVisible();
  expect(await sandbox.totals()).toEqual(before);
});

test('small balances keep the places that their first prices gave them @convert', async ({
  page,
  sandbox,
  advance,
}) => {
  const user = { email: 'leaving@zorvik.test', password: 'Sandbox2024' };
  await sandbox.command('accounts', { ...user, balances: { DOGE: '40', SOL: '0.05', XRP: '1' } });
  let hasPrices = false;
  // Passes the sandbox's real answer on, but with the prices emptied as long as hasPrices is
  // false. The flag is read at each request, so changing it takes effect with the next answer; the
  // advance of 5 seconds after each change lets the app ask again.
  await page.route(`**${BALANCES}*`, async (route) => {
    const response = await route.fetch();
    const { data, ...rest } = await response.json();
    await route.fulfill({ response, json: { ...rest, data: { ...data, prices: hasPrices ? data.prices : {} } } });
  });
  await signIn(page, user);
  await page.getByText('Convert small balances').click();
  const rows = page.getByRole('checkbox');
  await expect(rows).toHaveText([/^DOGENo price/, /^SOLNo price/, /^XRPNo price/]);
  hasPrices = true;
  await advance(5000);
  await expect(rows).toHaveText([/^XRP/, /^DOGE/, /^SOL/]);
  const before = await rows.first().boundingBox();
  // The balances are now worth very different sums: 1 XRP 90,000 dollars, 40 DOGE 40,000 and 0.05
  // SOL 50. The rows must nevertheless stay where they are, with the newly arrived BTC after them.
  for (const coin of ['XRP', 'SOL', 'DOGE']) {
    await sandbox.command('prices', { symbol: `${coin}/USD`, price: coin === 'XRP' ? '90000' : '1000' });
  }
  await sandbox.command('deposits', { account: user.email, balances: { BTC: '0.0002' } });
  await advance(5000);
  await expect(rows).toHaveText([/^XRP/, /^DOGE/, /^SOL/, /^BTC/]);
  await expect(page.getByTestId(convertIds.smallAll)).toHaveCount(0);
  // Compares place and size, so a row that moved by a few pixels under the user's finger would be
  // noticed, too.
  expect(await rows.first().boundingBox()).toEqual(before);
  // A coin isn't sold without its price.
  await rows.first().click();
  await expect(rows.first()).toBeChecked();
  hasPrices = false;
  await advance(5000);
  await expect(rows.first()).toHaveText(/^XRPNo price/);
  await expect(rows.first()).not.toBeChecked();
});

test('a bot’s form leads to what the user can change into the coin that it needs @convert', async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  const user = { email: 'poor@zorvik.test', password: 'Sandbox2024' };
  await sandbox.command('accounts', { ...user, balances: { DOGE: '900', SOL: '3', USD: '2' } });
  await signIn(page, user);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.line('GridTradingBot')).click();
  await page.getByTestId(botIds.getMore).first().click();
  await expect(page.getByTestId(buyIds.help('deposit'))).toBeVisible();
  await shot('shortfall-help');
  await expect(page.getByText(/^You need [\d.]+ USD more/)).toBeInViewport();
  await sandbox.command('deposits', { account: user.email, balances: { USD: '5000' } });
  // Gives the open page time to notice the deposit by itself. The 2 USD from the start plus 5,000
  // cover what was missing, and the text changes without a reload.
  await advance(10_000);
  await expect(page.getByText('You have enough USD now.')).toBeInViewport();
  await shot('shortfall-over');
  await page.getByTestId(buyIds.help('swap')).click();
  // The form opens with a coin already chosen from those that the account holds, SOL and not DOGE.
  await expect(seen(page, convertIds.coin('from'))).toHaveText('SOL');
  await shot('shortfall-convert');
});

test('once its small balances are changed, a nearly empty account can be closed @convert', async ({
  page,
  sandbox,
}) => {
  const user = { email: 'leaving@zorvik.test', password: 'Sandbox2024' };
  await sandbox.command('accounts', { ...user, balances: { DOGE: '12.3456789', SOL: '0.01' } });
  await signIn(page, user);
  // Runs twice: the first attempt stops at the coins that are left, the second gets as far as the
  // document number.
  const close = async () => {
    await page.getByTestId(securityIds.closeAccount).click();
    await confirm(page).click();
  };
  await page.getByTestId(walletIds.profile).click();
  await page.getByTestId(settingsIds.closeAccount).click();
  await close();
  await expect(page.getByTestId(securityIds.leftover)).toHaveCount(1);
  await page.getByTestId(securityIds.leftover).getByRole('button').click();
  await page.getByTestId(convertIds.smallAll).click();
  await page.getByTestId(convertIds.smallSubmit).click();
  await confirm(page).click();
  await expect(page.getByText('You have no other coins to convert.')).toBeVisible();
  await page.getByTestId(headerIds.back).last().click();
  await close();
  await expect(page.getByTestId(securityIds.documentNumber)).toBeVisible();
});

test('a leveraged token has the same name from the search to the history @convert', async ({ page, sandbox, shot }) => {
  await sandbox.command('deposits', { account, balances: { BTC3M: '50' } });
  await openForm(page, sandbox, 'Convert');
  await seen(page, convertIds.coin('from')).click();
  await page.getByPlaceholder('Search').last().fill('BTC3S');
  // BTC3M is the name in balances and test ids, BTC3S the one that people see. The option is
  // therefore found by the first and must show the second.
  const found = page.getByTestId(buyIds.option('BTC3M'));
  await expect(found).toContainText('BTC3S');
  await shot('convert-token-search');
  await found.click();
  await expect(seen(page, convertIds.coin('from'))).toHaveText('BTC3S');
  await seen(page, convertIds.coin('to')).click();
  await page.getByTestId(buyIds.option('USDT')).click();
  await ask(page, '20');
  await expect(page.getByTestId(overlayIds.money)).toContainText('Convert BTC3S into');
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText('20 BTC3S');
  await shot('convert-token');
  await confirm(page).click();
  await expect(page.getByTestId(buyIds.received)).toContainText(/\d/);
  // Comes after the wait for the result, since a text that must be absent is also absent from a
  // page that hasn't loaded yet.
  await expect(page.getByText('BTC3M')).toHaveCount(0);
  await page.getByTestId(buyIds.done).click();
  await page.getByTestId(buySellIds.history).click();
  await expect(orders(page)).toContainText('20 BTC3S');
  await expect(page.getByText('BTC3M')).toHaveCount(0);
});
