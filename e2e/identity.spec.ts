/*
 * Walks through the identity check in a browser: from a sign-up to a first order, through a notice
 * that depends on the place, and to a refusal for good. The sandbox plays the side that decides,
 * as its commands set the place or the result while the page is open or before. The page then has
 * to notice the change, in some steps after time is advanced or the app is shown again. Steps
 * within a test build on each other, and counted calls tell how often the server was asked.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { homeIds } from '@/features/home/testIds';
import { identityIds } from '@/features/identity/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { supportIds } from '@/features/support/testIds';
import { tradingIds } from '@/features/trading/testIds';
import { fundingIds } from '@/features/usd-funding/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { IDENTITY_PATHS } from '@/lib/account/wireIdentity';
import { identityWindowIds } from '@/platform/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, codesOf, openByHand, openSignPage, signIn } from './account';
import { expect, test } from './fixtures';

const account = 'newcomer@zorvik.test';
const PASSWORD = 'Sunflower7';

async function order(page: Page): Promise<void> {
  // Waits for the deposit to be shown before the form is filled. The order costs 0.01 × 50,000 =
  // 500 USD, so the 1,000 cover it, and what stops the first attempt is the missing verification.
  // What follows the press is left to the caller, as the two calls end differently.
  await expect(page.getByTestId(tradingIds.available)).toContainText('1,000');
  await page.getByTestId(tradingIds.priceField).fill('50000');
  await page.getByTestId(tradingIds.quantity).fill('0.01');
  await page.getByTestId(tradingIds.submit).click();
}

test('from the sign-up to the first order: a number, documents, others in their place', {
  tag: '@identity',
}, async ({ page, sandbox, advance, shot }) => {
  const id = (name: string) => page.getByTestId(name);
  await openSignPage(page, 'signUp');
  await id(verificationIds.account).fill(account);
  await id(signInIds.signUp).click();
  const code = id(verificationIds.code('email_code'));
  // The page with this field opens once the code was sent.
  await expect(code).toBeFocused();
  await code.fill((await codesOf(sandbox, account)).code);
  await code.press('Enter');
  await id(signInIds.newPassword).fill(PASSWORD);
  await id(signInIds.repeatPassword).fill(PASSWORD);
  await id(signInIds.savePassword).click();

  await id(signInIds.verify).click();
  await id(identityIds.next).click();
  await expect(page.getByRole('alert')).toHaveText('Enter your SSN or TIN.');
  // No social security number begins with 666, so this one has the right length and is still
  // refused.
  await id(identityIds.number).fill('666451234');
  await id(identityIds.next).click();
  await expect(page.getByRole('alert')).toHaveText('There is no such number. Please check its digits.');
  await id(identityIds.number).fill('123456789');
  // The field sets the dashes itself: nine digits typed in a row become groups of three, two and
  // four.
  await expect(id(identityIds.number)).toHaveValue('123-45-6789');
  await id(identityIds.next).dblclick();
  await id(identityWindowIds.leave).click();
  // The number has been taken, but the window for the documents was left, and without these the
  // account stays unverified.
  await expect(id(identityIds.card)).toContainText('Not verified');
  await expect(page.getByRole('img', { name: 'Not allowed before verification' })).toHaveCount(2);
  // Next was clicked four times, the double click counted as two, and two calls went out. A higher
  // count would mean that a click got through which has to be held back.
  expect(await callsOf(sandbox, IDENTITY_PATHS.levelOne)).toBe(2);

  await sandbox.command('deposits', { account, balances: { USD: '1000' } });
  await page.goto('/');
  await openByHand(page);
  await order(page);
  await expect(id(overlayIds.dialog)).toContainText('Verify your identity before you trade.');
  await id(overlayIds.action(1)).click();
  await id(identityWindowIds.handIn).click();
  await expect(id(identityIds.progress)).toContainText('We are checking your documents');
  // This result leaves the way open for another try: the reason is shown, and the documents can be
  // handed in again.
  await sandbox.command('identity', { account, result: 'HALF_FAILED', details: ['The picture is blurred.'] });
  await advance(20_000);
  await expect(page.getByText('The picture is blurred.')).toBeVisible();
  await shot('identity-refused');
  await id(overlayIds.action(1)).click();
  await id(identityWindowIds.handIn).click();
  await expect(id(identityIds.progress)).toContainText('We are checking your documents');
  // No command sets a result this time. The documents handed in again are accepted as the 40
  // seconds go by.
  await advance(40_000);
  await expect(id(identityIds.progress)).toContainText('You can deposit, trade and run bots now.');
  // A text that changes on the page isn't read out by a screen reader unless it stands in a live
  // region, so the result is looked for there as well.
  await expect(page.locator('[aria-live=polite]', { hasText: 'Verified' })).toBeVisible();
  await id(identityIds.done).click();
  await order(page);
  // A new account has a single factor, and is reminded of that.
  await page.getByRole('checkbox').click();
  await id(overlayIds.action(1)).click();
  await expect(id(overlayIds.toast).last()).toHaveText('Order placed');
});

test('who is where the exchange is not allowed is told so, and gets no further', { tag: '@identity' }, async ({
  page,
  context,
  sandbox,
  shot,
}) => {
  const notice = page.getByText(/You seem to be in New York/);
  await sandbox.command('location', { country: 'US', region: 'NY', state: 'New York' });
  await page.goto('/');
  await expect(notice).toBeInViewport();
  await shot('identity-region');
  // The notice can't be closed by the user: it has to stand after Escape as before.
  await page.keyboard.press('Escape');
  await expect(notice).toBeInViewport();

  // A user who comes back to the app from an allowed place can use it again.
  await sandbox.command('location', { country: 'US', region: 'NJ', state: 'New Jersey' });
  // The server knows the new place, but the page hasn't asked again yet. The return to the app,
  // played below, makes it do so.
  await expect(notice).toBeInViewport();
  await page.evaluate(() => {
    for (const state of ['hidden', 'visible']) {
      // The property of the document is read-only, so one of its own is laid over it. It must be
      // configurable, or the second round would throw when it sets another value.
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }
  });
  await expect(notice).toHaveCount(0);

  // The address is a neighbour's: the phone knows better.
  await sandbox.command('location', { country: 'US', region: 'NY', state: 'New Jersey' });
  await context.grantPermissions(['geolocation']);
  // This point lies in New Jersey, while the region found by the address is still New York. The
  // position is set before the reload, so the page can read it from the start.
  await context.setGeolocation({ latitude: 40.7, longitude: -74.2 });
  await page.reload();
  // Waits until the place was asked for once. Without this, a missing notice could just mean that
  // the page hadn't got that far.
  await expect.poll(() => callsOf(sandbox, IDENTITY_PATHS.place)).toBe(1);
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  await page.getByTestId(signInIds.promptSignUp).click();
  await expect(notice).toHaveCount(0);
});

test('whoever is refused for good is told so everywhere, and is led to support, who pays their money out', {
  tag: '@identity',
}, async ({ page, sandbox, shot }) => {
  const id = (name: string) => page.getByTestId(name);
  await sandbox.command('accounts', { email: account, password: PASSWORD, kycLevel: 1, balances: { USD: '500' } });
  const told = "We couldn't accept your documents.";
  await sandbox.command('identity', { account, result: 'REVIEWING' });
  await signIn(page, { email: account, password: PASSWORD });
  await expect(id(identityIds.banner)).toContainText('This can take some days.');
  await id(identityIds.verify).click();
  await expect(id(supportIds.link)).toBeInViewport();
  await shot('identity-reviewing');
  // Set while the page is open, and nothing is pressed afterwards: the sheet has to come up by
  // itself. Unlike the half failed result in the first test, this one offers support and no new
  // try.
  await sandbox.command('identity', { account, result: 'FAILED', reasons: ['WRONG_USER_REGION'] });
  await expect(id(overlayIds.sheet).last()).toContainText('If you have money here, it stays yours.');
  await shot('identity-refused-for-good');
  await id(overlayIds.action(1)).click();
  await expect(id(supportIds.chat)).toBeVisible();
  await page.goto('/');
  await expect(id(homeIds.guide('kyc'))).toContainText(told);
  await shot('identity-refused-home');
  await id(navigationIds.tab('ACCOUNT')).click();
  await expect(id(identityIds.banner)).toContainText(told);
  await shot('identity-refused-account');
  await id(walletIds.coin('USD')).click();
  await id(walletIds.coinAction('withdraw')).click();
  await id(fundingIds.way('ach')).click();
  // The withdrawal by bank ends at the same sheet and not at a form, although the account holds
  // 500 USD.
  await expect(id(overlayIds.sheet).last()).toContainText('If you have money here, it stays yours.');
});
