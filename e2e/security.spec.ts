/*
 * Walks through the security settings and the closing of an account in a browser, with a sandbox
 * playing the exchange. Most tests first create a user with just the phone, authenticator, balance
 * or identity level that the case needs, then sign in and go through the settings. Codes are read
 * back from the sandbox once a page asks for them. Several tests break a call in one of two ways,
 * before the service has acted or after it, and check that the app finds out which one happened.
 * Such a fault must be queued before the step that sends the call.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { assetsIds } from '@/features/assets/testIds';
import { botIds } from '@/features/bots/testIds';
import { securityIds } from '@/features/security/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { supportIds } from '@/features/support/testIds';
import { tradingIds } from '@/features/trading/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { IDENTITY_PATHS } from '@/lib/account/wireIdentity';
import { MINUTE } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { bearer, call } from '../sandbox/testClient';
import { codesOf, expectSignedIn, openSignPage, signIn, signInWithCode, signOut, typePassword } from './account';
import { expect, holdAnswers, type TestSandbox, test } from './fixtures';
import { cardsOf } from './grids';

const ANN = { email: 'ann@zorvik.test', password: 'Sunflower7' };
/**
 * The sandbox and the confirmation texts use this full form. Most steps type only 2025550143, so
 * they also check that the app puts +1 in front.
 */
const PHONE = '+12025550143';
const NEW_EMAIL = 'ann.new@zorvik.test';

/**
 * Needs the account tab in front, since the settings button is looked for there.
 */
async function openSecurity(page: Page): Promise<void> {
  await page.getByTestId(walletIds.settings).click();
  await page.getByTestId(settingsIds.entry('security')).click();
}

async function openFactor(page: Page, kind: string): Promise<void> {
  await page.getByTestId(securityIds.factor(kind)).click();
}

/** Starts the app again, on its account tab. */
async function openAccount(page: Page): Promise<void> {
  // A full load drops whatever pages were open on top of each other, while the sign-in survives
  // it. That makes this a way back from any depth.
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
}

/** Types the codes that a page asks for. The authenticator's is the user's, the others went to these addresses. */
async function confirm(page: Page, sandbox: TestSandbox, codes: Record<string, string>): Promise<void> {
  // The kinds are those in the test ids of the code fields. Each value is a name by which the
  // sandbox knows the user at that moment, so { sms_code: PHONE, verify_otp: PHONE } reads the
  // code sent to the phone and the authenticator's code of the phone's owner.
  for (const [kind, account] of Object.entries(codes)) {
    const field = page.getByTestId(verificationIds.code(kind));
    await expect(field).toBeVisible();
    const { code, authenticatorCode } = await codesOf(sandbox, account);
    await field.fill(kind === 'verify_otp' ? authenticatorCode : code);
  }
  await page.getByTestId(verificationIds.confirmCodes).click();
  // The button disappears only when the codes were accepted and the page moved on. A test of a
  // wrong code therefore can't use this helper and types the code itself.
  await expect(page.getByTestId(verificationIds.confirmCodes)).toHaveCount(0);
}

/**
 * Ends where the page asks for codes, so a call of confirm has to follow. Which codes are due
 * depends on what the account already has.
 */
async function addName(page: Page, kind: string, name: string): Promise<void> {
  await openFactor(page, kind);
  await page.getByTestId(verificationIds.account).fill(name);
  await page.getByTestId(securityIds.bindAccount).click();
}

/**
 * The second button of the sheet goes ahead with the removal. Codes are asked for after it, and
 * giving them is left to the caller.
 */
async function removeName(page: Page): Promise<void> {
  await page.getByTestId(securityIds.release).click();
  await page.getByTestId(overlayIds.action(1)).click();
}

test.describe('security', { tag: '@security' }, () => {
  test('phone, authenticator and e-mail are bound, used at the next sign-in, and unbound', async ({
    page,
    sandbox,
  }) => {
    // Triples the time limit, as this one test goes through three bindings, two sign-ins and three
    // removals.
    test.slow();
    await sandbox.command('accounts', { ...ANN, phone: '' });
    await signIn(page, ANN);
    await openSecurity(page);
    await page.getByTestId(securityIds.factors).click();

    await addName(page, 'phone_number', '2025550143');
    await confirm(page, sandbox, { sms_code: PHONE, email_code: ANN.email });
    await expect(page.getByText(`You can sign in with ${PHONE}`)).toBeVisible();
    // With e-mail and phone alone, neither may be removed yet. The attempt is turned down in a
    // sheet, and the phone stays bound.
    await page.getByTestId(securityIds.release).click();
    await expect(page.getByTestId(overlayIds.sheet)).toContainText('Add an authenticator app first');
    await page.getByTestId(overlayIds.action(0)).click();
    await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
    // Pages stay in the document beneath the one on top, so several back buttons can exist. The
    // last belongs to the top page.
    await page.getByTestId(headerIds.back).last().click();

    await openFactor(page, 'authenticator');
    await page.getByTestId(securityIds.bindAuthenticator).click();
    await confirm(page, sandbox, { email_code: ANN.email });
    // A locator is looked up anew at each use, so this one also serves for the removal of the
    // authenticator at the end of the test.
    const field = page.getByTestId(verificationIds.code('verify_otp'));
    const key = (await page.getByTestId(securityIds.authenticatorKey).textContent()) ?? '';
    // Six digits are sent without any press. The wrong code must leave the key as it is, because
    // the user has already put it into their authenticator; the comparison with the saved key
    // further down checks that.
    await field.fill('000000');
    // The alert about the code for the phone may still stand there, too.
    await expect(page.getByRole('alert').filter({ hasText: 'The verification code is wrong.' })).toBeVisible();
    await field.fill((await codesOf(sandbox, ANN.email)).authenticatorCode);
    await expect(page.getByTestId(securityIds.done)).toBeVisible();
    await expect(page.getByTestId(securityIds.authenticatorKey)).toHaveText(key);
    await page.getByTestId(securityIds.done).click();

    await openAccount(page);
    await signOut(page);
    await page.getByTestId(signInIds.promptSignIn).click();
    await page.getByTestId(verificationIds.tab('phone_number')).click();
    // The helper fills whatever it gets as e-mail into the account field, so the phone number goes
    // in under that name.
    await typePassword(page, { email: '2025550143', password: ANN.password });
    await confirm(page, sandbox, { verify_otp: ANN.email });
    await expectSignedIn(page, ANN.email);

    await openSecurity(page);
    await page.getByTestId(securityIds.factors).click();
    await openFactor(page, 'email');
    await removeName(page);
    // The e-mail is the name being removed, so the proof comes from the phone and the
    // authenticator, and both are looked up by the phone number.
    await confirm(page, sandbox, { sms_code: PHONE, verify_otp: PHONE });
    await page.getByTestId(verificationIds.account).fill(NEW_EMAIL);
    await page.getByTestId(securityIds.bindAccount).click();
    // The old address is gone and the new one isn't bound before this step ends. The
    // authenticator's code can therefore be looked up only by the phone. For the removal of the
    // phone below it is the other way round, and the new address serves.
    await confirm(page, sandbox, { email_code: NEW_EMAIL, verify_otp: PHONE });
    await expect(page.getByText(`You can sign in with ${NEW_EMAIL}`)).toBeVisible();
    await page.getByTestId(headerIds.back).last().click();
    await openFactor(page, 'phone_number');
    await removeName(page);
    await confirm(page, sandbox, { email_code: NEW_EMAIL, verify_otp: NEW_EMAIL });
    await expect(page.getByTestId(securityIds.bindAccount)).toBeVisible();
    await page.getByTestId(headerIds.back).last().click();

    await openFactor(page, 'authenticator');
    await page.getByTestId(securityIds.release).click();
    await page.getByTestId(securityIds.hasAuthenticator).click();
    await page.getByTestId(overlayIds.action(1)).click();
    // Five digits aren't sent by themselves, so Enter is needed to bring up the message about the
    // length.
    await field.fill('12345');
    await field.press('Enter');
    await expect(page.getByText('The code has 6 digits.')).toBeVisible();
    await expect(field).toBeFocused();
    await field.fill((await codesOf(sandbox, NEW_EMAIL)).authenticatorCode);
    await expect(page.getByTestId(securityIds.bindAuthenticator)).toBeVisible();
    await openAccount(page);
    await signOut(page);
    await signIn(page, { ...ANN, email: NEW_EMAIL });
  });

  test('an authenticator that was bound or removed counts as that, though nobody heard so', async ({
    page,
    sandbox,
    expectError,
  }) => {
    expectError(/Failed to load resource/);
    await signIn(page);
    await openSecurity(page);
    await page.getByTestId(securityIds.factors).click();
    await openFactor(page, 'authenticator');
    // Run twice, because a binding that failed leads back to the start and needs a new e-mail code
    // and a new key.
    const openKey = async () => {
      await page.getByTestId(securityIds.bindAuthenticator).click();
      await confirm(page, sandbox, { email_code: READY_ACCOUNT.email });
      await expect(page.getByTestId(securityIds.authenticatorKey)).toBeVisible();
    };
    // The fault is queued before the code is filled in, since the sixth digit already sends it.
    // Without a second argument the service does its work and only the answer is lost. Inside this
    // helper the parameter hides the imported function of the same name.
    const answerUnheard = async (call: string, fault: object = { kind: 'lose' }) => {
      await sandbox.command('faults', { method: 'POST', path: `/account/otp/${call}`, times: 1, ...fault });
      const { authenticatorCode } = await codesOf(sandbox, READY_ACCOUNT.email);
      await page.getByTestId(verificationIds.code('verify_otp')).fill(authenticatorCode);
    };
    await openKey();
    // The service breaks before it has bound anything.
    await answerUnheard('bind_v2', { kind: 'status', status: 502 });
    const toast = page.getByTestId(overlayIds.toast);
    await expect(toast).toContainText("This doesn't work right now");
    // The old message has to go first, or the next check of a toast could meet two of them or the
    // wrong one.
    await expect(toast).toHaveCount(0);

    await openKey();
    const key = (await page.getByTestId(securityIds.authenticatorKey).textContent()) ?? '';
    // This time the authenticator was bound, so the app has to find that out and show success with
    // the same key, not an error.
    await answerUnheard('bind_v2');
    await expect(page.getByTestId(securityIds.done)).toBeVisible();
    await expect(page.getByTestId(securityIds.authenticatorKey)).toHaveText(key);
    await expect(toast).toHaveText('Your authenticator is on.');
    await page.getByTestId(securityIds.done).click();
    await openFactor(page, 'authenticator');
    await page.getByTestId(securityIds.release).click();
    await page.getByTestId(securityIds.hasAuthenticator).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await answerUnheard('unbind');
    await expect(page.getByTestId(securityIds.bindAuthenticator)).toBeVisible();
  });

  test('a name that was removed or added while the answer was lost is told as such, and the page shows what is true', async ({
    page,
    sandbox,
    expectError,
  }) => {
    // Chromium puts a name starting with ERR_ into its message when a connection breaks. The
    // faults in this test are all lost answers, so no HTTP status is expected.
    expectError(/ERR_/);
    await sandbox.command('accounts', { ...ANN, phone: PHONE, authenticator: true });
    await signInWithCode(page, sandbox, ANN);
    await openSecurity(page);
    await page.getByTestId(securityIds.factors).click();
    // Waits for the page with the codes before it queues the fault, so that the fault meets the
    // call that the codes confirm. The call is "unbind" or "bind", which completes the path.
    // Confirming also demands that the page moves on, although no answer came.
    const confirmUnheard = async (call: string, codes: Record<string, string>) => {
      await expect(page.getByTestId(verificationIds.confirmCodes)).toBeVisible();
      await sandbox.command('faults', {
        method: 'POST',
        path: `/account/account/account_${call}`,
        kind: 'lose',
        times: 1,
      });
      await confirm(page, sandbox, codes);
      await expect(page.getByTestId(overlayIds.dialog)).toContainText('We got no answer.');
      await page.getByTestId(overlayIds.action(0)).click();
    };
    await openFactor(page, 'phone_number');
    await removeName(page);
    await confirmUnheard('unbind', { email_code: ANN.email, verify_otp: ANN.email });
    // That this field is there shows that the page has noticed the removal: it offers to add a
    // number and no longer shows the old one.
    await page.getByTestId(verificationIds.account).fill('2025550143');
    await page.getByTestId(securityIds.bindAccount).click();
    await confirmUnheard('bind', { sms_code: PHONE, verify_otp: ANN.email });
    await expect(page.getByText(`You can sign in with ${PHONE}`)).toBeVisible();
  });

  test('a device is signed out from another, then all others; a failed list is loaded by a press', async ({
    page,
    sandbox,
    browser,
    expectError,
  }) => {
    expectError(/Failed to load resource/);
    const path = '/account/account/get_refresh_token_list';
    // A context of its own shares no cookies or storage with the first page, which makes it a
    // second device. The base address lets it open "/" later.
    const other = await (await browser.newContext({ baseURL: sandbox.url })).newPage();
    await signIn(other);
    // An open page could notice that it was signed out before it is looked at.
    await other.goto('about:blank');
    await signIn(page);
    // Queued before the security page opens, because the list is loaded along with it. The first
    // press on the row then only loads the list again, and the second one opens it.
    await sandbox.command('faults', { method: 'POST', path, kind: 'refuse', code: -101500, times: 1 });
    await openSecurity(page);
    const row = page.getByTestId(securityIds.devices);
    await expect(row).toContainText('--');
    await row.click();
    // The sandbox counts as a device, too: it is signed in for every user.
    await expect(row).toContainText('3');
    await row.click();

    const devices = page.getByTestId(securityIds.otherDevice);
    const toast = page.getByTestId(overlayIds.toast);
    // The text "browser" tells the second browser's entry from the sandbox's. A click needs
    // exactly one match, so this works only while that browser is still listed.
    const signOutUnheard = async (fault: object) => {
      const revoke = { method: 'POST', path: '/account/account/revoke_refresh_token', times: 1 };
      await sandbox.command('faults', { ...revoke, ...fault });
      await devices.filter({ hasText: 'browser' }).click();
      await page.getByTestId(overlayIds.action(1)).click();
    };
    // The service breaks before it has signed anything out.
    await signOutUnheard({ kind: 'status', status: 502 });
    await expect(toast).toContainText("This doesn't work right now");
    // Of the 3 devices counted before, this page's own isn't among the others, which leaves 2. The
    // failed attempt must not take one off the list.
    await expect(devices).toHaveCount(2);
    await expect(toast).toHaveCount(0);
    // The device is signed out although the answer is lost, so the list has to drop to 1, and the
    // other browser must find its sign-in ended when it starts again.
    await signOutUnheard({ kind: 'lose' });
    await expect(devices).toHaveCount(1);
    await expect(toast).toHaveCount(0);
    await other.goto('/');
    await expect(other.getByTestId(overlayIds.dialog)).toContainText('Your sign-in has ended');
    await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
    await page.getByTestId(securityIds.endAll).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(devices).toHaveCount(0);
    await page.getByTestId(headerIds.back).last().click();
    await expect(row).toContainText('1');
    await other.context().close();
  });

  test('whoever has lost authenticator and password gets back in after a review', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await sandbox.command('accounts', { ...ANN, phone: PHONE, authenticator: true });
    await openSignPage(page);
    await page.getByTestId(verificationIds.tab('phone_number')).click();
    await page.getByTestId(verificationIds.account).fill(PHONE);
    await page.getByTestId(signInIds.forgot).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await page.getByTestId(signInIds.reset).click();
    await page.getByTestId(verificationIds.lostAuthenticator).click();
    // The form for the reset is a page within the app's page. Its fields have to be reached
    // through the frame, while the app's own buttons are still found on the page.
    const reset = page.frameLocator('iframe');
    await expect(reset.getByLabel('Account')).toHaveValue(PHONE);
    const sendCode = reset.getByRole('button', { name: 'Send me a code' });
    await reset.getByLabel('Password').fill('a guess');
    await sendCode.click();
    await expect(reset.getByRole('status')).toContainText('The account or the password is wrong');
    // A wrong password is refused, but an empty one is let through to the code, which is the way
    // for someone who no longer knows it.
    await reset.getByLabel('Password').fill('');
    await sendCode.click();
    await expect(reset.getByLabel('Code')).toBeVisible();
    await reset.getByLabel('Code').fill((await codesOf(sandbox, PHONE)).code);
    await shot('authenticator-reset');
    await reset.getByRole('button', { name: 'Ask for the reset' }).click();
    await expect(reset.getByRole('status')).toContainText('We have your request');
    // The link is inside the frame, yet the chat opens in the app around it. One step back closes
    // the chat, and the second leaves the form for the question about the authenticator's code.
    await reset.getByRole('link', { name: 'Contact support' }).click();
    await expect(page.getByTestId(supportIds.chat)).toBeVisible();
    await page.getByTestId(headerIds.back).last().click();
    await expect(page.getByTestId(supportIds.chat)).toHaveCount(0);
    await page.getByTestId(headerIds.back).last().click();
    await expect(page.getByTestId(verificationIds.code('verify_otp'))).toBeVisible();
    // The review is over once the clock has moved on. The account was created with an
    // authenticator, and yet the sign-in below is given nothing but e-mail and password.
    await advance(MINUTE);
    await signIn(page, ANN);
  });

  test('an account is closed once no bot runs in it and its owner has shown who they are', async ({
    page,
    sandbox,
    shot,
  }) => {
    await sandbox.command('prices', { symbol: 'BTC/USDT', price: '60000' });
    // All of the 10 USDT go into the bot below. The token lets the test start that bot directly as
    // this user, and the id is kept to search the browser's storage at the end.
    const { accessToken, userId } = await sandbox.command('accounts', { ...ANN, balances: { USDT: '10' } });
    // The grid waits below the price, so that it holds nothing but dollars.
    const grid = { base: 'BTC', quote: 'USDT', bottom: '50000', top: '55000', row: 2, grid_type: 'arithmetic' };
    const body = { ...grid, earn_coin: 'USDT', quote_total_investment: '10' };
    await call(sandbox, `${servicePath('tradeServiceHost')}/orders/grid_v4/`, { body, headers: bearer(accessToken) });
    await openSignPage(page);
    await page.getByTestId(signInIds.remember).click();
    await typePassword(page, ANN);
    await expectSignedIn(page, ANN.email);

    const close = async () => {
      await page.getByTestId(securityIds.closeAccount).click();
      await page.getByTestId(overlayIds.action(1)).click();
    };
    await page.getByTestId(walletIds.profile).click();
    await page.getByTestId(settingsIds.closeAccount).click();
    const count = { method: 'GET', path: `${servicePath('tradeServiceHost')}/order/order_count` };
    // If the app can't learn whether orders are open, it must not close the account on a guess.
    // The fault works once, so the second attempt gets as far as the real obstacles.
    await sandbox.command('faults', { ...count, kind: 'refuse', code: -5, times: 1 });
    await close();
    await expect(page.getByTestId(overlayIds.toast)).toContainText('so it stays open');
    // The sheet has to be gone before the next attempt, or its buttons could be mistaken for those
    // of the new one.
    await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
    await shot('close-account');
    await close();
    // A list with one pattern demands exactly one entry. The money in the bot must not turn up as
    // a second obstacle beside it.
    await expect(page.getByTestId(securityIds.leftover)).toHaveText([/You have running bots/]);
    await shot('close-account-refused');

    await page.getByRole('button', { name: 'See bots' }).click();
    await page.getByTestId(botIds.stop).click();
    await page.getByTestId(overlayIds.action(1)).click();
    // The bot runs until the exchange has ended it.
    await expect(cardsOf(page)).toHaveCount(0);
    await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
    await page.getByTestId(walletIds.profile).click();
    await page.getByTestId(settingsIds.closeAccount).click();
    await close();
    // Only the first and last characters are shown: D1234567 has six characters between them,
    // which become six stars. The user has to supply the full number.
    await expect(page.getByText('ID card: D******7')).toBeVisible();
    await shot('close-account-document');
    await page.getByTestId(securityIds.documentNumber).fill('D1234567');
    await page.getByTestId(securityIds.sendNumber).click();
    const code = page.getByTestId(verificationIds.code('email_code'));
    await expect(code).toBeVisible();
    // A wrong code can be typed again: the document isn't asked for anew.
    await code.fill('000000');
    await page.getByTestId(verificationIds.confirmCodes).click();
    await expect(page.getByText('The verification code is wrong.')).toBeVisible();
    // Leaving the page while the exchange works on it changes nothing.
    const letGo = await holdAnswers(page, '/account/account/close_user');
    await code.fill((await codesOf(sandbox, ANN.email)).code);
    await page.getByTestId(verificationIds.confirmCodes).click();
    await page.getByTestId(headerIds.back).last().click();
    await expect(code).toHaveCount(0);
    letGo();
    await expect(page.getByTestId(overlayIds.toast)).toContainText('Your account is closed');
    const stored = () => page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]));
    // Leaving out the first character finds the id in the storage with or without it. The search
    // is repeated because the clearing may end a little after the toast appears; the e-mail below
    // is then checked once.
    await expect.poll(stored).not.toContain(userId.slice(1));
    expect(await stored()).not.toContain(ANN.email);
    await openSignPage(page);
    await expect(page.getByTestId(verificationIds.account)).toHaveValue('');
    await typePassword(page, ANN);
    await expect(page.getByRole('alert')).toHaveText(/^We can't find an account/);
  });

  test('a lost answer to closing: the account is closed where no token is renewed, else nobody can tell', async ({
    page,
    sandbox,
    expectError,
  }) => {
    expectError(/Failed to load resource/);
    // At this identity level, closing asks for the e-mail code at once, without the step for the
    // document number.
    await sandbox.command('accounts', { ...ANN, kycLevel: 0 });
    await signIn(page, ANN);
    await page.getByTestId(walletIds.profile).click();
    await page.getByTestId(settingsIds.closeAccount).click();
    // Goes the whole way from the button to the code each time, because an attempt that failed
    // leaves nothing to continue from.
    const closeUnheard = async (fault: object) => {
      await page.getByTestId(securityIds.closeAccount).click();
      await page.getByTestId(overlayIds.action(1)).click();
      await expect(page.getByTestId(verificationIds.confirmCodes)).toBeVisible();
      const call = { method: 'POST', path: '/account/account/close_user', times: 1 };
      await sandbox.command('faults', { ...call, ...fault });
      await confirm(page, sandbox, { email_code: ANN.email });
    };
    const dialog = page.getByTestId(overlayIds.dialog);
    // The service breaks before it has closed anything.
    await closeUnheard({ kind: 'status', status: 502 });
    // The sign-in can still be renewed here, which doesn't prove that the account stays open. The
    // app may only say that it doesn't know.
    await expect(dialog).toContainText("We can't tell yet if your account was closed");
    await page.getByTestId(overlayIds.action(0)).click();
    await expect(dialog).toHaveCount(0);

    // Now the account really is closed, so its token can't be renewed any more. From that the app
    // concludes that the closing worked, and it goes back to the account tab.
    await closeUnheard({ kind: 'lose' });
    await expect(page.getByTestId(overlayIds.toast)).toContainText('Your account is closed');
    await expect(dialog).toHaveCount(0);
    await expect(page.getByTestId(navigationIds.tab('ACCOUNT'))).toBeInViewport();
  });

  test('a sign-in that has ended elsewhere shows before its account is closed', async ({ page, sandbox }) => {
    await sandbox.command('accounts', { ...ANN, kycLevel: 0 });
    await signIn(page, ANN);
    await page.getByTestId(walletIds.profile).click();
    await page.getByTestId(settingsIds.closeAccount).click();
    // The access token stays good until it expires.
    await sandbox.command('tokens', { refuse: 'refresh', account: ANN.email });
    await page.getByTestId(securityIds.closeAccount).click();
    await page.getByTestId(overlayIds.action(1)).click();
    // Only the renewal is refused, so calls with the access token would still pass. The dialog
    // shows that the app tries a renewal before it goes on to close anything.
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('Your sign-in has ended');
  });

  test('a phone number can be added on the same page after the sign-in had ended', async ({ page, sandbox }) => {
    await sandbox.command('accounts', { ...ANN, phone: '' });
    await signIn(page, ANN);
    await openSecurity(page);
    await page.getByTestId(securityIds.factors).click();
    await openFactor(page, 'phone_number');
    const field = page.getByTestId(verificationIds.account);
    await field.fill('2025550143');
    // Both tokens are refused, so the next press fails at once. They are set after the number was
    // typed, since the point is what becomes of an input that is already there.
    for (const refuse of ['refresh', 'access']) await sandbox.command('tokens', { refuse, account: ANN.email });
    await page.getByTestId(securityIds.bindAccount).click();
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('Your sign-in has ended');
    await page.getByTestId(overlayIds.action(0)).click();
    await typePassword(page, ANN);
    // Signing in again has to lead back to this page with the number kept. The field must not be
    // marked as wrong either, because it was the sign-in that failed and not the number.
    await expect(page.getByTestId(securityIds.bindAccount)).toBeInViewport();
    await expect(field).toHaveValue('2025550143');
    await expect(field).toHaveAttribute('aria-invalid', 'false');
    await page.getByTestId(securityIds.bindAccount).click();
    await confirm(page, sandbox, { sms_code: PHONE, email_code: ANN.email });
    await expect(page.getByText(`You can sign in with ${PHONE}`)).toBeVisible();
  });

  test('what keeps an account open is listed with the way to it: orders of any pair, and dollars', async ({
    page,
    sandbox,
  }) => {
    await sandbox.command('accounts', { ...ANN, balances: { USD: '500' } });
    await sandbox.command('orders', { account: ANN.email, open: 1, symbols: ['ETH/USDT'] });
    await signIn(page, ANN);
    // Both obstacles exist during both passes. Each pass presses one button and expects the thing
    // it names: the open order, or the holding of dollars in the spot account.
    for (const [button, thing] of [
      ['See orders', tradingIds.openOrder],
      ['See assets', assetsIds.holding('spot', 'USD')],
    ] as const) {
      // The pass before ended on another page, so each one starts the app again and walks to the
      // closing from there.
      await openAccount(page);
      await page.getByTestId(walletIds.profile).click();
      await page.getByTestId(settingsIds.closeAccount).click();
      await page.getByTestId(securityIds.closeAccount).click();
      await page.getByTestId(overlayIds.action(1)).click();
      await page.getByRole('button', { name: button }).click();
      await expect(page.getByTestId(thing)).toBeVisible();
    }
  });

  test('the identity check opens only once it is known who the user is', async ({ page }) => {
    const answer = Promise.withResolvers<void>();
    // Set up before the sign-in, so that no request for the record can slip past it. The star at
    // the end also lets through addresses with a query.
    await page.route(`**${IDENTITY_PATHS.record}*`, async (route) => {
      await answer.promise;
      await route.continue();
    });
    await signIn(page, READY_ACCOUNT);
    await openSecurity(page);
    const row = page.getByTestId(securityIds.identity);
    await expect(row.getByRole('progressbar')).toBeVisible();
    // A press while the state is still loading must do nothing. The row has to be in view after
    // the answer has come, and only the second press may open the check and hide it.
    await row.click();
    answer.resolve();
    await expect(row.getByRole('progressbar')).toHaveCount(0);
    await expect(row).toBeInViewport();
    await row.click();
    await expect(row).toBeHidden();
  });
});
