/*
 * Drives two kinds of arbitrage bot through the app and compares what their pages say with what
 * the sandbox was told to pay. Both tests first move the clock just past a round of fees, then set
 * prices and funding rates, make one running and one ended bot, and sign in. That order matters,
 * because the expected figures follow from the rates and prices in force before the pages open.
 * The first test reads fees, totals and an ended bot's records; the second follows earned coins
 * from being kept to a single payout.
 */
import type { Page } from '@playwright/test';
import { arbitrageDetailIds as ids } from '@/features/arbitrage/detail/testIds';
import { arbitrageOverviewIds as overviewIds } from '@/features/arbitrage/overview/testIds';
import { arbitrageIds } from '@/features/arbitrage/testIds';
import { botIds } from '@/features/bots/testIds';
import { MINUTE } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { openArbitrageForm, setArbitragePrices } from './arbitrages';
import { expect, type TestSandbox, test, textOf } from './fixtures';
import { cardOf, openBots } from './grids';

/**
 * passFunding takes rounds to fall on multiples of this length since the epoch, that is at 00:00,
 * 08:00 and 16:00 UTC. At 03:00 the remainder is three hours, so it advances five hours and one
 * minute, to 08:01.
 */
const EIGHT_HOURS = 480 * MINUTE;
const ORDERS = `${servicePath('tradeServiceHost')}/orders`;
/**
 * Matches the whole list of funding fees. The tests take the first row, so they also rely on the
 * newest fee standing on top.
 */
const fees = (page: Page) => page.getByTestId(ids.income(FSAIncomeType.fundingFee));
/**
 * Pages beneath the front one stay in the document with their own back buttons, so the last match
 * is the one that can be pressed.
 */
const back = (page: Page) => page.getByTestId(headerIds.back).last().click();

/** Lets a test start just after the last fees were paid, so that none come between two looks. */
const passFunding = (advance: (ms: number) => Promise<void>) =>
  advance(EIGHT_HOURS - (Date.now() % EIGHT_HOURS) + MINUTE);

/** Makes a bot that has worked for days, and one that has ended. */
async function makeBots(sandbox: TestSandbox, type: string): Promise<{ running: string; closed: string }> {
  await setArbitragePrices(sandbox);
  // With the market's own funding rates, the sellers of a contract would have to pay on some days.
  for (const symbol of ['BTC.SWAP/USDT', 'BTC.CMSWAP/USD']) {
    await sandbox.command('funding', { symbol, rate: '0.0001' });
  }
  const wish = { account: READY_ACCOUNT.email, type, running: 1, closed: 1, symbols: ['BTC/USDT'] };
  // The answer lists the ids of the bots by state. One of each was asked for, so the first entry
  // of each list is the bot.
  const made = await sandbox.command('bots', wish);
  return { running: made.running[0], closed: made.closed[0] };
}

/** An amount as the app may write it: 4.3 can read "4.30". */
const withZeros = (amount: number): RegExp => new RegExp(`${String(amount).replace('.', '\\.')}\\.?0* USDT`);

test.describe('arbitrage bots', { tag: '@arbitrage' }, () => {
  test('tell of each fee, also of one that comes while their page is open, and of all together', async ({
    page,
    sandbox,
    advance,
    expectError,
  }) => {
    // Just after a round, the next one is almost eight hours away. The later advance by eight
    // hours therefore crosses exactly one round, and brings one new fee.
    await passFunding(advance);
    const { running, closed } = await makeBots(sandbox, 'fsa');
    // Raised after the bots are made, so the fees they already have stay below 1 USDT, as the
    // check for "+0." expects.
    await sandbox.command('funding', { symbol: 'BTC.SWAP/USDT', rate: '0.01' });
    await signIn(page);
    await openBots(page);
    await cardOf(page, running).getByTestId(botIds.detail).click();
    await expect(fees(page).first()).toBeVisible();
    await expect(fees(page).first()).toContainText('+0.');
    // The next fee is a hundredth of the position, instead of a ten-thousandth.
    await advance(EIGHT_HOURS);
    // At a rate of 0.01, a fee from 10 up to 30 USDT fits a position between 1,000 and 3,000 USDT.
    // The old rate would bring a hundredth of that and fail the pattern.
    await expect(fees(page).first()).toContainText(/\+[12]\d\.\d+ USDT\d{3}\.\d\d% annualized/);
    await page.getByRole('tab', { name: 'In percent' }).click();
    await expect(fees(page).first()).toContainText(/USDT0\.\d{4}%/);
    await page.getByTestId(ids.tab('FSAOrderParams')).click();
    await expect(page.getByTestId(ids.parameter('leverage'))).toContainText('2X');
    await back(page);

    await openArbitrageForm(page, 'BTC');
    await page.getByTestId(arbitrageIds.overview).click();
    await page.getByTestId(overviewIds.tab('fsa')).click();
    await expect(page.getByTestId(overviewIds.invested).last()).toHaveText('3,000');
    await expect(page.getByTestId(overviewIds.dayProfit).last()).toHaveText(/^\+[12]\d\.\d+ USDT$/);
    await expect(page.getByTestId(overviewIds.running)).toContainText('BTC100%');
    await expect(page.getByTestId(overviewIds.rates)).toContainText('1%');
    await back(page);

    await page.getByTestId(arbitrageIds.closed).click();
    await expect(cardOf(page, closed).last()).toContainText('3,000');
    expectError(/incomes/);
    // One failure is enough: the first look at the records gets the 503, and the press on the
    // message asks again and gets the real ones.
    await sandbox.command('faults', {
      method: 'GET',
      path: `${ORDERS}/fsa/${closed}/incomes/`,
      kind: 'status',
      status: 503,
      times: 1,
    });
    await cardOf(page, closed).last().getByTestId(botIds.detail).click();
    // A button's role finds only the one in front, not that of a page beneath, which nobody can reach.
    await page.getByRole('button', { name: "That didn't load" }).click();
    await expect(page.getByTestId(ids.income(FSAIncomeType.closePosition))).toContainText('Out');
  });

  test('that earn coins keep them when they are told to, and pay them out once', async ({ page, sandbox, advance }) => {
    // The profit is read in the list and compared on the bot's page later, so a fee paid between
    // the two would make them differ.
    await passFunding(advance);
    const { running } = await makeBots(sandbox, 'cm_fsa');
    // The contract is dearer than the coins that it brings.
    await sandbox.command('prices', { symbol: 'BTC.CMSWAP/USD', price: '62000' });
    await signIn(page);
    await openBots(page);
    const funding = cardOf(page, running).getByTestId(botIds.totalProfit);
    await expect(funding).toContainText(/\+\d/);
    // parseFloat takes the sign, drops trailing zeros and stops at the unit, so "+4.30 USDT"
    // becomes 4.3. withZeros allows for the lost zeros again.
    const earned = Number.parseFloat(await textOf(funding));
    await cardOf(page, running).getByTestId(botIds.detail).click();
    await page.getByTestId(ids.tab('FSAOrderParams')).click();
    await expect(page.getByTestId(ids.parameter('profit'))).toContainText(withZeros(earned));
    await page.getByTestId(ids.parameter('settlement')).click();
    await page.getByText('Kept in BTC').last().click();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(ids.parameter('settlement'))).toContainText('Kept in BTC');

    const withdrawable = page.getByTestId(ids.parameter('withdrawable'));
    await expect(withdrawable).toContainText(/0\.0000\d+ BTC/);
    // If nothing matches, the fallback text makes the next check fail. An empty string would be
    // contained in whatever the dialog says.
    const amount = /0\.0000\d+ BTC/.exec((await withdrawable.textContent()) ?? '')?.[0] ?? 'some coins';
    await withdrawable.click();
    await expect(page.getByTestId(overlayIds.leaves)).toContainText(amount);
    await page.getByTestId(overlayIds.action(1)).dblclick();
    await page.getByTestId(botIds.releasedClose).click();
    // Read after the release has been confirmed on the page, when a second request from the double
    // press would have been recorded too.
    const transfers = (await sandbox.requests()).filter(
      ({ method, path }) => method === 'POST' && /transfer/.test(path),
    );
    expect(transfers).toHaveLength(1);
    await expect(page.getByTestId(ids.parameter('withdrawn'))).toContainText(amount);
    // The zero must follow a space or the end of the label. A bare "0 BTC" would also be found in
    // an amount such as "0.00010 BTC".
    await expect(withdrawable).toContainText(/ 0 BTC|out0 BTC/);
  });
});
