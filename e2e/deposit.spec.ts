/*
 * Follows coins into and out of an account and checks above all when a deposit address may be
 * seen. Commands change the state of the exchange in the sandbox, moving the clock on lets the
 * page catch up, and the page then has to show the address, the reason why there is none, or the
 * progress of a transfer. Addresses are told apart by how they begin, T on Tron and 0x on Ethereum
 * and networks like it. The last test takes withdrawals through their review to each of their
 * ends.
 */
import type { Page } from '@playwright/test';
import { identityIds } from '@/features/identity/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { supportIds } from '@/features/support/testIds';
import { depositIds, historyIds, transferIds } from '@/features/transfers/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import { coinIds } from '@/ui/coins/testIds';
import { headerIds } from '@/ui/headers/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { OUTSIDE_ADDRESS } from '../sandbox/outsideAddress';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { callsOf, signIn, signOut, typePassword } from './account';
import { expect, holdAnswers, test, textOf } from './fixtures';

const OTHER = { email: 'other@zorvik.test', password: 'Sandbox2024' };
const ADDRESS = { method: 'GET', path: servicePath('walletApiHost') + WALLET_SERVICE_PATHS.depositAddress };

const address = (page: Page) => page.getByTestId(depositIds.address);

/**
 * Opens the page for deposits from the account tab, for a coin that the user has. Without one, it is the page of the
 * usual coin.
 */
async function openDeposit(page: Page, coin?: string): Promise<void> {
  // Both ways start from the account tab, so a test that has a page open goes back first. Without
  // a coin, the action named send opens a choice between sending and receiving; with one, the
  // coin's own page offers to receive.
  await page.getByTestId(coin ? walletIds.coin(coin) : walletIds.action('send')).click();
  await page.getByTestId(coin ? walletIds.coinAction('receive') : transferIds.receive).click();
}

test('an address is never cut off under its code', { tag: '@deposit' }, async ({ page }) => {
  const width = 320;
  await page.setViewportSize({ width, height: 844 });
  await signIn(page);
  await openDeposit(page);
  // An address on Ethereum has 42 characters and one on Tron 34, so the longer kind is measured on
  // the narrow screen.
  await page.getByTestId(coinIds.chain('ERC20')).click();
  await expect(address(page)).toHaveText(/^0x/);
  const text = await textOf(address(page));
  await page.getByTestId(depositIds.showQrCode).click();
  const box = await page.getByTestId(overlayIds.sheet).getByText(text).boundingBox();
  // Also catches a missing box: the next line would take it for 0 and pass. Together they keep the
  // whole text between the edges, with x above 0 and x plus the width below 320.
  expect(box?.x).toBeGreaterThan(0);
  expect((box?.x ?? 0) + (box?.width ?? 0)).toBeLessThan(width);
});

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@deposit' }, () => {
    test.use({ theme });

    test('an address for each network, and a deposit that arrives block by block', async ({
      page,
      context,
      sandbox,
      advance,
      shot,
    }) => {
      await signIn(page);
      await page.getByTestId(walletIds.action('send')).click();
      await shot(`send-receive-${theme}`);
      await page.getByTestId(transferIds.receive).click();
      await expect(address(page)).toHaveText(/^T/);
      await shot(`deposit-${theme}`);
      // Kept because the page moves on to another network before the payment is made. The deposit
      // has to show up in the history all the same.
      const onTron = await textOf(address(page));
      await page.getByTestId(depositIds.showQrCode).click();
      await expect(page.getByTestId(depositIds.qrCode)).toHaveAccessibleName(onTron);
      await shot(`deposit-qr-${theme}`);
      await page.keyboard.press('Escape');
      await page.getByTestId(coinIds.chain('ERC20')).click();
      await expect(address(page)).toHaveText(/^0x/);

      await page.getByTestId(depositIds.history).click();
      await expect(page.getByTestId(listIds.empty).filter({ visible: true })).toBeInViewport();
      const payment = { coin: 'USDT', chain: 'TRC20', address: onTron, amount: '250.5' };
      await sandbox.command('coins', payment);
      // A block takes three seconds, and reading the status takes some time, too.
      const status = page.getByTestId(historyIds.status);
      // Reads 7 from "7 of 20 confirmations". Without such a text the result is NaN, which fails
      // the comparison below, so the poll goes on instead of passing by accident.
      const blocks = async () => Number(/(\d+) of 20/.exec((await status.textContent()) ?? '')?.[1]);
      await expect(status).toContainText(/\d+ of 20 confirmations/);
      const before = await blocks();
      // Six seconds are two blocks, hence at least two more confirmations. It can be more, as
      // blocks also arrive while the page is being read.
      await advance(6000);
      await expect.poll(blocks).toBeGreaterThanOrEqual(before + 2);
      await shot(`deposit-arriving-${theme}`);
      // Twenty blocks of three seconds make a minute, which is enough however many were still to
      // come.
      await advance(60_000);
      await expect(page.getByTestId(historyIds.status)).toContainText('Completed');
      await shot(`deposit-arrived-${theme}`);
      // Websites outside the app tell of the transaction, too.
      await context.route(/tronscan/, (route) => route.fulfill({ body: 'The transaction' }));
      // Waiting starts before the click, or the new page could open unnoticed. The route above
      // belongs to the context because the link opens a page of its own, which a route on the
      // first page wouldn't cover.
      const opened = context.waitForEvent('page');
      await page.getByTestId(historyIds.record).getByRole('link').click();
      await expect((await opened).getByText('The transaction')).toBeVisible();
    });
  });
}

test.describe('deposits', { tag: '@deposit' }, () => {
  test('a coin with a tag shows its address only with it, and after a warning', async ({ page, sandbox, shot }) => {
    await signIn(page);
    await openDeposit(page, 'XRP');
    await expect(page.getByTestId(depositIds.attention)).toContainText('Without the right Tag');
    await expect(address(page)).toHaveCount(0);
    await expect(page.getByTestId(depositIds.attentionNext)).toBeDisabled();
    await shot('deposit-attention');
    await page.getByTestId(depositIds.attentionTick).click();
    await page.getByTestId(depositIds.attentionNext).click();
    // Pays to just what the page shows. The sandbox answers that the coins arrive, so the address
    // and the tag on the screen have to belong together.
    const to = {
      address: await textOf(address(page)),
      tag: await textOf(page.getByTestId(depositIds.memo)),
    };
    await shot('deposit-memo');
    expect(await sandbox.command('coins', { coin: 'XRP', amount: '40', ...to })).toEqual({ arrives: true });
  });

  test('what failed to load says so, and a closed network has no address', async ({ page, sandbox, shot }) => {
    await sandbox.command('faults', { ...ADDRESS, kind: 'refuse', code: -7, times: 1 });
    await signIn(page);
    await openDeposit(page);
    await expect(page.getByTestId(listIds.retry)).toBeInViewport();
    await shot('deposit-failed');
    await page.getByTestId(listIds.retry).click();
    await expect(address(page)).toHaveText(/^T/);
    await page.getByTestId(headerIds.back).click();

    // The refused request and its retry are in this count already. Opening USDC adds one for its
    // open network; choosing the closed one mustn't add another, as the page knows without asking
    // that there is no address to show.
    const asked = await callsOf(sandbox, WALLET_SERVICE_PATHS.depositAddress);
    await openDeposit(page, 'USDC');
    await expect(address(page)).toHaveText(/^0x/);
    await page.getByTestId(coinIds.chain('BEP20(BSC)')).click();
    await expect(page.getByTestId(transferIds.maintenance)).toBeInViewport();
    await expect(address(page)).toHaveCount(0);
    await shot('deposit-closed');
    expect(await callsOf(sandbox, WALLET_SERVICE_PATHS.depositAddress)).toBe(asked + 1);
  });

  test('whose number the exchange lacks is asked for it before any address, whichever way they come', async ({
    page,
    sandbox,
    shot,
  }) => {
    // The check of the identity has passed, so it is the reason alone that has to hold back the
    // address. Once the number is sent, the address appears without the page being opened again.
    const [result, reasons] = ['PASSED', ['EMPTYSSN']];
    await sandbox.command('identity', { account: READY_ACCOUNT.email, result, reasons });
    await signIn(page);
    await openDeposit(page, 'USDT');
    await expect(page.getByText('US law requires us to ask')).toBeVisible();
    await expect(address(page)).toHaveCount(0);
    await shot('deposit-number');
    await page.getByText('Add the number').click();
    await page.getByTestId(identityIds.number).fill('123456789');
    await page.getByTestId(overlayIds.action(1)).click();
    await expect(address(page)).toHaveText(/^T/);
  });

  test('an address goes when its network closes, also from the sheet with its code', async ({
    page,
    sandbox,
    advance,
  }) => {
    await signIn(page);
    await openDeposit(page);
    await page.getByTestId(depositIds.showQrCode).click();
    await expect(page.getByTestId(depositIds.qrCode)).toBeInViewport();
    // Closes the network while the sheet with the code is open. After a minute the page has to
    // have noticed: code and address are gone, and the notice stands twice, on the page and in the
    // sheet, so neither goes on offering an old address.
    await sandbox.command('chains', { code: 'USDTTRC20', closedFor: 'deposit' });
    await advance(60_000);
    await expect(page.getByTestId(depositIds.qrCode)).toHaveCount(0);
    await expect(address(page)).toHaveCount(0);
    await expect(page.getByTestId(transferIds.maintenance)).toHaveCount(2);
  });

  test('an account without a trading key has no address until it gets one', async ({ page, sandbox, shot }) => {
    const path = `${servicePath('manageApiHost')}/api_key/`;
    // An answer that is accepted, but names no key: to the sign-in, and then to the page.
    await sandbox.command('faults', { method: 'POST', path, kind: 'refuse', code: 0, times: 2 });
    await signIn(page);
    await openDeposit(page);
    await expect(page.getByTestId(listIds.retry)).toHaveText(/^Your account can't receive coins yet/);
    await shot('deposit-without-key');
    // Two faults were set, one for the sign-in and one for the page. The retry is past both and
    // gets a key, so the user needn't sign in again.
    await page.getByTestId(listIds.retry).click();
    await expect(address(page)).toHaveText(/^T/);
  });

  test('a coin that is not offered gets no address of another one', async ({ page, sandbox, shot }) => {
    await sandbox.command('accounts', { ...OTHER, balances: { AVAX: '5' } });
    await signIn(page, OTHER);
    await page.getByTestId(walletIds.coin('AVAX')).click();
    await expect(page.getByTestId(walletIds.coinAction('frozen'))).toBeEnabled();
    await expect(page.getByTestId(walletIds.coinAction('receive'))).toBeDisabled();
    await shot('wallet-coin-not-offered');
    // Gets past the disabled button by a direct link. The page has to name the coin that was asked
    // for: falling back to the usual one would show an address to which AVAX mustn't be sent.
    await page.goto('/?page=Deposit&currentCoin=AVAX');
    await expect(page.getByTestId(coinIds.notOffered)).toContainText('AVAX');
    await shot('deposit-not-offered');
    await expect(address(page)).toHaveCount(0);
  });

  test('the next user sees no address before their own, however slow the exchange is', async ({ page, sandbox }) => {
    await sandbox.command('accounts', { ...OTHER, balances: { USDT: '5' } });
    await signIn(page);
    await openDeposit(page);
    const first = await textOf(address(page));
    await page.getByTestId(headerIds.back).click();
    await signOut(page);

    await page.getByTestId(signInIds.promptSignIn).click();
    await typePassword(page, OTHER);
    // Holds the answer with the second user's address, so an address on the page meanwhile could
    // only be one left over from the first user.
    const letGo = await holdAnswers(page, ADDRESS.path);
    await openDeposit(page);
    // Makes sure that the page is open. Without this, the count of zero would also hold before it
    // has been drawn.
    await expect(page.getByTestId(coinIds.choose)).toBeInViewport();
    await expect(address(page)).toHaveCount(0);
    letGo();
    await expect(address(page)).toHaveText(/^T/);
    expect(await textOf(address(page))).not.toBe(first);
  });
});

test.describe('withdrawals in the history', { tag: '@deposit' }, () => {
  test('wait for their review, are called off, refused, or followed to their end', async ({
    page,
    sandbox,
    advance,
    expectError,
    shot,
  }) => {
    const account = READY_ACCOUNT.email;
    const outside = { account, coin: 'USDT', address: OUTSIDE_ADDRESS };
    // A locator is looked up anew at each use, so this one follows the record at the top of the
    // list, which is the latest withdrawal each time.
    const status = page.getByTestId(historyIds.status).first();
    // Has to come before the withdrawals, as it keeps them in review until a later command decides
    // on them. Otherwise there might be no time to cancel.
    await sandbox.command('withdrawals', { wait: true });
    await signIn(page);
    await openDeposit(page);
    await page.getByTestId(depositIds.history).click();
    await page.getByTestId(historyIds.tab('withdraw')).click();
    // The empty list of deposits stands beside it, sooner or later.
    await expect(page.getByTestId(listIds.empty).last()).toBeInViewport();

    await sandbox.command('withdrawals', { ...outside, amount: '100' });
    await expect(status).toContainText('In review');
    const support = page.getByTestId(historyIds.record).first().getByTestId(supportIds.link);
    await expect(support).toBeVisible();
    await shot('withdrawal-in-review');
    expectError(/ERR_|Failed to load/);
    const path = servicePath('walletApiHost') + WALLET_SERVICE_PATHS.cancelWithdrawal;
    const refusal = { kind: 'refuse', code: -8, message: 'TAPI_WALLET_PARAMETER_ERROR' };
    await sandbox.command('faults', { method: 'POST', path, ...refusal, times: 1 });
    await page.getByTestId(historyIds.cancel).click();
    await expect(page.getByTestId(overlayIds.toast)).toHaveText(
      "We couldn't cancel it. Please try again, or contact support.",
    );
    // Here the cancellation is carried out and its answer is lost, unlike the refusal before,
    // which left the withdrawal in review. The app can't know which it was, so the dialog points
    // to the list, and the list settles it.
    await sandbox.command('faults', { method: 'POST', path, kind: 'lose', times: 1 });
    await page.getByTestId(historyIds.cancel).click();
    await expect(page.getByTestId(overlayIds.dialog)).toContainText('The list shows');
    await page.getByTestId(overlayIds.action(0)).click();
    await expect(status).toContainText('Canceled');
    await expect(page.getByTestId(historyIds.cancel)).toHaveCount(0);

    await sandbox.command('withdrawals', { ...outside, amount: '200' });
    await expect(status).toContainText('In review');
    // A command without an amount decides on the withdrawal that waits: with a reason it is
    // refused, without one, as further down, it passes the review.
    await sandbox.command('withdrawals', { account, reason: 'invalid_address' });
    await expect(status).toContainText('Failed');
    await expect(page.getByTestId(historyIds.record).first()).toContainText("The address isn't valid");
    await expect(support).toHaveCount(0);

    await sandbox.command('withdrawals', { ...outside, amount: '300' });
    await sandbox.command('withdrawals', { account });
    await expect(status).toContainText('Reviewed');
    await shot('withdrawal-on-its-way');
    // Passing the review isn't the end: the withdrawal stays at Reviewed until the time for its
    // way has gone by.
    await advance(120_000);
    await expect(status).toContainText('Completed');
    await shot('withdrawals');
    await page.getByTestId(historyIds.addressMore).first().click();
    await shot('withdrawal-address');
  });
});
