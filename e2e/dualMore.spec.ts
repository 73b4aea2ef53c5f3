/*
 * Covers the less direct ways into and out of dual investments: trial funds, plans that need an
 * exam, calling off, taking profit at one's own price, and a product reached from a post. Tests
 * sign in, steer the sandbox's price and clock, and check the result in orders, history and
 * wallet. The page helpers take the last matching sheet or back button, since earlier pages can
 * stay in the document below. Unlike signIn, openDual expects a user who is signed in already.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import {
  dualIds,
  dualOverviewIds,
  dualPlanIds,
  dualProfitIds,
  dualShareIds,
  dualTrialIds,
} from '@/features/dual/testIds';
import { homeIds } from '@/features/home/testIds';
import { searchIds } from '@/features/markets/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { DAY, HOUR, MINUTE } from '@/lib/common/durations';
import { DualCoinType } from '@/lib/earn/wireDual';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { expect, type TestSandbox, test, textOf } from './fixtures';

// New York lies behind UTC, so a day of the exchange begins there on the evening before. The check
// of the profit chart's date depends on this difference.
test.use({ timezoneId: 'America/New_York' });

/** Lets a test start after 8:00 UTC, when investments end: the next ones do so within a day. */
const passEnds = (advance: (ms: number) => Promise<void>) => advance(DAY - ((Date.now() - 9 * HOUR) % DAY));
/** Right answers of the exam, question by question. */
const RIGHT_ANSWERS = [1, 2, 0, 2, 1];
/**
 * Strikes and results in the tests follow from this price, for example the strike of 91,500 from a
 * price of 90,000, so it is set before products are opened.
 */
const setPrice = (sandbox: TestSandbox, price: number) =>
  sandbox.command('prices', { symbol: 'BTC/USDT', price: String(price) });

/**
 * Sheets can lie on top of each other; the last one is in front.
 */
const sheet = (page: Page) => page.getByTestId(overlayIds.sheet).last();
const goOn = (page: Page) => sheet(page).getByRole('button', { name: 'Continue', exact: true }).click();
/**
 * Goes by the action's place and not by its label, so it works for investments and plans alike.
 */
const confirm = (page: Page) => page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1)).click();
const goBack = (page: Page) => page.getByTestId(headerIds.back).last().click();
/** A coin as the wallet shows it. Can begin on any page. */
async function coinInWallet(page: Page, coin: string) {
  // Loading the app anew drops whatever page or sheet was open. The user stays signed in. What
  // comes back is a locator, so the caller's expectation waits for the balance to appear.
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  return page.getByTestId(walletIds.coin(coin));
}

async function openDual(page: Page): Promise<void> {
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page.getByTestId(homeIds.entry('Earn')).click();
  await page.getByTestId(dualIds.entry('dual')).click();
}

test.describe('dual investment', { tag: '@dual' }, () => {
  test('the trial fund leaves the user’s own coins alone, and what it earns is theirs', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await setPrice(sandbox, 90_000);
    await signIn(page);
    await page.getByTestId(navigationIds.tab('ZORVIK')).click();
    const banner = page.getByTestId(homeIds.banner('dual-trial')).first();
    // The banners take turns.
    await expect(async () => {
      // Every try moves the clock by five seconds, and then waits at most one for the banner to be
      // nearly whole in view. Tries go on until its turn has come.
      await advance(5000);
      await expect(banner).toBeInViewport({ ratio: 0.9, timeout: 1000 });
    }).toPass();
    await banner.click();
    await shot('dual-trial');
    await page.getByTestId(dualTrialIds.claim).click();
    await shot('dual-trial-claimed');
    await page.getByTestId(overlayIds.action(1)).click();
    await page.getByTestId(dualIds.productAt(0)).first().getByRole('button', { name: 'Details' }).click();
    await goOn(page);
    // A trial has no field for an amount, so this button leads straight to the question.
    await page.getByTestId(dualIds.continue).click();
    const question = page.getByTestId(overlayIds.money);
    await expect(question).toContainText('not from your balance');
    // Picks the number from a line such as "0.4567 USDT". The m flag lets the anchors match at
    // single lines. The pattern knows no thousands separator, so the profit has to stay below
    // 1,000.
    const earned = /^([\d.]+) USDT$/m.exec(await textOf(question.getByTestId(dualIds.above)))?.[1] ?? '';
    await shot('dual-trial-confirm');
    await confirm(page);
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Running');
    // The 10,000 USDT are untouched while the investment runs, because the trial fund pays for it.
    await expect(await coinInWallet(page, 'USDT')).toContainText('10,000');

    await setPrice(sandbox, 120_000);
    // Two days are past the first end, whatever the time of day at which the test starts.
    await advance(2 * DAY);
    await openDual(page);
    await page.getByTestId(dualIds.entry('own')).click();
    // Just the profit is the user's; the sum put in stays with the trial fund.
    await expect(page.getByTestId(dualIds.brought)).toHaveText(`${earned} USDT`);
    await expect(page.getByTestId(dualIds.collectUntil)).toBeVisible();
    await expect(page.getByText('so the trial fund keeps its USDT')).toBeVisible();
    await shot('dual-trial-settled');
    await page.getByTestId(dualIds.collect).click();
    await expect(page.getByTestId(overlayIds.toast)).toContainText(earned);
    // A profit of 0.4567 has to turn 10,000 into 10,000.45: the first two decimals are cut, not
    // rounded. The whole part is fixed, so this holds for a profit below 1 USDT.
    await expect(await coinInWallet(page, 'USDT')).toContainText(`10,000.${earned.split('.')[1]?.slice(0, 2)}`);
  });

  test('the profit of a trial is lost when nobody collects it in time, and an open list notices', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await setPrice(sandbox, 90_000);
    await signIn(page);
    // Opens the trial's page by its address, without waiting for the banner.
    await page.goto('/?page=DCFMTrialFundPage');
    await page.getByTestId(dualTrialIds.claim).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await page.getByTestId(dualIds.productAt(0)).first().getByRole('button', { name: 'Details' }).click();
    await goOn(page);
    await page.getByTestId(dualIds.continue).click();
    await confirm(page);
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Running');
    await setPrice(sandbox, 120_000);
    await advance(2 * DAY);
    await expect(page.getByTestId(dualIds.collect)).toBeVisible();
    // Together with the next step eight days pass after the investment has settled. The list isn't
    // reloaded, so it has to drop the button by itself.
    await advance(4 * DAY);
    await advance(4 * DAY);
    await expect(page.getByTestId(dualIds.collect)).toHaveCount(0);
    await page.goto('/?page=DCFMTrialFundPage');
    await page.getByTestId(dualTrialIds.history).click();
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Not collected');
    await expect(page.getByText("Profit that you didn't collect")).toBeVisible();
    await shot('dual-trial-lost-list');
    // The list names the lost profit, the order's own page gives the reason.
    await page.getByTestId(dualIds.orderState).click();
    await expect(page.getByText("it wasn't collected in time")).toBeVisible();
    await shot('dual-trial-lost');
  });

  test('a plan asks for the exam, and who passes it invests', async ({ page, sandbox, shot }) => {
    await signIn(page);
    await openDual(page);
    await page.getByTestId(dualIds.entry('takeProfit')).click();
    await expect(page.getByTestId(dualProfitIds.ready('BTC')).first()).toBeVisible();
    await shot('dual-take-profit');
    // Used again after the exam: the same entry first leads to the questions, later to the amount.
    const plan = page.getByTestId(dualProfitIds.entry('BTC-pre'));
    await plan.click();
    await sheet(page).getByTestId(dualPlanIds.knowsRisk).click();
    await shot('dual-exam-entry');
    await page.getByTestId(overlayIds.action(1)).click();

    const answer = (question: number, choice: number) => page.getByTestId(dualPlanIds.answer(question, choice)).click();
    // Choosing the first answer throughout is right for the third question alone, so 1 of 5 is
    // right and the exam is failed.
    for (const question of RIGHT_ANSWERS.keys()) await answer(question, 0);
    await shot('dual-exam');
    await page.getByTestId(dualPlanIds.submit).click();
    await expect(page.getByTestId(dualPlanIds.failed)).toBeVisible();
    await shot('dual-exam-failed');
    await page.getByTestId(dualPlanIds.retry).click();
    // The entries pair a question's index with its right choice: question 0 gets choice 1,
    // question 1 gets choice 2.
    for (const [question, choice] of RIGHT_ANSWERS.entries()) await answer(question, choice);
    await page.getByTestId(dualPlanIds.submit).click();
    await shot('dual-exam-passed');
    await page.getByTestId(dualPlanIds.passed).click();

    await plan.click();
    await page.getByTestId(overlayIds.action(1)).click();
    await page.getByTestId(botIds.amount).fill('0.25');
    await goOn(page);
    await shot('dual-plan-confirm');
    await confirm(page);
    await expect(page.getByTestId(dualPlanIds.records)).toContainText('0.25 BTC');
    await shot('dual-plan');
    await page.getByTestId(overlayIds.action(0)).click();
    // Paying back a plan goes through a contact, and the page has to show an address for it.
    await expect(page.getByTestId(dualPlanIds.contact)).toContainText('@');
    await shot('dual-plan-redeem');

    await page.goto('/');
    await openDual(page);
    const own = page.getByTestId(dualIds.entry('own'));
    await expect(own).toContainText('In plans now: 0.25 BTC');
    await own.click();
    const plans = page.getByTestId(dualIds.entry('plans'));
    await expect(plans).toContainText('In plans now: 0.25 BTC');
    // A plan counts as something owned, so the list of investments must not claim to be empty
    // while one holds 0.25 BTC.
    await expect(page.getByText('You have no open investments')).toHaveCount(0);
    await shot('dual-own-plans');
    await plans.click();
    await expect(page.getByTestId(dualPlanIds.plan('BTC-pre'))).toBeVisible();
    await page.goBack();
    // Done between two steps back, while the own investments are closed. Opening them again has to
    // show that nothing is left.
    await sandbox.command('dualPre', { account: READY_ACCOUNT.email, payBack: true });
    await page.goBack();
    await own.click();
    await expect(page.getByText('You have no open investments')).toBeVisible();
  });

  test('what is called off while it opens comes back whole', async ({ page, sandbox, advance, shot }) => {
    // Set before signing in, so that the investment stays at Opening long enough to be called off.
    await sandbox.command('dual', { account: READY_ACCOUNT.email, opening: 'slow' });
    await signIn(page);
    await openDual(page);
    await page.getByTestId(dualIds.group('BTC', DualCoinType.currency)).click();
    await page.getByTestId(dualIds.productAt(1)).first().getByRole('button', { name: 'Details' }).click();
    await goOn(page);
    await page.getByTestId(botIds.amount).fill('777.77');
    await goOn(page);
    await confirm(page);
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Opening');
    await advance(3 * MINUTE);
    await shot('dual-opening');
    await page.getByTestId(dualIds.callOff).click();
    // The promise is half of the sum, 777.77 / 2 = 388.885. In the end everything comes back,
    // which the wallet shows with its 10,000 USDT.
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('At least 388.885 USDT comes back');
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(dualIds.orderState)).toHaveCount(0);
    // A called-off investment leaves the open orders and is found in the history instead.
    await page.getByTestId(dualIds.history).click();
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Called off');
    await shot('dual-history');
    await expect(await coinInWallet(page, 'USDT')).toContainText('10,000');
  });

  test('a coin is put in at the own price, shown as a picture, and its profit told', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    // Moves to the next 9:00 UTC. A start at 10:00 advances 24 − 1 = 23 hours, one at 7:00
    // advances 2. The next end at 8:00 is then 23 hours away, so a single day is enough to pass
    // it.
    await passEnds(advance);
    await setPrice(sandbox, 90_000);
    await signIn(page);
    await openDual(page);
    await page.getByTestId(dualIds.entry('takeProfit')).click();
    await page.getByTestId(dualProfitIds.entry('BTC-own')).click();
    await expect(page.getByTestId(dualIds.chart)).toBeVisible();
    await shot('dual-own-price');
    await page
      .getByRole('button', { name: /^Invest: / })
      .first()
      .click();
    await page.getByTestId(botIds.amount).fill('0.1');
    await goOn(page);
    await expect(page.getByTestId(overlayIds.money)).toContainText('The index price of BTC decides');
    await confirm(page);
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Running');
    await page.getByTestId(dualIds.orderState).click();
    await page.getByTestId(dualShareIds.share).click();
    await expect(page.getByText('BTC/USDT').first()).toBeVisible();
    await shot('dual-share');
    // The first step back leaves the picture, the second the order.
    await goBack(page);
    await goBack(page);

    // A price below the strike means that the BTC isn't sold: the 0.1 comes back with the interest
    // on it.
    await setPrice(sandbox, 80_000);
    await advance(DAY);
    // Read before collecting, because the order disappears from this list afterwards. The sum is
    // needed for the history and the profit.
    const brought = await textOf(page.getByTestId(dualIds.brought));
    await page.getByTestId(dualIds.collect).click();
    await expect(page.getByTestId(dualIds.orderState)).toHaveCount(0);
    await page.getByTestId(dualIds.history).click();
    await expect(page.getByTestId(dualIds.orderState)).toHaveText('Collected');
    await expect(page.getByText(brought, { exact: true })).toBeVisible();
    await shot('dual-history-settled');
    // Four steps back, one for each page named in the list, end where the earned profit can be
    // opened.
    for (const _ of ['orders', 'products', 'groups', 'dual']) await goBack(page);
    await page.getByTestId(dualIds.entry('earned')).click();
    // Takes the 0.1 that was put in off the text without rounding: "0.10012 BTC" becomes
    // "+0.00012".
    const profit = brought.replace('0.1', '+0.0').replace(' BTC', '');
    await expect(page.getByTestId(dualOverviewIds.total('BTC'))).toContainText(profit);
    await expect(page.getByTestId(dualOverviewIds.profit)).toContainText(profit);
    await shot('dual-earned');
    // The exchange's day begins on the evening before in New York.
    const { time } = await sandbox.command('clock', { advanceMs: 0 });
    // The ISO text is in UTC, as the exchange's days are. Local parts of the date could name the
    // day before.
    const [year, month, day] = new Date(time).toISOString().slice(0, 10).split('-');
    const chart = page.getByRole('slider', { name: 'Last 7 days' });
    const { width = 0 } = (await chart.boundingBox()) ?? {};
    // Four pixels from the right edge lies the last of the seven days. The button stays pressed
    // until the picture is taken, as the day is shown while the chart is touched.
    await chart.hover({ position: { x: width - 4, y: 60 } });
    await page.mouse.down();
    await expect(page.getByText(`${month}/${day}/${year}`, { exact: true })).toBeVisible();
    // There was one investment, so the day's profit equals the total.
    await expect(page.getByTestId(dualOverviewIds.profit)).toContainText(profit);
    await shot('dual-earned-touched');
    await page.mouse.up();
    await page.getByTestId(dualOverviewIds.dayInfo).click();
    await expect(sheet(page)).toContainText('Price of BTC at the end');
    await shot('dual-earned-day');
  });

  test('an investment on an expert’s post leads to the same product', async ({ page, sandbox, shot }) => {
    await setPrice(sandbox, 90_000);
    // Advancing by 0 reads the sandbox's clock without moving it.
    const { time } = await sandbox.command('clock', { advanceMs: 0 });
    const [hour, end] = [DAY / 24, 8 * (DAY / 24)];
    // The end is 8:00 UTC, one day after the next end that is at least an hour away. At 10:00
    // today's end is over, so it is 8:00 in two days; at 6:00 today's still counts, so it is 8:00
    // tomorrow. The product has to be on offer, or the post couldn't lead to it.
    const terms = {
      expire_time: (Math.ceil((time + hour - end) / DAY) + 1) * DAY + end,
      ...{ strike: '91500', dual_type: DualCoinType.base, dual_quote: 'USDT', invest_tag: 2 },
    };
    const order = { order_type: 'structured', order_id: '1', pairs: [{ base: 'BTC', quote: 'USDT' }] };
    // The terms travel as JSON text inside the order, so they are turned into a string separately.
    await sandbox.command('writeIdeas', {
      text: 'This is what I do with my coins',
      order: { ...order, extra_params: JSON.stringify(terms) },
    });
    await signIn(page);
    await page.getByTestId(navigationIds.tab('ZORVIK')).click();
    await page.getByTestId(homeIds.search).click();
    await page.getByTestId(headerIds.searchField).fill('Grid Gardener');
    await page.getByTestId(searchIds.person('90000002')).click();
    const posted = page.getByTestId(dualShareIds.posted).first();
    await expect(posted).toContainText('Sell BTC at 91,500 USDT');
    await shot('dual-posted');
    await posted.click();
    // The strike of the post has to come back on the product's page, which shows that the terms
    // were carried over.
    await expect(page.getByText('91,500').last()).toBeVisible();
    await expect(page.getByTestId(dualIds.chart)).toBeVisible();
    await shot('dual-from-post');
  });
});
