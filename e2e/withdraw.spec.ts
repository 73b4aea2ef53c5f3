/*
 * Sends coins out of the wallet and checks that they leave once, at the right fee and only when
 * they may. openForm gives a user an authenticator and one coin and opens the form, fill completes
 * it and brings up the question, and confirmButton answers that. After it come the confirmations
 * by code, and for a large sum also by link and face. The sandbox counts the calls it got, so a
 * test can tell a withdrawal that was sent twice from one that merely looks right on the page.
 */
import type { Page } from '@playwright/test';
import { toolIds } from '@/features/tools/testIds';
import { depositIds, historyIds, transferIds } from '@/features/transfers/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { OPEN_TRANSACTION_PATH } from '@/lib/account/wireTransactions';
import { servicePath } from '@/lib/common/wireHosts';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import { coinIds } from '@/ui/coins/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { OUTSIDE_ADDRESS } from '../sandbox/outsideAddress';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { callsOf, codesOf, signIn, signInWithCode } from './account';
import { openLink, showFace, typeCodes } from './confirmations';
import { expect, holdAnswers, type TestSandbox, test, textOf } from './fixtures';

const SENDER = { email: 'sender@zorvik.test', password: 'Sandbox2024' };
/**
 * Serves two ends: its path is what sent counts, and the whole of it is spread into the faults
 * that spoil this one request.
 */
const WITHDRAW = { method: 'POST', path: servicePath('walletApiHost') + WALLET_SERVICE_PATHS.withdraw };

const status = (page: Page) => page.getByTestId(historyIds.status).first();
/**
 * How many withdrawals reached the service. The page alone can't show that one was sent twice.
 */
const sent = (sandbox: TestSandbox) => callsOf(sandbox, WITHDRAW.path);

/** Signs in a user with an authenticator, and opens the page where their coin leaves. */
async function openForm(page: Page, sandbox: TestSandbox, coin: string, balance: string): Promise<void> {
  // The account holds nothing but this coin, so the balances in the tests follow from a single
  // number. The authenticator is needed for large sums and is why the sign-in asks for a code.
  await sandbox.command('accounts', { ...SENDER, authenticator: true, balances: { [coin]: balance } });
  await signInWithCode(page, sandbox, SENDER);
  await page.getByTestId(walletIds.coin(coin)).click();
  await page.getByTestId(walletIds.coinAction('send')).click();
}

/**
 * Only brings up the question, or a complaint in its place. Nothing is sent until confirmButton is
 * pressed and the codes are typed.
 */
async function fill(page: Page, address: string, amount: string): Promise<void> {
  await page.getByTestId(coinIds.address).fill(address);
  await page.getByTestId(transferIds.amount).fill(amount);
  await page.getByTestId(transferIds.submit).click();
}

/** Goes back from the page on top: those beneath keep their headers. */
const back = (page: Page) => page.getByTestId(headerIds.back).last().click();

/** Leaves what is on top, and waits until it has gone: what comes next has the same buttons. */
async function leave(page: Page): Promise<void> {
  // The first button of whatever is on top. Other layers number their buttons the same way, so a
  // press that comes too early could hit the old one.
  const button = page.getByTestId(overlayIds.action(0));
  await button.click();
  await expect(button).toHaveCount(0);
}

/**
 * Looked up within the question about money, because dialogs use the same ids for their buttons.
 */
const confirmButton = (page: Page) => page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1));

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@withdraw' }, () => {
    test.use({ theme });

    test('a large sum to the address that another user sees arrives less its fee', async ({
      page,
      context,
      sandbox,
      advance,
      shot,
    }) => {
      // A second user in a page of their own, whose deposit address and history are the other end
      // of the transfer.
      const receiver = await context.newPage();
      await signIn(receiver);
      await receiver.getByTestId(walletIds.coin('USDT')).click();
      await receiver.getByTestId(walletIds.coinAction('receive')).click();
      const address = await textOf(receiver.getByTestId(depositIds.address));
      // The history stays open from here on, so the deposit has to appear in a page that was
      // loaded before it was made.
      await receiver.getByTestId(depositIds.history).click();

      await openForm(page, sandbox, 'USDT', '20000');
      const before = await sandbox.totals();
      await shot(`withdraw-empty-${theme}`);
      await fill(page, address, '15000');
      const question = page.getByTestId(overlayIds.money);
      await expect(question.getByTestId(overlayIds.leaves)).toHaveText('15,000 USDT');
      // 15,000 less a fee of 1 USDT leaves 14,999, and the receiver's history must show the same
      // figure further down.
      await expect(question.getByTestId(overlayIds.fact('arrives'))).toContainText('14,999 USDT');
      await expect(question.getByTestId(overlayIds.fact('address'))).toContainText(address);
      await shot(`withdraw-question-${theme}`);
      await confirmButton(page).click();
      await expect(page.getByTestId(verificationIds.sendLink)).toBeInViewport();
      await shot(`withdraw-link-${theme}`);
      // A sum of this size asks for the link in a mail, then the codes, then the face, and each
      // step opens the next.
      await openLink(page, sandbox, SENDER.email);
      await typeCodes(page, sandbox, SENDER.email);
      await showFace(page, () => shot(`withdraw-face-${theme}`));
      await expect(page.getByTestId(transferIds.saveAddress)).toBeInViewport();
      await shot(`withdraw-sent-${theme}`);
      await page.getByTestId(transferIds.followWithdrawal).click();
      await expect(status(page)).toContainText('In review');

      // Moves the clock on by a minute, after which both histories must say that the transfer is
      // completed.
      await advance(60_000);
      await expect(status(page)).toContainText('Completed');
      await expect(status(receiver)).toContainText('Completed');
      await expect(receiver.getByTestId(historyIds.record)).toContainText('14,999 USDT');
      await shot(`withdraw-done-${theme}`);
      // Nothing may appear or vanish on the way, the fee included: the totals equal those from
      // before the transfer.
      expect(await sandbox.totals()).toEqual(before);
    });
  });
}

// The titles below carry on this sentence: coins leave once, coins leave after a second try, and
// so on.
test.describe('coins leave', { tag: '@withdraw' }, () => {
  test('once, however impatient people are, and whatever code they type first', async ({ page, sandbox, shot }) => {
    await openForm(page, sandbox, 'USDT', '500');
    await page.getByTestId(coinIds.address).fill(OUTSIDE_ADDRESS);
    // The trailing point is what somebody leaves who stops typing halfway. The message at the end
    // must still speak of 50 USDT.
    await page.getByTestId(transferIds.amount).fill('50.');
    // A double press must bring up one question, and the double press on its button below must
    // open one transaction.
    await page.getByTestId(transferIds.submit).dblclick();
    await expect(page.getByTestId(overlayIds.money)).toHaveCount(1);
    await confirmButton(page).dblclick();
    // A wrong code on purpose: the page has to stay and let people correct it within the same
    // transaction.
    await typeCodes(page, sandbox, SENDER.email, '000000');
    await expect(page.getByText('The verification code is wrong.')).toBeVisible();
    await shot('withdraw-wrong-code');
    expect(await callsOf(sandbox, OPEN_TRANSACTION_PATH)).toBe(1);

    // Holds back the answer to the withdrawal, so that people can leave while it's on its way.
    const letGo = await holdAnswers(page, WITHDRAW.path);
    const { authenticatorCode } = await codesOf(sandbox, SENDER.email);
    // Only the authenticator's code is typed anew, after the wrong attempt above.
    await page.getByTestId(verificationIds.code('verify_otp')).fill(authenticatorCode);
    await page.getByTestId(verificationIds.confirmCodes).dblclick();
    // Waits until the request has reached the service. Leaving earlier would be a different case,
    // in which nothing was sent yet.
    await expect.poll(() => sent(sandbox)).toBe(1);
    // Leaving the page now doesn't take the withdrawal back.
    await back(page);
    // Both pages have a back button, so the upper one must be gone before the next press, which is
    // meant for the form.
    await expect(page.getByTestId(verificationIds.confirmCodes)).toHaveCount(0);
    await page.getByTestId(headerIds.back).last().click();
    await expect(page.getByTestId(transferIds.submit)).toHaveCount(0);
    letGo();
    // The form and the codes are closed by now, so the message has to come from something that
    // outlives both pages.
    await expect(page.getByTestId(overlayIds.toast).last()).toContainText('Your withdrawal of 50 USDT is on its way');
    // 500 − 50 = 450, taken off once in spite of the double presses.
    await expect(page.getByTestId(walletIds.coin('USDT'))).toContainText('450');
    expect(await sent(sandbox)).toBe(1);
  });

  test('after a second try, once its code has come: the field says when', async ({ page, sandbox, advance, shot }) => {
    await openForm(page, sandbox, 'USDT', '500');
    await fill(page, OUTSIDE_ADDRESS, '50');
    await confirmButton(page).click();
    // The countdown shows that a first code was sent. Because of it, the second try can't get its
    // own code right away.
    await expect(page.getByTestId(verificationIds.sendCode('email_code'))).toContainText('Resend in');
    await back(page);
    // The form kept the address and the amount, so it can be submitted again as it stands.
    await page.getByTestId(transferIds.submit).click();
    await confirmButton(page).click();
    // The code that people already have belongs to the first try. The field says so instead of
    // letting them type one that doesn't fit.
    await expect(page.getByText(/The one for this comes in \d+ seconds\./)).toBeInViewport();
    await shot('withdraw-code-later');
    await advance(60_000);
    await expect(page.getByText(/The one for this comes in/)).toHaveCount(0);
    // A countdown that runs again shows that the code for the second try was sent without anybody
    // pressing for it.
    await expect(page.getByTestId(verificationIds.sendCode('email_code'))).toContainText('Resend in');
    await typeCodes(page, sandbox, SENDER.email);
    await expect(page.getByTestId(transferIds.followWithdrawal)).toBeInViewport();
  });

  test('once when the answer is lost: the history shows it, and can call it off', async ({
    page,
    sandbox,
    expectError,
    shot,
  }) => {
    expectError(/ERR_|Failed to load/);
    await openForm(page, sandbox, 'USDT', '500');
    const before = await sandbox.totals();
    // Keeps the withdrawal in review, since it's to be canceled further down and must not be
    // completed before that.
    await sandbox.command('withdrawals', { wait: true });
    // The service carries the withdrawal out but its answer never arrives, so the app can't know
    // how it ended.
    await sandbox.command('faults', { ...WITHDRAW, kind: 'lose', times: 1 });
    await fill(page, OUTSIDE_ADDRESS, '50');
    await confirmButton(page).click();
    await typeCodes(page, sandbox, SENDER.email);
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('history');
    await shot('withdraw-lost');
    // The second button of the dialog leads to the history, the one place that can tell what
    // became of the withdrawal.
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(status(page)).toContainText('In review');
    await expect(page.getByTestId(historyIds.record)).toHaveCount(1);
    await page.getByTestId(historyIds.cancel).click();
    await expect(status(page)).toContainText('Canceled');
    // A canceled withdrawal costs nothing, so its record names no fee.
    await expect(page.getByTestId(historyIds.record)).not.toContainText('Fee');
    await back(page);
    // The form was emptied, so that nobody sends the same sum again by pressing the button once
    // more.
    await expect(page.getByTestId(coinIds.address)).toHaveValue('');
    await expect(page.getByTestId(transferIds.balance('available'))).toContainText('500 USDT');
    // One call in spite of the lost answer, and after the cancellation the totals are back to
    // where they began.
    expect([await sent(sandbox), await sandbox.totals()]).toEqual([1, before]);
  });

  test('once while the wallet still works on them: the form is empty', async ({ page, sandbox, shot }) => {
    await openForm(page, sandbox, 'USDT', '500');
    const message = 'PROCESSING_ERROR';
    // Refused with a code that means the wallet is still busy with it, so the coins may yet leave,
    // unlike after a plain refusal.
    await sandbox.command('faults', { ...WITHDRAW, kind: 'refuse', code: 40300600, message, times: 1 });
    await fill(page, OUTSIDE_ADDRESS, '50');
    await confirmButton(page).click();
    await typeCodes(page, sandbox, SENDER.email);
    await expect(page.getByTestId(overlayIds.dialog)).toContainText("We're still working on this");
    await shot('withdraw-processed');
    await leave(page);
    // Empty for the same reason as after a lost answer: a form that is still filled in would
    // invite a second withdrawal.
    await expect(page.getByTestId(coinIds.address)).toHaveValue('');
  });

  test('never where a passkey is wanted: people read where else they can withdraw', async ({ page, sandbox, shot }) => {
    await openForm(page, sandbox, 'USDT', '500');
    // Asks for a kind of confirmation that the app doesn't offer, so the withdrawal stops before
    // anything is sent.
    await sandbox.command('confirmations', { account: SENDER.email, kinds: ['passkey'] });
    await fill(page, OUTSIDE_ADDRESS, '50');
    await confirmButton(page).click();
    await expect(page.getByTestId(overlayIds.sheet).last()).toContainText('on our website');
    await shot('withdraw-passkey');
    expect(await sent(sandbox)).toBe(0);
    await page.getByTestId(overlayIds.action(0)).click();
    // Here the form keeps what was typed, because it's certain that no coins have left.
    await expect(page.getByTestId(coinIds.address)).toHaveValue(OUTSIDE_ADDRESS);
    // The app can show a captcha, so that the withdrawal goes on.
    await sandbox.command('confirmations', { account: SENDER.email, kinds: ['captcha'] });
    await page.getByTestId(transferIds.submit).click();
    await confirmButton(page).click();
    await typeCodes(page, sandbox, SENDER.email);
    await expect(page.getByTestId(transferIds.followWithdrawal)).toBeInViewport();
  });

  test('with their memo, or without one only by those who say so', async ({ page, sandbox, shot }) => {
    await openForm(page, sandbox, 'XLM', '300');
    // Has the outline of a Stellar address: G, 27 × 2 characters and one more make 56.
    await fill(page, `G${'b2'.repeat(27)}c`, '100');
    await expect(page.getByTestId(overlayIds.warnings)).toContainText("You didn't enter a Memo.");
    // The warning alone isn't enough: the button stays locked while the memo is missing and nobody
    // has said that this is intended.
    await expect(confirmButton(page)).toBeDisabled();
    await shot('withdraw-no-memo');
    await leave(page);
    await page.getByTestId(transferIds.memo).fill('777');
    // Address and amount are still there, so only the memo had to be added.
    await page.getByTestId(transferIds.submit).click();
    await expect(page.getByTestId(overlayIds.fact('memo'))).toContainText('777');
    await confirmButton(page).click();
    await typeCodes(page, sandbox, SENDER.email);
    await expect(page.getByText('Your withdrawal of 100 XLM is on its way')).toBeVisible();
    await page.getByTestId(transferIds.followWithdrawal).click();
    const record = page.getByTestId(historyIds.record);
    // The record has to repeat the memo and name the fee and the network, not just the amount.
    for (const text of ['777', '0.02 XLM', 'Stellar']) await expect(record).toContainText(text);
    // People could have canceled the withdrawal in the history: the page that said it is on its way is gone.
    await back(page);
    await expect(page.getByTestId(coinIds.address)).toHaveValue('');
    await expect(page.getByTestId(transferIds.followWithdrawal)).toHaveCount(0);
  });

  test('at the fee of the moment, however long the page has been open, and to a scanned code with its memo', async ({
    page,
    sandbox,
    advance,
    shot,
  }) => {
    await openForm(page, sandbox, 'XLM', '1000');
    // Passes the content of a code as text, which takes the same way into the form as a scanned
    // one but needs no picture.
    const scan = async (text: string) => {
      await page.getByTestId(coinIds.scanAddress).click();
      await page.getByTestId(toolIds.scanText).fill(text);
      await page.getByTestId(toolIds.scanUse).click();
    };
    // A scanned code replaces the address that stood there before, also where the code names none.
    await page.getByTestId(coinIds.address).fill(`G${'a1'.repeat(27)}c`);
    // Asks for a transaction and names no address, so the field has to end up empty instead of
    // keeping the old one.
    await scan('web+stellar:tx?xdr=AAAA');
    await expect(page.getByTestId(coinIds.address)).toHaveValue('');
    // A memo that was typed for somebody else would send the coins to them.
    await page.getByTestId(transferIds.memo).fill('555');
    // An address without a memo: the 555 from before must not stay beside it.
    await scan(`stellar:G${'a1'.repeat(27)}c`);
    await expect(page.getByTestId(coinIds.address)).toHaveValue(/^Ga1/);
    await expect(page.getByTestId(transferIds.memo)).toHaveValue('');
    await scan(`stellar:G${'b2'.repeat(27)}c?amount=5&memo=777`);
    await expect(page.getByTestId(transferIds.memo)).toHaveValue('777');
    // The last code also named an amount of 5. Typing 100 replaces whatever the field holds.
    await page.getByTestId(transferIds.amount).fill('100');
    // 100 less the fee of 0.02 leaves 99.98, the figure before the fee is changed below.
    await expect(page.getByTestId(transferIds.arrives)).toContainText('99.98 XLM');

    // The fee rises while the form is open, so the question must not rely on what the form showed:
    // 100 − 25 = 75.
    await sandbox.command('chains', { code: 'XLM', fee: '25' });
    await page.getByTestId(transferIds.submit).click();
    const arrives = page.getByTestId(overlayIds.fact('arrives'));
    await expect(arrives).toContainText(/75 XLM ≈ [\d.]+ USD/);
    await expect(page.getByTestId(overlayIds.fact('fee'))).toContainText(/25 XLM ≈ [\d.]+ USD/);
    await shot('withdraw-new-fee');
    // Now it rises while the question itself is open. Within a minute the question has to follow,
    // to 100 − 30 = 70.
    await sandbox.command('chains', { code: 'XLM', fee: '30' });
    await advance(60_000);
    await expect(arrives).toContainText('70 XLM');
    // The network closes under the open question. Its button is locked, and the form beneath
    // reports the maintenance too.
    await sandbox.command('chains', { code: 'XLM', closedFor: 'withdraw' });
    await advance(60_000);
    await expect(page.getByTestId(overlayIds.warnings)).toContainText("can't withdraw on this network");
    await expect(confirmButton(page)).toBeDisabled();
    await leave(page);
    await expect(page.getByTestId(transferIds.maintenance)).toBeInViewport();
  });

  test('beginning with a coin that people have, and never one that only comes in', async ({ page, sandbox, shot }) => {
    // USD is the largest balance and SOL gets closed for sending in the next step, which leaves
    // DOGE as the coin to begin with.
    await sandbox.command('accounts', { ...SENDER, balances: { USD: '9000', SOL: '3', DOGE: '5' } });
    await sandbox.command('chains', { code: 'SOL', ways: ['deposit'] });
    await signIn(page, SENDER);
    const openSend = async () => {
      await page.getByTestId(walletIds.action('send')).click();
      await page.getByTestId(transferIds.send).click();
    };
    await openSend();
    await expect(page.getByTestId(coinIds.choose)).toContainText('DOGE');
    // The 5 DOGE are less than the minimum of 20. The form still begins with them and explains
    // what is missing.
    await expect(page.getByText('The minimum is 20 DOGE.')).toBeVisible();
    await shot('withdraw-first-coin');
    await page.getByTestId(coinIds.choose).click();
    // Shows that the list is drawn. Without this the missing SOL could just mean that nothing has
    // loaded.
    await expect(page.getByTestId(transferIds.choice('DOGE'))).toBeInViewport();
    await expect(page.getByTestId(transferIds.choice('SOL'))).toHaveCount(0);
    await back(page);
    await back(page);
    await page.getByTestId(walletIds.coin('SOL')).click();
    // SOL can still come in, so only one of its two buttons is locked.
    await expect(page.getByTestId(walletIds.coinAction('receive'))).toBeEnabled();
    await expect(page.getByTestId(walletIds.coinAction('send'))).toBeDisabled();
  });

  test('not over a closed network, nor more than may leave today', async ({ page, sandbox, shot }) => {
    await openForm(page, sandbox, 'USDT', '2000000');
    // The balance of 2,000,000 would cover this sum, so the complaint can only come from the daily
    // limit of 1,000,000.
    await fill(page, OUTSIDE_ADDRESS, '1500000');
    await expect(page.getByRole('alert')).toHaveText(/^You can withdraw up to 1,000,000/);
    await shot('withdraw-limit');
    await page.getByTestId(coinIds.chain('ERC20')).click();
    // Well below the limit, so the one alert that follows isn't about that any more: the address
    // stayed while the network changed.
    await page.getByTestId(transferIds.amount).fill('100');
    await page.getByTestId(transferIds.submit).click();
    await expect(page.getByRole('alert')).toHaveCount(1);
    await shot('withdraw-wrong-address');
    await page.getByTestId(coinIds.chain('BEP20(BSC)')).click();
    await expect(page.getByTestId(transferIds.maintenance)).toBeInViewport();
    // On a closed network the button is taken away altogether, not just locked.
    await expect(page.getByTestId(transferIds.submit)).toHaveCount(0);
    await shot('withdraw-closed');
    // Every refusal above came from the form itself, before a transaction was opened.
    expect(await callsOf(sandbox, OPEN_TRANSACTION_PATH)).toBe(0);
  });

  test('not in large sums without an authenticator, nor while the account is restricted', async ({
    page,
    sandbox,
    shot,
  }) => {
    // Restricted before the sign-in. This account is also used as one without an authenticator,
    // unlike the sender in openForm.
    await sandbox.command('restrict', { account: READY_ACCOUNT.email, reason: 'remote_login' });
    await signIn(page);
    await page.getByTestId(walletIds.coin('USDT')).click();
    await page.getByTestId(walletIds.coinAction('send')).click();
    const notice = page.getByText(/Somebody signed in to your account from a new place\. You can withdraw again after/);
    await expect(notice).toBeInViewport();
    await shot('withdraw-restricted');
    // Closes the notice that came up on opening the form, so that the form can be filled in all
    // the same.
    await leave(page);
    // Large sums begin at 1,000: here the authenticator is asked for, while 999 below gets past
    // that and meets the restriction.
    await fill(page, OUTSIDE_ADDRESS, '1000');
    await expect(page.getByText('Set up your authenticator first')).toBeInViewport();
    await shot('withdraw-authenticator');
    await leave(page);
    await fill(page, OUTSIDE_ADDRESS, '999');
    await expect(notice).toBeInViewport();
    await page.getByTestId(overlayIds.action(0)).click();
    await expect(notice).toHaveCount(0);
    await expect(page.getByTestId(transferIds.submit)).toBeEnabled();
    // The notice took the place of the question, so there is nothing to confirm.
    await expect(page.getByTestId(overlayIds.money)).toHaveCount(0);

    // Once the pause is over, the page that stayed open lets people withdraw.
    await sandbox.command('restrict', { account: READY_ACCOUNT.email, reason: 'remote_login', hours: 0 });
    // The 999 are still in the form. The page has to ask about the restriction again instead of
    // relying on what it learned when it opened.
    await page.getByTestId(transferIds.submit).click();
    await expect(confirmButton(page)).toBeInViewport();
    // The question was reached but not answered, so nothing has been sent in the whole course.
    expect(await sent(sandbox)).toBe(0);
  });
});
