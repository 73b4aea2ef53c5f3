/*
 * Plays through signing in, staying signed in and getting back in, with passwords, codes and the
 * windows of Apple and Google. Shared helpers fill in the form and fetch codes from the sandbox,
 * which also loses answers or ends sign-ins on command. Time is moved on rather than waited for,
 * so that tokens expire within a test. Faults and held answers have to be set up before the press
 * that they are meant for.
 */
import { navigationIds } from '@/core/navigation/testIds';
import { galleryIds } from '@/features/gallery/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { DAY, SECOND } from '@/lib/common/durations';
import { providerWindowIds } from '@/platform/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import {
  backAfterSignInEnded,
  callsOf,
  codesOf,
  expectSignedIn,
  openSignPage,
  signIn,
  signOut,
  typePassword,
} from './account';
import { expect, holdAnswers, test } from './fixtures';

/**
 * With the authenticator on, the right password is not enough: the sandbox asks for a code as
 * well.
 */
const CAREFUL = { email: 'careful@zorvik.test', password: 'Sandbox2024', authenticator: true };
/**
 * The path as callsOf takes it. Faults and held answers need the service in front, which gives
 * '/account/account/login_v3'.
 */
const LOGIN = '/account/login_v3';

test.describe('sign-in', { tag: '@sign-in' }, () => {
  test('a wrong password stands at its field, the right one signs in until the user signs out', async ({ page }) => {
    await openSignPage(page);
    // The same account with another password, so the failure is about the password alone.
    await typePassword(page, { ...READY_ACCOUNT, password: 'Sunflower7' });
    await expect(page.getByRole('alert')).toHaveText('The account or the password is wrong. 4 attempts are left.');
    // What was typed stays in the field after the failure.
    await expect(page.getByTestId(verificationIds.password)).toHaveValue('Sunflower7');

    // Pressed before the sign-in that succeeds. Its effect shows only at the end, when the form
    // has the account filled in after signing out.
    await page.getByTestId(signInIds.remember).click();
    await typePassword(page, READY_ACCOUNT);
    await expectSignedIn(page, READY_ACCOUNT.email);

    // The reload drops all that the page held in memory, so the sign-in must come back from what
    // was stored.
    await page.reload();
    await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
    await expectSignedIn(page, READY_ACCOUNT.email);

    await signOut(page);
    await page.getByTestId(signInIds.promptSignIn).click();
    await expect(page.getByTestId(verificationIds.account)).toHaveValue(READY_ACCOUNT.email);
  });

  test('what is missing is said at its field, and nothing is sent', async ({ page, sandbox }) => {
    await openSignPage(page);
    await page.getByTestId(verificationIds.account).fill('somebody@zorvik');
    await page.getByTestId(signInIds.submit).click();
    // A list asks for exactly these two alerts in this order, so a further alert would fail the
    // test.
    await expect(page.getByRole('alert')).toHaveText(['Enter a valid email.', 'Enter your password.']);
    await expect(page.getByTestId(verificationIds.account)).toHaveValue('somebody@zorvik');
    await page.getByTestId(verificationIds.tab('phone_number')).click();
    await page.getByTestId(verificationIds.account).fill('555-01');
    await page.getByTestId(signInIds.submit).click();
    // The password is missing here, too, and may have an alert of its own, so only the first one
    // is compared.
    await expect(page.getByRole('alert').first()).toHaveText('Enter a valid phone number.');
    // Counted after both attempts, so it covers the email as well as the phone number.
    expect(await callsOf(sandbox, LOGIN)).toBe(0);
  });

  test('an authenticator is asked for: a wrong code goes, leaving ends the sign-in', async ({ page, sandbox }) => {
    await sandbox.command('accounts', CAREFUL);
    await openSignPage(page);
    await typePassword(page, CAREFUL);
    const code = page.getByTestId(verificationIds.code('verify_otp'));
    await expect(code).toBeFocused();
    // Leaving the question for the code leads back to the form, where the password is still filled
    // in: the next press on submit is enough.
    await page.goBack();
    await expect(code).toHaveCount(0);

    const submit = page.getByTestId(signInIds.submit);
    await submit.click();
    await code.fill('000 000');
    // The answer has to be held before the code is confirmed, so that the user can leave while it
    // is still on its way.
    const letGo = await holdAnswers(page, `/account${LOGIN}`);
    await page.getByTestId(verificationIds.confirmCodes).click();
    await page.getByTestId(headerIds.back).last().click();
    // The answer is still held at this point, so the button can only have become free because the
    // user left.
    await expect(submit).toHaveAttribute('aria-busy', 'false');
    // The late answer now arrives for a sign-in that nobody waits for. The steps below show that a
    // new one still works after it.
    letGo();

    await submit.click();
    await code.fill('000 000');
    await page.getByTestId(verificationIds.confirmCodes).click();
    await expect(page.getByRole('alert')).toHaveText('The verification code is wrong.');
    // A wrong code is removed, unlike a wrong password, so the next one can be typed straight
    // away.
    await expect(code).toHaveValue('');
    // Fetched just before it is typed, as the codes of an authenticator hold for a short time
    // only.
    await code.fill((await codesOf(sandbox, CAREFUL.email)).authenticatorCode);
    await code.press('Enter');
    await expectSignedIn(page, CAREFUL.email);
  });

  test('after a lost answer the next press signs in', async ({ page, sandbox, expectError }) => {
    expectError(/ERR_/);
    // The answer is lost just once, so the second press meets a working server.
    await sandbox.command('faults', { method: 'POST', path: `/account${LOGIN}`, kind: 'lose', times: 1 });
    await openSignPage(page);
    await typePassword(page, READY_ACCOUNT);
    await expect(page.getByTestId(overlayIds.toast)).toContainText("We can't reach our servers");
    // Nothing is typed again: the form has kept the account and the password.
    await page.getByTestId(signInIds.submit).click();
    await expectSignedIn(page, READY_ACCOUNT.email);
  });

  test('an expired token renews itself; a sign-in that has ended says so once', async ({ page, sandbox, advance }) => {
    await signIn(page);
    // An open page may be renewing when it is left, and the next one then does so again.
    await page.goto('about:blank');
    await advance(DAY);
    await page.goto('/');
    await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
    await expectSignedIn(page, READY_ACCOUNT.email);
    // Exactly one renewal is expected. The blank page above matters for this, because an open page
    // could have added another one while the time moved on.
    await expect.poll(() => callsOf(sandbox, '/account/refresh_access_token')).toBe(1);

    // The sandbox no longer knows this sign-in. Another day lets the renewed token expire as well,
    // so the open page has to ask again and is turned away.
    await sandbox.command('reset');
    await advance(DAY);
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('Your sign-in has ended');
    await page.getByTestId(overlayIds.action(0)).click();
    await expect(page.getByTestId(verificationIds.password)).toBeVisible();
    // The dialog was closed and must not come back while the form is shown.
    await expect(page.getByTestId(overlayIds.dialog)).toHaveCount(0);
  });

  test('a developer page shows what was reported, without a word that nobody else may know', async ({ page }) => {
    await signIn(page);
    // The tokens are read from the page's own storage before it is left, as they are different
    // strings from the password and have to be searched for, too.
    const secrets = await page.evaluate(() => JSON.parse(sessionStorage.getItem('KEY_ACCOUNT_TOKEN') ?? ''));
    await page.goto('/?dev');
    await page.getByTestId(galleryIds.openReports).click();
    const reports = page.getByTestId(galleryIds.report);
    // This also waits for the list to fill. The texts below are read just once, and an empty list
    // would pass the search for secrets without proving anything.
    await expect(reports.filter({ hasText: 'app_user_startup' })).toHaveCount(3);
    const text = (await reports.allTextContents()).join();
    for (const secret of [READY_ACCOUNT.password, secrets.access.token, secrets.refresh.token]) {
      expect(text).not.toContain(secret);
    }
  });

  test('a sign-in that was ended elsewhere is noticed at the next start', async ({ page, sandbox }) => {
    await signIn(page);
    // An open page would notice at once that its sign-in has ended.
    await page.goto('about:blank');
    // The sign-in ends while no page of the app is open, so only the next start can notice it.
    await sandbox.command('reset');
    await page.goto('/');
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('Your sign-in has ended');
  });

  test('what was open when the sign-in ended waits unseen for the same user', async ({ page, sandbox, advance }) => {
    await signIn(page);
    await page.getByTestId(walletIds.profile).click();
    // The profile is the page left open. It has to be hidden once the sign-in has ended and to
    // return without being opened again.
    await expect(page.getByTestId(settingsIds.signOut)).toBeInViewport();
    await backAfterSignInEnded(page, sandbox, advance);
    await expect(page.getByTestId(settingsIds.signOut)).toBeHidden();
    await page.getByTestId(signInIds.promptSignIn).last().click();
    // The same account as before: the profile comes back for the user who had opened it.
    await typePassword(page, READY_ACCOUNT);
    await expect(page.getByTestId(settingsIds.signOut)).toBeInViewport();
  });

  test('a forgotten password is replaced', async ({ page, sandbox, advance }) => {
    await openSignPage(page);
    await page.getByTestId(verificationIds.account).fill(READY_ACCOUNT.email);
    await page.getByTestId(signInIds.forgot).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await page.getByTestId(signInIds.reset).click();
    const code = page.getByTestId(verificationIds.code('email_code'));
    await expect(code).toBeFocused();
    // One digit short, so the message is about the length of the code and not about a wrong one.
    await code.fill('12345');
    await code.press('Enter');
    await expect(page.getByRole('alert')).toHaveText('The code has 6 digits.');
    // A field that loses the focus does so a moment after the key.
    await advance(SECOND);
    // After the error the field has the focus again, and the right code can be typed without a
    // click.
    await expect(code).toBeFocused();
    await code.fill((await codesOf(sandbox, READY_ACCOUNT.email)).code);
    await code.press('Enter');
    await page.getByTestId(signInIds.newPassword).fill('Sunflower7');
    await page.getByTestId(signInIds.repeatPassword).fill('Sunflower7');
    await page.getByTestId(signInIds.savePassword).click();
    await expect(page.getByTestId(overlayIds.toast)).toContainText('Your password has been changed');
    // Signing in with the new password is the real proof, as the toast only says that it was
    // changed.
    await signIn(page, { ...READY_ACCOUNT, password: 'Sunflower7' });
  });

  test('after a lost answer to a new password people hear that it may count', async ({
    page,
    sandbox,
    expectError,
  }) => {
    expectError(/ERR_/);
    await openSignPage(page);
    await page.getByTestId(verificationIds.account).fill(READY_ACCOUNT.email);
    await page.getByTestId(signInIds.forgot).click();
    await page.getByTestId(overlayIds.action(1)).click();
    // Loses one answer for each call. The code and the new password are sent to the same path, so
    // the fault must be set right before the press that it is meant for.
    const loseNext = () =>
      sandbox.command('faults', {
        method: 'POST',
        path: '/account/account/forget_password_v2',
        kind: 'lose',
        times: 1,
      });
    const code = page.getByTestId(verificationIds.code('email_code'));
    const typeCode = async () => {
      await expect(code).toBeFocused();
      await code.fill((await codesOf(sandbox, READY_ACCOUNT.email)).code);
      await code.press('Enter');
    };
    const reset = page.getByTestId(signInIds.reset);
    await reset.click();
    // Waits until the code is asked for before the fault is set, so that it strikes the check of
    // the code and no earlier step.
    await expect(code).toBeFocused();
    await loseNext();
    await typeCode();
    await expect(page.getByTestId(overlayIds.toast)).toContainText("We can't reach our servers");

    // A code whose check was lost has changed nothing for the user, who starts again. typeCode
    // then fetches the code anew.
    await reset.click();
    await typeCode();
    await page.getByTestId(signInIds.newPassword).fill('Sunflower7');
    await page.getByTestId(signInIds.repeatPassword).fill('Sunflower7');
    await loseNext();
    await page.getByTestId(signInIds.savePassword).click();
    const dialog = page.getByTestId(overlayIds.dialog);
    // Here the answer to the change itself was lost, so the app cannot know the outcome and says
    // so. The sign-in at the end shows that the new password did count.
    await expect(dialog).toContainText("We can't tell if your password was changed");
    await expect(dialog).toContainText('Try the new one first.');
    await signIn(page, { ...READY_ACCOUNT, password: 'Sunflower7' });
  });

  test('whom Apple no longer forwards messages to is asked for another email after the restart', async ({ page }) => {
    await signIn(page);
    // The mark is set by hand, as the sandbox has no part in it. The app looks at it when it
    // starts, and localStorage outlasts the reload.
    await page.evaluate(() => localStorage.setItem('APPLE_EMAIL_CHANGED', 'true'));
    await page.reload();
    await expect(page.getByText('Apple no longer forwards our messages to you.')).toBeVisible();
    await page.getByText('Change email', { exact: true }).click();
    await expect(page.getByText(`You can sign in with ${READY_ACCOUNT.email}`)).toBeVisible();
  });

  for (const [provider, name] of [
    ['apple', 'Apple ID'],
    ['google', 'Google account'],
  ] as const) {
    test(`${provider} signs in, makes an account, fails or is left, on the smallest phone`, async ({ page }) => {
      await page.setViewportSize({ width: 320, height: 480 });
      await openSignPage(page);
      // Opens the window of the provider and ends it in one of three ways. The email is filled in
      // only when one is given.
      const answer = async (how: 'success' | 'cancel' | 'failure', email?: string) => {
        await page.getByTestId(signInIds[provider]).click();
        if (email) await page.getByTestId(providerWindowIds.email).fill(email);
        await page.getByTestId(providerWindowIds[how]).click();
      };
      await answer('cancel');
      // A window that was closed must not leave the page waiting, or the next press could not get
      // through.
      await expect(page.getByTestId(overlayIds.busy)).toHaveCount(0);
      await answer('failure');
      await expect(page.getByText("didn't work")).toBeVisible();
      // This email already belongs to an account with a password, so the provider's success does
      // not sign in and people are told why.
      await answer('success', READY_ACCOUNT.email);
      await expect(page.getByText(`There is already an account with the email of your ${name}`)).toBeVisible();

      await answer('success', `${provider}@zorvik.test`);
      await page.getByTestId(signInIds.createAccount).click();
      await expectSignedIn(page, `${provider}@zorvik.test`);

      await signOut(page);
      await page.getByTestId(signInIds.promptSignIn).click();
      // The same email as before, but now the account exists through this provider, and success
      // signs in without a further question.
      await answer('success', `${provider}@zorvik.test`);
      await expectSignedIn(page, `${provider}@zorvik.test`);
    });
  }
});
