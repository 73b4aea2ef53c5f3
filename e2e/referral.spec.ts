/*
 * Plays an inviter and an invited friend in one browser page, against a sandbox that stands in for
 * the services, and checks that the friend's sign-up is credited to the right code. The inviter
 * signs in first, the code is read from the invite page, and the inviter signs out before the
 * friend acts, because both share that page. A sandbox fault has to be queued before the press
 * that triggers the call. Waiting is done by advancing the clock, so timed steps such as payouts
 * and repeated calls run within a test.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { referralIds } from '@/features/referral/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { SHARE_CODE_PATHS } from '@/lib/account/wirePaths';
import { HOUR } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, codesOf, expectSignedIn, openSignPage, signIn, signOut, typePassword } from './account';
import { expect, type TestSandbox, test } from './fixtures';

/**
 * Three tests sign this user up through the app, so the account mustn't exist there beforehand.
 * Only the test that enters a code later creates it in the sandbox.
 */
const FRIEND = { email: 'friend@zorvik.test', password: 'Sunflower7' };
/**
 * One string picks both the call to break and the calls to count. If the two differed, a count of
 * 2 would no longer prove that the broken call was repeated.
 */
const BIND = servicePath('rebateHost') + SHARE_CODE_PATHS.bind;

test('a friend signs up through a link and trades, and an hour later the inviter is paid', {
  tag: '@referral',
}, async ({ page, sandbox, advance, shot }) => {
  await signIn(page);
  await page.getByTestId(walletIds.invite).click();
  const code = await page.getByTestId(referralIds.code).textContent();
  // A missing text becomes an empty string, which fails the check of the ending below instead of
  // throwing on null.
  const link = (await page.getByTestId(referralIds.link).textContent()) ?? '';
  expect(link.endsWith(`/signup?ref=${code}`)).toBe(true);
  await expect(page.getByTestId(referralIds.invited)).toHaveText('0');
  await shot('referral-program');
  await page.goBack();
  await signOut(page);

  await page.goto(link);
  await page.getByRole('link', { name: 'Open the app' }).click();
  await page.getByTestId(verificationIds.account).fill(FRIEND.email);
  await page.getByTestId(signInIds.signUp).click();
  const field = page.getByTestId(verificationIds.code('email_code'));
  await expect(field).toBeFocused();
  await field.fill((await codesOf(sandbox, FRIEND.email)).code);
  await field.press('Enter');
  // Nobody typed this code. It has to survive the way from the link through the e-mail check to
  // the password page.
  await expect(page.getByTestId(signInIds.referral)).toHaveValue(code ?? '');
  await page.getByTestId(signInIds.newPassword).fill(FRIEND.password);
  await page.getByTestId(signInIds.repeatPassword).fill(FRIEND.password);
  await page.getByTestId(signInIds.savePassword).click();
  await page.getByTestId(signInIds.later).click();
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  await expectSignedIn(page, FRIEND.email);
  await signOut(page);

  // The snapshot comes before the friend's orders, so the trades and the payout an hour later must
  // together leave the totals as they were.
  const before = await sandbox.totals();
  await sandbox.command('orders', { account: FRIEND.email, open: 0, closed: 4, days: 1, symbols: ['BTC/USDT'] });
  await advance(HOUR);
  expect(await sandbox.totals()).toEqual(before);
  await signIn(page);
  await page.getByTestId(walletIds.invite).click();
  await expect(page.getByTestId(referralIds.invited)).toHaveText('1');
  // The amount isn't pinned down: a name such as "0.5 USDT" passes, and only exactly "0 USDT"
  // fails.
  await expect(page.getByTestId(referralIds.total)).not.toHaveAccessibleName('0 USDT');
  await expect(page.getByTestId(referralIds.updated)).toContainText(/Last update: .*\d\d:\d\d:\d\d/);
  await shot('referral-earnings');
  await page.getByTestId(referralIds.level).click();
  await expect(page.getByText("You earn 20% of your friends' fees")).toBeVisible();
  await shot('referral-level');
  await page.getByTestId(overlayIds.action(1)).click();
  await page.getByTestId(referralIds.details).click();
  // Several rebates may be listed, and Playwright refuses to check the text of a locator that
  // matches more than one element, hence the first.
  await expect(page.getByTestId(referralIds.rebate).first()).toContainText(/Trading fees.*\+/);
  await shot('referral-rebates');
});

/** Reads the referral code of a user, and leaves the app signed out. */
async function readCode(page: Page): Promise<string> {
  await signIn(page);
  await page.getByTestId(walletIds.invite).click();
  const code = (await page.getByTestId(referralIds.code).textContent()) ?? '';
  await page.goBack();
  await signOut(page);
  return code;
}

/** Fills in a sign-up with a referral code, up to the button "Create account". */
async function fillSignUp(page: Page, sandbox: TestSandbox, code: string): Promise<void> {
  await openSignPage(page, 'signUp');
  await page.getByTestId(verificationIds.account).fill(FRIEND.email);
  await page.getByTestId(signInIds.signUp).click();
  await typeCode(page, sandbox);
  await page.getByTestId(signInIds.newPassword).fill(FRIEND.password);
  await page.getByTestId(signInIds.repeatPassword).fill(FRIEND.password);
  // Here the code is typed by hand, not brought by a link. The helper stops short of saving, so
  // that a caller can still queue a fault for the registration.
  await page.getByTestId(signInIds.referral).fill(code);
}

/**
 * Works for the sign-up and for a later sign-in alike. The focus is awaited first, so the code is
 * looked up only once the page asks for it.
 */
async function typeCode(page: Page, sandbox: TestSandbox): Promise<void> {
  const field = page.getByTestId(verificationIds.code('email_code'));
  await expect(field).toBeFocused();
  await field.fill((await codesOf(sandbox, FRIEND.email)).code);
  await field.press('Enter');
}

async function expectInviter(page: Page, text: string): Promise<void> {
  await page.getByTestId(walletIds.profile).click();
  await expect(page.getByTestId(settingsIds.referral)).toContainText(text);
  await page.goBack();
}

/** Longer than the app waits before it sends a code again. */
const SENT_AGAIN = 11_000;

// With a 502 the code never took effect, while with a lost answer it did and only the app doesn't
// know. Repeating the call has to end well in both cases.
for (const [lost, fault] of [
  ['request', { kind: 'status', status: 502 }],
  ['answer', { kind: 'lose' }],
] as const) {
  test(`a friend's code counts though its ${lost} was lost at the sign-up`, { tag: '@referral' }, async ({
    page,
    sandbox,
    advance,
    expectError,
  }) => {
    expectError(/Failed to load resource/);
    const code = await readCode(page);
    // The fault is used up by the first call, so the repeated one gets through.
    await sandbox.command('faults', { method: 'POST', path: BIND, times: 1, ...fault });
    await fillSignUp(page, sandbox, code);
    await page.getByTestId(signInIds.savePassword).click();
    await page.getByTestId(signInIds.later).click();
    await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
    await advance(SENT_AGAIN);
    // One failed call and one repeat make 2. The count is polled because the repeat may reach the
    // sandbox a little after the clock has moved.
    await expect.poll(() => callsOf(sandbox, BIND)).toBe(2);
    await expectInviter(page, code);
    await expect(page.getByTestId(overlayIds.toast)).toHaveCount(0);
    // After a restart and another full wait the count must still be 2: a code that was accepted
    // isn't kept for sending again.
    await page.reload();
    await advance(SENT_AGAIN);
    expect(await callsOf(sandbox, BIND)).toBe(2);
  });
}

test("a friend's code waits until whoever signed up with it knows of their account", { tag: '@referral' }, async ({
  page,
  sandbox,
  advance,
  expectError,
}) => {
  expectError(/Failed to load resource/);
  const code = await readCode(page);
  await fillSignUp(page, sandbox, code);
  // The account gets created but the app hears nothing of it. The friend therefore signs in by
  // hand below, and only then can the code be sent.
  await sandbox.command('faults', { method: 'POST', path: '/account/account/register_v2', kind: 'lose', times: 1 });
  await page.getByTestId(signInIds.savePassword).click();
  await expect(page.getByTestId(overlayIds.toast)).toContainText("can't reach our servers");
  await openSignPage(page);
  await typePassword(page, FRIEND);
  await typeCode(page, sandbox);
  await expectSignedIn(page, FRIEND.email);
  await advance(SENT_AGAIN);
  await expectInviter(page, code);
});

test('a code is entered later: a wrong one first, then the right one', { tag: '@referral' }, async ({
  page,
  sandbox,
  shot,
}) => {
  await sandbox.command('accounts', FRIEND);
  const code = await readCode(page);
  await signIn(page, FRIEND);
  await page.getByTestId(walletIds.profile).click();
  const row = page.getByTestId(settingsIds.referral);
  await expect(row).toContainText('Not set');
  await row.click();
  const field = page.getByTestId(referralIds.field);
  await field.fill('ZVNOBODY');
  await field.press('Enter');
  await expect(page.getByTestId(overlayIds.toast)).toContainText("can't find this referral code");
  await field.fill(code);
  await shot('referral-enter');
  await page.getByTestId(referralIds.next).click();
  await expect(page.getByTestId(referralIds.discount)).toContainText('10%');
  await expect(page.getByTestId(referralIds.pairs)).toBeVisible();
  await shot('referral-confirm');
  // The refusal applies once, so the second press of the same button below binds the code without
  // it being typed again.
  await sandbox.command('faults', { method: 'POST', path: BIND, kind: 'refuse', code: -30016, times: 1 });
  await page.getByTestId(referralIds.bind).click();
  await expect(page.getByText("This isn't a valid referral code.")).toBeVisible();
  await page.getByTestId(overlayIds.action(0)).last().click();
  await page.getByTestId(referralIds.bind).click();
  await expect(row).toContainText(code);
  // Before a code was set, this row led to the entry field. Now it has to show the terms of the
  // bound code.
  await row.click();
  await expect(page.getByTestId(referralIds.discount)).toContainText('10%');
});
