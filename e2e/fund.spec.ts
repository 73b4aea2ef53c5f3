/*
 * Puts coins into a fund that pays interest and takes them out again, with the time of page and
 * exchange moved to the hours that matter. Every test first goes to 15:00 in UTC, far from the
 * closed time around midnight, and only then opens the fund. A move takes two steps: a sheet for
 * the amount, then a question that shows the terms and sends the order once it is confirmed. The
 * expected interest and fees both come from a rate of 0.02% a day.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { assetsIds } from '@/features/assets/testIds';
import { botIds } from '@/features/bots/testIds';
import { fundIds } from '@/features/fund/testIds';
import { homeIds } from '@/features/home/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { DAY, HOUR, MINUTE } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { DEPOSIT_PATHS } from '@/lib/trade/wirePaths';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, test } from './fixtures';

/** In Panama the fund's day ends in the evening, in summer at the same hour as in winter. */
test.use({ timezoneId: 'America/Panama' });

const sheet = (page: Page) => page.getByTestId(overlayIds.sheet).last();
const question = (page: Page) => page.getByTestId(overlayIds.money);
const goOn = (page: Page) => sheet(page).getByTestId(overlayIds.action(1)).click();
const confirm = (page: Page) => question(page).getByTestId(overlayIds.action(1)).click();

/** How long it is until a time of the day in UTC, in milliseconds. */
const until = async (page: Page, timeOfDay: number): Promise<number> => {
  // The page's clock counts here, not that of the test, which `advance` doesn't move. At 16:00 the
  // way to 15:00 is (24 + 15 - 16) % 24 = 23 hours, so it leads to the next day and never back; at
  // 15:00 sharp it is 0.
  const now = await page.evaluate(() => Date.now());
  return (DAY + timeOfDay - (now % DAY)) % DAY;
};

async function openFund(page: Page): Promise<void> {
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page.getByTestId(homeIds.entry('Earn')).click();
  await page.getByTestId(fundIds.entry).click();
}

/**
 * Ends at the question, with no order sent yet: `confirm` has to follow. `way` is the test id of
 * the button that opens the sheet.
 */
async function move(page: Page, way: string, amount: string): Promise<void> {
  await page.getByTestId(way).click();
  await page.getByTestId(botIds.amount).fill(amount);
  await goOn(page);
}

test.describe('in the dark', () => {
  test.use({ theme: 'dark' });

  test('an order whose answer was lost is found again, and a fee that has changed is shown first', {
    tag: '@fund',
  }, async ({ page, sandbox, advance, expectError, shot }) => {
    // The lost answer and the cut request below each leave an error with this path in the console,
    // which would fail the test at its end.
    expectError(/deposit\/invest/);
    await signIn(page);
    await advance(await until(page, 15 * HOUR));
    await openFund(page);
    await page.getByTestId(fundIds.coin('USDT')).click();
    const total = page.getByTestId(fundIds.total);
    const ORDERS = servicePath('FMHost') + DEPOSIT_PATHS.invest;

    // The exchange carries out this order, but its answer is lost. The page has to find the order
    // by itself, and the total of 100 USDT shows that it did.
    await sandbox.command('faults', { method: 'POST', path: ORDERS, kind: 'lose', times: 1 });
    await move(page, fundIds.invest, '100');
    await confirm(page);
    await expect(total).toHaveText('100 USDT');

    // The next order never gets to the service, so that it can be sent again.
    let isCut = true;
    // Cuts only what is sent with POST, so that other calls to the same path still get their
    // answers. `isCut` is read anew for each request: setting it to false is enough, and the route
    // can stay.
    await page.route(
      ({ pathname }) => pathname === ORDERS,
      (route) => (isCut && route.request().method() === 'POST' ? route.abort() : route.continue()),
    );
    await move(page, fundIds.invest, '50');
    await confirm(page);
    await expect(page.getByTestId(overlayIds.toast)).toContainText("didn't reach us");
    isCut = false;
    await confirm(page);
    await expect(total).toHaveText('150 USDT');
    await page.getByRole('tab', { name: 'In and out' }).click();
    // The newest order comes first: row 0 is the one of 50, row 1 the one of 100. That there is no
    // row 2 shows that neither was made twice.
    await expect(page.getByTestId(fundIds.row(1))).toContainText('+100 USDT');
    await expect(page.getByTestId(fundIds.row(2))).toHaveCount(0);

    await move(page, fundIds.redeem, '150');
    const fee = question(page).getByTestId(overlayIds.fact('fee'));
    // A day's interest on coins that are new in the fund: 150 × 0.0002 = 0.03.
    await expect(fee).toContainText('0.03 USDT');
    // The question stays open while the time moves into the closed hours, so it has to lock its
    // own button.
    await advance(await until(page, 23 * HOUR + 50 * MINUTE));
    await expect(question(page).getByTestId(overlayIds.warnings)).toContainText('closed from 18:45');
    await expect(question(page).getByTestId(overlayIds.action(1))).toBeDisabled();
    await shot('fund-question-closed');
    // It is now 00:20 in UTC, 19:20 in Panama, and the fund has been open again for five minutes.
    // A midnight has passed, so the coins are no longer new and the fee falls to 0. The first
    // press only brings up the new fee; it takes a second one to agree to it.
    await advance(30 * MINUTE);
    await confirm(page);
    await expect(question(page).getByTestId(overlayIds.warnings)).toContainText('The fee has changed');
    await expect(fee).toContainText('0 USDT');
    await shot('fund-fee-changed');
    await confirm(page);
    await expect(total).toHaveText('0 USDT');
    await shot('fund-dark');
  });
});

test('coins earn in the fund from the second midnight on, and leave it for the fee that was shown', {
  tag: '@fund',
}, async ({ page, sandbox, advance, shot }) => {
  await signIn(page);
  // Has to be read before the first order: the comparison at the end shows that interest and fee
  // came from some owner and went to another.
  const before = await sandbox.totals();
  await advance(await until(page, 15 * HOUR));
  await openFund(page);
  await expect(page.getByTestId(fundIds.coin('SOL'))).toContainText('Full');
  await shot('fund-list');
  await page.getByTestId(fundIds.coin('USDT')).click();
  await shot('fund-empty');

  await move(page, fundIds.invest, '1000');
  await shot('fund-invest');
  await expect(question(page)).toContainText('1,000');
  await shot('fund-invest-question');
  await confirm(page);
  await expect(page.getByTestId(fundIds.total)).toHaveText('1,000 USDT');
  await shot('fund-held');

  // 23:50 in UTC is 18:50 in Panama.
  await advance(await until(page, 23 * HOUR + 50 * MINUTE));
  await expect(page.getByTestId(fundIds.closed).last()).toContainText('from 18:45 to 19:15');
  await expect(page.getByTestId(fundIds.invest)).toBeDisabled();
  await expect(page.getByTestId(fundIds.redeem)).toBeDisabled();
  await shot('fund-closed');

  // The first midnight pays nothing: then the coins begin to earn.
  await advance(30 * MINUTE);
  await expect(page.getByTestId(fundIds.closed)).toHaveCount(0);
  await expect(page.getByTestId(fundIds.waiting)).toHaveText('0 USDT');
  // What the coming midnight will pay: 1,000 × 0.0002 = 0.20.
  await expect(page.getByTestId(fundIds.next)).toContainText('+0.20');
  // From 00:20 to 00:20 of the next day, which takes in the second midnight, the first that pays.
  await advance(DAY);
  await expect(page.getByTestId(fundIds.waiting)).toHaveText('0.20 USDT');
  await expect(page.getByTestId(fundIds.next)).not.toContainText('On its way');
  await shot('fund-paid');
  await page.getByTestId(fundIds.collect).click();
  await expect(page.getByTestId(overlayIds.toast)).toContainText('0.20 USDT');
  await expect(page.getByTestId(fundIds.waiting)).toHaveText('0 USDT');

  // Taking out money that is new in the fund costs a day's interest.
  await move(page, fundIds.invest, '500');
  await confirm(page);
  await expect(page.getByTestId(fundIds.total)).toHaveText('1,500 USDT');
  // The older coins leave first: 1,000 of the 1,300 cost nothing, and the other 300 belong to the
  // new 500. The fee is 300 × 0.0002 = 0.06 and comes off what is paid out, 1,300 - 0.06 =
  // 1,299.94, while the total falls by the full 1,300.
  await move(page, fundIds.redeem, '1300');
  await expect(question(page).getByTestId(overlayIds.fact('fee'))).toContainText('0.06 USDT');
  await expect(question(page).getByTestId(overlayIds.fact('income'))).toContainText('1,299.94 USDT');
  await shot('fund-redeem-question');
  await confirm(page);
  await expect(page.getByTestId(fundIds.total)).toHaveText('200 USDT');
  await page.getByRole('tab', { name: 'In and out' }).click();
  await expect(page.getByTestId(fundIds.row(0))).toContainText('Fee: 0.06 USDT');
  await shot('fund-records');
  expect(await sandbox.totals()).toEqual(before);
});

test('what is in the fund still belongs to what people have of its coin, and is no loss of today', {
  tag: '@fund',
}, async ({ page, sandbox, advance, shot }) => {
  const owner = { email: 'owner@zorvik.test', password: 'Sandbox2024' };
  await sandbox.command('accounts', { ...owner, balances: { USDT: '10000' } });
  await signIn(page, owner);
  const row = page.getByTestId(walletIds.coin('USDT'));
  await expect(row).toContainText('10,000Available 10,000');
  await advance(await until(page, 15 * HOUR));
  await openFund(page);
  await page.getByTestId(fundIds.coin('USDT')).click();
  await move(page, fundIds.invest, '4000');
  await confirm(page);
  await expect(page.getByTestId(fundIds.total)).toHaveText('4,000 USDT');
  // Each page is gone before the next one is left.
  for (const part of [fundIds.total, fundIds.coin('USDT'), fundIds.entry]) {
    // Goes from the innermost page outwards, in the order of the list. The last back button is
    // that of the page opened last, as those before it may still be there.
    await page.getByTestId(headerIds.back).last().click();
    await expect(page.getByTestId(part)).toHaveCount(0);
  }

  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  // The first number still counts the 4,000 in the fund; only what is available falls, 10,000 -
  // 4,000 = 6,000.
  await expect(row).toContainText('10,000Available 6,000');
  await shot('fund-wallet');
  await page.getByTestId(walletIds.places).click();
  await page.getByTestId(assetsIds.tab('all')).click();
  await shot('fund-assets');
  // Allows two digits before the point at most: if the 4,000 USDT in the fund counted as lost
  // today, the text would not match.
  await expect(page.getByTestId(assetsIds.tradeToday)).toHaveText(/^[+-]?\d{1,2}(\.\d+)? USD \(/);
});
