/*
 * Checks the list of bots and its history with bots that the sandbox makes for one account. The
 * ids from giveBots come oldest first, while the list shows the newest at the top, so at(-1) is
 * the first card and index 0 the last one to reach. A profit that ends in "%)" is the sign that a
 * card knows its price, and several tests wait for it before they go on. Rows far down are not in
 * the page yet, so they have to be scrolled to.
 */
import type { Locator, Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { assetsIds } from '@/features/assets/testIds';
import { createBotIds } from '@/features/bots/create/testIds';
import { botIds } from '@/features/bots/testIds';
import { signInIds } from '@/features/sign-in/testIds';
import { verificationIds } from '@/features/verification/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { listIds } from '@/ui/lists/testIds';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { signIn } from './account';
import { expect, holdAnswers, type TestSandbox, test, textOf } from './fixtures';
import { cardsOf } from './grids';

const LIST = `${servicePath('tradeServiceHost')}/orders/v2/`;

const openBots = (page: Page) => page.getByTestId(navigationIds.tab('TRADE')).click();

/**
 * The bots belong to the account that a plain signIn(page) brings in. body is spread last, so an
 * account named there would win.
 */
const giveBots = (sandbox: TestSandbox, body: object): Promise<{ running: string[]; closed: string[] }> =>
  sandbox.command('bots', { account: READY_ACCOUNT.email, ...body });

const cardOf = (page: Page, id = ''): Locator => page.getByTestId(botIds.card(id));
const profitOf = (card: Locator): Locator => card.getByTestId(botIds.totalProfit);

/** The amount in a profit such as "+12.3456 (+1.20%)". */
const amountOf = async (card: Locator): Promise<number> => Number((await textOf(profitOf(card))).split(' ')[0]);

/** Scrolls down until a row is in sight. Rows further away aren't there yet. */
async function scrollDownTo(page: Page, row: Locator): Promise<void> {
  // Wheel events go to whatever lies under the pointer, so it has to rest over the list first.
  await page.mouse.move(200, 500);
  // Each round scrolls up to 5,000 pixels and looks for 300 ms, then tries again, because more
  // rows may have been added below in the meantime. The short wait keeps a round that misses from
  // using up the time.
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(row).toBeInViewport({ timeout: 300 });
  }).toPass();
}

test('people who are not signed in are asked to, an empty account is invited to its first bot @grid-bot', async ({
  page,
}) => {
  await page.goto('/');
  await openBots(page);
  await expect(page.getByTestId(signInIds.prompt)).toBeVisible();
  await page.getByTestId(botIds.create).click();
  await expect(page.getByTestId(verificationIds.account)).toBeVisible();
  await signIn(page);
  await openBots(page);
  await expect(page.getByTestId(botIds.first)).toBeVisible();
  // A count of 0 would also hold on a page that is still loading, so this stands after the
  // invitation has been seen.
  await expect(page.getByTestId(botIds.filter)).toHaveCount(0);
  await page.getByTestId(botIds.data).click();
  await page.getByRole('button', { name: 'My assets' }).click();
  await expect(page.getByTestId(assetsIds.tab('all'))).toHaveAttribute('aria-selected', 'true');
});

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@grid-bot' }, () => {
    test.use({ theme });

    test('a card follows its price, and new bots join the list', async ({ page, sandbox, shot }) => {
      const symbols = ['BTC/USDT'];
      const { running } = await giveBots(sandbox, { running: 1, symbols });
      await signIn(page);
      await openBots(page);
      const card = cardOf(page, running[0]);
      // Waits for the finished form. amountOf turns "+12.3456 (+1.20%)" into 12.3456, but a
      // placeholder could give NaN, and no comparison with NaN holds.
      await expect(profitOf(card)).toHaveText(/%\)$/);
      await expect(card.getByTestId(botIds.lasting)).toContainText('Running 05d 06h');
      const before = await amountOf(card);
      await sandbox.command('prices', { symbol: 'BTC/USDT', price: '90000' });
      // The card is read again until the rise arrives. The margin of 1 asks for more than a change
      // in the last digits.
      await expect.poll(() => amountOf(card)).toBeGreaterThan(before + 1);
      await expect(card).toContainText('90,000');
      await expect(card).toContainText('Price above the range');
      await shot(`bots-${theme}`);
      // The second bot is made while the list is open, and no reload follows, so the page has to
      // notice it by itself.
      const more = await giveBots(sandbox, { running: 1, days: 1, symbols: ['ETH/USDT'] });
      await expect(profitOf(cardOf(page, more.running[0]))).toHaveText(/%\)$/);
      await expect(cardsOf(page)).toHaveCount(2);
    });
  });
}

test('of many bots those on the screen are drawn, and know their price @grid-bot', async ({ page, sandbox }) => {
  const { running } = await giveBots(sandbox, { running: 40, days: 1 });
  await signIn(page);
  await openBots(page);
  // The newest bot stands first.
  await expect(profitOf(cardOf(page, running.at(-1)))).toHaveText(/%\)$/);
  // There are 40 bots, so fewer than 20 cards means that those out of sight aren't drawn. count()
  // doesn't wait, which is why the newest card is awaited first.
  expect(await cardsOf(page).count()).toBeLessThan(20);
  const oldest = cardOf(page, running[0]);
  // Cards above it still grow while their charts come, and move it away.
  await expect(async () => {
    await scrollDownTo(page, oldest);
    await expect(profitOf(oldest)).toHaveText(/%\)$/, { timeout: 1000 });
  }).toPass();
  // The button back to the top has a place of its own: nothing of a card is under it.
  const toTop = page.getByTestId(listIds.toTop);
  // The button has to start where the list ends or lower: with a list at y 100 and a height of
  // 600, at 700 or more.
  const list = await page.getByTestId(botIds.list).boundingBox();
  const button = await toTop.boundingBox();
  expect(button?.y).toBeGreaterThanOrEqual((list?.y ?? 0) + (list?.height ?? 0));
  await toTop.click();
  await expect(cardOf(page, running.at(-1))).toBeInViewport();
  await expect(toTop).toHaveCount(0);
});

test('bots that move up because others have stopped follow their price @grid-bot', async ({ page, sandbox }) => {
  const { running } = await giveBots(sandbox, { running: 9, days: 1, symbols: ['BTC/USDT'] });
  await signIn(page);
  await openBots(page);
  await expect(profitOf(cardOf(page, running.at(-1)))).toHaveText(/%\)$/);
  // slice(5) ends the four newest, indexes 5 to 8, so index 4 rises from the fifth place to the
  // first without a reload.
  for (const bot of running.slice(5)) await sandbox.command('endBot', { bot });
  const moved = cardOf(page, running[4]);
  await expect(moved).toBeInViewport();
  const before = await amountOf(moved);
  await sandbox.command('prices', { symbol: 'BTC/USDT', price: '90000' });
  await expect.poll(() => amountOf(moved)).toBeGreaterThan(before + 1);
});

test('a long list goes on under a quick wheel in a browser that is never idle @grid-bot', async ({ page, sandbox }) => {
  // An init script runs before the page's own scripts, so the app finds the replaced function from
  // the start.
  await page.addInitScript(() => {
    const whenIdle = window.requestIdleCallback.bind(window);
    // Once isBusy is set, the caller gets a handle but its work is never run, and even a timeout
    // among the options doesn't help. Loading that relies on idle time alone would stop here.
    window.requestIdleCallback = (...work) => ('isBusy' in window ? 1 : whenIdle(...work));
  });
  await page.setViewportSize({ width: 1280, height: 844 });
  const { running } = await giveBots(sandbox, { running: 40 });
  await signIn(page);
  await openBots(page);
  await expect(profitOf(cardOf(page, running.at(-1)))).toHaveText(/%\)$/);
  // Set only now, so that signing in and the first cards work as usual and the scrolling alone
  // meets the busy browser.
  await page.evaluate(() => Object.assign(window, { isBusy: true }));
  await page.mouse.move(640, 500);
  await expect(async () => {
    // Twenty turns of 400 pixels make 8,000 in a round, with no wait for rows in between.
    for (let turn = 0; turn < 20; turn++) await page.mouse.wheel(0, 400);
    await expect(cardOf(page, running[0])).toBeInViewport({ timeout: 300 });
  }).toPass();
});

test('a press that begins as the list arrives still counts, and the list then goes on to its end @grid-bot', async ({
  page,
  sandbox,
}) => {
  const { running } = await giveBots(sandbox, { running: 12 });
  await signIn(page);
  // The hold must be in place before the list is asked for, or the answer could be there before
  // the button is pressed.
  const showList = await holdAnswers(page, LIST);
  await openBots(page);
  await page.getByTestId(botIds.create).hover();
  // The button goes down before the list arrives and up after it. A browser sends the click to an
  // element only if both happen on it, so a list that replaced or moved the button would swallow
  // the press.
  await page.mouse.down();
  showList();
  await expect(cardOf(page, running.at(-1))).toBeVisible();
  await page.mouse.up();
  await page.getByTestId(createBotIds.line('GridTradingBot')).waitFor();
  await page.goBack();
  // After going back the list must still load on, down to the oldest of the twelve bots.
  await scrollDownTo(page, cardOf(page, running[0]));
});

test('the filter shows the bots of one pair, and the chosen size of the cards stays @grid-bot', async ({
  page,
  sandbox,
}) => {
  await giveBots(sandbox, { running: 2, symbols: ['BTC/USD', 'ETH/USDT'] });
  await signIn(page);
  await openBots(page);
  await expect(cardsOf(page)).toHaveCount(2);
  const smallEntry = page.getByLabel('History', { exact: true });
  // The small entry shows only once the page is scrolled, so each round moves 30 pixels more. This
  // also gives the list a position that the filter has to reset.
  await expect(async () => {
    await page.mouse.move(200, 500);
    await page.mouse.wheel(0, 30);
    await expect(smallEntry).toBeVisible({ timeout: 300 });
  }).toPass();
  await page.getByTestId(botIds.filter).click();
  await page.getByTestId(botIds.pairs(1)).click();
  await page.getByTestId(botIds.cardMode('nanoMode')).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(cardsOf(page)).toHaveCount(1);
  // The new list begins at its top, where the large entries stand.
  await expect(smallEntry).toHaveCount(0);
  await expect(cardsOf(page)).not.toContainText('Grid profit');
  await page.reload();
  await openBots(page);
  // The reload drops the filter, so both bots are back, while the card size was kept.
  await expect(cardsOf(page)).toHaveCount(2);
  // A check against a single text accepts one element only, and there are two cards again.
  await expect(cardsOf(page).first()).not.toContainText('Grid profit');
});

test("the browser's back button closes a sheet, then a page, and stays in the app @grid-bot", async ({
  page,
  sandbox,
}) => {
  await giveBots(sandbox, { running: 1 });
  await signIn(page);
  await openBots(page);
  const sheet = page.getByTestId(botIds.coins(false));
  // The second round shows that closing the sheet by going back leaves it fit to be opened and
  // closed again.
  for (const _ of ['once', 'again']) {
    await page.getByTestId(botIds.stop).click();
    await expect(sheet).toBeVisible();
    await page.goBack();
    await expect(sheet).toHaveCount(0);
  }
  await page.getByTestId(botIds.history).click();
  await expect(page.getByTestId(botIds.historyFilter)).toBeInViewport();
  await page.goBack();
  await expect(cardsOf(page)).toBeInViewport();
});

test('closed bots stand in the history, which loads on as one scrolls @grid-bot', async ({ page, sandbox, shot }) => {
  const { closed } = await giveBots(sandbox, { closed: 45 });
  await signIn(page);
  await openBots(page);
  await page.getByTestId(botIds.history).click();
  const newest = cardOf(page, closed.at(-1));
  await expect(profitOf(newest)).toHaveText(/%\)$/);
  await expect(newest.getByTestId(botIds.ended)).toHaveText('Stopped by you');
  await shot('bots-history');
  // The oldest of 45 comes into sight only if the history keeps loading while it is scrolled.
  await scrollDownTo(page, cardOf(page, closed[0]));
});
