/*
 * Plays an account's move out of the first edition in a browser against the sandbox, up to setting
 * earlier bots and orders up again. Sandbox commands lay down accounts, bots, prices and faults;
 * then the page is driven, and its clock is pushed forward where the app waits. Some tests take an
 * early account through the move itself, with signInEarly, move and passChecks in that order.
 * Others mark an account as moved before it signs in. The web site's share of the work is read
 * inside an iframe, the app's own by test id.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { moveIds } from '@/features/account-move/testIds';
import { arbitrageIds } from '@/features/arbitrage/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { expertIds } from '@/features/experts/testIds';
import { gridIds } from '@/features/grid/testIds';
import { homeIds } from '@/features/home/testIds';
import { martingaleIds } from '@/features/martingale/testIds';
import { rebalanceIds } from '@/features/rebalance/testIds';
import { tradingIds } from '@/features/trading/testIds';
import { MOVE_PATHS } from '@/lib/account/wireAccountMove';
import { servicePath } from '@/lib/common/wireHosts';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { bearer, call } from '../sandbox/testClient';
import { callsOf, expectSignedIn, openSignPage, signIn, signOut, typePassword } from './account';
import { expect, type TestSandbox, test } from './fixtures';
import { ANN, balancesOf, cardsOf } from './grids';

const EARLY = { email: 'early@zorvik.test', password: 'Sandbox2024' };
/**
 * Signs a moved account in again without a password. A fault on this path stops the app between
 * the finished move and the new sign-in.
 */
const SIGN_IN = '/account/account/login_by_token';
const sheet = (page: Page) => page.getByTestId(overlayIds.sheet);
/**
 * The frame is looked up anew at each use, so the locator can be made before the iframe exists and
 * still works after a reload.
 */
const site = (page: Page) => page.frameLocator('iframe');

/** Signs in somebody whose account is still in the first edition: the app starts anew there. */
async function signInEarly(page: Page, sandbox: TestSandbox): Promise<string> {
  // The token is handed back so that a test can also act for this user outside the page, as
  // another device would.
  const { accessToken } = await sandbox.command('accounts', { ...EARLY, edition: 'v1', balances: { USD: '20000' } });
  await openSignPage(page);
  await typePassword(page, EARLY);
  // Sign-in ends on the home page here, not on the account tab, so signIn from the account helpers
  // would wait for the wrong thing.
  await expect(page.getByTestId(homeIds.feed('follow'))).toBeVisible();
  return accessToken;
}

/** Lets the page's time pass until the app has asked `count` times how the move goes. */
const passChecks = (page: Page, sandbox: TestSandbox, count: number) =>
  expect(async () => {
    // Each try moves the page's clock on by a second, while the 200 ms between tries are real time
    // in which requests reach the sandbox. The count runs from the start of the test, so earlier
    // checks are part of it.
    await page.clock.fastForward(1000);
    expect(await callsOf(sandbox, MOVE_PATHS.check)).toBeGreaterThanOrEqual(count);
  }).toPass({ intervals: [200] });

/** Accepts the invitation and starts the move on the web site. */
async function move(page: Page): Promise<void> {
  // Action 1 accepts the invitation; action 0 turns it down. The sheet must be open already, or
  // the press waits in vain.
  await sheet(page).getByTestId(overlayIds.action(1)).click();
  await site(page).getByRole('button', { name: 'Move my account' }).click();
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@account-move' }, () => {
    test.use({ theme });

    test('an account moves, is signed in again, and its bot and order are placed again', async ({
      page,
      sandbox,
      shot,
      expectError,
    }) => {
      expectError(/Failed to load|ERR_/);
      await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
      await signInEarly(page, sandbox);
      // The limits lie evenly around the price of 60000 set above. The form of the new bot must
      // show the same two values later.
      const params = { bottom: '50000', top: '70000', row: 21 };
      await sandbox.command('bots', { account: EARLY.email, running: 1, symbols: ['BTC/USD'], params });
      // The order has another pair than the bot, so the list of earlier orders can be filtered by
      // "ETH/USD" without finding the bot.
      await sandbox.command('orders', { account: EARLY.email, open: 1, symbols: ['ETH/USD'] });
      await expect(sheet(page)).toContainText('Move your account');
      await shot(`account-move-invitation-${theme}`);
      // The first answer is lost, then two checks fail, and the last one takes long.
      await sandbox.command('faults', { method: 'POST', path: MOVE_PATHS.apply, kind: 'lose', times: 1 });
      await sandbox.command('faults', { method: 'GET', path: MOVE_PATHS.check, kind: 'status', status: 503, times: 2 });
      await sandbox.command('faults', { method: 'GET', path: MOVE_PATHS.check, kind: 'delay', ms: 1000, times: 1 });
      await sandbox.command('accountMove', { account: EARLY.email, ms: 0 });
      await move(page);
      await expect(site(page).getByRole('status')).toContainText('We are moving your account');
      await shot(`account-move-page-${theme}`);
      // Three calls cover the two checks that fail and the third, slow one, the first whose answer
      // can tell how the move went.
      await passChecks(page, sandbox, 3);
      // The app restarts a moment after it learns of the move; the page's clock jumps over that
      // pause.
      await page.clock.fastForward(10_000);
      // The locator is evaluated at each use, so it serves again below, when the list is opened a
      // second time from the account tab.
      const list = site(page).getByRole('listitem');
      await expect(list.first()).toContainText('Grid Bot');
      await shot(`account-move-earlier-${theme}`);

      await list.first().getByRole('button').click();
      await expect(page.getByTestId(gridIds.bottom)).toHaveValue('50000');
      await expect(page.getByTestId(gridIds.top)).toHaveValue('70000');
      await expect(page.getByTestId(gridIds.invest)).not.toHaveValue('');
      await shot(`account-move-bot-${theme}`);
      await page.getByTestId(createBotIds.submit).click();
      await page.getByTestId(overlayIds.action(1)).click();
      await expect(cardsOf(page)).toHaveCount(1);

      await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
      await expectSignedIn(page, EARLY.email);
      await expect(page.getByTestId(moveIds.earlierOrders)).toBeVisible();
      await shot(`account-move-account-${theme}`);
      await page.getByTestId(moveIds.earlierOrders).click();
      await list.filter({ hasText: 'ETH/USD' }).getByRole('button').click();
      // The form is filled in after it opens. Without this wait the press on submit could meet an
      // empty price.
      await expect(page.getByTestId(tradingIds.priceField)).not.toHaveValue('');
      await shot(`account-move-order-${theme}`);
      await page.getByTestId(tradingIds.submit).click();
      await expect(page.getByTestId(tradingIds.openOrder)).toHaveCount(1);
    });
  });
}

/**
 * Signs Ann in, who had bots of these types before her account moved: their money came back as coins. Answers a
 * function that reads her balance of a coin.
 */
async function signInMoved(page: Page, sandbox: TestSandbox, types: string[], savings: string) {
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USDT: savings } });
  for (const type of types) {
    const { running } = await sandbox.command('bots', { account: ANN.email, type, running: 1, symbols: ['BTC/USDT'] });
    const address = `${servicePath('tradeServiceHost')}/orders/${type}/${running[0]}/cancel/`;
    // The bot is cancelled directly at the service with her token, because she isn't signed in on
    // the page yet. With the conversion off, what the bot held stays in its coins.
    await call(sandbox, address, { body: { convert_into_earn_coin: false }, headers: bearer(accessToken) });
  }
  // This comes after the bots have ended and before she signs in: the bots then belong to the time
  // before the move, and the app meets an account that has already moved.
  await sandbox.command('moved', { account: ANN.email, at: Date.now() });
  await signIn(page, ANN);
  return balancesOf(sandbox, accessToken);
}

/**
 * The name finds the bot in the web site's list, and the field is the test id of the amount that
 * must be filled in before the form is used.
 */
interface EarlierBot {
  name: string;
  field: string;
  balanceOf: (coin: string) => Promise<number>;
}

/** Sets up an earlier bot with what its form is filled in with. */
async function setUpAgain(
  page: Page,
  { name, field, balanceOf }: EarlierBot,
  look: () => Promise<void>,
): Promise<void> {
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  await page.getByTestId(moveIds.earlierOrders).click();
  await site(page).getByRole('listitem').filter({ hasText: name }).getByRole('button').click();
  await expect(page.getByTestId(field)).not.toHaveValue('');
  // Only once the minimum is known does the form fit the earlier amount to it.
  await expect(page.getByText(/^Minimum \d/)).toBeVisible();
  // The page may still count the money that the bot before it has taken.
  const dollars = Math.floor(await balanceOf('USDT')).toLocaleString('en-US');
  // A balance of 1234.56 becomes "1,234", and the pattern then accepts "1,234 USDT" as well as
  // "1,234.56 USDT". Cutting off the cents keeps the check independent of how many decimals the
  // page shows.
  await expect(page.getByText(new RegExp(`^${dollars}(\\.\\d+)? USDT$`)).first()).toBeVisible();
  // The callback runs between the filled form and its submission, so it can take pictures and also
  // change what is submitted.
  await look();
  await page.getByTestId(createBotIds.submit).click();
  await page.getByTestId(overlayIds.action(1)).click();
  // When a second bot is set up, the card of the first may be there too, hence the first match
  // instead of a count.
  await expect(cardsOf(page).first()).toBeVisible();
}

test('bots are set up again with what there is, and with more only by their owner @account-move', async ({
  page,
  sandbox,
  shot,
}) => {
  const balanceOf = await signInMoved(page, sandbox, ['martingale', 'smart_rebalance'], '700');
  const invest = martingaleIds.field('invest');
  await setUpAgain(page, { name: 'DCA Bot', field: invest, balanceOf }, async () => {
    // The form keeps the earlier amount though it is below the minimum, and says so. It doesn't
    // take more of her money by itself.
    await expect(page.getByText(/^The order value is too low. Minimum: /)).toBeVisible();
    await shot('set-up-again-DCA Bot');
    // The amount is remembered to show that switching to the suggested settings leaves it alone.
    // Raising it to 700, the USDT she was given at the start, takes a deliberate entry by hand.
    const earlier = await page.getByTestId(invest).inputValue();
    await page.getByText('Suggested', { exact: true }).click();
    await expect(page.getByTestId(invest)).toHaveValue(earlier);
    await page.getByText('By hand', { exact: true }).click();
    await page.getByTestId(invest).fill('700');
  });
  await setUpAgain(page, { name: 'Rebalancing Bot', field: rebalanceIds.invest, balanceOf }, () =>
    shot('set-up-again-Rebalancing Bot'),
  );
});

test('a grid whose owner had nothing beside it is set up again with the dollars that came back @account-move', async ({
  page,
  sandbox,
  shot,
}) => {
  // One dollar beside the bot is next to nothing, so the amount in the form has to come from what
  // the cancelled grid gave back.
  const balanceOf = await signInMoved(page, sandbox, ['grid_v4'], '1');
  await setUpAgain(page, { name: 'Grid Bot', field: gridIds.invest, balanceOf }, async () => {
    await expect(page.getByText(/^Your earlier bot had/)).toBeVisible();
    await shot('set-up-again-Grid Bot');
  });
});

// Each row holds the type, the name in the web site's list, the field that opens the choice, the
// option that matches the earlier bot, and a different one. The first type switches the traded
// coin from ETH to BTC, the second the invested coin from USDT to USDC.
for (const [type, name, opens, first, other] of [
  ['fsa', 'Arbitrage Bot', arbitrageIds.coin, arbitrageIds.funding('ETH'), arbitrageIds.funding('BTC')],
  [
    'cm_fsa',
    'Coin-margined Arbitrage Bot',
    arbitrageIds.investCoin,
    arbitrageIds.stableCoin('USDT'),
    arbitrageIds.stableCoin('USDC'),
  ],
] as const) {
  test(`an earlier bot of type ${type} keeps its coin and its amount until another coin is chosen @account-move`, async ({
    page,
    sandbox,
  }) => {
    await sandbox.command('accounts', { ...ANN, balances: { USDT: '5000', USDC: '5000' } });
    // The bot is created as closed, so nothing has to be cancelled before the account is marked as
    // moved.
    await sandbox.command('bots', { account: ANN.email, type, closed: 1, symbols: ['ETH/USDT'] });
    await sandbox.command('moved', { account: ANN.email, at: Date.now() });
    await signIn(page, ANN);
    await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
    await page.getByTestId(moveIds.earlierOrders).click();
    await site(page).getByRole('listitem').filter({ hasText: name }).getByRole('button').click();
    const invest = page.getByTestId(arbitrageIds.invest);
    // The balance is 5000, so 3000 can't simply be all that she owns: it is the earlier bot's
    // amount.
    await expect(invest).toHaveValue('3000');
    await expect(page.getByTestId(arbitrageIds.coin)).toContainText('ETH');
    await page.getByTestId(opens).click();
    await page.getByTestId(other).last().click();
    // This relies on test ids that end in the coin's name. BTC gives "BTC" and USDC gives "SDC",
    // which is still enough to tell it from the "SDT" of USDT.
    await expect(page.getByTestId(opens)).toContainText(other.slice(-3));
    // The earlier amount belonged to the earlier coin, so it goes when the coin changes.
    await expect(invest).toHaveValue('');
    // An amount that the user has entered stays when the coin changes.
    await invest.fill('1500');
    await page.getByTestId(arbitrageIds.gapLimit).fill('0.3');
    await page.getByTestId(opens).click();
    await page.getByTestId(first).last().click();
    await expect(page.getByTestId(opens)).toContainText(first.slice(-3));
    // Going back to the first coin must not bring the earlier 3000 back over the amount that was
    // typed in.
    await expect(invest).toHaveValue('1500');
    await expect(page.getByTestId(arbitrageIds.gapLimit)).toHaveValue('0.3');
  });
}

test('a move that fails says so, and can be tried again @account-move', async ({ page, sandbox }) => {
  await signInEarly(page, sandbox);
  await sandbox.command('accountMove', { account: EARLY.email, end: 'FAILED', ms: 0 });
  await move(page);
  await expect(page.getByTestId(overlayIds.toast)).toHaveText(
    "We couldn't finish moving your account. Please try again.",
  );
  // The web site has to be gone before the next steps, which press parts of the app itself.
  await expect(page.locator('iframe')).toHaveCount(0);
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  // This time the invitation is opened from the account tab; it leads to the same sheet that move
  // works on.
  await page.getByTestId(moveIds.invitation).click();
  await move(page);
  await expect(site(page).getByRole('status')).toContainText('We are moving your account');
});

test('an account that arrives while the app is closed is signed in again at the next start @account-move', async ({
  page,
  sandbox,
}) => {
  await signInEarly(page, sandbox);
  await sandbox.command('accountMove', { account: EARLY.email, ms: 0 });
  await move(page);
  // The reload must wait until the request has reached the sandbox. Otherwise it could cut the
  // request off, and no move would have begun.
  await expect.poll(() => callsOf(sandbox, MOVE_PATHS.apply)).toBe(1);
  await page.reload();
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Your account has moved. The app restarts in a moment.');
  await page.clock.fastForward(10_000);
  // The web site shows its list of earlier orders, which is empty because this account never had
  // any.
  await expect(site(page).getByRole('status')).toHaveText('There is nothing here.');
});

test('an account that another device has moved is signed in again, and one that stays hears nothing @account-move', async ({
  page,
  sandbox,
}) => {
  const accessToken = await signInEarly(page, sandbox);
  await expect(sheet(page)).toContainText('Move your account');
  expect(await callsOf(sandbox, MOVE_PATHS.check)).toBe(0);
  await page.route('**/application/*', (route) => route.fulfill({ json: { code: 0, data: { status: 'SUBMITTED' } } }));
  await page.reload();
  await expect.poll(() => callsOf(sandbox, MOVE_PATHS.check)).toBe(1);
  // Ten seconds later the count must still be 1: for an account that stays, the app asks once
  // after its start and doesn't go on asking.
  await page.clock.fastForward(10_000);
  await expect(page.getByTestId(homeIds.feed('follow'))).toBeVisible();
  await expect(page.getByTestId(overlayIds.toast)).toHaveCount(0);
  expect(await callsOf(sandbox, MOVE_PATHS.check)).toBe(1);

  await sandbox.command('accountMove', { account: EARLY.email, ms: 0 });
  // The call stands for the other device: it starts the move with the user's token, and the open
  // page has no part in it.
  await call(sandbox, servicePath('botTradeHost') + MOVE_PATHS.apply, { body: {}, headers: bearer(accessToken) });
  await page.reload();
  await expect.poll(() => callsOf(sandbox, MOVE_PATHS.check)).toBeGreaterThan(1);
  // The single check from the first half of the test is among these three.
  await passChecks(page, sandbox, 3);
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Your account has moved. The app restarts in a moment.');
  await page.clock.fastForward(10_000);
  await expect(site(page).getByRole('status')).toHaveText('There is nothing here.');
});

test('who closes the app while a moved account is signed in again hears that it has moved @account-move', async ({
  page,
  sandbox,
}) => {
  await signInEarly(page, sandbox);
  await sandbox.command('accountMove', { account: EARLY.email, ms: 0 });
  await move(page);
  await passChecks(page, sandbox, 1);
  // The answer is held back for 600,000 ms, ten minutes, far beyond the ten seconds that pass
  // below. The app is thus closed while the sign-in is still pending.
  await sandbox.command('faults', { method: 'POST', path: SIGN_IN, kind: 'delay', ms: 600_000, times: 1 });
  await page.clock.fastForward(10_000);
  // While that sign-in hangs, the app shows itself as signed out. After the reload it must still
  // know that the account has moved.
  await expect(page.getByTestId(homeIds.signUp)).toBeVisible();
  await page.reload();
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Your account has moved. Please sign in again.');
});

test('who has moved, but can’t be signed in again, does that by hand @account-move', async ({ page, sandbox }) => {
  await signInEarly(page, sandbox);
  await sandbox.command('accountMove', { account: EARLY.email, ms: 0 });
  await move(page);
  await passChecks(page, sandbox, 1);
  await sandbox.command('faults', { method: 'POST', path: SIGN_IN, kind: 'refuse', code: -2, times: 1 });
  await page.clock.fastForward(10_000);
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Your account has moved. Please sign in again.');
  // The app has opened its sign-in page by itself, so the password is typed without going through
  // openSignPage.
  await typePassword(page, EARLY);
  // The total on the home page shows that the account has left the first edition, where the feed
  // stood after signing in.
  await expect(page.getByTestId(homeIds.total)).toBeVisible();
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  await page.getByTestId(moveIds.earlierOrders).click();
  await expect(site(page).getByRole('status')).toHaveText('There is nothing here.');
});

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: ['@account-move', '@home'] }, () => {
    test.use({ theme });

    test('the home page of the first edition shows what experts write, and banners though one is broken', async ({
      page,
      sandbox,
      shot,
      expectError,
    }) => {
      expectError(/Failed to load/);
      // One banner's picture is missing on purpose; another banner must still come into view
      // below.
      await page.route(/banner\/grid-bot\.png/, (route) => route.fulfill({ status: 404 }));
      await signInEarly(page, sandbox);
      await sheet(page).getByTestId(overlayIds.action(0)).click();
      await page.getByTestId(homeIds.feed('find')).click();
      await expect(page.getByTestId(expertIds.follow).first()).toBeVisible();
      await expect(page.getByTestId(homeIds.banner('add-dollars'))).toBeInViewport();
      await shot(`home-first-edition-${theme}`);
      await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
      await expect(page.getByTestId(moveIds.invitation)).toBeVisible();
      await shot(`account-first-edition-${theme}`);
      // signOut begins at the profile on the account tab, which the steps above have opened.
      await signOut(page);
      await page.getByTestId(navigationIds.tab('ZORVIK')).click();
      await expect(page.getByTestId(homeIds.signUp)).toBeVisible();
      await shot(`home-first-edition-signed-out-${theme}`);
    });

    test('whoever has moved finds the time before, and is invited to a campaign', async ({ page, sandbox, shot }) => {
      const account = READY_ACCOUNT.email;
      // The campaign began long ago, at millisecond 1, and ends 86,400,000 ms from now, which is
      // one day, so it is running whenever the test does.
      const campaign = { open: true, startTime: 1, endTime: Date.now() + 86_400_000 };
      await page.route(/\/global_config\.json/, async (route) => {
        // The real configuration is fetched and one entry replaced, so the rest of the app keeps
        // its usual settings. The route is set before signIn opens the page, or the first request
        // could slip past it.
        const file = await (await route.fetch()).json();
        await route.fulfill({ json: { ...file, tradingDiredCampaign: campaign } });
      });
      await sandbox.command('orders', { account, closed: 1, symbols: ['BTC/USD'] });
      await sandbox.command('moved', { account, at: Date.now() });
      await signIn(page);
      await page.getByTestId(navigationIds.tab('ZORVIK')).click();
      await expect(sheet(page)).toContainText('Trading campaign');
      await shot(`campaign-${theme}`);
      // The sheet has to be closed first, as it would lie over the tabs that are pressed next.
      await sheet(page).getByTestId(overlayIds.action(0)).click();

      await page.getByTestId(navigationIds.tab('TRADE')).click();
      await page.getByTestId(botIds.history).click();
      await page.getByRole('tab', { name: 'Manual' }).click();
      await expect(page.getByTestId(botIds.earlierHistory)).toBeVisible();
      // The order was closed before the move, so the app's own history stays empty and the way to
      // it leads through the earlier history.
      await expect(page.getByTestId(listIds.empty).last()).toBeVisible();
      await shot(`history-moved-${theme}`);
      await page.getByTestId(botIds.earlierHistory).click();
      // Given an array, the check looks for an item with this text among all items, so further
      // entries in the list wouldn't fail it.
      await expect(site(page).getByRole('listitem')).toContainText(['BTC/USD']);
    });
  });
}
