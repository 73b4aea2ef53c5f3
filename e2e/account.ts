import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { buySellIds } from '@/features/buy-sell/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { DAY } from '@/lib/common/durations';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { expect, type TestSandbox } from './fixtures';

interface User {
  readonly email: string;
  readonly password: string;
}

/** Opens the app's sign-in, or its sign-up, from the account tab. */
export async function openSignPage(page: Page, which: 'signIn' | 'signUp' = 'signIn'): Promise<void> {
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  await page.getByTestId(which === 'signIn' ? signInIds.promptSignIn : signInIds.promptSignUp).click();
}

export async function typePassword(page: Page, { email, password }: User): Promise<void> {
  await page.getByTestId(verificationIds.account).fill(email);
  await page.getByTestId(verificationIds.password).fill(password);
  await page.getByTestId(signInIds.submit).click();
}

/** Expects the account tab to show the user as signed in. */
export const expectSignedIn = (page: Page, name: string) =>
  expect(page.getByTestId(walletIds.profile)).toHaveAccessibleName(`Profile of ${name}`);

/** Signs out from the account tab, and ends there. */
export async function signOut(page: Page): Promise<void> {
  await page.getByTestId(walletIds.profile).click();
  await page.getByTestId(settingsIds.signOut).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(page.getByTestId(signInIds.promptSignIn)).toBeInViewport();
}

/** Signs a user in and leaves the app on its account tab. */
export async function signIn(page: Page, user: User = READY_ACCOUNT): Promise<void> {
  await openSignPage(page);
  await typePassword(page, user);
  await expectSignedIn(page, user.email);
}

/**
 * Ends the sign-in from elsewhere, while a page is open. Leaves the sign-in page that the app then opens: "back" shows
 * the page that waits below it.
 */
export async function backAfterSignInEnded(
  page: Page,
  sandbox: TestSandbox,
  advance: (ms: number) => Promise<void>,
): Promise<void> {
  await sandbox.command('reset');
  await advance(DAY);
  await page.getByTestId(overlayIds.action(0)).click();
  await expect(page.getByTestId(verificationIds.account)).toBeVisible();
  await page.goBack();
  await expect(page.getByTestId(signInIds.promptSignIn).last()).toBeInViewport();
}

/** The codes that reached the user last. */
export const codesOf = (sandbox: TestSandbox, account: string): Promise<{ code: string; authenticatorCode: string }> =>
  sandbox.command('codes', { account });

/** Signs in somebody who has an authenticator. */
export async function signInWithCode(page: Page, sandbox: TestSandbox, user: User): Promise<void> {
  await openSignPage(page);
  await typePassword(page, user);
  const code = page.getByTestId(verificationIds.code('verify_otp'));
  await code.fill((await codesOf(sandbox, user.email)).authenticatorCode);
  await code.press('Enter');
  await expectSignedIn(page, user.email);
}

/** How often the app called a service since the test began. */
export async function callsOf(sandbox: TestSandbox, path: string): Promise<number> {
  const requests = await sandbox.requests();
  return requests.filter((request) => request.path.endsWith(path)).length;
}

/** Opens the page on which people trade by hand. */
export async function openByHand(page: Page): Promise<void> {
  await page.getByTestId(navigationIds.tab('BUY_SELL')).click();
  await page.getByTestId(buySellIds.switchView).click();
}
