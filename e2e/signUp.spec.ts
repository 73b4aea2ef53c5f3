/*
 * Drives the sign-up in a browser against a sandbox service, from the name through the code to the
 * password, and then checks who is signed in. Codes are not received but read from the sandbox
 * with `codesOf`, so a test first waits for the code field to have focus, the sign that one was
 * asked for. Waits of a minute or more are jumped over with `advance`. The tests also cover a name
 * that is taken, a sign-in that fails after the account was made, and a sign-up that is given up
 * halfway.
 */
import { signInIds } from '@/features/sign-in/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { MINUTE } from '@/lib/common/durations';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { callsOf, codesOf, expectSignedIn, openSignPage } from './account';
import { expect, test } from './fixtures';

/**
 * Nobody may have signed up with this address when a test begins, or a dialog about the existing
 * account would come in place of the code field.
 */
const EMAIL = 'newcomer@zorvik.test';
/**
 * It has letters and digits, as the page demands. The first test tries 'sunflower' before it,
 * which has no digit and is refused.
 */
const PASSWORD = 'Sunflower7';
const REGISTER = '/account/register_v2';

test.describe('sign-up', { tag: '@sign-up' }, () => {
  test('by e-mail: a wrong code, a new one, a password that fits, and in', async ({ page, sandbox, advance }) => {
    await openSignPage(page, 'signUp');
    await page.getByTestId(verificationIds.account).fill(EMAIL);
    // The second click must not send the name again. The count of calls at the end of this test
    // would be six if it did.
    await page.getByTestId(signInIds.signUp).dblclick();
    const code = page.getByTestId(verificationIds.code('email_code'));
    await expect(code).toBeFocused();
    const { code: first } = await codesOf(sandbox, EMAIL);
    // The wrong code must differ from the real one, whatever that is: '000000' is typed unless it
    // is the real code, and then '111111'.
    await code.fill(first === '000000' ? '111111' : '000000');
    await code.press('Enter');
    await expect(page.getByRole('alert')).toHaveText('The verification code is wrong.');
    await expect(code).toHaveValue('');

    const again = page.getByTestId(verificationIds.sendCode('email_code'));
    await expect(again).toBeDisabled();
    await advance(60_000);
    await again.click();
    // The count may have lost some seconds by the time it is read, so everything from 60 down to
    // 50 passes.
    await expect(again).toHaveText(/Resend in (60|5\d)s/);
    // After so long, the service has forgotten who wanted to sign up.
    await advance(11 * MINUTE);
    await again.click();
    await expect(again).toHaveText(/Resend in (60|5\d)s/);
    const { code: second } = await codesOf(sandbox, EMAIL);
    // The field has to find the code in a pasted message: 482913 arrives as "Your code is 482
    // 913." and must still be accepted.
    await code.fill(`Your code is ${second.slice(0, 3)} ${second.slice(3)}.`);
    await code.press('Enter');

    await page.getByTestId(signInIds.newPassword).fill('sunflower');
    await page.getByTestId(signInIds.repeatPassword).fill('sunflower');
    await page.getByTestId(signInIds.savePassword).click();
    await expect(page.getByRole('alert')).toHaveText('The password needs letters and digits.');
    await page.getByTestId(signInIds.newPassword).fill(PASSWORD);
    // Only the first field was changed, so the second still holds 'sunflower'. The message follows
    // without another press of the save button.
    await expect(page.getByRole('alert')).toHaveText('The two passwords are different.');
    await page.getByTestId(signInIds.repeatPassword).fill(PASSWORD);
    await page.getByTestId(signInIds.savePassword).click();
    await page.getByTestId(signInIds.later).click();
    await expectSignedIn(page, EMAIL);
    // The five calls are the name, which is sent again after the long wait, two codes and the password: the double
    // click counted once.
    expect(await callsOf(sandbox, REGISTER)).toBe(5);
  });

  test('by phone, with the keyboard alone and a code by call', async ({ page, sandbox, advance }) => {
    await openSignPage(page, 'signUp');
    await page.getByTestId(verificationIds.tab('phone_number')).click();
    const phone = page.getByTestId(verificationIds.account);
    await phone.fill('+1 (202) 555-0187');
    // The field keeps the national number only, without the country code and the signs between
    // digits. The sandbox knows the same phone as '+12025550187', which is why the code is looked
    // up under that name below.
    await expect(phone).toHaveValue('2025550187');
    await phone.press('Enter');
    const code = page.getByTestId(verificationIds.code('sms_code'));
    await expect(code).toBeFocused();
    // Another channel is chosen only after the wait for a new code is over.
    await advance(60_000);
    await page.getByTestId(verificationIds.otherChannel).click();
    await page.getByTestId(verificationIds.channel('voice')).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(verificationIds.sendCode('sms_code'))).toHaveText(/Resend in/);
    await code.fill((await codesOf(sandbox, '+12025550187')).code);
    await code.press('Enter');
    await expect(page.getByTestId(signInIds.newPassword)).toBeFocused();
    // No field is clicked here, so the page itself must move the focus on after each Enter. The
    // third round types nothing and only presses Enter.
    for (const typed of [PASSWORD, PASSWORD, '']) {
      await page.keyboard.type(typed);
      await page.keyboard.press('Enter');
    }
    await page.getByTestId(signInIds.later).click();
    await expectSignedIn(page, '+12025550187');
  });

  test('someone who has an account is led to the sign-in', async ({ page }) => {
    await openSignPage(page, 'signUp');
    await page.getByTestId(verificationIds.account).fill(READY_ACCOUNT.email);
    await page.getByTestId(signInIds.signUp).click();
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('already has an account');
    await page.getByTestId(overlayIds.action(1)).click();
    await page.getByTestId(verificationIds.password).fill(READY_ACCOUNT.password);
    await page.getByTestId(signInIds.submit).click();
    await expectSignedIn(page, READY_ACCOUNT.email);
  });

  test("when the new account can't be entered the page says so and can be used again", async ({ page, sandbox }) => {
    const path = '/account/account/login_by_token';
    // The refusal is used up by one call. The account is registered by then, so only entering it
    // fails, and a second attempt with the same address meets the dialog about an existing
    // account.
    await sandbox.command('faults', { method: 'POST', path, kind: 'refuse', code: -99999, times: 1 });
    await openSignPage(page, 'signUp');
    await page.getByTestId(verificationIds.account).fill(EMAIL);
    await page.getByTestId(signInIds.signUp).click();
    const code = page.getByTestId(verificationIds.code('email_code'));
    await expect(code).toBeFocused();
    await code.fill((await codesOf(sandbox, EMAIL)).code);
    await code.press('Enter');
    await page.getByTestId(signInIds.newPassword).fill(PASSWORD);
    await page.getByTestId(signInIds.repeatPassword).fill(PASSWORD);
    await page.getByTestId(signInIds.savePassword).click();
    await expect(page.getByTestId(overlayIds.toast)).toContainText('Too many');
    await page.getByTestId(signInIds.signUp).click();
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('already has an account');
  });

  test('leaving the password page ends the sign-up, and another can begin', async ({ page, sandbox }) => {
    await openSignPage(page, 'signUp');
    await page.getByTestId(verificationIds.account).fill(EMAIL);
    const next = page.getByTestId(signInIds.signUp);
    await next.click();
    const code = page.getByTestId(verificationIds.code('email_code'));
    await expect(code).toBeFocused();
    await code.fill((await codesOf(sandbox, EMAIL)).code);
    await code.press('Enter');
    await expect(page.getByTestId(signInIds.newPassword)).toBeFocused();
    await page.getByTestId(headerIds.back).last().click();
    await expect(page.getByTestId(signInIds.newPassword)).toHaveCount(0);
    // The first sign-up must have let go of the button before it is pressed again. The code field
    // then gets the focus for the same address, since no password was saved and no account came of
    // it.
    await expect(next).toHaveAttribute('aria-busy', 'false');
    await next.click();
    await expect(code).toBeFocused();
  });
});
