/*
 * Buys ETH through the page for newly made accounts, and compares what the page promises with what
 * the sandbox has booked. The usual way is chooseCoin for price, account and page, then ask for
 * the form and its question, then confirm, which sends the order. Faults, late ends and changed
 * answers must therefore be arranged before confirm. follows and sent read the sandbox's record of
 * requests, so they tell what the app did and not what it says.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { buyIds } from '@/features/buy-sell/buy/testIds';
import { convertIds } from '@/features/buy-sell/convert/testIds';
import { buySellIds } from '@/features/buy-sell/testIds';
import { homeIds } from '@/features/home/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { DAY } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { ONE_STEP_PATHS, PRICE_COMPARISON_PATH } from '@/lib/trade/wireOneStep';
import { bankPaymentWindowIds } from '@/platform/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, expectSignedIn, signIn, signOut, typePassword } from './account';
import { BALANCES, expect, holdAnswers, type TestSandbox, test, textOf } from './fixtures';

const NEWCOMER = { email: 'new@zorvik.test', password: 'Sandbox2024' };
/**
 * One path serves two ends, told apart by the method: POST places a purchase, GET asks what became
 * of it.
 */
const PURCHASES = servicePath('walletApiHost') + ONE_STEP_PATHS.purchases;

const setPrice = (sandbox: TestSandbox, price: string) => sandbox.command('prices', { symbol: 'ETH/USD', price });
/**
 * Several open layers can carry this id, and the last in the document is taken. After an order the
 * same helper presses the button of the dialog that reports on it, which leads to the history.
 */
const confirm = (page: Page) => page.getByTestId(overlayIds.action(1)).last();
const orders = (page: Page) => page.getByTestId(convertIds.order);
const figure = (page: Page, name: string) => page.getByTestId(buyIds.figure(name));
/**
 * A figure has its label on one line and its value on the next, as in "Price per ETH" and the
 * price. The last line is the bare value, and a text of one line comes back whole.
 */
const lastLine = async (row: ReturnType<typeof figure>) => (await textOf(row)).split('\n').at(-1) ?? '';
/** Whether the app knows that its order was placed: it asks what becomes of it. */
const follows = async (sandbox: TestSandbox) =>
  (await sandbox.requests()).some(({ method, path }) => method === 'GET' && path.startsWith(PURCHASES));
/**
 * Counts what was sent, so a doubled order shows as 2 whatever the history lists.
 */
const sent = async (sandbox: TestSandbox) =>
  (await sandbox.requests()).filter(({ method, path }) => method === 'POST' && path.startsWith(PURCHASES)).length;

/** Signs in somebody who has some dollars, and leads them from the home page to ETH at 3,000 dollars. */
async function chooseCoin(page: Page, sandbox: TestSandbox, USD = '250.55'): Promise<void> {
  // Price and account are set before signing in, so the page starts from them.
  await setPrice(sandbox, '3000');
  await sandbox.command('accounts', { ...NEWCOMER, balances: { USD } });
  await signIn(page, NEWCOMER);
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await page.getByTestId(homeIds.entry('Buy Crypto')).click();
  await page.getByTestId(buyIds.option('ETH')).click();
  await expect(page.getByTestId(buyIds.coin)).toContainText('ETH');
}

/** Fills in the form, and opens the question before the order. */
async function ask(page: Page): Promise<void> {
  await page.getByTestId(buyIds.quick('100')).click();
  // The amount to get comes a moment after the sum is chosen, so a digit is awaited before the
  // form is submitted.
  await expect(figure(page, 'get')).toContainText(/\d/);
  await page.getByTestId(buyIds.submit).click();
  await expect(page.getByTestId(overlayIds.money)).toBeInViewport();
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@buy' }, () => {
    test.use({ theme });

    test('a newcomer buys a coin for 100 dollars and gets what was shown, to the last digit', async ({
      page,
      sandbox,
      shot,
    }) => {
      await chooseCoin(page, sandbox);
      // Read after the account has got its dollars, because those change the totals. A purchase
      // only moves money and coins about, so the same totals must stand at the end.
      const before = await sandbox.totals();
      await shot(`buy-empty-${theme}`);
      await ask(page);
      // Kept as text and not as a number, so that question, result and history have to repeat it
      // digit for digit.
      const shown = await lastLine(figure(page, 'get'));
      await expect(page.getByTestId(overlayIds.leaves)).toHaveText('100 USD');
      await expect(page.getByTestId(overlayIds.fact('get'))).toContainText(shown);
      await shot(`buy-question-${theme}`);
      await confirm(page).click();
      await expect(page.getByTestId(buyIds.received)).toHaveText(shown);
      const [price, fee] = [figure(page, 'price').last(), figure(page, 'fee').last()];
      await expect(price).toContainText(/Price per ETH\n?3,0\d\d\.\d+ USD/);
      // The fee is 0.5% of 100 and part of it, as the balance shows afterwards: 250.55 − 100 =
      // 150.55.
      await expect(fee).toContainText('0.50 USD');
      const cost = await lastLine(price);
      await expect(page.getByTestId(buyIds.copyBot)).toBeVisible();
      await shot(`buy-result-${theme}`);
      await page.getByTestId(buyIds.done).click();
      await expect(page.getByTestId(buyIds.amount)).toHaveValue('');
      await expect(page.getByTestId(buyIds.payment)).toContainText('150.55 USD');
      await page.getByTestId(buySellIds.history).click();
      // With an array the check looks for a row that contains the text, however many rows there
      // are.
      await expect(orders(page)).toContainText([shown]);
      await expect(orders(page)).toContainText([cost]);
      await shot(`buy-history-${theme}`);
      expect(await sandbox.totals()).toEqual(before);
    });
  });
}

test('the question shows a new price before anything is bought @buy', async ({ page, sandbox }) => {
  await chooseCoin(page, sandbox);
  await ask(page);
  const got = page.getByTestId(overlayIds.fact('get'));
  // A little less than 100 / 3,000 = 0.0333, because of the costs. At 4,000 it is 0.0248 against
  // 0.0250.
  await expect(got).toContainText('0.0331');
  await setPrice(sandbox, '4000');
  await expect(got).toContainText('0.0248');
  // Checked while the question is still open: a new price must not send an order by itself.
  expect(await sent(sandbox)).toBe(0);
  // Read again after the change, since the result has to match the newer offer.
  const shown = await lastLine(got);
  await confirm(page).click();
  await expect(page.getByTestId(buyIds.received)).toHaveText(shown);
});

test('whoever presses before their balance is known is told so, and then buys what they typed @buy', async ({
  page,
  sandbox,
}) => {
  await sandbox.command('accounts', { ...NEWCOMER, balances: { USD: '250.55' } });
  // Set up before signing in, so that no balance reaches the page until release is called.
  const release = await holdAnswers(page, BALANCES);
  await signIn(page, NEWCOMER);
  await page.getByTestId(navigationIds.tab('BUY_SELL')).click();
  const payment = page.getByTestId(buyIds.payment);
  await expect(payment).toContainText('--');
  const quick = page.getByTestId(buyIds.quick('500'));
  // Measured now and again when the balance is known and the 'all' button has joined the others.
  // Equal boxes mean that the row doesn't shift under a finger.
  const place = await quick.boundingBox();
  await page.getByTestId(buyIds.quick('100')).click();
  await page.getByTestId(buyIds.submit).click();
  await expect(page.getByTestId(overlayIds.toast)).toContainText("We don't know your balance yet");
  release();
  await expect(payment).toContainText('250.55 USD');
  await expect(page.getByTestId(buyIds.quick('all'))).toBeVisible();
  expect(await quick.boundingBox()).toEqual(place);
  await expect(figure(page, 'get')).toContainText(/\d/);
  // The form isn't filled in again: the 100 chosen before the refusal has to outlast it.
  await page.getByTestId(buyIds.submit).click();
  await expect(page.getByTestId(overlayIds.leaves)).toHaveText('100 USD');
});

test('a lost answer and a double tap leave one purchase, which the history knows @buy', async ({
  page,
  sandbox,
  expectError,
}) => {
  expectError(/ERR_CONTENT_LENGTH_MISMATCH/);
  await chooseCoin(page, sandbox);
  // The purchase is booked but its answer is lost, so the app can't tell success from failure. It
  // has to say so and must not send the order again.
  await sandbox.command('faults', { method: 'POST', path: PURCHASES, kind: 'lose', times: 1 });
  await ask(page);
  await confirm(page).dblclick();
  await expect(page.getByTestId(overlayIds.dialog)).toContainText("We can't tell if your order went through");
  await expect(page.getByTestId(buyIds.amount)).toHaveValue('');
  await confirm(page).click();
  await expect(orders(page)).toHaveCount(1);
  expect(await sent(sandbox)).toBe(1);
});

test('a purchase that is accepted without an id is under way, and never told by the end of another @buy', async ({
  page,
  sandbox,
}) => {
  await chooseCoin(page, sandbox);
  await page.route(
    ({ pathname }) => pathname === PURCHASES,
    async (route) => {
      // Other methods on this path go on as usual. For a POST the purchase is really made by
      // route.fetch, and only the body of the answer is replaced, so it reports success but names
      // no order.
      if (route.request().method() !== 'POST') return route.fallback();
      return route.fulfill({ response: await route.fetch(), json: { code: 0 } });
    },
  );
  await ask(page);
  await confirm(page).click();
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('still under way');
  await expect(page.getByTestId(buyIds.amount)).toHaveValue('');
  // Without an id the app has no order to ask about, and the end of some other purchase must not
  // be taken for this one.
  expect(await follows(sandbox)).toBe(false);
  await confirm(page).click();
  // An array in toHaveText also fixes the number of elements: exactly one order, and it is done.
  await expect(page.getByTestId(convertIds.orderStatus)).toHaveText(['Done']);
  expect(await sent(sandbox)).toBe(1);
});

test('a slow purchase is followed to its end by the open history @buy', async ({ page, sandbox, advance }) => {
  await chooseCoin(page, sandbox);
  await sandbox.command('oneStepOrders', { account: NEWCOMER.email, end: 'late' });
  await ask(page);
  await confirm(page).click();
  // The app must have begun to follow its order before the clock moves, or the 11 seconds could
  // pass before its waiting starts.
  await expect.poll(() => follows(sandbox)).toBe(true);
  await advance(11_000);
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('still under way');
  await confirm(page).click();
  const state = page.getByTestId(convertIds.orderStatus);
  await expect(state).toHaveText('Under way');
  await expect(orders(page)).toContainText(/You give.*You get about0\.\d{1,8} ETH/);
  // Nothing is pressed or reloaded in these 30 seconds, so the open history has to ask again by
  // itself.
  await advance(30_000);
  await expect(state).toHaveText('Done');
  await expect(orders(page)).toContainText('You gave');
  expect(await sent(sandbox)).toBe(1);
});

test('a purchase that fails says why, and the dollars are back @buy', async ({ page, sandbox }) => {
  await chooseCoin(page, sandbox);
  // The reason is raw wording from the service, which the page has to turn into a sentence for
  // people.
  await sandbox.command('oneStepOrders', { account: NEWCOMER.email, end: 'fails', reason: 'CreateTradeOrder err' });
  await ask(page);
  await confirm(page).click();
  await expect(page.getByTestId(buyIds.failure)).toContainText('the price moved');
  await expect(page.getByTestId(buyIds.failure)).toContainText('Your dollars should still be in your balance.');
  await page.getByTestId(buyIds.done).click();
  await expect(page.getByTestId(buyIds.payment)).toContainText('250.55 USD');
});

test('a bank pays, and the coin is bought when the dollars arrive @buy', async ({ page, sandbox, advance, shot }) => {
  await chooseCoin(page, sandbox, '0');
  await page.getByTestId(buyIds.payment).click();
  await shot('buy-ways');
  const bank = page.getByTestId(buyIds.way('BALANCE-ACH-STRIPE'));
  // The arrow key has to move the focus from the balance to the bank, the next way to pay.
  await page.getByTestId(buyIds.way('BALANCE')).press('ArrowDown');
  await expect(bank).toBeFocused();
  await bank.click();
  await ask(page);
  await expect(page.getByTestId(overlayIds.money)).toContainText('when the dollars arrive');
  await shot('buy-question-bank');
  await confirm(page).click();
  await page.getByTestId(bankPaymentWindowIds.pay).click();
  // Paying in the bank's window isn't the end: a second question names the hold and needs a
  // confirm of its own.
  await expect(page.getByTestId(overlayIds.money)).toBeInViewport();
  await expect(page.getByTestId(overlayIds.fact('hold'))).toContainText('14 days');
  await shot('buy-authorize');
  await confirm(page).click();
  await expect(page.getByText('Payment started')).toBeVisible();
  await shot('buy-bank-result');
  await page.getByTestId(headerIds.back).last().click();
  await expect(page.getByTestId(buyIds.amount)).toHaveValue('');
  await page.getByTestId(buySellIds.history).click();
  const state = page.getByTestId(convertIds.orderStatus);
  await expect(state).toHaveText('Under way');
  // One step for each letter, so four days pass. The order is done by then although the hold is 14
  // days, so it doesn't wait for the hold to end.
  for (const _ of 'abcd') await advance(DAY);
  await expect(state).toHaveText('Done');
  await shot('buy-bank-history');
});

test('whoever has left the page asks nobody for prices @buy', async ({ page, sandbox, advance }) => {
  await chooseCoin(page, sandbox);
  const asked = () => callsOf(sandbox, PRICE_COMPARISON_PATH);
  // A request has to be seen first, because a count that never left 0 would pass the comparison
  // below for nothing.
  await expect.poll(asked).toBeGreaterThan(0);
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  // The last request may still be on its way.
  await advance(6000);
  const before = await asked();
  // Three more spans of 6 seconds make 18, in which a page that still asked would raise the count.
  for (const _ of 'abc') await advance(6000);
  expect(await asked()).toBe(before);
});

test('the next user finds no amounts of the last one @buy @sell', async ({ page, sandbox }) => {
  const NEXT = { email: 'next@zorvik.test', password: 'Sandbox2024' };
  for (const user of [NEWCOMER, NEXT]) {
    await sandbox.command('accounts', { ...user, balances: { USD: '500', BTC: '1' } });
  }
  const openTab = () => page.getByTestId(navigationIds.tab('BUY_SELL')).click();
  const openSale = () => page.getByRole('tab', { name: 'Sell', exact: true }).click();
  // A locator is looked up anew at each use, so this one serves the sale form of both users.
  const sold = page.getByTestId(convertIds.amount('from'));
  await signIn(page, NEWCOMER);
  await openTab();
  await page.getByTestId(buyIds.amount).fill('123');
  await openSale();
  await sold.fill('0.5');
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  await signOut(page);
  // The second user comes in through the prompt of the page that is still open, so amounts left in
  // the app's memory would show up below.
  await page.getByTestId(signInIds.promptSignIn).click();
  await typePassword(page, NEXT);
  await expectSignedIn(page, NEXT.email);
  await openTab();
  await openSale();
  await expect(sold).toHaveValue('');
  await page.getByRole('tab', { name: 'Buy', exact: true }).click();
  await expect(page.getByTestId(buyIds.amount)).toHaveValue('');
});
