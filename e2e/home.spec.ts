/*
 * Checks the home page in a browser: what it shows signed out and signed in, its search and
 * banners, and where its entries lead. The tests inside the loop run once for each theme and put
 * the theme into the names of their pictures, while those after it run once. Sandbox commands
 * change what the server holds, and the page is then read through the small locator helpers at the
 * top. A locator is looked up anew at each use, so one that is kept in a constant follows the page
 * as it changes.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { chartIds } from '@/features/charts/testIds';
import { expertIds } from '@/features/experts/testIds';
import { homeIds } from '@/features/home/testIds';
import { marketIds, pickerIds, searchIds } from '@/features/markets/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { stakingIds } from '@/features/staking/testIds';
import { fundingIds } from '@/features/usd-funding/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { EXPERT_PATHS } from '@/lib/trade/wireExperts';
import { headerIds } from '@/ui/headers/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { selectorIds } from '@/ui/selectors/testIds';
import { signIn, signOut, typePassword } from './account';
import { BALANCES, expect, holdAnswers, test } from './fixtures';

const NEWCOMER = { email: 'new@zorvik.test', password: 'Sandbox2024' };
/**
 * The balance is shown as 1,234.56, which is the exact text that the test of the hidden total
 * searches for.
 */
const SAVER = { email: 'saver@zorvik.test', password: 'Sandbox2024', balances: { USD: '1234.56' } };

const openHome = (page: Page) => page.getByTestId(navigationIds.tab('ZORVIK')).click();
const total = (page: Page) => page.getByTestId(homeIds.total);
/**
 * The amount is an element with the role of an image, and its value stands in the accessible name.
 * Tests therefore compare the name and not the text.
 */
const figure = (page: Page) => total(page).getByRole('img').first();
const button = (page: Page, place: string) => page.getByTestId(homeIds.guideButton(place));

/** Pulls the page down until something new is seen: while the page still loads, a pull asks for nothing. */
async function pullUntil(page: Page, seen: () => Promise<void>): Promise<void> {
  // toPass runs the block again whenever it throws, so a pull that came too early is followed by
  // another. The checks handed in bring a timeout of 5000, which bounds how long one pull is
  // waited for.
  await expect(async () => {
    await pull(page);
    await seen();
  }).toPass();
}

async function pull(page: Page): Promise<void> {
  // Drags from 300 down to 620 with the button held, in 5 moves of 24 pixels and 10 of 20. Without
  // the steps, each leg would reach the page as one jump.
  await page.mouse.move(195, 300);
  await page.mouse.down();
  await page.mouse.move(195, 420, { steps: 5 });
  await page.mouse.move(195, 620, { steps: 10 });
  await page.mouse.up();
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@home' }, () => {
    // Holds for the describe block around it, so the two rounds of the loop don't affect each
    // other.
    test.use({ theme });

    test('signed out, the page invites to sign up and shows nobody’s money', async ({ page, shot }) => {
      await page.goto('/');
      await expect(page.getByTestId(homeIds.guide('login'))).toContainText('Let a bot trade for you');
      await expect(total(page)).toHaveCount(0);
      await shot(`home-signed-out-${theme}`);
      await page.getByTestId(homeIds.entry('Earn')).click();
      await expect(page.getByTestId(signInIds.signUp)).toBeInViewport();
      await page.getByTestId(headerIds.back).click();
      await button(page, 'right').click();
      await expect(page.getByTestId(signInIds.submit)).toBeInViewport();
    });

    test('a new user is led from one step to the next', async ({ page, sandbox, shot }) => {
      await sandbox.command('accounts', { ...NEWCOMER, kycLevel: 0 });
      await signIn(page, NEWCOMER);
      await openHome(page);
      await expect(page.getByTestId(homeIds.guide('kyc'))).toBeVisible();
      await shot(`home-verify-${theme}`);
      await button(page, 'center').click();
      await page.getByTestId(headerIds.back).click();
      // Waits until the page opened by the guide has closed, as a drag sent earlier could land on
      // that one.
      await expect(page.getByTestId(headerIds.back)).toHaveCount(0);
      // Changes the server alone. The open page learns of it through a pull, and its guide goes on
      // from the identity check to the deposit.
      await sandbox.command('identity', { account: NEWCOMER.email, kycLevel: 2 });
      await pullUntil(page, () => expect(page.getByTestId(homeIds.guide('deposit'))).toBeVisible({ timeout: 5000 }));
      await shot(`home-deposit-${theme}`);
      await button(page, 'right').click();
      await expect(page.getByTestId(fundingIds.way('bank'))).toBeInViewport();
      await page.keyboard.press('Escape');
      await expect(page.getByTestId(overlayIds.sheet)).toHaveCount(0);
      await sandbox.command('deposits', { account: NEWCOMER.email, balances: { USD: '50' } });
      await pullUntil(page, () => expect(figure(page)).toHaveAccessibleName('50.00', { timeout: 5000 }));
      await expect(page.getByTestId(homeIds.guide('deposit'))).toHaveCount(0);
    });

    test('who has money sees it, its history and what is going on', async ({ page, advance, shot }) => {
      await signIn(page);
      await openHome(page);
      // Checks the form and not the value: 123,456.78 would pass, 98,765.43 wouldn't.
      await expect(figure(page)).toHaveAccessibleName(/^\d{3},\d{3}\.\d\d$/);
      const first = page.getByTestId(homeIds.banner('grid-bot')).first();
      await expect(first).toBeInViewport({ ratio: 0.9 });
      await advance(2000);
      await shot(`home-${theme}`);
      // A banner that has the focus of the keyboard stays.
      await page.keyboard.press('Tab');
      // After a key press, browsers treat a focus set by script like one from the keyboard. After
      // a click with the mouse they may not.
      await first.focus();
      for (let turn = 0; turn < 2; turn++) await advance(5000);
      // The time limit is short: after three more turns the banner would be in sight again, even if it hadn't stayed.
      await expect(first).toBeInViewport({ ratio: 0.9, timeout: 10_000 });
      await first.blur();
      // No time is advanced here: once the focus is gone, the next turn has to come by itself
      // within the limit of this check.
      await expect(page.getByTestId(homeIds.banner('bitcoin-growth'))).toBeInViewport({ ratio: 0.9 });
      await expect(first).not.toBeInViewport();
      await page.getByTestId(homeIds.chart).click();
      await expect(page.getByTestId(walletIds.total)).toBeInViewport();
    });

    test('coins and people are found', async ({ page, shot }) => {
      await page.goto('/');
      await page.getByTestId(homeIds.search).click();
      // A digit before the percent sign shows that the change of the price has arrived, so the
      // picture isn't taken of a row without figures.
      await expect(page.getByTestId(searchIds.hot('BTC/USD'))).toContainText(/\d%/);
      await shot(`home-search-${theme}`);
      await page.getByTestId(headerIds.searchField).fill('gr');
      await expect(page.getByTestId(searchIds.found('GRT/USDT'))).toBeVisible();
      await shot(`home-search-found-${theme}`);
      // The field still holds "gr": the same search that found the pair has to list this person
      // too.
      await page.getByTestId(searchIds.person('90000002')).click();
      await expect(page.getByTestId(expertIds.follow)).toBeVisible();
    });
  });
}

test('what was searched is offered again, also after a new start, until it is cleared @home', async ({ page }) => {
  await page.goto('/');
  const recent = page.getByTestId(new RegExp(`^${selectorIds.recent('')}`));
  // SOL is searched twice, before and after ETH. The list expected below is SOL, ETH: a repeated
  // word moves to the front and isn't listed a second time.
  for (const coin of ['SOL', 'ETH', 'SOL']) {
    await page.getByTestId(homeIds.search).click();
    await page.getByTestId(headerIds.searchField).fill(coin.toLowerCase());
    await page.getByTestId(searchIds.found(`${coin}/USD`)).click();
    await expect(page.getByTestId(chartIds.pair)).toHaveText(`${coin}/USD`);
    await page.getByTestId(headerIds.back).click();
    await expect(page.getByTestId(chartIds.pair)).toHaveCount(0);
    await page.getByTestId(headerIds.cancelSearch).click();
  }
  await page.reload();
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  // The words were searched from the home page and are looked for in the market's search, so both
  // have to offer the same list.
  await page.getByTestId(marketIds.search).click();
  await expect(recent).toHaveText(['SOL', 'ETH']);
  await recent.last().click();
  await expect(page.getByTestId(searchIds.found('ETH/USDT'))).toBeVisible();
  // The recent words are offered while the field is empty, so the text of the last search has to
  // go before they can be cleared.
  await page.getByTestId(headerIds.searchField).fill('');
  await page.getByTestId(selectorIds.clearHistory).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(recent).toHaveCount(0);
});

test('a form takes the pair that is picked from a list, or found by the search over it @home', async ({ page }) => {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.create).click();
  await page.getByTestId(createBotIds.line('GridTradingBot')).click();
  const pair = page.getByTestId(createBotIds.pair);
  await pair.click();
  // The second click of the pair comes when the row may have been taken already. It must not
  // change the choice or leave the form.
  await page.getByTestId(pickerIds.row('SOL/USD')).dblclick();
  await expect(pair).toContainText('SOL/USD');
  await pair.click();
  await page.getByTestId(headerIds.search).click();
  await page.getByTestId(headerIds.searchField).fill('eth');
  await page.getByTestId(searchIds.found('ETH/USDT')).click();
  // This pick was made in the search that lies over the list, so a single click has to lead back
  // past both of them to the form.
  await expect(pair).toBeInViewport();
  await expect(pair).toContainText('ETH/USDT');
});

test('balance, banners and news come without moving what stands below them @home', async ({ page }) => {
  await signIn(page);
  const late = [BALANCES, '/statics/app/banner/', servicePath('kolApiHost') + EXPERT_PATHS.list];
  // The answers are held before the page is opened, so the first measurement sees it without
  // balance, banners and experts. Each call gives back the function that lets its answers go.
  const answers = await Promise.all(late.map((path) => holdAnswers(page, path)));
  await page.goto('/');
  const places = [page.getByTestId(homeIds.entry('Earn')), page.getByRole('tab', { name: 'Copy a bot' })];
  const measure = () => Promise.all(places.map((place) => place.boundingBox()));
  const before = await measure();
  for (const answer of answers) answer();
  // These three checks wait for the late parts to show. Measured any sooner, the places could
  // still be equal because nothing had come yet.
  await expect(total(page)).toBeVisible();
  await expect(page.getByRole('button', { name: 'News 1 of' }).first()).toBeVisible();
  await expect(page.getByTestId(homeIds.announcement)).toBeVisible();
  expect(await measure()).toEqual(before);
});

test("another user never sees the last one's money, nor does a hidden total show through @home", async ({
  page,
  sandbox,
  expectError,
}) => {
  await sandbox.command('accounts', SAVER);
  await sandbox.command('accounts', NEWCOMER);
  await signIn(page, SAVER);
  await openHome(page);
  await expect(figure(page)).toHaveAccessibleName('1,234.56');
  await page.getByTestId(homeIds.eye).click();
  await expect(total(page)).toHaveText('$***');

  // Runs in the page before its own scripts when it is loaded again. The observer is called after
  // a change of the document and before the next paint, so even a figure that stands for a moment
  // is noted.
  await page.addInitScript(() => {
    const figures: string[] = [];
    // Kept on the window because the later evaluate can't reach variables of this script. A reload
    // begins with an empty list.
    Reflect.set(window, 'figures', figures);
    const look = () => {
      for (const each of document.querySelectorAll('[role="img"]')) figures.push(each.getAttribute('aria-label') ?? '');
    };
    new MutationObserver(look).observe(document, { subtree: true, childList: true, attributes: true });
  });
  const wasSeen = () => page.evaluate(() => (Reflect.get(window, 'figures') as string[]).includes('1,234.56'));
  await page.reload();
  await expect(total(page)).toHaveText('$***');
  // Waits for the chart to be drawn, so that the record is asked about a page with data and not
  // about one that is still loading.
  await expect(page.getByTestId(homeIds.chart).locator('path')).not.toHaveCount(0);
  expect(await wasSeen()).toBe(false);
  await page.getByTestId(homeIds.eye).click();
  await expect(figure(page)).toHaveAccessibleName('1,234.56');
  // The counterpart of the check above: once the total is shown, the record does hold it, so the
  // earlier false didn't come from a record that notes nothing.
  expect(await wasSeen()).toBe(true);

  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  await signOut(page);
  expectError(/503/);
  // With its balances failing, the page gets no total for the second user, and a figure kept from
  // the first would stand out. The 50 times leave room for repeated reads.
  await sandbox.command('faults', { method: 'GET', path: BALANCES, kind: 'status', status: 503, times: 50 });
  await page.getByTestId(signInIds.promptSignIn).click();
  await typePassword(page, NEWCOMER);
  await openHome(page);
  // Makes sure that the home page is there, as a count of zero would also hold for a blank one.
  await expect(page.getByTestId(homeIds.entry('Deposit'))).toBeInViewport();
  await expect(total(page)).toHaveCount(0);
});

test('whoever signs in from a way to earn goes on there, and from one to deposit is back @home', async ({
  page,
  sandbox,
}) => {
  await sandbox.command('accounts', SAVER);
  await page.goto('/');
  await page.getByTestId(homeIds.entry('Earn')).click();
  await page.getByTestId(signInIds.other).click();
  await typePassword(page, SAVER);
  await expect(page.getByTestId(stakingIds.total)).toBeInViewport();
  await page.getByTestId(headerIds.back).click();
  await page.getByTestId(navigationIds.tab('ACCOUNT')).click();
  // The second half needs a user who is signed out again, or the entry for deposits wouldn't ask
  // for a password.
  await signOut(page);
  await openHome(page);
  await page.getByTestId(homeIds.entry('Deposit')).click();
  await typePassword(page, SAVER);
  await expect(total(page)).toBeInViewport();
});
