/*
 * Pays dollars in from a linked bank account, from linking it in the vendor's window to the
 * finished deposit. The helpers follow the user's path and pick up where the one before stops:
 * open the deposit, link, type an amount, sign, confirm with the code sent by email. The first
 * test walks that path in both themes; the others use sandbox commands to ask for proof, expire an
 * account, refuse it, or refuse and lose requests. Reviews and transfers take time, which the
 * tests pass by advancing the clock.
 */
import type { Page } from '@playwright/test';
import { bankPaymentIds } from '@/features/bank-payments/testIds';
import { fundingIds } from '@/features/funding-accounts/testIds';
import { linkedBankIds } from '@/features/linked-banks/testIds';
import { uploadIds } from '@/features/uploads/testIds';
import { fundingIds as sheetIds } from '@/features/usd-funding/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { DAY } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS } from '@/lib/trade/wireDollars';
import { bankLinkWindowIds } from '@/platform/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { codesOf, signIn } from './account';
import { expect, type TestSandbox, test } from './fixtures';

const account = READY_ACCOUNT.email;
/**
 * Identifies the request that pays, so that a fault can be attached to it.
 */
const PAYMENTS = { method: 'POST', path: servicePath('walletApiHost') + DOLLAR_PATHS.achDeposits };

/**
 * The same for the request that hands in the proof of an account.
 */
const PROOFS = { method: 'POST', path: servicePath('walletApiHost') + DOLLAR_PATHS.linkProof };

const toast = (page: Page) => page.getByTestId(overlayIds.toast);
/**
 * The state is part of the test id, so its spelling counts: 'none' and 'proof' are lower case,
 * 'Pending', 'Expired' and 'Rejected' are not.
 */
const status = (page: Page, state: string) => page.getByTestId(linkedBankIds.status(state));

/** Opens the deposit from a linked bank. Begins on the account tab. */
async function openDeposit(page: Page): Promise<void> {
  await page.getByTestId(walletIds.action('deposit')).click();
  await expect(page.getByTestId(sheetIds.way('linkedBank'))).toContainText('$10 to $5,000 per deposit');
  await page.getByTestId(sheetIds.way('linkedBank')).click();
}

/** Uploads a picture of so many bytes. */
async function choosePhoto(page: Page, size: number): Promise<void> {
  // Starts listening before the click and awaits the event after it. Awaiting here would block
  // forever, as the click that opens the chooser would not be reached.
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId(uploadIds.upload).click();
  // The content is filler rather than a real picture; the tests that use this depend on its size
  // alone.
  await (await chooser).setFiles({ name: 'license.png', mimeType: 'image/png', buffer: Buffer.alloc(size, 1) });
}

/** Links a bank through the vendor's screens. */
async function link(page: Page): Promise<void> {
  await page.getByTestId(linkedBankIds.connect).click();
  // An agreement comes up first; its second button leads on to the vendor's window.
  await page.getByTestId(overlayIds.action(1)).click();
  await page.getByTestId(bankLinkWindowIds.link).click();
}

/**
 * Presses the keys of the on-screen pad one by one. They add to what is already there: '5'
 * followed by '0.25' makes 50.25.
 */
async function type(page: Page, amount: string): Promise<void> {
  for (const key of amount) await page.getByTestId(bankPaymentIds.key(key)).click();
}

/** Leads from an amount to the page that asks for the code. */
async function sign(page: Page): Promise<void> {
  // The order is fixed by the screens: the preview has to open before its terms can be agreed to,
  // and the dialog after confirming leads to the code.
  await page.getByTestId(linkedBankIds.preview).click();
  await page.getByTestId(linkedBankIds.agree).click();
  await page.getByTestId(linkedBankIds.confirm).click();
  await page.getByTestId(overlayIds.action(1)).click();
}

/**
 * Reads the code from the sandbox and not from the page, so it also works while the browser is
 * offline. Reading before the code has been sent could find none, or one from an earlier payment.
 */
async function confirm(page: Page, sandbox: TestSandbox): Promise<void> {
  // Once the button counts down, the code has been sent.
  await expect(page.getByTestId(verificationIds.sendCode('email_code'))).toContainText(/Resend in|Send again/);
  await page.getByTestId(verificationIds.code('email_code')).fill((await codesOf(sandbox, account)).code);
  await page.getByTestId(linkedBankIds.pay).click();
}

// Runs the same test once per theme. The theme is part of the picture names, so the two runs don't
// overwrite each other's.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@linked-bank' }, () => {
    test.use({ theme });

    test('a bank account is linked and reviewed, and pays dollars in', async ({ page, sandbox, advance, shot }) => {
      await signIn(page);
      await openDeposit(page);
      await expect(status(page, 'none')).toBeVisible();
      await shot(`linked-bank-none-${theme}`);
      // Goes through the linking by hand instead of calling link(), to take pictures in between.
      await page.getByTestId(linkedBankIds.connect).click();
      await shot(`linked-bank-agreement-${theme}`);
      await page.getByTestId(overlayIds.action(1)).click();
      await page.getByTestId(bankLinkWindowIds.link).click();
      await expect(status(page, 'Pending')).toBeVisible();
      await shot(`linked-bank-pending-${theme}`);
      // Long enough for the review to end; the page learns of it without a reload.
      await advance(32_000);

      await expect(page.getByTestId(overlayIds.toast)).toContainText('Ready to use');
      await shot(`linked-bank-ready-${theme}`);
      await expect(page.getByTestId(linkedBankIds.preview)).toBeVisible();
      // Below the minimum of $10, so the preview is refused and the typed 5 stays.
      await type(page, '5');
      await page.getByTestId(linkedBankIds.preview).click();
      await expect(page.getByTestId(bankPaymentIds.error)).toContainText('$10 to $5,000');
      // Continues the 5 that was refused, which gives 50.25.
      await type(page, '0.25');
      await shot(`linked-bank-amount-${theme}`);
      await page.getByTestId(linkedBankIds.preview).click();
      await expect(page.getByTestId(linkedBankIds.receive)).toContainText('50.25');
      await shot(`linked-bank-preview-${theme}`);
      await page.getByTestId(linkedBankIds.agree).click();
      await page.getByTestId(linkedBankIds.confirm).click();
      await shot(`linked-bank-sign-${theme}`);
      await page.getByTestId(overlayIds.action(1)).click();
      // The address is shown masked: three characters, four asterisks, then the @.
      await expect(page.getByText(/ to .{3}\*{4}@/)).toBeVisible();
      // A made-up code goes in first. confirm() then replaces it with the one that was sent, which
      // shows that a wrong code doesn't end the payment.
      await page.getByTestId(verificationIds.code('email_code')).fill('000000');
      await page.getByTestId(linkedBankIds.pay).click();
      await shot(`linked-bank-code-${theme}`);
      await confirm(page, sandbox);
      await expect(page.getByTestId(linkedBankIds.result('success'))).toBeVisible();
      await shot(`linked-bank-result-${theme}`);
      await page.getByTestId(linkedBankIds.resultButton).click();
      // The row's id has a part the test doesn't know, hence the pattern. The check also fails if
      // more than one row matches.
      await expect(page.getByTestId(/^usdHistory\.move/)).toContainText('Pending');
      await page.getByTestId(headerIds.back).last().click();
      // While the deposit is pending, the balance stays as it was.
      await expect(page.getByTestId(walletIds.coin('USD'))).toContainText('25,000');
      // After three days the money has arrived: 25,000 + 50.25 = 25,050.25.
      await advance(3 * DAY);
      await expect(page.getByTestId(walletIds.coin('USD'))).toContainText('25,050.25');
      await page.getByTestId(walletIds.action('deposit')).click();
      await page.getByTestId(sheetIds.history).click();
      await expect(page.getByTestId(/^usdHistory\.move/)).toContainText('+50.25 USD');
      await expect(page.getByTestId(/^usdHistory\.move/)).toContainText('Can be withdrawn from');
      await shot(`linked-bank-arrived-${theme}`);
    });
  });
}

test.describe('linked bank accounts', { tag: '@linked-bank' }, () => {
  test('an account is proved with a document, runs out, is renewed and removed', async ({
    page,
    sandbox,
    advance,
    expectError,
    shot,
  }) => {
    // Has to come before linking, so that the new account asks for a document instead of going
    // straight into review.
    await sandbox.command('linkedBanks', { account, needsProof: true });
    await signIn(page);
    await openDeposit(page);
    await page.getByTestId(linkedBankIds.connect).click();
    await page.getByTestId(overlayIds.action(1)).click();
    // The vendor's window reports a failure. Linking can then simply be started again.
    await page.getByTestId(bankLinkWindowIds.failure).click();
    await expect(toast(page)).toContainText('Your bank is having a problem');
    await link(page);

    await expect(status(page, 'proof')).toBeVisible();
    await page.getByTestId(linkedBankIds.joint(true)).click();
    await shot('linked-bank-proof');
    // One byte less than the smallest picture accepted, which is 10,240 bytes.
    await choosePhoto(page, 10_239);
    await expect(page.getByText('too small to read')).toBeVisible();
    await expect(page.getByTestId(linkedBankIds.prove)).toBeDisabled();
    await page.getByTestId(linkedBankIds.joint(false)).click();
    await choosePhoto(page, 10_240);
    await page.getByTestId(linkedBankIds.jointPolicy).click();
    await shot('linked-bank-proof-ready');
    expectError(/ERR_|Failed to load/);
    // Applies to one request, so whatever the page asks afterwards is answered again.
    await sandbox.command('faults', { ...PROOFS, kind: 'lose', times: 1 });
    await page.getByTestId(linkedBankIds.prove).click();
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('We got no answer');
    await shot('linked-bank-proof-lost');
    await page.getByTestId(overlayIds.action(0)).click();
    // Reached without a second click on the button that sends the proof.
    await expect(status(page, 'Pending')).toBeVisible();
    await advance(32_000);
    await expect(page.getByTestId(linkedBankIds.preview)).toBeVisible();

    await sandbox.command('linkedBanks', { account, expire: true });
    // Leaves the deposit and opens it again, so that the page meets the account in its expired
    // state.
    await page.getByTestId(headerIds.back).click();
    await openDeposit(page);
    await page.getByTestId(linkedBankIds.renew).click();
    // Leaving the vendor's window without finishing changes nothing: the account is still expired
    // and can be renewed later.
    await page.getByTestId(bankLinkWindowIds.leave).click();
    await expect(status(page, 'Expired')).toBeVisible();
    await shot('linked-bank-expired');
    await page.getByTestId(linkedBankIds.renew).click();
    await page.getByTestId(bankLinkWindowIds.link).click();
    // Renewing leads straight back to the amount, with no review and no advance of the clock.
    await expect(page.getByTestId(linkedBankIds.preview)).toBeVisible();

    await page.getByTestId(fundingIds.chosen).click();
    await shot('linked-bank-choice');
    await page.getByTestId(fundingIds.manage).click();
    await page.getByTestId(fundingIds.add).click();
    // A second account is refused as long as the first one is there.
    await expect(toast(page)).toContainText('Only one bank account');
    await shot('linked-bank-manage');
    await page.getByTestId(/^funding\.remove/).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(/^funding\.remove/)).toHaveCount(0);

    // With the old account removed, the same button now leads to the agreement.
    await page.getByTestId(fundingIds.add).click();
    await page.getByTestId(overlayIds.action(1)).click();
    await page.getByTestId(bankLinkWindowIds.link).click();
    await expect(status(page, 'Pending')).toBeVisible();
    // An account under review takes the place too, so there is no button to add another.
    await expect(page.getByTestId(fundingIds.add)).toHaveCount(0);
  });

  test('a refused account says why, and another one takes its place', async ({ page, sandbox, advance, shot }) => {
    // The reason takes effect at the review: the account is pending first and rejected once the
    // clock has moved on.
    await sandbox.command('linkedBanks', { account, reason: 'BANK_ACCOUNT_INELIGIBLE' });
    await signIn(page);
    await openDeposit(page);
    await link(page);
    await expect(status(page, 'Pending')).toBeVisible();
    await advance(32_000);
    await expect(status(page, 'Rejected')).toContainText('Unable to find an eligible account');
    await shot('linked-bank-rejected');
    // This reason shows up while linking, as a toast, without a wait for the review.
    await sandbox.command('linkedBanks', { account, reason: 'CIRCLE_ACH_NAME_NOT_MATCH' });
    await link(page);
    await expect(toast(page)).toContainText("name doesn't match");
    // No command comes in between, so the reason above counted for one attempt and this one goes
    // through.
    await link(page);
    await expect(status(page, 'Pending')).toBeVisible();
  });

  test('a refused payment can be tried again, and one without an answer stands in the history once', async ({
    page,
    context,
    sandbox,
    advance,
    expectError,
    shot,
  }) => {
    await signIn(page);
    await openDeposit(page);
    await link(page);
    await expect(status(page, 'Pending')).toBeVisible();
    await advance(32_000);
    await type(page, '80');
    await sandbox.command('linkedBankPayments', { account, refuse: 'CIRCLE_BALANCE_NOT_ENOUGH' });
    await sign(page);
    await confirm(page, sandbox);
    await expect(toast(page)).toContainText('Insufficient balance');
    // After a clear refusal the amount is kept for another try.
    await expect(page.getByTestId(bankPaymentIds.amount)).toHaveText('$80');

    await advance(60_000);
    expectError(/ERR_|Failed to load/);
    await sign(page);
    // The code has to be sent before the connection goes, as it couldn't be requested afterwards.
    await expect(page.getByTestId(verificationIds.sendCode('email_code'))).toContainText(/Resend in|Send again/);
    await context.setOffline(true);
    await confirm(page, sandbox);
    // The payment hasn't left: the same code pays once there is a connection.
    await expect(page.getByText('Check your connection')).toBeVisible();
    await shot('linked-bank-offline');
    await context.setOffline(false);
    // The payment reaches the sandbox but its answer gets lost, so the page can't tell whether it
    // worked.
    await sandbox.command('faults', { ...PAYMENTS, kind: 'lose', times: 1 });
    await page.getByTestId(linkedBankIds.pay).click();
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('Look at your deposits');
    // Unlike after the refusal, the amount is cleared: the payment may have gone through, and it
    // shouldn't be sent twice by accident.
    await expect(page.getByTestId(bankPaymentIds.amount)).toHaveText('$0');
    await page.getByTestId(overlayIds.dialog).getByTestId(overlayIds.action(1)).click();
    // Three attempts led here, and one entry remains: neither the refused payment nor the offline
    // one left a trace.
    await expect(page.getByTestId(/^usdHistory\.move/)).toHaveCount(1);
    await expect(page.getByTestId(/^usdHistory\.move/)).toContainText('+80 USD');
    await shot('linked-bank-history');
  });
});
