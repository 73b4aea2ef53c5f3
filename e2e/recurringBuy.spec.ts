/*
 * Takes recurring buys through their life: setting one up, letting days go by, changing it,
 * stopping it and earning interest on it. Some tests fill in the form, others create the bot with
 * a direct call when the form isn't their subject. Sandbox commands set prices and balances, and
 * advance moves the clock so that a buy falls due. A price or a deposit must therefore be in place
 * before the clock moves. The results are read from the card, the history and the questions that
 * the app asks before it acts.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { recurringDetailIds as detailIds } from '@/features/recurring-buy/detail/testIds';
import { operationIds } from '@/features/recurring-buy/operations/testIds';
import { recurringIds as ids } from '@/features/recurring-buy/testIds';
import { DAY_IN_SECONDS, HOUR } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { bearer, call } from '../sandbox/testClient';
import { callsOf, signIn } from './account';
import { expect, test } from './fixtures';
import { ANN, cardsOf, openBots } from './grids';

/**
 * Used in two ways: to count the create calls that the form makes, and to create a bot without the
 * form.
 */
const CREATE = `${servicePath('tradeServiceHost')}/orders/enhanced_aip/`;

/**
 * Leaves the form at one buy a day. The tests that step through days or expect the next buy in 23
 * hours rely on this period.
 */
async function openForm(page: Page): Promise<void> {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.line('top-RecurringBuy')).click();
  await page.getByTestId(createBotIds.period(DAY_IN_SECONDS)).click();
}

/** Presses the button of the last question. The one that closed before may still be on its way out. */
const confirm = (page: Page) => page.getByTestId(overlayIds.action(1)).last().click();

/** Expects these buys in the bot's history, the latest first. */
const expectBuys = (page: Page, types: string[]) =>
  expect(async () => {
    // all() takes what is there at that moment and doesn't wait. That is why the block as a whole
    // is repeated until it passes, which reads the list anew each time. The comparison covers the
    // order and the number of entries, so an extra buy fails it as well.
    const buys = await page.getByTestId(/^recurring-buy-/).all();
    expect(await Promise.all(buys.map((buy) => buy.getAttribute('data-testid')))).toEqual(types.map(detailIds.buy));
  }).toPass();

test.describe('a recurring buy', { tag: '@recurring-buy' }, () => {
  test('is set up in a minute, says when it buys, and buys at once', async ({ page, sandbox }) => {
    await openForm(page);
    // One cent more than the 25,000 USD that the ready account has.
    await page.getByTestId(ids.field('amount')).fill('25000.01');
    await expect(page.getByTestId(ids.help)).toContainText('Get more');
    await expect(page.getByTestId(createBotIds.submit)).toBeDisabled();
    await page.getByTestId(ids.field('amount')).fill('50');

    await page.getByTestId(ids.start).click();
    await page.getByTestId(ids.startLater).click();
    await page.getByTestId(ids.minute('07')).click();
    // The time may be confirmed only when the minute has really been taken.
    await expect(page.getByTestId(ids.minute('07'))).toBeChecked();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(ids.start)).toContainText(':07 (UTC');
    // The buys are a day apart, so both times end in the same minute.
    await expect(page.getByTestId(ids.plan)).toHaveText(/^It comes on .*:07, the next one on .*:07\.$/);
    await page.getByTestId(ids.start).click();
    await page.getByTestId(ids.startNow).click();
    await page.getByTestId(overlayIds.action(1)).click();
    // The question after submit has a button with the same id. Unless this one has gone first, the
    // double click below could hit the sheet that is closing.
    await expect(page.getByTestId(overlayIds.action(1))).toHaveCount(0);

    await page.getByTestId(createBotIds.submit).click();
    // Two clicks must still give one bot and one create call, which the end of the test counts.
    await page.getByTestId(overlayIds.action(1)).dblclick();
    await expect(cardsOf(page)).toHaveCount(1);
    await expect(page.getByTestId(ids.count)).toHaveText('1');
    // The next buy is a day after the first, less the moments since then, so 23 full hours are
    // left.
    await expect(page.getByTestId(ids.nextBuy)).toHaveText(/^In 23 h: BTC for 50 USD$/);
    expect(await callsOf(sandbox, CREATE)).toBe(1);
  });

  test('starts at the time that quick keys have set', async ({ page }) => {
    await openForm(page);
    await page.getByTestId(ids.start).click();
    await page.getByTestId(ids.startLater).click();
    // The hour that the form offers depends on when the test runs, so it is read from the page.
    const hour = page.getByRole('radiogroup', { name: 'Hour' }).getByRole('radio', { checked: true });
    // Steps down from the offered hour to 15, past midnight if need be. From 22 it is (15 - 22 +
    // 24) % 24 = 17 steps, and from 15 it is none.
    const later = (15 - Number(await hour.innerText()) + 24) % 24;
    // The first Tab leads to the hours and the next to the minutes, where 30 steps up from :00 go
    // round the end of the list to :30. Two more Tabs reach the button that Enter presses.
    const keys = ['Tab', ...Array(later).fill('ArrowDown'), 'Tab', ...Array(30).fill('ArrowUp'), 'Tab', 'Tab', 'Enter'];
    for (const key of keys) await page.keyboard.press(key);
    await expect(page.getByTestId(ids.start)).toContainText('15:30 (UTC');
  });

  test('says until when the money lasts, before anybody goes to bed', async ({ page, sandbox, shot }) => {
    // 500 USD pay for ten buys of 50, the number that the texts below name.
    await sandbox.command('accounts', { ...ANN, balances: { USD: '500' } });
    await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
    await signIn(page, ANN);
    await page.getByTestId(navigationIds.tab('TRADE')).click();
    await page.getByTestId(botIds.create).first().click();
    await page.getByTestId(createBotIds.line('top-RecurringBuy')).click();
    await page.getByTestId(ids.field('amount')).fill('50');
    // The period is left as the form offers it, short enough for ten buys to end by tomorrow.
    // Whether that is still today depends on the hour of the run.
    await expect(page.getByText(/^Enough for 10 buys: until (today|tomorrow), \d\d:\d\d$/)).toBeVisible();
    await shot('recurring-lasts');
    await page.getByTestId(createBotIds.submit).click();
    await expect(page.getByTestId(overlayIds.warnings)).toHaveText(
      /^Your balance is enough for 10 buys: until (today|tomorrow), \d\d:\d\d\.$/,
    );
    await shot('recurring-lasts-question');
    // Goes back to the form without starting a bot, so the period can still be changed.
    await page.getByTestId(overlayIds.action(0)).click();
    await page.getByTestId(createBotIds.period(DAY_IN_SECONDS)).click();
    await page.getByTestId(createBotIds.submit).click();
    await expect(page.getByTestId(overlayIds.fact('end'))).toHaveText(/10 buys: until [\d/]+ \d\d:\d\d$/);
    // With a buy a day, the money lasts for more than a week, and the warning is no longer due.
    await expect(page.getByTestId(overlayIds.warnings)).toHaveCount(0);

    // This press starts a bot that buys for 50 USD a day. A second one like it can then pay for 5 buys instead of 10,
    // the first of them at once.
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(cardsOf(page)).toHaveCount(1);
    await page.getByTestId(botIds.create).first().click();
    await page.getByTestId(createBotIds.line('top-RecurringBuy')).click();
    await page.getByTestId(createBotIds.period(DAY_IN_SECONDS)).click();
    await page.getByTestId(ids.field('amount')).fill('50');
    // 450 USD are left after the first bot's buy. The second one's first buy takes 50, and from
    // then on both together take 100 a day, which lasts for four days: 1 + 4 = 5.
    await expect(page.getByText(/^Enough for 5 buys: until/)).toBeVisible();
    await page.getByTestId(ids.limit).click();
    // The price was set to 60,000, so a limit of 50,000 would hold back the very first buy.
    await page.getByTestId(ids.field('limit')).fill('50000');
    await page.getByTestId(createBotIds.submit).click();
    await expect(page.getByText(/^The price is above your limit right now/)).toBeVisible();
    await shot('recurring-question-above-limit');
  });

  test('buys every day of a week but those with a high price, a short balance or a pause', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    const count = page.getByTestId(ids.count);
    // Sets the price first, so that the buy that falls due in this day meets it. The period is in
    // seconds and the clock takes milliseconds. Without an argument the price is 50,000, below the
    // limit of 70,000.
    const nextDay = async (price = '50000') => {
      await sandbox.command('prices', { symbol: 'BTC/USD', price });
      await advance(DAY_IN_SECONDS * 1000);
    };
    await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
    await openForm(page);
    await page.getByTestId(ids.field('amount')).fill('8000');
    await page.getByTestId(ids.limit).click();
    await page.getByTestId(ids.field('limit')).fill('70000');
    await page.getByTestId(createBotIds.submit).click();
    await confirm(page);
    // The first buy comes at once and leaves 17,000 of the 25,000 USD.
    await expect(count).toHaveText('1');

    // 100,000 is above the limit of 70,000, so this day passes without a buy and without cost. The
    // two days after it take 8,000 each.
    await nextDay('100000');
    await expect(page.getByTestId(ids.aboveLimit)).toHaveText('Skips its buys while the price is above your limit.');
    await shot('recurring-above-limit');
    await nextDay();
    await expect(page.getByTestId(ids.aboveLimit)).toHaveCount(0);
    await expect(count).toHaveText('2');
    await nextDay();
    await expect(count).toHaveText('3');

    // 1,000 USD are left.
    await page.getByTestId(ids.shortBalance).click();
    await page.getByTestId(botIds.operation('suspend')).click();
    await confirm(page);
    await expect(page.getByTestId(ids.paused)).toBeVisible();
    // The account now has 11,000 USD, enough for a buy. So it is the pause alone that holds back
    // the next one.
    await sandbox.command('deposits', { account: READY_ACCOUNT.email, balances: { USD: '10000' } });
    await nextDay();
    await expect(count).toHaveText('3');
    await page.getByTestId(ids.paused).click();
    await confirm(page);
    // Each buy comes whole days after the first one, whatever came between.
    await expect(page.getByTestId(ids.nextBuy)).toHaveText('In 23 h: BTC for 8,000 USD');
    await nextDay();
    // This buy leaves 3,000 USD, too few for another 8,000, and the next day is skipped for that
    // reason.
    await expect(count).toHaveText('4');
    await expect(page.getByTestId(ids.shortBalance)).toBeVisible();
    await nextDay();
    await expect(count).toHaveText('4');

    await page.getByTestId(botIds.detail).click();
    // Read from the end: the first buy, the day above the limit, three buys, and the day without
    // enough money. The paused day leaves no entry.
    await expectBuys(page, ['balance_not_enough', 'plan', 'plan', 'plan', 'over_price_limit', 'plan']);
    // 13,000 USD are there now. The bot goes on by itself on the next day, without being resumed.
    await sandbox.command('deposits', { account: READY_ACCOUNT.email, balances: { USD: '10000' } });
    await nextDay();
    await expect(page.getByTestId(detailIds.buy('plan'))).toHaveCount(5);
  });

  test('is changed, buys once more, and tells all of it until it ends', async ({ page, sandbox, shot }) => {
    await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
    await openForm(page);
    await page.getByTestId(ids.field('amount')).fill('50');
    await page.getByTestId(createBotIds.submit).click();
    await confirm(page);
    await page.getByTestId(botIds.detail).click();
    await expectBuys(page, ['plan']);

    await page.getByTestId(botIds.pageMore).click();
    await page.getByTestId(botIds.operation('addPosition')).click();
    await page.getByTestId(botIds.amount).fill('600');
    // Both buys are made at the same price of 60,000, so the average stays in the 60 thousands.
    await expect(page.getByTestId(operationIds.average)).toContainText('60,');
    await shot('recurring-buy-once');
    await page.getByTestId(overlayIds.action(1)).dblclick();
    await expect(page.getByTestId(overlayIds.toast)).toHaveText('Bought');
    // Exactly one extra buy, though the button was clicked twice.
    await expectBuys(page, ['invest', 'plan']);

    await page.getByTestId(detailIds.tab('EnhancedAipParams')).click();
    // Finds a setting by its name. The locator is looked up anew at each use, so it also shows the
    // value after a change.
    const parameter = (name: string) => page.getByTestId(detailIds.parameter(name));
    await parameter('modifyAipInvest').click();
    await page.getByTestId(operationIds.amount).fill('75.5');
    await expect(page.getByTestId(operationIds.times)).toHaveText(/^Enough for\d+ buys$/);
    await confirm(page);
    await expect(parameter('modifyAipInvest')).toContainText('75.50 USD');
    await parameter('adjustParam').click();
    // Half above the price of 60,000 is 90,000. One dollar more is refused, while the 90,000 typed
    // next is still allowed.
    await page.getByTestId(operationIds.limit).fill('90001');
    await expect(page.getByRole('alert').last()).toContainText('more than 50% away');
    await page.getByTestId(operationIds.limit).fill('90000');
    await confirm(page);
    await expect(parameter('adjustParam')).toContainText('90,000 USD');
    await parameter('modifyAipPeriod').click();
    // Four hours, given in seconds like the other periods.
    await page.getByTestId(createBotIds.period(4 * 3600)).click();
    // Changing the period takes two answers. This one leads to a question that names the next buy,
    // and the second one makes the change.
    await confirm(page);
    // The new period counts from the buy made moments ago, so a little under four hours are left,
    // shown as 03.
    await expect(page.getByText(/^In 03 h: BTC for 75.50 USD. From then on, it buys every 4 hours.$/)).toBeVisible();
    await shot('recurring-period');
    await confirm(page);
    await expect(parameter('modifyAipPeriod')).toContainText('Every 4 hours');
    await parameter('history').click();
    // The latest change comes first. The list must match in number and order, so it also proves
    // that the refused limit left no trace.
    await expect(page.getByTestId(detailIds.adjustment)).toContainText(['4 hours', '90,000 USD', '75.50 USD']);
    await page.getByTestId(headerIds.back).last().click();

    await page.getByTestId(botIds.pageMore).click();
    await page.getByTestId(botIds.operation('stop')).click();
    // Chooses to have the coins sold, which the closing entry below confirms.
    await page.getByTestId(botIds.coins(true)).click();
    await confirm(page);
    await page.getByTestId(detailIds.tab('EnhancedAipHistoryPage')).click();
    await expect(page.getByTestId(detailIds.closing)).toContainText('BTC sold at the end');
    await shot('recurring-ended');
  });

  test('that waits for its start has nothing to give back, until its owner buys with it', async ({
    page,
    sandbox,
    shot,
  }) => {
    await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
    const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USD: '1000' } });
    const portfolio = [{ base: 'BTC', interval: 30 * DAY_IN_SECONDS, per_volume: '50' }];
    // The units differ: the interval is in seconds, the start time in milliseconds. Ten hours
    // ahead is far enough for the bot to buy nothing by itself during the test.
    const body = { quote: 'USD', quote_total_investment: '0', trigger_time: Date.now() + 10 * HOUR, portfolio };
    await call(sandbox, CREATE, { body, headers: bearer(accessToken) });
    await signIn(page, ANN);
    await openBots(page);
    await page.getByTestId(botIds.stop).click();
    await expect(page.getByText("It has bought nothing yet, and once you stop it, it won't.")).toBeVisible();
    // Turns the question down, so the bot goes on waiting for the steps below.
    await page.getByTestId(overlayIds.action(0)).click();
    await page.getByTestId(botIds.more).click();
    await page.getByTestId(botIds.operation('addPosition')).click();
    await page.getByTestId(botIds.amount).fill('600');
    await confirm(page);
    // The extra buy counts although the planned start is still to come.
    await expect(page.getByTestId(ids.count)).toHaveText('1');
    await sandbox.command('prices', { symbol: 'BTC/USD', price: '66000' });
    // The price rises by 10%, from 60,000 to 66,000, which would make 60 out of 600 USD. The
    // pattern takes a little less: 59 and some cents, or 9.90% to 9.99%.
    await expect(page.getByTestId(botIds.totalProfit)).toHaveText(/^\+59\.\d+ \(\+9\.9\d%\)$/);
    await shot('recurring-waits');
    await page.getByTestId(botIds.stop).click();
    // The taker's 0.1% of about 659.60 are 0.66.
    await expect(page.getByTestId(botIds.coins(true))).toContainText(/about 658\.9\d USD/);
    await shot('recurring-stop');
  });

  test('earns interest every hour, which its page tells by days', async ({ page, sandbox, advance }) => {
    // Interest is paid at each full hour: none may pass by itself.
    await advance(HOUR - (Date.now() % HOUR));
    await sandbox.command('prices', { symbol: 'ETH/USD', price: '3200' });
    const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USD: '1000' } });
    // 500 USD at 3,200 buy about 0.156 ETH, on which the interest is paid. The next buy is a day
    // away, so this amount doesn't change within the test.
    const portfolio = [{ base: 'ETH', interval: DAY_IN_SECONDS, per_volume: '500' }];
    const body = { quote: 'USD', quote_total_investment: '0', enable_staking: true, portfolio };
    await call(sandbox, CREATE, { body, headers: bearer(accessToken) });
    await signIn(page, ANN);
    await openBots(page);
    await page.getByTestId(botIds.detail).click();
    const interest = page.getByTestId(detailIds.interest);
    // Nothing has been paid yet. This must be seen before the clock moves, or the amount below
    // would prove little.
    await expect(interest).toContainText('ETH0');
    // The clock stands just after a full hour, so one more hour crosses exactly one payment.
    await advance(HOUR);
    const day = page.getByTestId(detailIds.payment);
    await expect(day).toHaveText(/^\+0\.0000005\d+ ETH/);
    await expect(interest).toContainText(/\+0\.0000005/);
    await day.click();
    // The day and the payments under it have the same id. Once the day is open, the last match is
    // a payment, which shows its full hour.
    await expect(page.getByTestId(detailIds.payment).last()).toContainText(':00');
  });
});
