/*
 * Plays dual investments through in a browser, from the list of products to the question, the
 * running order and the collected sum. Tests steer the outcome with the sandbox's price and clock,
 * and compare the sums named in the question with what the investment brings. The helpers build on
 * each other: openProducts goes through openDual, and fillIn leaves the question open for confirm
 * to answer. Other cases cover moved terms, lost answers, a missing connection, maintenance and
 * users who aren't verified.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { dualIds } from '@/features/dual/testIds';
import { homeIds } from '@/features/home/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { DUAL_PATHS, DualCoinType } from '@/lib/earn/wireDual';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, type TestSandbox, test, textOf } from './fixtures';

// Fixes the browser's time zone, so days and times on the pages don't depend on the machine that
// runs the tests.
test.use({ timezoneId: 'America/New_York' });

const DAY = 86_400_000;
/**
 * Time by which the first day can be longer, in milliseconds: products that end within the hour aren't offered any
 * more.
 */
const SPARE = 7_200_000;
/** Time after which products are read again. */
const MINUTE = 61_000;
/**
 * Names the request in the faults and in the counts, so both are about the sending of an
 * investment.
 */
const invest = servicePath('FMHost') + DUAL_PATHS.invest;
/**
 * The price decides which strikes are on offer and on which side of its strike an investment ends.
 * Tests that rely on certain strikes set it before they open the products.
 */
const setPrice = (sandbox: TestSandbox, price: number) =>
  sandbox.command('prices', { symbol: 'BTC/USDT', price: String(price) });

/**
 * Signs in first, so it belongs at the start of a test. Without a user, signIn falls back on its
 * own choice.
 */
async function openDual(page: Page, user?: Parameters<typeof signIn>[1]): Promise<void> {
  await signIn(page, user);
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page.getByTestId(homeIds.entry('Earn')).click();
  await page.getByTestId(dualIds.entry('dual')).click();
}

/**
 * The side tells what is put in: with base it is BTC, as in 0.1, with currency it is the money to
 * buy BTC with, as in 500.
 */
async function openProducts(page: Page, side: DualCoinType, user?: Parameters<typeof signIn>[1]): Promise<void> {
  await openDual(page, user);
  await page.getByTestId(dualIds.group('BTC', side)).click();
}

/** Fills in an investment, up to the last press. Answers what the question shows for both ends. */
async function fillIn(page: Page, position: number, amount: string): Promise<Record<'above' | 'below', string>> {
  const row = page.getByTestId(dualIds.productAt(position)).first();
  await row.getByRole('button', { name: 'Details' }).click();
  await page.getByTestId(overlayIds.sheet).getByText('Continue').click();
  await page.getByTestId(botIds.amount).fill(amount);
  // The first Continue leaves the product's details, this one the form with the amount. When the
  // sums are returned, the question is still open and nothing has been sent.
  await page.getByTestId(overlayIds.sheet).getByText('Continue').click();
  return outcomes(page);
}

/**
 * Reads the question as it stands, so it can be called again after the terms have changed.
 */
async function outcomes(page: Page): Promise<Record<'above' | 'below', string>> {
  const question = page.getByTestId(overlayIds.money);
  const sumOf = async (side: 'above' | 'below') => {
    const text = await textOf(question.getByTestId(dualIds[side]));
    // Takes the first line that is nothing but a number and a coin, such as "9,150.5 USDT"; a line
    // with other words around the sum doesn't match. Without such a line the whole text is
    // returned, and a failing comparison then shows what was there.
    return text.split('\n').find((line) => /^[\d,.]+ (BTC|USDT)$/.test(line)) ?? text;
  };
  return { above: await sumOf('above'), below: await sumOf('below') };
}

/**
 * The exact match keeps longer texts that contain the word from being pressed.
 */
const confirm = (page: Page) => page.getByTestId(overlayIds.money).getByText('Invest', { exact: true }).click();

test.describe('dual investment', { tag: '@dual' }, () => {
  // Both cases end on the side where the coin changes: BTC put in is sold above the strike, and
  // USDT put in buys BTC below it.
  for (const [end, side, amount] of [
    ['above', DualCoinType.base, '0.1'],
    ['below', DualCoinType.currency, '500'],
  ] as const) {
    test(`an investment that ends ${end} its strike brings what was shown`, async ({
      page,
      sandbox,
      advance,
      shot,
    }) => {
      await setPrice(sandbox, 90_000);
      // Taken before anything is invested and compared after collecting: an investment with its
      // profit may move money about, but not create any.
      const before = await sandbox.totals();
      await openProducts(page, side);
      await expect(page.getByTestId(dualIds.chart).first()).toBeInViewport();
      await shot(`dual-products-${end}`);
      const told = await fillIn(page, 1, amount);
      await shot(`dual-confirm-${end}`);
      await confirm(page);
      await expect(page.getByTestId(dualIds.orderState)).toHaveText('Running');
      await shot(`dual-running-${end}`);

      // Both prices lie far from the starting 90,000, so they end beyond a strike near it: 120,000
      // above, 60,000 below.
      await setPrice(sandbox, end === 'above' ? 120_000 : 60_000);
      // 24 + 2 = 26 hours, enough for the first end even if the nearest one was no longer offered.
      await advance(DAY + SPARE);
      await expect(page.getByTestId(dualIds.brought)).toHaveText(told[end]);
      await shot(`dual-settled-${end}`);
      await page.getByTestId(dualIds.collect).click();
      await expect(page.getByTestId(overlayIds.toast)).toContainText(told[end]);
      // Once collected, the sum can't be asked for a second time.
      await expect(page.getByTestId(dualIds.collect)).toHaveCount(0);
      expect(await sandbox.totals()).toEqual(before);
    });
  }

  test('terms that moved are refused, shown, and taken once they are seen', async ({ page, sandbox }) => {
    await setPrice(sandbox, 90_000);
    await openProducts(page, DualCoinType.base);
    const old = await fillIn(page, 1, '0.1');
    // Moves the price while the question is open, so the sums in it are out of date when it is
    // confirmed.
    await setPrice(sandbox, 90_700);
    await confirm(page);
    // Has to come before the sums are read again, or the old ones could still be there. The
    // refused question stays open with the new terms, and a second press accepts them.
    await expect(page.getByTestId(overlayIds.warnings)).toBeVisible();
    const told = await outcomes(page);
    expect(told).not.toEqual(old);
    await confirm(page);
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Running');
    await expect(page.getByTestId(dualIds.above)).toContainText(told.above);
    await expect(page.getByTestId(dualIds.below)).toContainText(told.below);
  });

  // In all three cases the app gets no usable answer although the investment was made. The fields
  // of a fault are spread into the command, so status and code are added just where they are
  // given.
  for (const [what, fault] of [
    ['a lost answer', { kind: 'lose' }],
    ['a time-out of the service', { kind: 'timeOut' }],
    ['a time-out on the way', { kind: 'timeOut', status: 504, code: 50300000 }],
  ] as const) {
    test(`after ${what} there is exactly one investment`, async ({ page, sandbox, expectError }) => {
      expectError(/ERR_EMPTY_RESPONSE|Failed to load resource/);
      await openProducts(page, DualCoinType.currency);
      await fillIn(page, 2, '100');
      // Set right before the press and for one time, so it hits the investment and not a later
      // request.
      await sandbox.command('faults', { method: 'POST', path: invest, times: 1, ...fault });
      await confirm(page);
      await expect(page.getByTestId(overlayIds.dialog)).toContainText('Check before you try again');
      await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
      await expect(page.getByTestId(dualIds.orderState)).toHaveText('Running');
      // Counts requests that were sent, not orders: a repeated one would show even if the sandbox
      // had turned it down. The prefix also matches a path that goes on, for example with a query.
      const { length } = (await sandbox.requests()).filter(
        (sent) => sent.method === 'POST' && sent.path.startsWith(invest),
      );
      expect(length).toBe(1);
    });
  }

  test('without a connection nothing is sent, which is said at once, and the same question sends it later', async ({
    page,
    context,
    sandbox,
    expectError,
  }) => {
    expectError(/ERR_|Failed to load/);
    await openProducts(page, DualCoinType.currency);
    await fillIn(page, 2, '100');
    await context.setOffline(true);
    await confirm(page);
    await expect(page.getByTestId(overlayIds.toast)).toContainText('Check your connection');
    // The question has to be usable again after the failure, because the same one is confirmed
    // once the connection is back.
    await expect(page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(0))).toBeEnabled();
    await context.setOffline(false);
    await confirm(page);
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Running');
    // One request for two presses: the one made offline never reached the sandbox.
    expect(await callsOf(sandbox, invest)).toBe(1);
  });

  test('day and strike are chosen on the price line, and a sold coin leads to products that buy it back', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await setPrice(sandbox, 90_000);
    await openDual(page);
    await page.getByTestId(dualIds.entry('line')).click();
    await page.getByTestId(dualIds.chooseDays).click();
    // Picks the second day on offer, which is why the clock later moves by two days and not by
    // one.
    await page.getByRole('radio').nth(1).click();
    await page.getByTestId(dualIds.chooseStrike).click();
    await page.getByRole('radio', { name: '92,000' }).click();
    await expect(page.getByTestId(dualIds.chooseStrike)).toContainText('92,000');
    await shot('dual-line');
    // Strikes follow the price: the chosen one isn't swapped for another, and is there again once it is offered.
    await setPrice(sandbox, 100_000);
    await advance(MINUTE);
    // At 100,000 the strike of 92,000 isn't offered. The choice stays visible but can't be
    // invested in until the price is back.
    await expect(page.getByTestId(dualIds.invest)).toBeDisabled();
    await expect(page.getByTestId(dualIds.chooseStrike)).toContainText('92,000');
    await shot('dual-line-gone');
    await setPrice(sandbox, 90_000);
    await advance(MINUTE);
    await page.getByTestId(dualIds.invest).click();
    await page.getByTestId(botIds.amount).fill('0.2');
    await page.getByTestId(dualIds.currency('USDC')).click();
    await expect(page.getByTestId(overlayIds.sheet).getByTestId(dualIds.above)).toContainText('USDC');
    await shot('dual-form');
    await page.getByTestId(overlayIds.sheet).getByText('Continue').click();
    await confirm(page);
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Running');
    // The price ends exactly on the strike. That counts as reached, so the BTC is sold and USDC
    // comes in.
    await setPrice(sandbox, 92_000);
    // 2 × 24 + 2 = 50 hours, past the second day's end.
    await advance(2 * DAY + SPARE);
    await page.getByTestId(dualIds.orderState).click();
    // The pages below it show the same investment.
    const line = page.getByTestId(dualIds.chart).last();
    await expect(line).toBeInViewport();
    await expect(page.getByTestId(dualIds.brought).last()).toContainText('USDC');
    await shot('dual-order');
    await page.getByTestId(dualIds.search).click();
    await page.getByTestId(dualIds.filter('end')).click();
    await page.getByTestId(dualIds.filterEnd(0)).click();
    await shot('dual-search');
    await page.getByTestId(dualIds.result(0)).click();
    await expect(page.getByTestId(overlayIds.sheet).getByText('Continue')).toBeInViewport();
    // A ratio of 1 asks for the whole chart to be in view, not just an edge of it.
    await expect(page.getByTestId(overlayIds.sheet).getByTestId(dualIds.chart)).toBeInViewport({ ratio: 1 });
    await shot('dual-product');
  });

  test('products come back by themselves after maintenance', async ({ page, sandbox, advance }) => {
    await sandbox.command('dual', { maintenance: true });
    await openProducts(page, DualCoinType.base);
    await expect(page.getByText("We're working on these products")).toBeVisible();
    await sandbox.command('dual', { maintenance: false });
    // Nobody reloads or presses anything: the passing of time alone has to bring the products
    // back.
    await advance(MINUTE);
    await expect(page.getByTestId(dualIds.productAt(0)).first()).toBeVisible();
  });

  test('who isn’t verified is told so before they choose an amount', async ({ page, sandbox }) => {
    const newcomer = { email: 'newcomer@zorvik.test', password: 'Newcomer2024' };
    // With 1 BTC in the account, a lack of coins can't be what stops this user.
    await sandbox.command('accounts', { ...newcomer, kycLevel: 0, balances: { BTC: '1' } });
    await openProducts(page, DualCoinType.base, newcomer);
    await page.getByTestId(dualIds.productAt(0)).first().getByRole('button', { name: 'Details' }).click();
    await page.getByTestId(overlayIds.sheet).getByText('Continue').click();
    await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(0)).click();
    // Closing the notice closes the product's sheet too, so no form for an amount is left behind.
    await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
  });
});
