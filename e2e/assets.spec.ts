/*
 * Checks that the pages about a user's assets agree with each other and with the wallet, and that
 * money moved between balances is neither lost nor doubled. Most tests create the same user afresh
 * through sandbox commands, sign in and walk from the wallet into the pages. Prices are fixed
 * first where amounts are compared, since a moving price would change the sums between two reads.
 * Sums are done in whole cents or in hundred-millionths of a coin, to keep binary fractions out of
 * the comparison.
 */
import type { Page } from '@playwright/test';
import { assetsIds } from '@/features/assets/testIds';
import { tradingIds } from '@/features/trading/testIds';
import { transferIds } from '@/features/transfers/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { BALANCE_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { bearer, call } from '../sandbox/testClient';
import { callsOf, signIn } from './account';
import { expect, type TestSandbox, test, textOf } from './fixtures';

/**
 * The account doesn't exist until a test creates it with the accounts command, which has to come
 * before signing in.
 */
const OWNER = { email: 'owner@zorvik.test', password: 'Sandbox2024' };

/** Sets up a user with free coins, an open order, a grid, a portfolio and a recurring buy. */
async function openOwner(sandbox: TestSandbox): Promise<Record<'grid' | 'basket' | 'recurring', string>> {
  // Prices stand still: a grid or a portfolio that trades meanwhile would move what is counted.
  for (const [coin, price] of Object.entries({ BTC: '60000', ETH: '3000', SOL: '150', LTC: '80' })) {
    await sandbox.command('prices', { symbol: `${coin}/USDT`, price });
  }
  // Has to precede the order and the bots, which are placed in the name of this account.
  await sandbox.command('accounts', { ...OWNER, balances: { USD: '1000', BTC: '0.5' } });
  const account = OWNER.email;
  const bot = async (type: string) => {
    const { running } = await sandbox.command('bots', { account, type, running: 1, days: 1, symbols: ['BTC/USDT'] });
    return running[0];
  };
  await sandbox.command('orders', { account, open: 1, days: 1, symbols: ['BTC/USDT'] });
  // The awaits in this object run one after another, so the bots are made in the order written.
  // The ids lead the tests to the rows of these bots.
  return { grid: await bot('grid_v4'), basket: await bot('smart_rebalance'), recurring: await bot('enhanced_aip') };
}

/**
 * Turns a shown amount into whole cents: "$1,234.56" becomes 123456. The rounding is needed
 * because 1.15 * 100 gives 114.99999999999999 in floating point.
 */
const cents = async (page: Page, id: string): Promise<number> =>
  Math.round(Number((await textOf(page.getByTestId(id))).replace(/[$,]/g, '')) * 100);

// The theme is part of the name of each picture, so that the two runs don't overwrite one
// another's.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@assets' }, () => {
    test.use({ theme });

    test('all places add up to the total, and each row leads to what it names', async ({ page, sandbox, shot }) => {
      const bots = await openOwner(sandbox);
      await signIn(page, OWNER);
      await page.getByTestId(walletIds.places).click();
      // Waits for the three places before the picture is taken and the amounts are read.
      await expect(page.getByTestId(/^assets-place-total/)).toHaveCount(3);
      await shot(`assets-${theme}`);
      // The amounts may still be changing while they are read. A sum that doesn't fit leads to a
      // new reading of all four, not to a failure at once.
      await expect(async () => {
        // Promise.all keeps the order of its input, so the first number is the total and the rest
        // are the places.
        const [total, ...places] = await Promise.all(
          [assetsIds.total, ...['spot', 'in_use', 'trading_bot'].map(assetsIds.placeTotal)].map((id) =>
            cents(page, id),
          ),
        );
        // Each amount is cut to the cent.
        const sum = places.reduce((all, place) => all + place, 0);
        // Cutting takes less than a cent from each of the three places. Three times 10.009 is
        // 30.027, shown as 30.02, while the places shown add up to 30.00; such gaps stay within
        // the allowed three cents.
        expect(Math.abs((total ?? 0) - sum)).toBeLessThanOrEqual(3);
      }).toPass();

      // Pages beneath remain in the document and may hold the same text, so the last match has to
      // be within view to prove that the right page opened.
      for (const [id, title] of [
        [bots.grid, 'BTC/USDT Grid Bot'],
        [bots.basket, 'BTC/ETH/SOL... Rebalancing Bot'],
        [bots.recurring, 'BTC/USDT Recurring Buy'],
      ] as const) {
        await page.getByTestId(assetsIds.holding('trading_bot', id)).click();
        await expect(page.getByText(title).last()).toBeInViewport();
        await page.getByTestId(headerIds.back).last().click();
      }
      await page.getByTestId(assetsIds.tab('all')).click();
      // The digit limits the count to rows that carry the id of a bot, one for each of the three
      // made above.
      await expect(page.getByTestId(/^assets-bot-\d/)).toHaveCount(3);
      await expect(page.getByTestId(assetsIds.botsToday)).toHaveText(/^[+-]?[\d.,]+ USD \([+-]?[\d.]+%\)$/);
      await expect(page.getByTestId(assetsIds.tradeToday)).toHaveText(/%\)$/);
      await shot(`assets-summary-${theme}`);
      await page.getByTestId(assetsIds.botDay(bots.recurring)).click();
      await expect(page.getByText('BTC/USDT Recurring Buy').last()).toBeInViewport();
      await page.getByTestId(headerIds.back).last().click();
      await page.getByTestId(assetsIds.free).click();
      await expect(page.getByTestId(assetsIds.freeCoin('BTC'))).toContainText('0.5');
      await shot(`assets-free-${theme}`);
      await page.getByTestId(headerIds.back).last().click();
      await page.getByTestId(assetsIds.tab('spot')).click();
      await page.getByTestId(assetsIds.holding('spot', 'BTC')).click();
      await page.getByTestId(walletIds.coinAction('frozen')).click();
      await expect(page.getByTestId(assetsIds.holder(bots.grid))).toContainText('Grid Bot');
      await shot(`assets-coin-${theme}`);
      await page.getByTestId(headerIds.back).last().click();
      // The open order is what holds USDT here, so this row has to lead to the order itself.
      await page.getByTestId(assetsIds.holding('in_use', 'USDT')).click();
      await expect(page.getByTestId(tradingIds.openOrder)).toBeVisible();
    });
  });
}

test('all places of a coin add up to what the wallet has of it @assets', async ({ page, sandbox }) => {
  const bots = await openOwner(sandbox);
  await signIn(page, OWNER);
  const wallet = page.getByTestId(walletIds.coin('BTC'));
  // The matcher sees the texts of the row run together, so a digit right behind the name means
  // that the amount has arrived. Reading the row before that would give no total.
  await expect(wallet).toContainText(/Bitcoin\d/);
  // textOf keeps the line breaks, and the amount is the third line of the row.
  const total = (await textOf(wallet)).split('\n')[2];
  await wallet.click();
  await page.getByTestId(walletIds.coinAction('frozen')).click();
  await expect(page.getByTestId(assetsIds.coinTotal)).toHaveText(`${total} BTC`);
  const holders = page.getByTestId(/^assets-holder-/);
  // Three bots and one more holder make four rows. The masked check at the end of this test writes
  // that four out, so both have to change together.
  await expect(holders).toHaveCount(1 + Object.keys(bots).length);
  const texts = await Promise.all((await holders.all()).map(textOf));
  // The last line of a row is its amount. In whole hundred-millionths the sum is exact: 0.1
  // becomes 10000000, whereas 0.1 + 0.2 isn't equal to 0.3 in floating point.
  const amounts = texts.map((text) => Math.round(Number(text.split('\n').at(-1)) * 1e8));
  expect(amounts.reduce((sum, amount) => sum + amount, 0)).toBe(Math.round(Number(total) * 1e8));
  await page.getByTestId(assetsIds.eye).click();
  await expect(page.getByTestId(assetsIds.coinTotal)).toHaveText('*** BTC');
  // The list form of the matcher compares row by row, so a single amount left readable fails the
  // test.
  await expect(holders).toHaveText(Array(4).fill(/\*\*\*$/));
});

test('of many bots all can be seen @assets', async ({ page, sandbox }) => {
  await sandbox.command('accounts', OWNER);
  // Five more than the 20 that the list of places shows, so the rest can be reached only by its
  // button.
  await sandbox.command('bots', { account: OWNER.email, running: 25, days: 1, symbols: ['BTC/USDT'] });
  await signIn(page, OWNER);
  await page.getByTestId(walletIds.places).click();
  const bots = page.getByTestId(/^assets-holding-trading_bot/);
  await expect(bots).toHaveCount(20);
  await page.getByTestId(assetsIds.more('trading_bot')).click();
  await expect(page.getByRole('heading', { name: 'Bots' })).toBeInViewport();
  // Wheel events go to whatever lies under the pointer, so it has to rest on the list before
  // scrolling.
  await page.mouse.move(200, 500);
  // One turn of the wheel may not reach the end while further rows are loading. The short timeout
  // within lets the loop scroll again soon.
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    // Counts the rows of the page below, too.
    await expect(bots).toHaveCount(20 + 25, { timeout: 500 });
  }).toPass();
});

test('coins of the balance for futures come back to the spot balance, once @assets', async ({
  page,
  sandbox,
  expectError,
  shot,
}) => {
  expectError(/ERR_|Failed to load/);
  // Serves twice: to name the request whose answer gets lost, and to count the requests at the
  // end.
  const MOVES = servicePath('balanceApiHost') + BALANCE_SERVICE_PATHS.transfer;
  await sandbox.command('accounts', { ...OWNER, balances: { USDT: '10' } });
  const coins = { account: OWNER.email, balances: { USDT: '100', BTC: '0.5' }, pocket: 'futures' };
  await sandbox.command('deposits', coins);
  // Taken once the deposits are in. Moving coins from one balance to the other must leave these
  // totals as they are.
  const before = await sandbox.totals();
  await signIn(page, OWNER);
  await page.getByTestId(walletIds.places).click();
  await page.getByTestId(assetsIds.holding('futures', 'BTC')).click();
  const amount = page.getByTestId(transferIds.amount);
  const submit = page.getByTestId(transferIds.submit);
  // Looked up within the question about money, because the dialog shown after a lost answer has
  // actions with the same ids.
  const confirm = page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1));
  await expect(page.getByText('You can move 0.5 BTC.')).toBeVisible();
  // More than the 0.5 BTC there are. The form has to stop it by itself: a request sent here would
  // raise the count of calls at the end to three.
  await amount.fill('0.6');
  await submit.click();
  await expect(page.getByRole('alert')).toHaveText('You can move up to 0.5 BTC.');
  await page.getByText('All', { exact: true }).click();
  await submit.click();
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText('0.5 BTC');
  await shot('transfer-question');
  // The transfer takes effect but its answer doesn't arrive, so the app can't know the outcome and
  // has to look at the balances.
  await sandbox.command('faults', { method: 'POST', path: MOVES, kind: 'lose', times: 1 });
  await confirm.dblclick();
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('Your balances show');
  await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
  // The coin has left, though nobody heard of it: what is offered next is the other coin.
  await expect(page.getByText('You can move 100 USDT.')).toBeVisible();
  await amount.fill('40');
  await submit.click();
  await confirm.click();
  await expect(page.getByTestId(overlayIds.toast)).toContainText('40 USDT is on your spot balance');
  await expect(page.getByText('You can move 60 USDT.')).toBeVisible();
  await shot('transfer');
  // Two calls are one for BTC, despite the double press and the lost answer, and one for USDT.
  expect([await callsOf(sandbox, MOVES), await sandbox.totals()]).toEqual([2, before]);
  await page.getByTestId(headerIds.back).last().click();
  await page.getByTestId(headerIds.back).last().click();
  await expect(page.getByTestId(walletIds.coin('BTC'))).toContainText('0.5');
  // The 10 USDT from the start and the 40 moved make 50; the other 60 stay on the futures balance.
  await expect(page.getByTestId(walletIds.coin('USDT'))).toContainText('50');
});

test('a trailing order bears its own name on each page @assets', async ({ page, sandbox }) => {
  await sandbox.command('prices', { symbol: 'BTC/USDT', price: '60000' });
  const { accessToken } = await sandbox.command('accounts', { ...OWNER, balances: { BTC: '1' } });
  const order = { smart_type: 'smart_trade_sell_only', trigger: '70000', amount: '0.5', trailing_percentage: '0.05' };
  // Placed straight through the service with the token of the new account, so the test depends on
  // no form for such orders.
  const { data } = await call(sandbox, `${servicePath('tradeServiceHost')}/orders/smart_trade/`, {
    body: { base: 'BTC', quote: 'USDT', ...order },
    headers: bearer(accessToken),
  });
  // The id becomes part of test ids below, which are strings.
  const id = String(data.qv_order_id);
  await signIn(page, OWNER);
  await page.getByTestId(walletIds.places).click();
  await expect(page.getByTestId(assetsIds.holding('trading_bot', id))).toContainText('Trailing Sell');
  await page.getByTestId(assetsIds.tab('all')).click();
  await expect(page.getByTestId(assetsIds.botDay(id))).toContainText('Trailing Sell');
});

test.describe('on the smallest phones', { tag: '@assets' }, () => {
  test.use({ viewport: { width: 320, height: 640 } });

  test('billions of a cheap coin leave room for its name', async ({ page, sandbox, shot }) => {
    // Figures this long are what could squeeze the other texts of a row at a width of 320.
    const balances = { USD: '1234567.89', USDT: '170287231.93', SHIB: '605877215875.23' };
    await sandbox.command('accounts', { ...OWNER, balances });
    await signIn(page, OWNER);
    await page.getByTestId(walletIds.places).click();
    await page.getByTestId(assetsIds.tab('all')).click();
    await page.getByTestId(assetsIds.free).click();
    for (const coin of Object.keys(balances)) {
      const row = page.getByTestId(assetsIds.freeCoin(coin));
      // Waits for the value in dollars, since the measuring that follows takes the row as it is
      // and doesn't wait.
      await expect(row).toContainText(/\d USD/);
      // Only a coin's full name may be cut off, not its symbol or a figure.
      const cut = await row
        .getByText(/^[A-Z]+$|\d/)
        .evaluateAll((texts) =>
          texts.filter((text) => text.scrollWidth > text.clientWidth).map((text) => text.textContent),
        );
      // A text wider than its box is one that was cut off. The list names the texts concerned, and
      // the message names the coin.
      expect(cut, coin).toEqual([]);
    }
    await shot('assets-free-narrow');
  });
});
