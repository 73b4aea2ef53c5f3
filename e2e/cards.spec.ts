/*
 * Adds debit cards and deposits dollars with them in a real browser page against a sandbox of the
 * services. `openCards` starts with a user who has no card yet, `openWithCard` with one whose card
 * can pay; both end on the page for deposits by card, where `pay` enters 25 dollars and confirms.
 * Cards, outcomes and faults are set in the sandbox before the step they are meant for.
 * `expectOnce` then compares what the history shows with what was sent, because a payment must
 * neither be charged twice nor be called failed while it may still go through.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { bankPaymentIds } from '@/features/bank-payments/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { cardIds } from '@/features/cards/testIds';
import { fundingIds as accountIds } from '@/features/funding-accounts/testIds';
import { recurringIds } from '@/features/recurring-buy/testIds';
import { fundingIds } from '@/features/usd-funding/testIds';
import { usdHistoryIds } from '@/features/usd-history/testIds';
import { usdWithdrawIds } from '@/features/usd-withdraw/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS } from '@/lib/trade/wireDollars';
import { headerIds } from '@/ui/headers/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { signIn } from './account';
import { expect, type TestSandbox, test, textOf } from './fixtures';
import { CARD, fill, fillAddress, startNewCard } from './newCard';

const USER = { email: 'payer@zorvik.test', password: 'Sandbox2024' };
const account = USER.email;
/**
 * `charges` compares this with the whole path of a request, so questions about a single payment,
 * which have longer paths, don't count as charges.
 */
const CHARGES = servicePath('walletApiHost') + DOLLAR_PATHS.cardDeposits;

/**
 * Place 1 goes on and place 0 is the other button. `last()` takes the one that comes last in the
 * document when several overlays are there.
 */
const action = (page: Page, place: number) => page.getByTestId(overlayIds.action(place)).last();

/** Signs in a user with 100 dollars, and opens the page for deposits by card. */
async function openCards(page: Page, sandbox: TestSandbox): Promise<void> {
  // The account starts with 100 dollars, so a deposit shows up as a sum: 100 and 24.37 make the
  // 124.37 that a test looks for.
  await sandbox.command('accounts', { ...USER, kycLevel: 2, balances: { USD: '100' } });
  await signIn(page, USER);
  await page.getByTestId(walletIds.action('deposit')).click();
  await page.getByTestId(fundingIds.way('card')).click();
}

/** Opens the page for deposits by card, for a user whose card can pay. */
async function openWithCard(page: Page, sandbox: TestSandbox, payment: object): Promise<void> {
  await sandbox.command('accounts', { ...USER, kycLevel: 2, balances: { USD: '100' } });
  // The card and the outcome of its payment are set before the sign-in, so the app finds them when
  // it first loads. `payment` goes into the command as it is; an empty object leaves the usual
  // outcome, a payment that succeeds.
  await sandbox.command('cards', { account });
  await sandbox.command('cardPayments', { account, ...payment });
  await signIn(page, USER);
  await page.getByTestId(walletIds.action('deposit')).click();
  await page.getByTestId(fundingIds.way('card')).click();
}

/** Pays 25 dollars by card, with two quick presses. */
async function pay(page: Page, shot?: () => Promise<void>): Promise<void> {
  // Goes through the text character by character and presses the keys 2 and 5 of the app's own
  // keypad.
  for (const key of '25') await page.getByTestId(bankPaymentIds.key(key)).click();
  await page.getByTestId(cardIds.continue).click();
  await page.getByTestId(cardIds.cvv).fill('123');
  // People have to read that the dollars stay on hold for 10 days before they confirm. The
  // optional screenshot is taken here, while the question is still open.
  await expect(page.getByTestId(overlayIds.money)).toContainText('for 10 days');
  await shot?.();
  // The second press comes before the app can have an answer to the first. It must not charge the
  // card again, which the tests check by counting the requests.
  await action(page, 1).dblclick();
}

const charges = async (sandbox: TestSandbox) =>
  (await sandbox.requests()).filter(({ method, path }) => method === 'POST' && path === CHARGES).length;

/** Expects the payment once in the history, and the card to be charged once. */
async function expectOnce(page: Page, sandbox: TestSandbox, state: string): Promise<void> {
  // Counts all rows first, because a second payment would stand in a row of its own, and a look at
  // `cd2` alone wouldn't notice it.
  const moves = page.getByTestId(/^usdHistory\.move\./);
  await expect(moves).toHaveCount(1);
  await expect(page.getByTestId(usdHistoryIds.move('cd2'))).toContainText(state);
  expect(await charges(sandbox)).toBe(1);
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@card' }, () => {
    test.use({ theme });

    test('a card is added, verified by its photos, and pays once', async ({ page, sandbox, shot }) => {
      // Set before the card exists: with this, a new card has to be verified by photos before it
      // can pay.
      await sandbox.command('cards', { review: 'verify' });
      await openCards(page, sandbox);
      await expect(page.getByTestId(cardIds.guideAction)).toBeInViewport();
      await shot(`card-first-${theme}`);
      await startNewCard(page);
      // Sends the form while it is still empty, so that the screenshot shows its complaints.
      await page.getByTestId(cardIds.submit).click();
      await shot(`card-wrong-${theme}`);
      await fill(page, CARD);
      await page.getByTestId(cardIds.submit).click();
      await fillAddress(page);
      const path = servicePath('walletApiHost') + DOLLAR_PATHS.cardCheck;
      // The first request for the card's check is refused, and only that one. So the test has to
      // get to the check by way of the button that tries again.
      await sandbox.command('faults', { method: 'GET', path, kind: 'refuse', code: -1, times: 1 });
      await page.getByTestId(cardIds.submit).click();
      await page.getByTestId(listIds.retry).click();
      await page.frameLocator('iframe').getByText('Hand in').click();
      await page.frameLocator('iframe').getByText('Handed in').waitFor();
      await page.getByTestId(headerIds.back).last().click();
      await shot(`card-pending-${theme}`);
      // Handing in the photos isn't enough, the check needs its time. Only after these ten seconds
      // may the form for the amount appear.
      await sandbox.command('clock', { advanceMs: 10_000 });
      await expect(page.getByTestId(cardIds.continue)).toBeInViewport();
      await shot(`card-amount-${theme}`);
      await pay(page, () => shot(`card-question-${theme}`));
      // 25 dollars less the fee of 2.5 %.
      await expect(page.getByTestId(cardIds.result)).toContainText('24.37 USD');
      // 2.5 % of 25 dollars is 0.625, which is rounded up to 0.63. The rest is 24.37, so the fee
      // and the amount that arrived add up to 25 again.
      await expect(page.getByTestId(cardIds.result)).toContainText("The card's fee was 0.63 USD");
      await shot(`card-result-${theme}`);
      await page.getByTestId(headerIds.back).last().click();
      await expect(page.getByTestId(navigationIds.tab('ACCOUNT'))).toBeInViewport();
      await expect(page.getByText('124.37').first()).toBeInViewport();
      // `pay` pressed twice, yet one charge was sent.
      expect(await charges(sandbox)).toBe(1);
    });
  });
}

test.describe('a debit card', { tag: '@card' }, () => {
  test('the second processor’s own fields take a card, and nothing is sent before all of it is there', async ({
    page,
    sandbox,
    shot,
  }) => {
    // Has to be known before the form opens, because the processor decides which fields the form
    // shows.
    await sandbox.command('cards', { processor: 'CHECKOUT' });
    await openCards(page, sandbox);
    await startNewCard(page);
    // Everything but the CVV is filled in. The press on the button then has to end in a message
    // about the three digits, not in a card that is sent half complete.
    await fill(page, { name: 'Alex Sample', 'card-number': '5555555555554444', 'expiry-date': '1230' });
    await fillAddress(page);
    await page.getByTestId(cardIds.submit).click();
    await expect(page.getByText('Enter the 3 digits on the back of your card.')).toBeVisible();
    await shot('card-checkout');
    await fill(page, { cvv: '123' });
    await page.getByTestId(cardIds.submit).click();
    await expect(page.getByTestId(accountIds.chosen)).toContainText('Mastercard ***4444');
    // Gives the check of the new card five seconds to end, since it can't pay before that.
    await sandbox.command('clock', { advanceMs: 5000 });
    await pay(page);
    // The card pays only if the typed CVV is the one in the vendor's token.
    await expect(page.getByTestId(cardIds.result)).toContainText('24.37 USD');
  });

  test('the first one can be added on a phone on its side', async ({ page, sandbox }) => {
    await openCards(page, sandbox);
    const add = page.getByTestId(cardIds.guideAction);
    // Waits for the button at the normal size first, so that what follows tests the scrolling and
    // not the loading.
    await expect(add).toBeVisible();
    await page.setViewportSize({ width: 568, height: 320 });
    // The wheel scrolls what lies under the pointer, so the pointer has to be inside the page
    // first. The button must then be in sight as a whole, not just at its edge.
    await page.mouse.move(200, 200);
    await page.mouse.wheel(0, 1000);
    await expect(add).toBeInViewport({ ratio: 1 });
  });

  test('on small phones the keys stand between the card and the button, and all are in sight', async ({
    page,
    sandbox,
  }) => {
    await openWithCard(page, sandbox, {});
    const limits = page.getByText('left right now');
    const key = page.getByTestId(bankPaymentIds.key('1'));
    for (const [width, height] of [
      [320, 568],
      [375, 553],
    ] as const) {
      await page.setViewportSize({ width, height });
      await expect(page.getByTestId(cardIds.continue)).toBeInViewport({ ratio: 1 });
      const [above, below] = await Promise.all([limits.boundingBox(), key.boundingBox()]);
      // The top of the key may not be above the bottom of the text about the limits. If that text
      // had no box, the height of the window would stand in for its bottom, and a key that is in
      // sight couldn't pass.
      expect(below?.y).toBeGreaterThanOrEqual((above?.y ?? 0) + (above?.height ?? height));
    }
    // On its side, the phone shows the button or the amount: a mistake comes into sight.
    await page.setViewportSize({ width: 568, height: 320 });
    // Pressed without an amount, which is a mistake. The message about it may lie outside the low
    // window, so the app has to scroll to it.
    await page.getByTestId(cardIds.continue).click();
    await expect(page.getByTestId(bankPaymentIds.error)).toBeInViewport({ ratio: 1 });
  });

  test('a payment goes through the bank’s page and back', async ({ page, context, sandbox, shot }) => {
    await openWithCard(page, sandbox, { asks: 'bank' });
    // The wait for the new page begins before the payment, otherwise the bank's page could open
    // before anyone listens. The same goes for the second one below.
    const opened = context.waitForEvent('page');
    await pay(page);
    const bank = await opened;
    await shot('card-bank');
    // The bank's page was closed by mistake: there is a way back to it.
    await bank.close();
    const again = context.waitForEvent('page');
    await page.getByTestId(cardIds.openBank).click();
    // Confirming in the reopened page completes the payment that was already begun. `expectOnce`
    // makes sure that the way back to the bank didn't charge the card again.
    await (await again).getByText('Confirm', { exact: true }).click();
    await expect(page.getByTestId(cardIds.result)).toContainText('24.37 USD');
    await page.getByTestId(cardIds.history).click();
    await expectOnce(page, sandbox, 'Complete');
  });

  test('a refused payment says why, and the card can pay again', async ({ page, sandbox, shot }) => {
    await openWithCard(page, sandbox, { end: 'refused', reason: 'PAYMENT_NOT_FUNDED' });
    await pay(page);
    await expect(page.getByTestId(cardIds.result)).toBeInViewport();
    await shot('card-refused');
    // Leads back to the form, so the card can be used again. This alone sends no new payment,
    // since the history still has one row and one charge.
    await page.getByTestId(cardIds.resultAction).click();
    await expect(page.getByTestId(cardIds.continue)).toBeInViewport();
    await page.getByTestId(cardIds.history).click();
    await expectOnce(page, sandbox, 'Failed');
    // A refused payment took no money, so its row must not name a fee.
    await expect(page.getByTestId(usdHistoryIds.move('cd2'))).not.toContainText('Fee');
  });

  test('a payment that takes minutes is never called failed', async ({ page, sandbox, advance, shot }) => {
    await openWithCard(page, sandbox, { end: 'waits' });
    await pay(page);
    await expect(page.getByTestId(cardIds.processing)).toBeInViewport();
    // After 25 seconds the app stops asking people to wait, but it knows no outcome yet. It may
    // only say that the payment can still go through.
    await advance(25_000);
    await expect(page.getByText('may still go through')).toBeInViewport();
    await shot('card-late');
    await action(page, 1).click();
    await expectOnce(page, sandbox, 'Pending');
    // The history is already open when ten minutes pass. The same row has to turn from pending to
    // complete, without a second charge.
    await advance(600_000);
    await expectOnce(page, sandbox, 'Complete');
  });

  test('lost answers cost no money', async ({ page, sandbox, expectError }) => {
    expectError(/ERR_|Failed to load/);
    await openWithCard(page, sandbox, {});
    // The app asks again how the payment stands.
    await sandbox.command('faults', { method: 'GET', path: `${CHARGES}cd`, kind: 'lose', times: 1 });
    await pay(page);
    await expect(page.getByTestId(cardIds.result)).toContainText('24.37 USD');
    await page.getByTestId(cardIds.history).click();
    await expectOnce(page, sandbox, 'Complete');
  });

  test('an order whose answer was lost isn’t sent again, and the history tells', async ({
    page,
    sandbox,
    expectError,
  }) => {
    expectError(/ERR_|Failed to load/);
    await openWithCard(page, sandbox, {});
    // Here the charge itself loses its answer, after the sandbox has taken it. Sending it again
    // could cost the money twice, so the app has to leave the outcome open and point to the
    // history, where the payment turns out to be complete.
    await sandbox.command('faults', { method: 'POST', path: CHARGES, kind: 'lose', times: 1 });
    await pay(page);
    await expect(page.getByText('may still go through')).toBeInViewport();
    await action(page, 1).click();
    await expectOnce(page, sandbox, 'Complete');
  });

  test('a payment that went through is never called failed, also when its answer names no amount', async ({
    page,
    sandbox,
    shot,
  }) => {
    // A terse answer says that the payment succeeded but not how much arrived. The app then names
    // the 25 dollars that were paid, and doesn't work out an amount of its own.
    await openWithCard(page, sandbox, { terse: true });
    await pay(page);
    await expect(page.getByTestId(cardIds.result)).toContainText('Your dollars are here');
    await expect(page.getByTestId(cardIds.result)).toContainText('You paid 25 USD.');
    await shot('card-terse');
  });

  // With an amount in the answer the toast can name the 24.37 dollars. Without one it only says
  // that they are on the balance.
  for (const [terse, text] of [
    [false, '24.37 USD arrived'],
    [true, 'The dollars are on your balance'],
  ] as const) {
    test(`who doesn’t wait still hears: ${text}`, async ({ page, sandbox, advance }) => {
      await openWithCard(page, sandbox, { end: 'waits', terse });
      await pay(page);
      await page.getByTestId(cardIds.hide).click();
      // The app offers to verify the card: payments with a verified one are easier.
      await action(page, 0).click();
      await page.getByTestId(headerIds.back).last().click();
      // These two steps pass 620 seconds, enough for a waiting payment to end while people are
      // elsewhere in the app.
      await advance(60_000);
      await advance(560_000);
      await expect(page.getByTestId(overlayIds.toast)).toContainText(text);
    });
  }

  test('what is left of the quota stands in the form, and a refusal is told in plain words', async ({
    page,
    sandbox,
    shot,
  }) => {
    await openWithCard(page, sandbox, {});
    await expect(page.getByText('$10 to $3,000 per payment, $10,000 left right now')).toBeInViewport();
    // The quota shrinks, because somebody has paid with the card elsewhere.
    await sandbox.command('cards', { account, quota: '20' });
    await pay(page);
    await expect(page.getByTestId(overlayIds.toast)).toContainText('exceeded the limits');
    await shot('card-over-quota');
    await action(page, 0).click();
    await page.getByTestId(cardIds.history).click();
    // The history has to be there before the way back is pressed, otherwise `last()` could still
    // find the back button of the page before it.
    await expect(page.getByRole('heading', { name: 'History' })).toBeVisible();
    await page.getByTestId(headerIds.back).last().click();
    await expect(page.getByText('$20 left right now')).toBeInViewport();
    // The form has read the quota anew by now. The 25 dollars typed before are more than 20, so it
    // complains by itself.
    await page.getByTestId(cardIds.continue).click();
    await expect(page.getByText('You can pay up to $20 by card right now.')).toBeInViewport();
  });

  test('dollars from a card stay for ten days, and the form that takes them out leads to when', async ({
    page,
    sandbox,
    shot,
  }) => {
    await openWithCard(page, sandbox, {});
    await pay(page);
    await page.getByTestId(headerIds.back).last().click();
    await page.getByTestId(walletIds.coin('USD')).click();
    await page.getByTestId(walletIds.coinAction('withdraw')).click();
    await page.getByTestId(fundingIds.way('ach')).click();
    // The 100 dollars were there from the start and can be withdrawn. Only the 24.37 from the card
    // are held.
    await expect(page.getByText('You can withdraw 100 USD. Another 24.37 USD is still on hold.')).toBeInViewport();
    await shot('card-on-hold');
    await page.getByTestId(usdWithdrawIds.deposits).click();
    // The list may first show what it knew before the payment went through.
    const deposit = page.getByTestId(usdHistoryIds.move('cd2'));
    await expect(deposit).toContainText('Can be withdrawn from');
    const move = await textOf(deposit);
    // Takes both dates from the text of the row, each up to the next space. If the text doesn't
    // match, they stay empty, parse to NaN, and the comparison with 10 fails instead of passing by
    // chance.
    const [, updated = '', free = ''] = /Updated\s*(\S+)[\s\S]*Can be withdrawn from\s*(\S+)/.exec(move) ?? [];
    // 86,400,000 ms are one day. Rounding absorbs an hour gained or lost when the clocks change:
    // 10 days and an hour are 10.04, which still gives 10.
    expect(Math.round((Date.parse(free) - Date.parse(updated)) / 86_400_000)).toBe(10);
  });

  test('a card that can’t pay says why, and what helps', async ({ page, sandbox, shot }) => {
    await sandbox.command('accounts', { ...USER, kycLevel: 2 });
    await sandbox.command('cards', { account, review: 'refused', reason: 'CARD_EXPIRED' });
    // Lets the check of the card end before the sign-in, so the page already finds it refused when
    // it opens.
    await sandbox.command('clock', { advanceMs: 5000 });
    await signIn(page, USER);
    await page.getByTestId(walletIds.action('deposit')).click();
    await page.getByTestId(fundingIds.way('card')).click();
    await expect(page.getByTestId(cardIds.guide)).toContainText('has expired');
    await shot('card-expired');
    await page.getByTestId(cardIds.guideAction).click();
    await shot('card-authorization');
    // The button stays disabled until people have done what the page asks for; opening the page
    // isn't enough.
    await expect(page.getByTestId(cardIds.authorize)).toBeDisabled();
  });

  test('a recurring buy that lacks dollars gets them from a card', async ({ page }) => {
    await signIn(page);
    await page.getByTestId(navigationIds.tab('TRADE')).click();
    await page.getByTestId(botIds.create).click();
    await page.getByTestId(createBotIds.line('top-RecurringBuy')).click();
    // More than the user's balance covers, so the form offers help with getting the dollars.
    await page.getByTestId(recurringIds.field('amount')).fill('25000.01');
    await page.getByTestId(recurringIds.help).click();
    await page.getByTestId(fundingIds.way('card')).click();
    await startNewCard(page);
    await fill(page, CARD);
    await page.getByTestId(cardIds.submit).click();
    await fillAddress(page);
    await page.getByTestId(cardIds.submit).click();
    await expect(page.getByTestId(cardIds.continue)).toBeInViewport();
    await pay(page);
    await page.getByTestId(cardIds.resultAction).click();
    // The way through the card's pages must not cost people what they had typed. The help is gone
    // because the new dollars now cover the amount.
    await expect(page.getByTestId(recurringIds.field('amount'))).toHaveValue('25000.01');
    await expect(page.getByTestId(recurringIds.help)).toHaveCount(0);
  });

  test('a card is removed after a question', async ({ page, sandbox, shot }) => {
    await openWithCard(page, sandbox, {});
    await page.getByTestId(accountIds.chosen).click();
    await shot('card-choose');
    await page.getByTestId(accountIds.manage).click();
    await page.getByTestId(accountIds.remove('card1')).click();
    await shot('card-remove');
    // Choosing to remove the card only opens a question. The card goes away with this second
    // press.
    await action(page, 1).click();
    await expect(page.getByText('You have no cards')).toBeInViewport();
  });
});
