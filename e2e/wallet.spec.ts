/*
 * Drives the wallet in a browser against a sandbox that plays the services. A test sets up prices
 * and an account by command, signs in, and then compares what the page shows with sums that follow
 * from those numbers. Commands come before the sign-in when the first load must already see them,
 * while faults and payments are also sent later, between two steps on the page. Besides plain use,
 * the tests cover money that must not be seen: hidden balances during a reload, and the balance of
 * the user who was signed in before.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { identityIds } from '@/features/identity/testIds';
import { settingsIds } from '@/features/settings/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { HOUR } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { STAKING_PATHS } from '@/lib/earn/wireStaking';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { openSignPage, signIn, signOut, typePassword } from './account';
import { expect, holdAnswers, type TestSandbox, test } from './fixtures';

const SAVER = { email: 'saver@zorvik.test', password: 'Sandbox2024' };
const NEWCOMER = { email: 'new@zorvik.test', password: 'Sandbox2024' };
/**
 * What the page must show for the saver: 1,000.55 USD + 0.5 BTC × 60,000 + 20 DOGE × 0.1 =
 * 31,002.55. Changing a price or a balance in openSaver means changing this too, and the patterns
 * further down that look for parts of it.
 */
const TOTAL = '31,002.55';

/** Sets up a user with 31,000.55 dollars in two coins and 2 in a third. */
async function openSaver(sandbox: TestSandbox): Promise<void> {
  // Prices are fixed before the user signs in, because exact totals are compared and a moving
  // price would break them.
  await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
  await sandbox.command('prices', { symbol: 'DOGE/USD', price: '0.1' });
  await sandbox.command('accounts', { ...SAVER, balances: { USD: '1000.55', BTC: '0.5', DOGE: '20' } });
}

/**
 * The figure is exposed as one image with an accessible name, so tests compare that name and not
 * the text inside it.
 */
const total = (page: Page) => page.getByTestId(walletIds.total).getByRole('img');
/**
 * The anchors and the capital letters limit this to ids that end in a coin code, so that counting
 * the matches counts coins.
 */
const coins = (page: Page) => page.getByTestId(/^wallet-coin-[A-Z]+$/);

// Registers the same tests once for each theme. The theme is part of every picture's name in here,
// so that the dark run doesn't take the name of the light one.
for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@wallet' }, () => {
    test.use({ theme });

    test('signed out, the tab leads to an account and to help', async ({ page, shot }) => {
      await page.goto('/');
      await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
      // A list given to toHaveText checks number and order as well: a fifth entry whose id begins
      // the same way would fail here.
      await expect(page.getByTestId(/^settings-/)).toHaveText([
        'Settings',
        'Customer support',
        'Check for updates',
        'About',
      ]);
      await shot(`wallet-signed-out-${theme}`);
      await page.getByTestId(signInIds.promptSignUp).click();
      await expect(page.getByTestId(signInIds.signUp)).toBeInViewport();
    });

    test('a new user has nothing yet, and every way to change that', async ({ page, sandbox, advance, shot }) => {
      // No balances and no verification: the first gives the total of 0.00, the second is why the
      // deposit is turned down below.
      await sandbox.command('accounts', { ...NEWCOMER, kycLevel: 0 });
      await signIn(page, NEWCOMER);
      await expect(total(page)).toHaveAccessibleName('0.00');
      await expect(page.getByTestId(identityIds.verify)).toBeInViewport();
      await expect(page.getByTestId(walletIds.notice)).toHaveText('Coins that you buy or receive appear here.');
      await shot(`wallet-new-${theme}`);
      // The details are open before the money comes in, so the change has to reach a page that is
      // already showing.
      await page.getByTestId(walletIds.details).click();
      await sandbox.command('wire', { account: NEWCOMER.email, amount: '500' });
      await advance(2 * HOUR);
      // Money that was paid in is no gain, least of all one of 0%.
      await expect(page.getByTestId(walletIds.change)).toHaveText('+500.00 USD (--)');
      await expect(page.getByText(/deposits and withdrawals included/)).toBeVisible();
      await shot(`wallet-first-deposit-${theme}`);
      await page.getByTestId(walletIds.details).click();
      await page.getByTestId(walletIds.action('deposit')).click();
      await expect(page.getByTestId(overlayIds.sheet)).toContainText('complete identity verification first');
      // The sheet has to go before the buttons beneath it can be pressed again.
      await page.keyboard.press('Escape');
      await page.getByTestId(walletIds.action('buy')).click();
      await page.getByTestId(headerIds.back).click();
      await expect(total(page)).toBeInViewport();
    });

    test('the total, its history and each coin with what can be done with it', async ({ page, sandbox, shot }) => {
      await openSaver(sandbox);
      await signIn(page, SAVER);
      await expect(total(page)).toHaveAccessibleName(TOTAL);
      await expect(page.getByTestId(walletIds.today)).toHaveText(/^Today's profit: [+-]?[\d,.]+ USD \([+-]?[\d.]+%\)$/);
      // DOGE is missing because 20 × 0.1 = 2 dollars is below the limit of 10. BTC comes before
      // USD, with 0.5 × 60,000 = 30,000 against 1,000.55.
      await expect(coins(page)).toHaveText([/^BTCBitcoin0.5Available 0.5\$30,000/, /^USD.*\$1,000.55/]);
      await expect(page.getByTestId(walletIds.notice)).toHaveText('Balances below $10 are hidden.');
      await shot(`wallet-${theme}`);

      await page.getByTestId(walletIds.more).click();
      await page.getByTestId(walletIds.hideSmall).click();
      await shot(`wallet-settings-${theme}`);
      await page.keyboard.press('Escape');
      // With the setting switched off the 2 dollars in DOGE are listed too, and the notice has
      // nothing left to explain.
      await expect(coins(page)).toHaveCount(3);
      await expect(page.getByTestId(walletIds.notice)).toHaveCount(0);

      await page.getByTestId(walletIds.details).click();
      await page.getByTestId(walletIds.period(7)).click();
      // The slider is moved by keyboard, which needs no pixel positions and shows that the history
      // can be read without a pointer.
      await page.getByRole('slider').press('ArrowLeft');
      await expect(page.getByTestId(walletIds.marker)).toHaveText(/^Time: .*Balance: [\d,.]+ USD$/);
      await shot(`wallet-history-${theme}`);

      await page.getByTestId(walletIds.coin('BTC')).click();
      await shot(`wallet-coin-${theme}`);
      await page.getByTestId(walletIds.coinAction('receive')).click();
      await page.getByTestId(headerIds.back).click();
      // The coin is opened a second time because going back from the receive page ends at the list
      // of coins.
      await page.getByTestId(walletIds.coin('BTC')).click();
      await page.getByTestId(walletIds.coinAction('sell')).click();
      await expect(page.getByTestId(navigationIds.tab('BUY_SELL'))).toHaveAttribute('aria-selected', 'true');
    });
  });
}

test('nobody reads that balances are hidden before their stakes are known @wallet', async ({ page, sandbox }) => {
  await sandbox.command('prices', { symbol: 'ETH/USD', price: '3000' });
  // The ETH is worth 0.001 × 3,000 = 3 dollars, so it's hidden as a small balance, while the 500
  // USD stay in the list.
  await sandbox.command('accounts', { ...SAVER, balances: { USD: '500', ETH: '0.001' } });
  // Has to be in place before the sign-in, or the answer about stakes could arrive before anything
  // holds it back.
  const answer = await holdAnswers(page, servicePath('stakingHost') + STAKING_PATHS.balance);
  await signIn(page, SAVER);
  // Waits for the list first. On a page that hasn't drawn its coins yet, the missing notice would
  // prove nothing.
  await expect(coins(page)).toHaveText([/^USD/]);
  await expect(page.getByTestId(walletIds.notice)).toHaveCount(0);
  answer();
  await expect(page.getByTestId(walletIds.notice)).toHaveText('Balances below $10 are hidden.');
});

test('hidden balances never show through, not even while the page loads @wallet', async ({ page, sandbox }) => {
  await openSaver(sandbox);
  await signIn(page, SAVER);
  await expect(total(page)).toHaveAccessibleName(TOTAL);
  await page.getByTestId(walletIds.eye).click();
  await expect(page.getByTestId(walletIds.total)).toHaveText('$***');

  // An init script runs in the new document before the page's own scripts, so the observer is
  // there before the app draws anything after the reload.
  await page.addInitScript(() => {
    const seen: string[] = [];
    Object.assign(window, { seen });
    const look = () => {
      // Labels are collected besides the text, because textContent leaves attributes out and the
      // total is exposed through its accessible name.
      const names = [...document.querySelectorAll('[aria-label]')].map((each) => each.getAttribute('aria-label'));
      seen.push(`${document.body?.textContent} ${names.join(' ')}`);
    };
    // Attributes are observed as well, since a label can change without any node being added. The
    // callback runs before the browser paints next, so a figure that is drawn only for a moment is
    // still recorded.
    new MutationObserver(look).observe(document, { subtree: true, childList: true, attributes: true });
  });
  await page.reload();
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  await page.getByTestId(walletIds.details).click();
  await page.getByRole('slider').press('ArrowLeft');
  await expect(page.getByTestId(walletIds.marker)).toHaveText(/Balance: \*\*\*$/);
  await expect(coins(page).first()).toContainText('***');
  const seen = await page.evaluate(() => Reflect.get(window, 'seen') as string[]);
  // Guards the next check: if the observer had recorded nothing, an empty list would pass it.
  expect(seen.length).toBeGreaterThan(5);
  // The patterns cover the total, the BTC and the USD. The first is cut short so that it also
  // finds 31,000.55, the sum without DOGE.
  expect(seen.filter((text) => /31,00|30,000|1,000\.55/.test(text))).toEqual([]);
});

test("another user never sees the last one's money @wallet", async ({ page, sandbox, expectError }) => {
  await openSaver(sandbox);
  await sandbox.command('accounts', NEWCOMER);
  await signIn(page, SAVER);
  await expect(total(page)).toHaveAccessibleName(TOTAL);
  await signOut(page);
  expectError(/503/);
  // The newcomer's own balance can't be loaded, so any amount on the page could only come from the
  // saver. The high count leaves room for repeated requests.
  await sandbox.command('faults', {
    method: 'GET',
    path: '/apis/wapi/v1/full_balance/',
    kind: 'status',
    status: 503,
    times: 50,
  });
  await page.getByTestId(signInIds.promptSignIn).click();
  await typePassword(page, NEWCOMER);
  // Waits until the page belongs to the newcomer. Before that, the checks below could look at the
  // page of nobody.
  await expect(page.getByTestId(walletIds.profile)).toHaveAccessibleName(`Profile of ${NEWCOMER.email}`);
  // Dashes stand for a balance that isn't known, unlike the 0.00 that a new user sees once the
  // balance has loaded.
  await expect(page.getByTestId(walletIds.total)).toHaveText('$--');
  await expect(page.getByTestId(walletIds.today)).toHaveText("Today's profit: -");
  await expect(page.getByTestId(walletIds.notice)).toHaveCount(0);
});

test('the nickname starts empty, is refused when taken, and stays once it is saved @wallet', async ({
  page,
  sandbox,
  expectError,
}) => {
  // The lost answer near the end makes the browser report a network error, which is expected here.
  expectError(/ERR_/);
  await sandbox.command('accounts', NEWCOMER);
  await openSignPage(page);
  await typePassword(page, NEWCOMER);
  await page.getByTestId(walletIds.profile).click();
  const nickname = page.getByTestId(settingsIds.nickname);
  const field = page.getByTestId(settingsIds.nicknameField);
  await expect(nickname).toContainText('Set a nickname');
  await nickname.click();
  await field.press('Escape');
  await expect(field).toHaveCount(0);
  await nickname.press('Enter');
  // The words that invite people to set a nickname belong to the row and must not turn up in the
  // field as its value.
  await expect(field).toHaveValue('');
  await page.getByTestId(settingsIds.saveNickname).click();
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Enter a nickname');
  // Refuses one request only, so that the next press on the same field, with the text still in it,
  // goes through.
  await sandbox.command('faults', {
    method: 'POST',
    path: '/account/user/update_nickname',
    kind: 'refuse',
    code: -1008,
    times: 1,
  });
  await field.fill('  Ann ');
  await field.press('Enter');
  await expect(page.getByTestId(overlayIds.toast)).toContainText('Someone already has this nickname.');
  await page.getByTestId(settingsIds.saveNickname).click();
  await expect(field).toHaveCount(0);
  await expect(nickname).toContainText('Ann');

  // The answer is lost but the change takes effect: the dialog leaves the outcome open, and the
  // row then shows the new name.
  await sandbox.command('faults', { method: 'POST', path: '/account/user/update_nickname', kind: 'lose', times: 1 });
  await nickname.click();
  await field.fill('Bea');
  await field.press('Enter');
  await expect(page.getByTestId(overlayIds.dialog)).toContainText('may have changed or not');
  await expect(nickname).toContainText('Bea');
});
