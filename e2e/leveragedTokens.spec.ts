/*
 * Drives a browser through buying leveraged tokens and through a merge, in which ten tokens become
 * one at ten times the price. The tests put accounts, balances and orders into the sandbox first,
 * then act as the user on the page and compare what it shows with what was set up. A merge takes
 * two commands: one with a multiplier announces it, a later one without carries it out. Steps
 * build on the page left by the step before, so their order within a test matters.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { chartIds } from '@/features/charts/testIds';
import { leveragedIds as ids } from '@/features/leveraged-tokens/testIds';
import { marketIds, pickerIds } from '@/features/markets/testIds';
import { tradingIds } from '@/features/trading/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { bearer, call } from '../sandbox/testClient';
import { openByHand, signIn } from './account';
import { expect, test, textOf } from './fixtures';
import { ANN, balancesOf, openBots } from './grids';

/**
 * The right option per question, both counted from 0. The failed attempt below answers 0, 2, 0, 2,
 * 0, which differs from this at positions 0 and 4; the page reports those as questions 1 and 5.
 */
const RIGHT = [1, 2, 0, 2, 1];

/**
 * Needs the trading form on screen, since it starts from the form's pair button. The symbol is the
 * one in the row's test id, which can differ from the name shown: DOGE2P/USDT is displayed as
 * DOGE2L/USDT.
 */
async function choosePair(page: Page, symbol: string): Promise<void> {
  await page.getByTestId(tradingIds.pair).click();
  await page.getByRole('tab', { name: 'Leveraged' }).click();
  await page.getByTestId(pickerIds.row(symbol)).click();
}

/**
 * Clicks one option per question in order, then submits. The click on submit waits until the
 * button is enabled, so a list with too few answers ends in a timeout.
 */
async function answerQuiz(page: Page, answers: readonly number[]): Promise<void> {
  for (const [question, answer] of answers.entries()) await page.getByTestId(ids.answer(question, answer)).click();
  await page.getByTestId(ids.submit).click();
}

/**
 * Takes the last toast because an earlier one may still be on the page, and two matches would fail
 * the check. A string has to equal the whole text; a regular expression may match a part.
 */
const expectToast = (page: Page, text: string | RegExp) =>
  expect(page.getByTestId(overlayIds.toast).last()).toHaveText(text);

test('whoever has passed the quiz buys a leveraged token, up to its limit', { tag: '@leveraged-token' }, async ({
  page,
  sandbox,
  shot,
  expectError,
}) => {
  // With 10,000 USDT the account can pay for more than the 2,000 allowed, so the refusals below
  // come from the token's limit and not from an empty balance.
  await sandbox.command('accounts', { ...ANN, balances: { USDT: '10000' } });
  await signIn(page, ANN);
  await openByHand(page);
  await choosePair(page, 'DOGE2P/USDT');
  await expect(page.getByTestId(tradingIds.pair)).toHaveText('DOGE2L/USDT');
  await expect(page.getByTestId(ids.quota)).toContainText('2,000 USDT');
  await page.getByRole('tab', { name: 'Market', exact: true }).click();
  // On the market tab the quantity is the USDT to spend. Filling replaces what the field held
  // before.
  const buy = async (amount: string) => {
    await page.getByTestId(tradingIds.quantity).fill(amount);
    await page.getByTestId(tradingIds.submit).click();
  };
  // This first attempt places no order: it opens the introduction that leads to the quiz.
  await buy('100');
  await shot('leveraged-intro');
  await expect(page.getByTestId(ids.article)).toBeVisible();
  await page.getByTestId(ids.startQuiz).click();
  await expectToast(page, 'Tick the box first.');
  await page.getByTestId(ids.knowsRisk).click();
  await page.getByTestId(ids.startQuiz).click();
  await answerQuiz(page, [0, 2, 0, 2, 0]);
  await expect(page.getByText('Look again at question 1, 5.')).toBeVisible();
  await shot('leveraged-quiz-failed');
  await page.getByTestId(ids.again).click();
  // A new attempt starts without the old answers, so submit stays disabled until the questions are
  // answered again.
  await expect(page.getByTestId(ids.submit)).toBeDisabled();
  await answerQuiz(page, RIGHT);
  await page.getByTestId(ids.done).click();

  // The quiz leads back to the form, with what was typed.
  await expect(page.getByTestId(tradingIds.quantity)).toHaveValue('100');
  // Submits without filling in the form again; the 100 typed before the quiz is what gets ordered.
  await page.getByTestId(tradingIds.submit).click();
  await expectToast(page, 'Order placed');
  // The exchange refuses what the form let through.
  expectError(/order/);
  // One USDT above the quota of 2,000.
  await buy('2001');
  await expectToast(page, 'You can spend up to 2000 USDT.');
  await page.getByRole('tab', { name: 'Limit', exact: true }).click();
  await expect(page.getByTestId(ids.quota)).toContainText('2,000 USDT');
  await page.getByTestId(tradingIds.priceField).fill('1');
  await page.getByTestId(tradingIds.quantity).fill('2000');
  await page.getByTestId(tradingIds.submit).click();
  await expectToast(page, 'One order of this token can spend up to 2,000 USDT.');

  // This token can be found and its form filled in, but submitting opens a dialog instead of
  // placing an order.
  await choosePair(page, 'DOGE3P/USDT');
  await page.getByTestId(tradingIds.priceField).fill('0.5');
  await page.getByTestId(tradingIds.quantity).fill('100');
  await page.getByTestId(tradingIds.submit).click();
  await expect(page.getByText("DOGE3L can't be bought anymore")).toBeVisible();
  await shot('leveraged-stuck');
  // Actions count from 0, so this is the dialog's second button. It switches the form to DOGE2L
  // without a trip through the pair list.
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(page.getByTestId(tradingIds.pair)).toHaveText('DOGE2L/USDT');
});

test('an owner sees a merge coming, and has the right amount afterwards', { tag: '@leveraged-token' }, async ({
  page,
  sandbox,
  shot,
  advance,
}) => {
  // The amounts are picked so that the merge gives a telling result: 125.5 in all, of which the
  // order below wants to sell 25.5.
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USDT: '10', BTC3P: '125.5' } });
  const has = balancesOf(sandbox, accessToken);
  const order = { base: 'BTC3P', quote: 'USDT', side: 'sell', amount: '25.5', price: '1' };
  // Placed through the service itself, before the page signs in, so that the order exists when the
  // merge comes.
  await call(sandbox, `${servicePath('tradeServiceHost')}/orders/stop_limit_pro/`, {
    body: { ...order, condition: '1', condition_direction: '-1' },
    headers: bearer(accessToken),
  });
  // Announces the merge without carrying it out, which is why the page still says "become" and
  // "will be merged".
  await sandbox.command('merge', { token: 'BTC3P', multiplier: 10 });
  // Visitors can read about it, too.
  await page.goto('/?page=CoinMarket&symbol=BTC3P/USDT');
  await page.getByTestId(ids.merge).click();
  await expect(page.getByTestId(ids.announcement)).toContainText('10 tokens become 1');
  await signIn(page, ANN);
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByRole('tab', { name: 'Leveraged' }).click();
  await expect(page.getByTestId(marketIds.row('BTC3P/USDT'))).toContainText('Long BTC 3x');
  await shot('leveraged-list');
  await page.getByTestId(marketIds.row('BTC3P/USDT')).click();
  await expect(page.getByTestId(ids.merge)).toContainText('BTC3L will be merged on');
  await page.getByTestId(chartIds.info).click();
  await expect(page.getByTestId(ids.information)).toContainText('2.25x - 3.75x');
  await shot('leveraged-information');
  await page.getByRole('button', { name: 'Close' }).last().click();
  await page.getByTestId(ids.merge).click();
  await expect(page.getByTestId(ids.announcement)).toContainText('10 tokens become 1');
  await expect(page.getByTestId(ids.article)).toHaveText('Read about merges');
  await shot('leveraged-merge');
  await page.getByTestId(headerIds.back).last().click();
  // Thousands separators have to go, because Number('1,234') is NaN.
  const before = Number((await textOf(page.getByTestId(chartIds.price))).replace(/,/g, ''));

  // Without a multiplier the command carries out the merge announced above.
  await sandbox.command('merge', { token: 'BTC3P' });
  await advance(3000);
  // 125.5 / 10 = 12.55. The 25.5 of the sell order is included, as the order ended with the merge;
  // without it the result would be 10.
  expect(await has('BTC3P')).toBe(12.55);
  // Reads the price repeatedly until the new one arrives. Asking for more than nine times the old
  // price, not exactly ten, leaves room for the market to move in between: from 2, it has to pass
  // 18.
  await expect
    .poll(async () => Number((await textOf(page.getByTestId(chartIds.price))).replace(/,/g, '')))
    .toBeGreaterThan(before * 9);
  await advance(60_000);
  await expect(page.getByTestId(ids.merge)).toContainText('BTC3L was merged on');
  await page.getByTestId(ids.closeMerge).click();
  await page.getByTestId(headerIds.back).last().click();
  await page.getByTestId(marketIds.row('BTC3P/USDT')).click();
  // Waits for the market page first. The count of 0 below would also hold on a page that hasn't
  // opened yet.
  await expect(page.getByTestId(chartIds.info)).toBeVisible();
  await expect(page.getByTestId(ids.merge)).toHaveCount(0);

  // The order that no longer fitted says why it has ended.
  await page.getByTestId(headerIds.back).last().click();
  await openBots(page);
  await page.getByTestId(botIds.history).click();
  await page.getByText('The leveraged token was merged').click();
  await expect(page.getByText('10 BTC3L became 1, at 10 times the price.')).toBeVisible();
  await page.getByText('See the merge').click();
  await expect(page.getByTestId(ids.announcement)).toContainText('10 tokens became 1');
});

test('a merge earns nobody anything, and says what it canceled', { tag: '@leveraged-token' }, async ({
  page,
  sandbox,
  shot,
}) => {
  await sandbox.command('accounts', { ...ANN, balances: { USDT: '1000' } });
  // A running bot on the same token lets the merge end a bot as well as an open order.
  await sandbox.command('bots', { account: ANN.email, running: 1, symbols: ['BTC3P/USDT'] });
  await signIn(page, ANN);
  await openByHand(page);
  await choosePair(page, 'BTC3P/USDT');
  await page.getByRole('tab', { name: 'Market', exact: true }).click();
  await page.getByTestId(tradingIds.quantity).fill('100');
  await page.getByTestId(tradingIds.submit).click();
  await expectToast(page, 'Order placed');
  // A locator searches anew at each use, so first() and last() further down refer to the list as
  // it is after the merge.
  const finished = page.getByTestId(tradingIds.finishedOrder);
  // People look at the order shortly before the merge: what the app has read of merges by then is soon out of date.
  await page.getByTestId(tradingIds.history).click();
  await expect(finished).toContainText(/Price since then\n?[+-]?\d\.\d\d%/);
  await page.getByTestId(headerIds.back).last().click();
  await page.getByRole('tab', { name: 'Limit', exact: true }).click();
  await page.getByTestId(tradingIds.priceField).fill('2');
  await page.getByTestId(tradingIds.quantity).fill('10');
  await page.getByTestId(tradingIds.submit).click();
  await expect(page.getByTestId(tradingIds.openOrder)).toHaveCount(1);

  // Announced and carried out at once, with no time for the page to read the announcement in
  // between.
  await sandbox.command('merge', { token: 'BTC3P', multiplier: 10 });
  await sandbox.command('merge', { token: 'BTC3P' });
  await expect(page.getByTestId(tradingIds.openOrder)).toHaveCount(0);
  await page.getByTestId(tradingIds.history).click();
  // The limit order that the merge canceled stands first, the earlier market purchase last.
  await expect(finished.first()).toContainText(
    /BTC3L was merged on .*: 10 tokens became 1\. Orders that were still open/,
  );
  // Allows a single digit before the point. If the tenfold price were compared with the old one,
  // the change would be near +900.00% and wouldn't match.
  await expect(finished.last()).toContainText(/Price since then\n?[+-]?\d\.\d\d%/);
  await expect(finished.last()).toContainText(
    '10 tokens became 1, at 10 times the price. The amounts and prices above are from before',
  );
  await shot('leveraged-merge-history');
  await page.getByRole('tab', { name: 'Bots' }).first().click();
  await expect(page.getByText('The leveraged token was merged: 10 became 1')).toBeVisible();
  await shot('leveraged-merge-bots');
  await page.getByTestId(botIds.detail).first().click();
  await expect(page.getByText('10 BTC3L became 1, at 10 times the price.').last()).toBeVisible();
  await shot('leveraged-merge-bot');
});
