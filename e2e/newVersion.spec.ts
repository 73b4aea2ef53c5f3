/*
 * Checks how a page that is already open copes when the server has moved on and the scripts it
 * hasn't loaded yet are gone. `loseParts` intercepts the requests: scripts are withheld, and the
 * question for the current version gets an answer of the test's choosing. One group of tests shows
 * that what people have begun can be finished, because its parts were loaded beforehand. Others
 * show that the app offers to reload if there really is a new version, and merely to try again if
 * there is none or the answer can't be relied on. Tests of the first kind must wait for the parts
 * before they release a version.
 */
import type { Page, Route } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { buyIds } from '@/features/buy-sell/buy/testIds';
import { cardIds } from '@/features/cards/testIds';
import { dualIds } from '@/features/dual/testIds';
import { homeIds } from '@/features/home/testIds';
import { marketIds } from '@/features/markets/testIds';
import { sharingIds } from '@/features/sharing/testIds';
import { transferIds } from '@/features/transfers/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { DualCoinType } from '@/lib/earn/wireDual';
import { coinIds } from '@/ui/coins/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { OUTSIDE_ADDRESS } from '../sandbox/outsideAddress';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { codesOf, expectSignedIn, openSignPage, signIn, typePassword } from './account';
import { typeCodes } from './confirmations';
import { expect, test } from './fixtures';

const account = READY_ACCOUNT.email;
const BUYER = { email: 'buyer@zorvik.test', password: 'Sandbox2024' };
const openTab = (page: Page, name: string) => page.getByTestId(navigationIds.tab(name)).click();

/**
 * Takes away all parts of the app that the page hasn't loaded yet. `answer` stands for the server when the page asks
 * which version is there now. Answers a function that brings the parts back: the browser can lose a request that is on
 * its way while a route is removed.
 */
async function loseParts(
  page: Page,
  answer: (route: Route) => Promise<void>,
  part: Parameters<Route['fulfill']>[0] = { status: 404 },
): Promise<() => void> {
  // While this is true, requests for parts get `part` instead of the real file. Both the returned
  // function and a new navigation set it to false for good.
  let isOpen = true;
  // What the page has already loaded is not asked for again, so this touches just the parts that
  // are still to come.
  await page.route(
    ({ pathname }) => pathname.startsWith('/_expo/'),
    (route) => (isOpen ? route.fulfill(part) : route.continue()),
  );
  // The same address serves two purposes, which the handler tells apart: the app fetches it to
  // learn the version, and the browser navigates to it on a reload.
  await page.route(
    ({ pathname }) => pathname === '/',
    (route) => {
      // A navigation means that the user took the new version. The parts have to be back before
      // that page asks for its own scripts, or the reload would end in the same failure.
      if (!route.request().isNavigationRequest()) return answer(route);
      isOpen = false;
      return route.continue();
    },
  );
  return () => {
    isOpen = false;
  };
}

/** Releases a new version: its page names another script in place of the one that begins with `name`. */
const releaseVersion = (page: Page, name = 'index-') =>
  loseParts(page, async (route) => {
    // The real page is fetched and only its text is changed; status and headers stay. With the
    // default name, "index-abc.js" becomes "index-0abc.js", which the app must see as another
    // start script.
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replaceAll(name, `${name}0`) });
  });

test.describe('a page that was open when a new version came out', { tag: '@start' }, () => {
  // A withheld part makes the browser log this error, which is expected in every test of this
  // group.
  test.beforeEach(({ expectError }) => expectError(/Failed to load resource/));

  test('signs in with an authenticator, and sends a coin', async ({ page, sandbox }) => {
    await sandbox.command('accounts', { ...BUYER, authenticator: true, balances: { USDT: '500' } });
    // Starts to listen at once and is awaited later. It has to be called before the step that
    // loads the parts, since a response that has already arrived would be missed.
    const partsOf = (...names: RegExp[]) => Promise.all(names.map((name) => page.waitForResponse(name)));
    const parts = partsOf(/passwordProof/, /TwoStepVerify/);
    await openSignPage(page);
    // From the release on, a part that isn't there yet would fail. This wait proves that the
    // sign-in form fetched the next steps ahead of time.
    await parts;
    await releaseVersion(page);
    await typePassword(page, BUYER);
    const code = page.getByTestId(verificationIds.code('verify_otp'));
    await code.fill((await codesOf(sandbox, BUYER.email)).authenticatorCode);
    await code.press('Enter');
    await expectSignedIn(page, BUYER.email);

    // The reload below counts as a navigation, so the first release stops withholding, and the
    // parts are requested once more for the new page.
    const formParts = partsOf(/MultiVerifyCodes/, /WithdrawResult/);
    await page.reload();
    await openTab(page, 'ACCOUNT');
    await page.getByTestId(walletIds.coin('USDT')).click();
    await page.getByTestId(walletIds.coinAction('send')).click();
    await formParts;
    // This second release adds its own routes. Playwright asks the route that was added last
    // first, so these decide, and the older ones no longer matter.
    await releaseVersion(page);
    await page.getByTestId(coinIds.address).fill(OUTSIDE_ADDRESS);
    await page.getByTestId(transferIds.amount).fill('50');
    await page.getByTestId(transferIds.submit).click();
    await page.getByTestId(overlayIds.action(1)).last().click();
    await typeCodes(page, sandbox, BUYER.email);
    await expect(page.getByTestId(transferIds.followWithdrawal)).toBeInViewport();
  });

  for (const way of ['balance', 'card'])
    test(`buys from the ${way}, and shows what was bought`, async ({ page, sandbox }) => {
      const isByCard = way === 'card';
      // The buyer by card has no dollars at all, so the purchase can't be paid from the balance by
      // mistake.
      await sandbox.command('accounts', { ...BUYER, kycLevel: 2, balances: { USD: isByCard ? '0' : '500' } });
      await signIn(page, BUYER);
      // Paying by card needs one script more, because the card's data is encrypted before it is
      // sent.
      const needed = [/hmac/, /BuyCryptoResult/, ...(isByCard ? [/openpgp/] : [])];
      const parts = needed.map((part) => page.waitForResponse(part));
      // After a reload, only the parts that this page itself needs are there, and nothing else of the sign-in.
      await page.reload();
      await openTab(page, 'BUY_SELL');
      if (isByCard) {
        await sandbox.command('cards', { account: BUYER.email });
        await page.getByTestId(buyIds.payment).click();
        await page.getByTestId(buyIds.way('BALANCE-CARD-CHECKOUT')).click();
      }
      await Promise.all(parts);
      await releaseVersion(page);
      await page.getByTestId(buyIds.quick('100')).click();
      // A digit appears once the price has been quoted; submitting waits for that.
      await expect(page.getByTestId(buyIds.figure('get'))).toContainText(/\d/);
      await page.getByTestId(buyIds.submit).click();
      const confirm = page.getByTestId(overlayIds.action(1)).last();
      await confirm.click();
      if (isByCard) {
        await page.getByTestId(cardIds.cvv).fill('123');
        await confirm.click();
      }
      // The price isn't set by this test, so the pattern fixes just the size of the amount and
      // leaves the later digits open.
      await expect(page.getByTestId(buyIds.received)).toHaveText(/0\.0\d+ BTC/);
    });

  test('signs in from the form and buys', async ({ page, sandbox }) => {
    await sandbox.command('accounts', { ...BUYER, kycLevel: 2, balances: { USD: '500' } });
    await page.goto('/');
    await openTab(page, 'BUY_SELL');
    // There is no reload in this test: the guest's page itself must fetch the parts for the
    // password, for the signature and for the result before the version changes.
    const parts = [/passwordProof/, /hmac/, /BuyCryptoResult/].map((part) => page.waitForResponse(part));
    await page.getByTestId(buyIds.submit).click();
    await page.getByRole('link', { name: 'Sign in' }).click();
    await expect(page.getByTestId(verificationIds.password)).toBeVisible();
    await Promise.all(parts);
    await releaseVersion(page);
    await typePassword(page, BUYER);
    await page.getByTestId(buyIds.quick('100')).click();
    await expect(page.getByTestId(buyIds.figure('get'))).toContainText(/\d/);
    await page.getByTestId(buyIds.submit).click();
    await page.getByTestId(overlayIds.action(1)).last().click();
    await expect(page.getByTestId(buyIds.received)).toHaveText(/0\.0\d+ BTC/);
  });

  test('saves a picture', async ({ page, sandbox }) => {
    await sandbox.command('bots', { account, running: 1 });
    await signIn(page);
    await openTab(page, 'TRADE');
    await page.getByTestId(botIds.share).first().click();
    // The button is enabled before the release, so the picture is ready and saving it is all that
    // remains.
    await expect(page.getByTestId(sharingIds.save)).toBeEnabled();
    await releaseVersion(page);
    // Both start together: a download that began before anyone listened would be missed.
    await Promise.all([page.waitForEvent('download'), page.getByTestId(sharingIds.save).click()]);
  });

  test('invests, and shows what became of it', async ({ page }) => {
    await signIn(page);
    await openTab(page, 'ZORVIK');
    await page.getByTestId(homeIds.entry('Earn')).click();
    await page.getByTestId(dualIds.entry('dual')).click();
    await page.getByTestId(dualIds.group('BTC', DualCoinType.currency)).click();
    // The part must arrive while the user is still reading the details and going on, before any
    // amount is entered.
    const part = page.waitForResponse(/DualOrdersPage/);
    await page.getByTestId(dualIds.productAt(1)).first().getByRole('button', { name: 'Details' }).click();
    const goOn = page.getByTestId(overlayIds.sheet).getByText('Continue');
    await goOn.click();
    await part;
    await releaseVersion(page);
    await page.getByTestId(botIds.amount).fill('500');
    await goOn.click();
    await page.getByTestId(overlayIds.money).getByTestId(overlayIds.action(1)).click();
    await expect(page.getByTestId(dualIds.orderState)).toBeVisible();
  });

  // The page names more than one script, and a change in either of the two must count as a new
  // version.
  for (const script of ['index-', 'first-'])
    test(`offers it in place of what is gone, and opens that: another ${script} script`, async ({ page, shot }) => {
      await signIn(page);
      await releaseVersion(page, script);
      await openTab(page, 'MARKET');
      const reload = page.getByTestId(listIds.reload).last();
      await expect(reload).toBeVisible();
      await shot('new-version');
      // This is a navigation, so `loseParts` lets everything through again and the market can
      // load.
      await reload.click();
      await expect(page.getByTestId(marketIds.row('BTC/USD')).first()).toBeVisible();
      // The user is still signed in after the reload, and further tabs load as well.
      await openTab(page, 'ACCOUNT');
      await expect(page.getByTestId(walletIds.coin('USDT'))).toBeVisible();
    });

  test('offers it on the card of a bot that it knows nothing of yet', async ({ page, sandbox, shot }) => {
    await signIn(page);
    await openTab(page, 'TRADE');
    await expect(page.getByTestId(botIds.first)).toBeVisible();
    await releaseVersion(page);
    // The bot is created after the release, so the page has had no reason to load what its card
    // needs.
    const { running } = await sandbox.command('bots', { account, running: 1 });
    const card = page.getByTestId(botIds.card(running[0]));
    await expect(card.getByTestId(listIds.reload)).toBeVisible();
    await shot('new-version-bot');
    await card.getByTestId(listIds.reload).click();
    await expect(card.getByTestId(botIds.stop)).toBeVisible();
  });
});

test('whoever was asked for their place isn’t told of a new version by a lost part @start', async ({
  page,
  context,
  sandbox,
  expectError,
}) => {
  expectError(/Failed to load resource/);
  await sandbox.command('location', { country: 'US', region: 'NY', state: 'New Jersey' });
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 40.7, longitude: -74.2 });
  // The script that asks for the user's location is named "index-…", like the start script. The app must not mistake it
  // for the start script.
  await Promise.all([page.waitForResponse(/\/index-\w{32}\.js/), page.goto('/')]);
  // The server's page is passed on unchanged, so it names the same start script as before. The
  // lost part must then lead to "try again", not to the offer of a new version.
  await loseParts(page, (route) => route.continue());
  await openTab(page, 'MARKET');
  await expect(page.getByTestId(listIds.retry).last()).toBeVisible();
});

/**
 * Like a network's login page, this comes with a status of success and in place of whatever was
 * asked for. It even names a script that begins with "index-", so a different name alone must not
 * pass for a new version.
 */
const HOTEL = { contentType: 'text/html', body: '<script src="/index-hotel.js"></script>' };
/**
 * Each row holds the test's title, the answer to the question for the version, and what comes in
 * place of a part. Without the third, a part is answered with 404.
 */
const others: [string, (route: Route) => Promise<void>, part?: typeof HOTEL][] = [
  ['the page of a hotel’s network', (route) => route.fulfill(HOTEL), HOTEL],
  ['the same version', (route) => route.continue()],
  ['nothing', (route) => route.abort('connectionrefused')],
];
for (const [what, answer, part] of others)
  test(`${what} in place of a new version makes people try again @start`, async ({ page, expectError }) => {
    // If a page comes in place of a script, the browser reports an error without a text.
    expectError(/Failed to load resource|^$/);
    await page.goto('/');
    await expect(page.getByTestId(navigationIds.tab('MARKET'))).toBeVisible();
    // The start page has to be complete by now, because from here on its further scripts fail.
    const bringBack = await loseParts(page, answer, part);
    await openTab(page, 'MARKET');
    const retry = page.getByTestId(listIds.retry).last();
    await retry.click();
    // Trying again while the parts are still withheld must end at the same button, not at an offer
    // to reload.
    await expect(retry).toBeVisible();
    bringBack();
    // A request that was sent before may still fail: then people try once more.
    await expect(async () => {
      // The button is pressed only if it is there, since an earlier attempt may already have
      // brought the list.
      if (await retry.isVisible()) await retry.click();
      // The short limit replaces the configured 30 seconds, so the loop soon comes back to the
      // button if a request has failed.
      await expect(page.getByTestId(marketIds.row('BTC/USD')).first()).toBeVisible({ timeout: 3000 });
    }).toPass();
  });
