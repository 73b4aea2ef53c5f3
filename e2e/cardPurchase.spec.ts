/*
 * Buys a coin with a debit card in a real browser page against a sandbox of the services, and
 * checks that the card is charged once, that the purchase is registered no more than once, and
 * that people are told how it ended. Most tests go through `payByCard`, which stops just before
 * the press that charges the card, so that a test can still set an outcome or a fault. Then the
 * test presses `confirm`, breaks the flow in some way and lets time pass with `advance`. Toasts,
 * dialogs and the row with the way to pay show what the app tells; `sent` counts what it really
 * requested.
 */
import type { Page, Route } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { buyIds } from '@/features/buy-sell/buy/testIds';
import { convertIds } from '@/features/buy-sell/convert/testIds';
import { buySellIds } from '@/features/buy-sell/testIds';
import { cardIds } from '@/features/cards/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { MINUTE, SECOND, WEEK } from '@/lib/common/durations';
import { HOST_PATHS, servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS } from '@/lib/trade/wireDollars';
import { ONE_STEP_PATHS, PAID_PURCHASE_PATHS } from '@/lib/trade/wireOneStep';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn, signOut, typePassword } from './account';
import { atOnce, BALANCES, expect, openKeyboard, type TestSandbox, test } from './fixtures';
import { CARD, fill, fillAddress, startNewCard } from './newCard';

/**
 * One user for the whole group: `open` creates the account, and `openSecond` signs the same user
 * in once more in another tab.
 */
const BUYER = { email: 'buyer@zorvik.test', password: 'Sandbox2024' };
const account = BUYER.email;
/**
 * `sent` compares these paths with the whole path of a request, and one route below with the
 * pathname of a URL. So they have to be full paths, without a host or a query.
 */
const CHARGES = servicePath('walletApiHost') + DOLLAR_PATHS.cardDeposits;
const PURCHASES = servicePath('walletApiHost') + ONE_STEP_PATHS.purchases;
const REGISTER = `${HOST_PATHS.balanceApiHost[0]}/v2${PAID_PURCHASE_PATHS.register}`;

/** Height at which the keyboard begins on a small phone. */
const KEYBOARD_TOP = 300;

/**
 * Action 1 goes on, action 0 is the other button. Several overlays can carry the same test id at a
 * time, and Playwright refuses to click an ambiguous locator, so `last()` takes the one that comes
 * last in the document.
 */
const confirm = (page: Page) => page.getByTestId(overlayIds.action(1)).last();
const orders = (page: Page) => page.getByTestId(convertIds.order);
const figure = (page: Page, name: string) => page.getByTestId(buyIds.figure(name));
const toast = (page: Page) => page.getByTestId(overlayIds.toast);
const openForm = (page: Page) => page.getByTestId(navigationIds.tab('BUY_SELL')).click();

/**
 * Counts requests as soon as the sandbox has them, even while their answers are still held back.
 * It reads the list once and doesn't wait, so a test polls it when the request may still be on its
 * way.
 */
const sent = async (sandbox: TestSandbox, path: string) =>
  (await sandbox.requests()).filter((request) => request.method === 'POST' && request.path === path).length;

/** Opens the form for a new user, who has no dollars unless `balances` says so. */
async function open(page: Page, sandbox: TestSandbox, balances = { USD: '0' }): Promise<void> {
  // The account has to exist before the sign-in. It starts with no dollars, so the 97.50 USD that
  // many tests look for later can only be what the card brought: 100 less a fee of 2.50.
  await sandbox.command('accounts', { ...BUYER, kycLevel: 2, balances });
  // The exchange buys the coin again each time that a payment is registered, so a test fails if the app registers one
  // twice.
  await sandbox.command('secondRegistrations', { account });
  await signIn(page, BUYER);
  await openForm(page);
}

/** Waits until the page has read the balance anew, and drawn what it read. */
async function readBalance(page: Page, advance: (ms: number) => Promise<void>): Promise<void> {
  // The wait begins before the clock moves, otherwise the answer could arrive while nobody listens
  // for it. Ten seconds are there to make the page ask again.
  const told = page.waitForResponse((response) => response.url().includes(BALANCES));
  await advance(10 * SECOND);
  // `waitForResponse` is already satisfied by the headers. The body has to be complete before the
  // last second passes, in which the page draws the new balance.
  await (await told).finished();
  await advance(SECOND);
}

async function chooseCard(page: Page): Promise<void> {
  await page.getByTestId(buyIds.payment).click();
  await page.getByTestId(buyIds.way('BALANCE-CARD-CHECKOUT')).click();
}

/** Fills in what is asked before a payment, up to the press that charges the card. */
async function ask(page: Page): Promise<void> {
  // A digit in this figure shows that the app has worked out how much of the coin people get. Only
  // then is the button pressed.
  await expect(figure(page, 'get')).toContainText(/\d/);
  await page.getByTestId(buyIds.submit).click();
  await expect(page.getByTestId(overlayIds.fact('cardFee'))).toContainText("Card's fee, taken off too");
  // This press merely accepts the question about the fee. The same locator then finds the button
  // that belongs to the CVV, and that one charges the card. `ask` leaves it to its callers, who
  // often set a fault first.
  await confirm(page).click();
  await page.getByTestId(cardIds.cvv).fill('123');
}

/** Fills in a payment by card for 100 dollars of the coin, up to the press that charges the card. */
async function payByCard(page: Page, sandbox: TestSandbox, payment: object = {}): Promise<void> {
  await open(page, sandbox);
  await sandbox.command('cards', { account });
  // `payment` says how the charge goes: `{ end: 'waits' }` keeps it pending for minutes, and
  // without it the card pays soon. It has to be set before the charge.
  await sandbox.command('cardPayments', { account, ...payment });
  await chooseCard(page);
  // The card was added after the sign-in, so the test waits until its last digits stand in the
  // form before it goes on.
  await expect(page.getByTestId(buyIds.payment)).toContainText('***4242');
  await page.getByTestId(buyIds.quick('100')).click();
  await ask(page);
}

/** Starts a payment by card that takes long, and stays in front of it. */
async function startSlowPayment(page: Page, sandbox: TestSandbox): Promise<void> {
  // While people stay in front of such a payment, the app registers no purchase. Hiding it or
  // opening the app anew does, within the time allowed. Several tests below depend on this
  // difference.
  await payByCard(page, sandbox, { end: 'waits' });
  await confirm(page).click();
  await expect(page.getByTestId(cardIds.processing)).toBeInViewport();
}

test.describe('a coin that a card pays for', { tag: '@buy' }, () => {
  test('is bought with what arrives', async ({ page, sandbox, shot }) => {
    await open(page, sandbox);
    await sandbox.command('cards', { account });
    await chooseCard(page);
    // No comparison with other sellers: their prices contain the card's fee, and ours isn't known before the card has
    // paid.
    await expect(page.getByTestId(buyIds.seller('Zorvik.US'))).toHaveCount(0);
    await expect(page.getByText('$10,000 left right now')).toBeVisible();
    await shot('buy-form-card');
    await page.getByTestId(buyIds.quick('100')).click();
    await ask(page);
    await shot('buy-card-cvv');
    await openKeyboard(page, KEYBOARD_TOP);
    await expect(async () => {
      // A button without a box counts as standing at 300 with no height, and 300 isn't less than
      // 300, so the check fails and `toPass` tries again. That covers the time in which the sheet
      // moves above the keyboard.
      const { y = KEYBOARD_TOP, height = 0 } = (await confirm(page).boundingBox()) ?? {};
      expect(y + height).toBeLessThan(KEYBOARD_TOP);
    }).toPass();
    await expect(page.getByTestId(cardIds.cvv)).toBeInViewport({ ratio: 1 });
    await confirm(page).click();
    await expect(page.getByTestId(buyIds.received)).toHaveText(/0\.0\d+ BTC/);
    // The fee is 2.5 % of 100 dollars, so 97.50 are left to buy the coin. The history below has to
    // show both the 100 and the 97.50.
    await expect(page.getByText("You paid 100 USD. The card's fee was 2.50 USD.")).toBeVisible();
    await shot('buy-card-result');
    await page.getByTestId(buyIds.done).click();
    // The form knows a rate only after a first payment: 2.50 of 100 dollars is the 2.5 % it names
    // here.
    await expect(figure(page, 'cardFee')).toContainText('2.5% last time');
    await page.getByTestId(buySellIds.history).click();
    await expect(orders(page)).toContainText(['Debit card']);
    await expect(orders(page)).toContainText(['100 USD']);
    await expect(orders(page)).toContainText(['97.50 USD']);
    await shot('buy-card-history');
  });

  for (const review of ['accepted', 'verify'])
    test(`can be paid with a first card that is ${review}, at the amount that stood there`, async ({
      page,
      sandbox,
      shot,
    }) => {
      // This comes before `open`, when the account doesn't exist yet, so it names none. It settles
      // how the check of the card ends that the test adds later.
      await sandbox.command('cards', { review });
      await open(page, sandbox);
      // The amount is typed before people leave the form to add a card, and it has to stand there
      // unchanged when they come back.
      await page.getByTestId(buyIds.amount).fill('200');
      await chooseCard(page);
      await startNewCard(page);
      await fill(page, CARD);
      await page.getByTestId(cardIds.submit).click();
      await fillAddress(page);
      await page.getByTestId(cardIds.submit).click();
      if (review === 'verify') {
        await page.frameLocator('iframe').getByText('Hand in').click();
        await page.frameLocator('iframe').getByText('Handed in').waitFor();
        // The card's check moves on by ten seconds while its page is still open. That page has to
        // stay in sight: people leave it with the back button, the app doesn't take it away.
        await sandbox.command('clock', { advanceMs: 10_000 });
        await expect(page.frameLocator('iframe').getByText('Handed in')).toBeInViewport();
        await page.getByTestId(headerIds.back).last().click();
      } else await sandbox.command('clock', { advanceMs: 5000 });
      await expect(page.getByTestId(buyIds.payment)).toContainText('***4242');
      await expect(page.getByTestId(buyIds.amount)).toHaveValue('200');
      await expect(page.getByTestId(buyIds.submit)).toBeInViewport();
      await shot(`buy-first-card-${review}`);
      await ask(page);
      await confirm(page).click();
      await expect(page.getByTestId(buyIds.received)).toHaveText(/0\.0\d+ BTC/);
      expect(await sent(sandbox, CHARGES)).toBe(1);
    });

  test('comes minutes later, and is told, to whoever doesn’t wait', async ({ page, sandbox, advance, shot }) => {
    await payByCard(page, sandbox, { end: 'waits' });
    // The first registration is refused, and only that one. The toast about the bought coin at the
    // end therefore shows that the app tried again by itself.
    await sandbox.command('faults', { method: 'POST', path: REGISTER, kind: 'refuse', code: -1, times: 1 });
    await confirm(page).click();
    await page.getByTestId(cardIds.hide).click();
    // The app offers to verify the card: payments with a verified one are easier.
    await expect(page.getByText('Send photos of your card to verify it.')).toBeInViewport();
    await shot('buy-card-check');
    // Declines the offer to verify the card, which would otherwise stay in front of the form.
    await page.getByTestId(overlayIds.action(0)).last().click();
    // Both steps together pass 620 seconds, a little more than the ten minutes after which a
    // waiting payment has ended in the other tests.
    await advance(60_000);
    await advance(560_000);
    await expect(toast(page)).toContainText(/you bought 0\.0\d+ BTC/);
    await shot('buy-card-hidden');
  });

  test.describe('whose app is closed', () => {
    /** Opens the app again, on a page of its own. */
    const reopen = (page: Page) => page.goto('/?page=CoinMarket&symbol=BTC/USD');
    // The toast has to come first. Once the end has been told, the counts cover the whole payment;
    // read earlier, they could miss a second charge or registration that was still to come.
    const bought = async (page: Page, sandbox: TestSandbox) => {
      await expect(toast(page)).toContainText(/you bought 0\.0\d+ BTC/);
      expect(await sent(sandbox, CHARGES)).toBe(1);
      expect(await sent(sandbox, REGISTER)).toBe(1);
    };

    test('before the card service has answered', async ({ page, sandbox, advance }) => {
      await payByCard(page, sandbox, { end: 'waits' });
      // The sandbox takes the charge but holds its answer back for a minute. The page is left in
      // that gap, so the app has to remember a payment whose outcome it never heard.
      await sandbox.command('faults', { method: 'POST', path: CHARGES, kind: 'delay', ms: 60_000, times: 1 });
      await confirm(page).click();
      // Leaving before the request has reached the sandbox would test a payment that was never
      // made.
      await expect.poll(() => sent(sandbox, CHARGES)).toBe(1);
      await reopen(page);
      await expect(toast(page)).toContainText('Your payment continues');
      await advance(10 * MINUTE);
      await bought(page, sandbox);
    });

    // Firefox fails the requests of a page that is being left, and the page's code hears of it.
    test('while its charge fails because the page is being left', async ({ page, sandbox, advance, expectError }) => {
      expectError(/ERR_FAILED/);
      await payByCard(page, sandbox, { end: 'waits' });
      // Resolves with the first POST to the charge's path and neither answers nor fails it, so the
      // page keeps waiting until the test decides. Other methods go on to the next handler.
      const held = new Promise<Route>((resolve) => {
        const take = (route: Route) => (route.request().method() === 'POST' ? resolve(route) : route.fallback());
        void page.route(({ pathname }) => pathname === CHARGES, take);
      });
      await confirm(page).click();
      const charge = await held;
      // Sends the charge to the sandbox without handing the answer to the page. From here on the
      // card is charged, and the page doesn't know it.
      await charge.fetch();
      await atOnce(page, async () => {
        // The event has to come before the failure, so that the page's code already knows that it
        // is being left when its request breaks off.
        await page.evaluate(() => window.dispatchEvent(new Event('beforeunload')));
        // The loop after this gives the old page 50 steps of 100 ms, five seconds in all, to react
        // to the failure. It must not forget the payment in that time, because the next start has
        // to say that it continues.
        await charge.abort();
        // The code of the page that is being left goes on until the next page answers.
        for (let i = 0; i < 50; i++) await page.clock.runFor(100);
        await page.goto('about:blank');
      });
      await reopen(page);
      await expect(toast(page)).toContainText('Your payment continues');
      await advance(10 * MINUTE);
      await bought(page, sandbox);
    });

    for (const isHidden of [true, false])
      test(`${isHidden ? 'after people have left the payment' : 'while the card pays'}`, async ({
        page,
        sandbox,
        advance,
        shot,
      }) => {
        await startSlowPayment(page, sandbox);
        if (isHidden) {
          await page.getByTestId(cardIds.hide).click();
          // Hiding the payment registers the purchase at once, so here the first page has done it
          // and the reopened one must not do it again. In the other case the registration is left
          // to the reopened page.
          await expect.poll(() => sent(sandbox, REGISTER)).toBe(1);
        }
        await reopen(page);
        await expect(toast(page)).toContainText('Your payment continues');
        await shot('buy-card-goes-on');
        await advance(10 * MINUTE);
        await bought(page, sandbox);
        // The next start doesn't tell the same end again.
        await reopen(page);
        // A page that is still empty has no toast either. The test waits for the market and then
        // for a minute, so that the count of zero means something.
        await expect(page.getByText('BTC/USD').first()).toBeVisible();
        await advance(MINUTE);
        await expect(toast(page)).toHaveCount(0);
      });

    test('while it is registered, with an answer on its way', async ({ page, sandbox }) => {
      await payByCard(page, sandbox);
      // The purchase is registered, but its answer is held back when the page goes. The reopened
      // app has to find out that it exists instead of registering it again, which would buy the
      // coin twice.
      await sandbox.command('faults', { method: 'POST', path: REGISTER, kind: 'delay', ms: 60_000, times: 1 });
      await confirm(page).click();
      await expect.poll(() => sent(sandbox, REGISTER)).toBe(1);
      await reopen(page);
      await bought(page, sandbox);
    });

    test('while it is being bought', async ({ page, sandbox, advance }) => {
      await payByCard(page, sandbox);
      await sandbox.command('oneStepOrders', { account, end: 'late' });
      await confirm(page).click();
      // A request for the state of the order shows that the registration is done and that the app
      // now follows the purchase. That is the moment at which this test wants to leave.
      await expect
        .poll(async () => (await sandbox.requests()).some(({ path }) => path.includes('/buycrypto/order/')))
        .toBe(true);
      await reopen(page);
      await expect(page.getByText('BTC/USD').first()).toBeVisible();
      await advance(30 * SECOND);
      await bought(page, sandbox);
    });

    for (const place of ['behind the bank’s page', 'on a page that is being left'])
      test(`${place}, where nobody has seen that it was bought`, async ({ page, sandbox }) => {
        await payByCard(page, sandbox);
        // Imitates a result that is drawn while nobody looks. A title that ends in 'left' sends
        // `beforeunload`; the other one makes the document claim to be hidden and announces the
        // change. In both cases the app has to tell the purchase again at its next start.
        await page.evaluate((isLeft) => {
          if (isLeft) return window.dispatchEvent(new Event('beforeunload'));
          Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true });
          return document.dispatchEvent(new Event('visibilitychange'));
        }, place.endsWith('left'));
        await confirm(page).click();
        await expect(page.getByTestId(buyIds.received)).toHaveText(/0\.0\d+ BTC/);
        await reopen(page);
        await bought(page, sandbox);
      });

    test('on a device whose clock is weeks ahead', async ({ page, sandbox, advance }) => {
      await startSlowPayment(page, sandbox);
      await page.goto('about:blank');
      // Measured by this clock, the stored payment would be two weeks old, and the next test shows
      // that after 16 minutes nothing is bought any more. The payment still has to be finished, so
      // its age can't rest on the device's clock alone.
      await page.clock.setSystemTime(Date.now() + 2 * WEEK);
      await reopen(page);
      await expect(toast(page)).toContainText('Your payment continues');
      await advance(10 * MINUTE);
      await bought(page, sandbox);
    });

    test('for longer than people expect it isn’t bought any more, and they are told', async ({
      page,
      sandbox,
      advance,
      shot,
    }) => {
      await startSlowPayment(page, sandbox);
      // On the empty page none of the app's code runs, while the card pays in the meantime. After
      // 16 minutes the reopened app finds the dollars and leaves them on the balance, without any
      // registration.
      await page.goto('about:blank');
      await advance(16 * MINUTE);
      await reopen(page);
      await expect(toast(page)).toContainText("97.50 USD arrived. BTC wasn't bought.");
      await shot('buy-card-not-bought');
      expect(await sent(sandbox, REGISTER)).toBe(0);
      // A fresh start of the app drops what was chosen in the form, so the row shows the default.
      await page.goto('/');
      await openForm(page);
      // Without a choice of how to pay, the balance pays.
      await expect(page.getByTestId(buyIds.payment)).toContainText('97.50 USD available');
    });
  });

  test('isn’t bought when people have waited in vain: they read what becomes of the dollars', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await startSlowPayment(page, sandbox);
    // After 25 seconds in front of the payment the app offers to stop waiting. Nothing is
    // registered so far, so it can promise that the coin won't be bought, and the count of zero
    // below holds it to that.
    await advance(25_000);
    await expect(page.getByTestId(overlayIds.dialog)).toContainText("BTC isn't bought then");
    await shot('buy-card-late');
    await advance(10 * MINUTE);
    await expect(toast(page)).toContainText('97.50 USD arrived on your balance.');
    expect(await sent(sandbox, REGISTER)).toBe(0);
    await expect(page.getByTestId(buyIds.payment)).toContainText('97.50 USD available');
  });

  /** Lets a card pay, but the purchase fail. Answers the row that names the way to pay. */
  const payForNothing = async (page: Page, sandbox: TestSandbox) => {
    await payByCard(page, sandbox);
    // Has to be set before the card is charged, because the purchase follows without another
    // press.
    await sandbox.command('oneStepOrders', { account, end: 'fails' });
    await confirm(page).click();
    await expect(page.getByTestId(buyIds.failure)).toContainText('the dollars are on your balance');
    await page.getByTestId(buyIds.done).click();
    const way = page.getByTestId(buyIds.payment);
    await expect(way).toContainText('97.50 USD available');
    return way;
  };

  test('isn’t bought: the dollars that arrived pay for the next one, not the card once more', async ({
    page,
    sandbox,
    shot,
  }) => {
    const way = await payForNothing(page, sandbox);
    // The 97.50 that arrived now stand in the form instead of the card, so that people don't pay
    // with it a second time by accident.
    await shot('buy-card-dollars-next');
    // The dollars that are there pay only unless people choose the card.
    await chooseCard(page);
    await expect(way).toContainText('***4242');
    // 50 dollars would fit into the 97.50, yet the card chosen by hand has to win. `ask` only gets
    // through if it does, because it looks for the note about the card's fee and for the CVV.
    await page.getByTestId(buyIds.quick('50')).click();
    await ask(page);
  });

  test('isn’t bought: the card stands there again once the balance has paid for one', async ({ page, sandbox }) => {
    const way = await payForNothing(page, sandbox);
    // One such command makes one order fail. The loop's first purchase therefore fails and gives
    // its dollars back, so 97.50 are there for the second, which goes through and leaves 47.50.
    // Only then does the card return to the form.
    await sandbox.command('oneStepOrders', { account, end: 'fails' });
    for (const outcome of [buyIds.failure, buyIds.received]) {
      await expect(way).toContainText('97.50 USD available');
      await page.getByTestId(buyIds.quick('50')).click();
      await expect(figure(page, 'get')).toContainText(/\d/);
      await page.getByTestId(buyIds.submit).click();
      await confirm(page).click();
      await expect(page.getByTestId(outcome)).toBeVisible();
      await page.getByTestId(buyIds.done).click();
    }
    await expect(way).toContainText('***4242');
    await page.getByTestId(buySellIds.history).click();
    // The last row is the oldest purchase, the one by card. It failed, but its fee of 2.50 was
    // still taken and has to stay visible.
    await expect(orders(page).last()).toContainText(/Failed.*Card's fee2\.50 USD/);
  });

  test('isn’t bought: its dollars still pay once they come back from a purchase that fails late', async ({
    page,
    sandbox,
    advance,
  }) => {
    const way = await payForNothing(page, sandbox);
    let isOld = false;
    let balances = '';
    // Passes real balances on and remembers the latest. Once `isOld` is set, it repeats that one,
    // as a slow service would. One balance has to be read before the switch, or there would be
    // nothing to repeat.
    await page.route(`**${BALANCES}*`, async (route) => {
      const response = await route.fetch();
      if (!isOld) balances = await response.text();
      await route.fulfill({ response, body: balances });
    });
    await readBalance(page, advance);
    isOld = true;
    // This order fails only after a while, so its dollars are first gone and then come back.
    await sandbox.command('oneStepOrders', { account, end: 'late', reason: 'out of order' });
    await page.getByTestId(buyIds.quick('all')).click();
    await expect(figure(page, 'get')).toContainText(/\d/);
    await page.getByTestId(buyIds.submit).click();
    await confirm(page).click();
    await expect.poll(() => sent(sandbox, PURCHASES)).toBe(1);
    await advance(11 * SECOND);
    await page.getByTestId(overlayIds.action(0)).last().click();
    // The balance from before the purchase still has the dollars.
    await expect(way).toContainText('97.50 USD available');
    // With real answers again, the page sees that the dollars are spent and goes back to the card.
    // Half a minute later the purchase has failed, and the same 97.50 have to be offered once
    // more.
    isOld = false;
    await readBalance(page, advance);
    await expect(way).toContainText('***4242');
    await advance(30 * SECOND);
    await expect(way).toContainText('97.50 USD available');
  });

  test('isn’t bought while people plan one that takes more dollars: the card stays for that', async ({
    page,
    sandbox,
    advance,
  }) => {
    await startSlowPayment(page, sandbox);
    await page.getByTestId(cardIds.hide).click();
    await page.getByTestId(overlayIds.action(0)).last().click();
    // 97.50 dollars don't cover 200, so the card stays. They cover the 90 typed later, and the
    // balance takes over; at 900 the card has to come back. The row follows the amount in both
    // directions.
    await page.getByTestId(buyIds.amount).fill('200');
    await sandbox.command('oneStepOrders', { account, end: 'fails' });
    await advance(10 * MINUTE);
    await expect(toast(page)).toContainText("97.50 USD arrived. BTC wasn't bought.");
    const way = page.getByTestId(buyIds.payment);
    await expect(way).toContainText('***4242');
    await page.getByTestId(buyIds.amount).fill('90');
    await expect(way).toContainText('97.50 USD available');
    // On the way to a larger amount people type smaller ones.
    await page.getByTestId(buyIds.amount).fill('900');
    await expect(way).toContainText('***4242');
  });

  test('is bought once when the answer to its registration is lost', async ({ page, sandbox, expectError }) => {
    expectError(/ERR_CONTENT_LENGTH_MISMATCH/);
    await payByCard(page, sandbox);
    // The sandbox carries the registration out, and only its answer gets lost. The app has to look
    // the purchase up: sending it again would buy the coin a second time.
    await sandbox.command('faults', { method: 'POST', path: REGISTER, kind: 'lose', times: 1 });
    await confirm(page).click();
    await expect(page.getByTestId(buyIds.received)).toHaveText(/0\.0\d+ BTC/);
    expect(await sent(sandbox, REGISTER)).toBe(1);
  });

  test('whose registration never arrives is told as such, and its dollars pay for the next one', async ({
    page,
    sandbox,
    advance,
    expectError,
    shot,
  }) => {
    expectError(/502|Failed to load/);
    await payByCard(page, sandbox);
    // Unlike a lost answer, this registration isn't carried out. The app can't tell the two apart,
    // so it may neither send it again nor claim that the purchase failed.
    await sandbox.command('faults', { method: 'POST', path: REGISTER, kind: 'status', status: 502, times: 1 });
    await confirm(page).click();
    await expect.poll(() => sent(sandbox, REGISTER)).toBe(1);
    await advance(11 * SECOND);
    const dialog = page.getByTestId(overlayIds.dialog);
    await expect(dialog).toContainText('We keep checking');
    await shot('buy-card-looking');
    await page.getByTestId(overlayIds.action(0)).last().click();
    await advance(MINUTE);
    await expect(dialog).toContainText("We can't tell yet if BTC was bought.");
    await shot('buy-card-unknown');
    await confirm(page).click();
    // Even after people have closed the dialog, no second registration goes out.
    expect(await sent(sandbox, REGISTER)).toBe(1);
    await page.getByTestId(headerIds.back).last().click();
    await expect(page.getByTestId(buyIds.payment)).toContainText('97.50 USD available');
  });

  test('is bought when the card pays, although the phone sleeps', async ({ page, sandbox, advance }) => {
    await startSlowPayment(page, sandbox);
    await page.getByTestId(cardIds.hide).click();
    // The purchase has to be registered before the page goes away. From then on the exchange can
    // buy without the app, which is what the end of this test relies on.
    await expect.poll(() => sent(sandbox, REGISTER)).toBe(1);
    await page.goto('about:blank');
    // After so long the app registers no purchase any more: only the exchange can have bought the coin.
    await advance(20 * MINUTE);
    await page.goto('/?page=CoinMarket&symbol=BTC/USD');
    await expect(toast(page)).toContainText(/you bought 0\.0\d+ BTC/);
    expect(await sent(sandbox, REGISTER)).toBe(1);
  });

  test('is known after a reload although nothing more can be stored', async ({ page, sandbox, advance }) => {
    await payByCard(page, sandbox, { end: 'waits' });
    await page.evaluate(() => {
      // Fills the storage to the last character. A size that fits is stored again under a new key,
      // one that doesn't is halved, from 4,194,304 down to 1; half of 1 rounds down to 0 and ends
      // the loop. The card is charged only afterwards, so the payment has to be remembered in a
      // full storage.
      for (let size = 2 ** 22; size >= 1; ) {
        try {
          localStorage.setItem(`full${localStorage.length}`, 'x'.repeat(size));
        } catch {
          size = Math.floor(size / 2);
        }
      }
    });
    await confirm(page).click();
    await page.getByTestId(cardIds.hide).click();
    await expect.poll(() => sent(sandbox, REGISTER)).toBe(1);
    await page.reload();
    await expect(toast(page)).toContainText('Your payment continues');
    await advance(10 * MINUTE);
    await expect(toast(page)).toContainText(/you bought 0\.0\d+ BTC/);
    expect(await sent(sandbox, REGISTER)).toBe(1);
  });

  test.describe('in two tabs', () => {
    // A page of the same context shares the storage of the first one, as two tabs of a browser do.
    const openSecond = async (page: Page) => {
      const second = await page.context().newPage();
      await signIn(second, BUYER);
      return second;
    };

    for (const planned of ['', '200'])
      test(`isn’t bought: dollars that come after its own are spent don’t take the card’s place${planned && ', whatever is planned'}`, async ({
        page,
        sandbox,
        advance,
      }) => {
        const way = await payForNothing(page, sandbox);
        await page.getByTestId(buyIds.amount).fill(planned);
        const second = await openSecond(page);
        await openForm(second);
        // The second tab spends the 97.50 that the first still offers. When the first reads the
        // balance, it has to return to the card.
        await second.getByTestId(buyIds.quick('all')).click();
        await expect(figure(second, 'get')).toContainText(/\d/);
        await second.getByTestId(buyIds.submit).click();
        await confirm(second).click();
        await expect(second.getByTestId(buyIds.received)).toBeVisible();
        await readBalance(page, advance);
        await expect(way).toContainText('***4242');
        // These 500 dollars would cover any amount planned here, but they don't come from the
        // failed purchase. Only its own dollars may take the card's place.
        await sandbox.command('deposits', { account, balances: { USD: '500' } });
        await readBalance(page, advance);
        await expect(way).toContainText('***4242');
      });

    /** Expects both tabs to tell the same. Each does so for seconds only, whichever is the first. */
    const bothTell = (page: Page, second: Page, text: string | RegExp) =>
      Promise.all([page, second].map((tab) => expect(toast(tab)).toContainText(text)));

    test('is bought if one of them has registered it, whoever gives up waiting', async ({
      page,
      sandbox,
      advance,
      shot,
    }) => {
      await startSlowPayment(page, sandbox);
      const second = await openSecond(page);
      // The first tab still waits in front of the payment and registers nothing, so this one
      // registration comes from the second.
      await expect.poll(() => sent(sandbox, REGISTER)).toBe(1);
      await advance(25 * SECOND);
      // The purchase is registered now, so giving up can't prevent it any more. The dialog has to
      // say that the coin may be bought, unlike in the next test.
      await expect(page.getByTestId(overlayIds.dialog)).toContainText('BTC may then be bought');
      await shot('buy-card-late-bought');
      await advance(10 * MINUTE);
      await bothTell(page, second, /you bought 0\.0\d+ BTC/);
      expect(await sent(sandbox, REGISTER)).toBe(1);
    });

    test('isn’t bought by the second once people have given it up in the first', async ({ page, sandbox, advance }) => {
      await startSlowPayment(page, sandbox);
      await advance(25 * SECOND);
      await expect(page.getByTestId(overlayIds.dialog)).toContainText("BTC isn't bought then");
      // The second tab opens after the first has already promised that nothing will be bought. It
      // may follow the payment, but it has to keep that promise and register nothing.
      const second = await openSecond(page);
      await expect(toast(second)).toContainText('Your payment continues');
      await advance(10 * MINUTE);
      await bothTell(page, second, '97.50 USD arrived on your balance.');
      expect(await sent(sandbox, REGISTER)).toBe(0);
    });
  });
});

test('a balance never changes how people pay, and the next user begins anew @buy', async ({
  page,
  sandbox,
  advance,
  expectError,
}) => {
  expectError(/502/);
  const way = page.getByTestId(buyIds.payment);
  const other = { email: 'other@zorvik.test', password: 'Sandbox2024' };
  await sandbox.command('accounts', { ...other, kycLevel: 2, balances: { USD: '0' } });
  // While nobody knows yet whether the bank is open, nothing is chosen.
  const states = servicePath('walletApiHost') + DOLLAR_PATHS.channels;
  // The first question about the ways to pay fails once with a 502, so the form starts without
  // knowing them.
  await sandbox.command('faults', { method: 'GET', path: states, kind: 'status', status: 502, times: 1 });
  await open(page, sandbox);
  await expect(way).toContainText(/bank/i);
  // 500 dollars arrive while the form is open. Unlike the dollars of a failed purchase, they must
  // not replace the bank as the way to pay.
  await sandbox.command('deposits', { account, balances: { USD: '500' } });
  await readBalance(page, advance);
  await expect(way).toContainText(/bank/i);
  await sandbox.command('cards', { account });
  await chooseCard(page);
  await expect(way).toContainText('***4242');
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  await signOut(page);
  await page.getByTestId(signInIds.promptSignIn).click();
  // The first user had chosen a card. The next one, on the same device, has to see the bank again,
  // at once and also ten seconds later when more has been loaded.
  await typePassword(page, other);
  await openForm(page);
  await expect(way).toContainText(/bank/i);
  await advance(10 * SECOND);
  await expect(way).toContainText(/bank/i);
});
