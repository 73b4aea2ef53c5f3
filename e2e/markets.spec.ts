/*
 * Checks the tab of markets in a browser: its lists and their order, favourites, live prices,
 * marks for new listings, the ranking, and the use of focus and keyboard. Pages of the tab are in
 * the document side by side, so the helpers look for rows within a named list and not on the whole
 * page. Tests open the tab, change prices, connections or answers through the sandbox or the
 * browser, and wait for the screen to follow. Reloads and a second browser page tell what is
 * stored from what is only held in memory.
 */
import type { Locator, Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { chartIds, combinedIds } from '@/features/charts/testIds';
import { marketIds } from '@/features/markets/testIds';
import { FAVORITES_PATH } from '@/lib/account/wirePaths';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { listIds } from '@/ui/lists/testIds';

import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, failUntilPressed, hold, test } from './fixtures';

/**
 * Names the list in its test id, while the tab above it is found by its label, Favorites.
 */
const FAVOURITES = 'PICKS';

const openMarkets = (page: Page) => page.getByTestId(navigationIds.tab('MARKET')).click();
const openList = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).click();

/**
 * An id made with an empty symbol is the part that all rows have in common. Anchored at the start,
 * it matches rows of whatever symbol.
 */
const rowsOf = (page: Page, list: string): Locator =>
  page.getByTestId(marketIds.list(list)).getByTestId(new RegExp(`^${marketIds.row('')}`));
/**
 * The same market can have a row in several lists, such as among the favourites, so the list is
 * always part of the search.
 */
const rowOf = (page: Page, symbol: string, list = 'USD'): Locator =>
  page.getByTestId(marketIds.list(list)).getByTestId(marketIds.row(symbol));
const priceOf = (row: Locator): Locator => row.getByTestId(marketIds.price);

/**
 * Looks up the first row again until its id fits, which gives a list time to be sorted anew.
 */
const expectFirst = (page: Page, list: string, symbol: string) =>
  expect(rowsOf(page, list).first()).toHaveAttribute('data-testid', marketIds.row(symbol));

/** Holds a row until its menu opens, and presses the star. */
async function star(page: Page, symbol: string, list?: string): Promise<void> {
  const favourite = page.getByTestId(marketIds.favourite);
  // The star belongs to the menu and not to the row, so it's looked for on the whole page and
  // serves as the sign that the row was held long enough.
  await hold(page, rowOf(page, symbol, list), favourite);
  await favourite.click();
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@markets' }, () => {
    test.use({ theme });

    test('every page of the tab shows its markets', async ({ page, shot }) => {
      await page.goto('/');
      await openMarkets(page);
      // A leading digit shows that a price has arrived, so the screenshot doesn't catch a list
      // without figures.
      await expect(priceOf(rowsOf(page, 'USD').first())).toHaveText(/^\d/);
      await shot(`markets-USD-${theme}`);
      await openList(page, 'USDT');
      await expect(priceOf(rowsOf(page, 'USDT').first())).toHaveText(/^\d/);
      await shot(`markets-USDT-${theme}`);
      await openList(page, 'Favorites');
      // Nobody has signed in and nothing is stored yet, so the page offers suggestions in place of
      // favourites.
      await expect(page.getByTestId(marketIds.suggestion('BTC/USD'))).toBeVisible();
      await shot(`markets-favourites-${theme}`);
      await page.getByTestId(marketIds.tab('new_listing')).click();
      await expect(rowsOf(page, 'NEW_LISTING')).toHaveCount(3);
      await shot(`markets-new-${theme}`);
      await page.getByTestId(marketIds.tab('rank')).click();
      await expect(page.getByTestId(marketIds.coin('BTC'))).toContainText('001');
      await expect(page.getByTestId(marketIds.capTotal)).toHaveText(/^\d.*T$/);
      await shot(`markets-rank-${theme}`);
      await openList(page, 'Top losers');
      // The worst market has to show a loss, with a minus sign and two decimals.
      await expect(rowsOf(page, 'losers').first()).toContainText(/-\d+\.\d\d%/);
      await shot(`markets-losers-${theme}`);
      await page.getByTestId(marketIds.tab('tools')).click();
      await expect(page.getByTestId(combinedIds.create)).toBeInViewport();
      // The search is for markets and isn't there on the page of tools.
      await expect(page.getByTestId(marketIds.search)).toHaveCount(0);
    });
  });
}

test('a page stays in its place when the browser scrolls to something in the next one', { tag: '@markets' }, async ({
  page,
}) => {
  // A row without a box gives NaN, which isn't equal to 0, so polling goes on until the row is
  // really laid out.
  const leftOf = async (row: Locator) => (await row.boundingBox())?.x ?? Number.NaN;
  await page.goto('/');
  await openMarkets(page);
  await openList(page, 'USDT');
  const inNext = rowOf(page, 'BTC/USDT', 'USDT');
  // The row of the neighbouring page must exist before it can be scrolled to.
  await inNext.waitFor();
  await openList(page, 'USD');
  // Waits until the page has stopped sliding and stands at the left edge. Without this, a shift
  // seen later might come from the change of tabs.
  await expect.poll(() => leftOf(rowOf(page, 'BTC/USD'))).toBe(0);
  // This call scrolls all scrollable ancestors, also the sideways one that holds the pages, and so
  // would pull the USDT page into view.
  await inNext.evaluate((row) => row.scrollIntoView());
  await expect.poll(() => leftOf(rowOf(page, 'BTC/USD'))).toBe(0);
});

test('lists are sorted by their columns, and still are after a new start @markets', async ({ page }) => {
  await page.goto('/');
  await openMarkets(page);
  // Each step builds on the one before. A first press on the price puts the dearest market on top,
  // a second the cheapest; the pair starts with A and then turns round. Changing the order of the
  // entries changes what is expected.
  for (const [column, first] of [
    ['price', 'BTC/USD'],
    ['price', 'SHIB/USD'],
    ['pair', 'AAVE/USD'],
    ['pair', 'XRP/USD'],
  ] as const) {
    await page.getByTestId(marketIds.sort(column)).click();
    await expectFirst(page, 'USD', first);
  }
  // The last press left the pairs descending, so XRP/USD on top shows that column and direction
  // were both stored.
  await page.reload();
  await openMarkets(page);
  await expectFirst(page, 'USD', 'XRP/USD');
});

test('without an account favourites stay on the device @markets', async ({ page }) => {
  await page.goto('/');
  await openMarkets(page);
  await star(page, 'SOL/USD');
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Added to favorites');
  await page.reload();
  await openMarkets(page);
  await openList(page, 'Favorites');
  await expect(rowsOf(page, FAVOURITES)).toHaveCount(1);
  // The row is now held in the list of favourites, where the same star takes it out again.
  await star(page, 'SOL/USD', FAVOURITES);
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Removed from favorites');
  // With the last favourite gone the list is empty, and the suggestions come back.
  await expect(page.getByTestId(marketIds.addSuggestions)).toBeVisible();
});

test('rows and columns can be used by the keyboard, and say how they are sorted @markets', async ({ page }) => {
  await page.goto('/');
  await openMarkets(page);
  const row = rowOf(page, 'SOL/USD');
  await row.focus();
  // Shift+F10 is the usual key for a context menu and stands in for holding the row.
  await page.keyboard.press('Shift+F10');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Add SOL/USD to favorites' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('Added to favorites');
  // The menu is gone after the choice. The focus must return to the row, or a user of the keyboard
  // would have to start again from the top.
  await expect(row).toBeFocused();
  await page.getByTestId(marketIds.sort('price')).focus();
  await page.keyboard.press('Enter');
  // The direction is part of the button's name, which is what a screen reader says.
  await expect(page.getByRole('button', { name: 'Price, sorted descending' })).toBeFocused();
  // Means the fourth row by its place, not by its market, and is looked up again after the way
  // back.
  const last = rowsOf(page, 'USD').nth(3);
  await last.focus();
  await page.keyboard.press('Enter');
  await expect(last).toBeHidden();
  await page.getByTestId(headerIds.back).press('Enter');
  await expect(last).toBeFocused();
});

test('favourites are kept with the account, and are the first list of who has some @markets', async ({
  page,
  browser,
  baseURL,
}) => {
  // Gives the test three times the usual time, as it signs in twice.
  test.slow();
  await signIn(page);
  await openMarkets(page);
  await openList(page, 'Favorites');
  const declined = page.getByTestId(marketIds.suggestion('BTC/USD'));
  // Suggestions are checked from the start, so a click declines this one.
  await declined.click();
  await expect(declined).not.toBeChecked();
  await page.getByTestId(marketIds.addSuggestions).click();
  // Seven suggestions stayed checked and were added, without the declined one.
  await expect(rowsOf(page, FAVOURITES)).toHaveCount(7);
  await expect(rowOf(page, 'BTC/USD', FAVOURITES)).toHaveCount(0);

  // A page made by the browser has a context of its own with empty storage, so its favourites can
  // only come from the account.
  const otherPhone = await browser.newPage({ baseURL });
  await signIn(otherPhone);
  await openMarkets(otherPhone);
  // The list isn't opened by hand here, since it comes first for someone who has favourites.
  await expect(rowsOf(otherPhone, FAVOURITES)).toHaveCount(7);
  await otherPhone.close();
});

test('favourites that could not be read at the sign-in are read with the markets @markets', async ({
  page,
  sandbox,
  expectError,
}) => {
  expectError(/status of 500/);
  const path = servicePath('collectSymbolHost') + FAVORITES_PATH;
  // Only reading fails, and only twice. Saving a favourite later uses another method and isn't
  // affected.
  await sandbox.command('faults', { method: 'GET', path, kind: 'status', status: 500, times: 2 });
  await signIn(page);
  // Both faults must be used up at the sign-in. If the tab were opened sooner, its own reading
  // could still meet one of them.
  await expect.poll(() => callsOf(sandbox, `${FAVORITES_PATH}/list`)).toBe(2);
  await openMarkets(page);
  await star(page, 'SOL/USD');
  await openList(page, 'Favorites');
  await expect(rowsOf(page, FAVOURITES)).toHaveCount(1);
});

test('a row shows each new price of its market, also after the connection was cut @markets', async ({
  page,
  sandbox,
}) => {
  await page.goto('/');
  await openMarkets(page);
  const price = priceOf(rowOf(page, 'BTC/USD'));
  // A known price has to be shown before the texts are collected, so that gaps from loading don't
  // count.
  await sandbox.command('prices', { symbol: 'BTC/USD', price: '50000' });
  await expect(price).toHaveText('50,000.00');
  // Gives a handle to a set that lives on in the page. It gathers the texts of all price cells
  // after each change and so catches a gap too short for a normal check. The id is passed in
  // because this function runs in the browser and can't see the variables of the test.
  const texts = await page.evaluateHandle((id) => {
    const seen = new Set<string>();
    const look = () => {
      for (const each of document.querySelectorAll(`[data-testid="${id}"]`)) seen.add(each.textContent ?? '');
    };
    // characterData is needed for texts that are replaced in place, where no element is added or
    // removed.
    new MutationObserver(look).observe(document.body, { subtree: true, childList: true, characterData: true });
    return seen;
  }, marketIds.price);
  await sandbox.command('sockets', { kind: 'cut' });
  // This price comes after the cut, so it only gets to the row if the page connects again by
  // itself.
  await sandbox.command('prices', { symbol: 'BTC/USD', price: '51234.5' });
  await expect(price).toHaveText('51,234.50');
  // Known figures stay on the screen meanwhile.
  expect(await texts.evaluate((seen) => [...seen].filter((text) => !/^[\d,.]+$/.test(text)))).toEqual([]);
});

test('without a connection every tab says of when the prices are, and pictures come back with it @markets', async ({
  page,
  sandbox,
  expectError,
  shot,
}) => {
  expectError(/ERR_|WebSocket/);
  // The route reads this variable at each request, so changing it later is enough to let the
  // pictures through.
  let isCut = true;
  await page.route(/\/res\/coin\//, (route) => (isCut ? route.abort() : route.continue()));
  await page.goto('/');
  await openMarkets(page);
  await expect(priceOf(rowOf(page, 'BTC/USD'))).toHaveText(/\d/);
  const picture = rowOf(page, 'BTC/USD').locator('img');
  // A picture that failed to load is taken out of the row, so its element is missing altogether.
  await expect(picture).toHaveCount(0);
  const line = page.getByTestId(navigationIds.pricesStopped);
  await expect(line).toHaveCount(0);

  // Unlike a cut, this keeps the connection away until it's opened again, which gives the notice
  // time to appear.
  await sandbox.command('sockets', { kind: 'close' });
  await expect(line).toHaveText(/^No connection\. Prices are from \d\d:\d\d:\d\d$/);
  await shot('prices-stopped');
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await expect(line).toBeVisible();
  await page.getByTestId(navigationIds.tab('MARKET')).click();

  // Has to change before the connection returns, because that is when the pictures are asked for
  // again.
  isCut = false;
  await sandbox.command('sockets', { kind: 'open' });
  await expect(line).toHaveCount(0);
  await expect(picture).toHaveCount(1);
});

test('new listings have a mark until they have been looked at @markets', async ({ page }) => {
  await page.goto('/');
  const dot = page.getByTestId(navigationIds.tabDot);
  const badge = page.getByTestId(marketIds.newBadge);
  // The dot is on the tab itself, so it's there before the markets have been opened.
  await expect(dot).toHaveCount(1);
  await openMarkets(page);
  await expect(badge).toBeVisible();
  await page.getByTestId(marketIds.tab('new_listing')).click();
  // Opening the page of new listings is enough to remove the badge. The dot on the tab is checked
  // from another tab.
  await expect(badge).toHaveCount(0);
  await page.getByTestId(marketIds.tab('spot')).click();
  await page.getByTestId(navigationIds.tab('ZORVIK')).click();
  await expect(dot).toHaveCount(0);
  await page.reload();
  await openMarkets(page);
  // Waits for loaded markets first. On a page that is still empty the badge would be missing
  // anyway.
  await expect(priceOf(rowsOf(page, 'USD').first())).toHaveText(/^\d/);
  await expect(badge).toHaveCount(0);
});

test('markets and coins lead to their pages, and a coin from elsewhere says so @markets', async ({ page, advance }) => {
  await page.goto('/');
  await openMarkets(page);
  await rowOf(page, 'BTC/USD').click();
  await expect(page.getByTestId(chartIds.pair)).toHaveText('BTC/USD');
  await page.getByTestId(headerIds.back).click();
  // A user who leaves a page while the one before still slides away has to press twice.
  await expect(page.getByTestId(chartIds.pair)).toHaveCount(0);
  await page.getByTestId(marketIds.search).click();
  // Lets a moment pass. A press on the same place that comes sooner counts as the second one of a double tap.
  await advance(300);
  await page.getByTestId(headerIds.cancelSearch).click();
  await page.getByTestId(marketIds.tab('rank')).click();
  await page.getByTestId(marketIds.coin('BTC')).click();
  await page.getByTestId(headerIds.back).click();
  // A coin can be in the ranking without a market here. It then gets a message in place of a page.
  await page.getByTestId(marketIds.coin('TRX')).click();
  await expect(page.getByTestId(overlayIds.toast)).toHaveText('This coin isn’t traded here');
});

/** Whether the element with the focus is in sight, and not on a page below. */
const isFocusInSight = (page: Page): Promise<boolean> =>
  page.evaluate(() => {
    const { activeElement: focused } = document;
    // No element, or the body, means that nothing has the focus, as when Tab has left the page.
    // That hides nothing from the user.
    if (!focused || focused === document.body) return true;
    // Asks what lies on top at the middle of the element: at x 20 and y 40 with a size of 100 by
    // 20, that is the point 70, 50. A page above gives a foreign element, and a point outside the
    // window gives null; both count as out of sight.
    const { x, y, width, height } = focused.getBoundingClientRect();
    return focused.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  });

test('the keyboard stays on the open page, and a list keeps its place meanwhile @markets', async ({ page }) => {
  const expectFocusInSight = async () => {
    // Eight stops are enough to leave the first controls, and each is checked, so a single step
    // onto a covered page fails.
    for (let stop = 0; stop < 8; stop++) {
      await page.keyboard.press('Tab');
      expect(await isFocusInSight(page)).toBe(true);
    }
  };
  await page.goto('/');
  await openMarkets(page);
  // Far enough down the list that it has to be scrolled to.
  const row = rowsOf(page, 'USD').nth(12);
  await expect(priceOf(row)).toHaveText(/^\d/);
  await row.scrollIntoViewIfNeeded();
  const scrolled = () =>
    row.evaluate((element) => {
      let list: Element | null = element;
      // Climbs from the row to the nearest ancestor that is scrolled. If none is, the result is
      // undefined and the check for more than 0 fails.
      while (list && list.scrollTop === 0) list = list.parentElement;
      return list?.scrollTop;
    });
  const before = await scrolled();
  expect(before).toBeGreaterThan(0);
  await row.click();
  await expect(page.getByTestId(chartIds.pair)).toBeVisible();
  await expect(row).toBeHidden();
  await expectFocusInSight();
  await page.getByTestId(headerIds.back).click();
  await expect(page.getByTestId(chartIds.pair)).toHaveCount(0);
  // Compares with the exact position from before, once the chart is gone.
  expect(await scrolled()).toBe(before);

  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await expect(row).toBeHidden();
  await expectFocusInSight();
});

test('when the service of markets is down the tab says so, and a tap asks again @markets', async ({
  page,
  expectError,
}) => {
  expectError(/status of 502/);
  const path = `${servicePath('publicApiHost')}/spot_markets_us/`;
  // Set up before the page is opened, so that the first request for the markets already fails. The
  // returned function presses the element and lets the next answer through.
  const pressAgain = await failUntilPressed(page, path, { status: 502 });
  await page.goto('/');
  await openMarkets(page);
  // Other tabs need the markets, too, and may say the same behind this one.
  const retry = page.getByTestId(listIds.retry).filter({ visible: true });
  await expect(retry).toHaveText("That didn't load. Tap to try again.");
  await pressAgain(retry);
  await expect(priceOf(rowsOf(page, 'USD').first())).toHaveText(/^\d/);
});

test.describe('on a small phone @markets', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test('the figures of the ranking follow prices and keep apart, whatever the currency', async ({ page, sandbox }) => {
    // Runs before the page's own scripts, so the app finds the currency at its first start. Rupiah
    // make the figures very long, which is the hard case on a narrow screen.
    await page.addInitScript(() => localStorage.setItem('key_exchange_rate', 'IDR'));
    await page.goto('/');
    await openMarkets(page);
    await page.getByTestId(marketIds.tab('rank')).click();
    const row = page.getByTestId(marketIds.coin('BTC'));
    // 100,000 becomes some 1.66 billion rupiah, at about 16,600 for one. The ranking thus follows
    // the price in USDT.
    await sandbox.command('prices', { symbol: 'BTC/USDT', price: '100000' });
    await expect(row).toContainText(/1,66\d,\d{3},\d{3}/);
    // Measures the texts and not their elements, since an element can be wider than what is
    // written in it. The edges are copied into plain objects to be handed over from the browser.
    const boxes = await row.evaluate((element) => {
      const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
      const found: DOMRect[] = [];
      for (let text = texts.nextNode(); text; text = texts.nextNode()) {
        const range = document.createRange();
        range.selectNodeContents(text);
        found.push(range.getBoundingClientRect());
      }
      return found.map(({ left, right, top, bottom }) => ({ left, right, top, bottom }));
    });
    // Compares each pair once, by taking only the boxes after the current one. Two texts meet if
    // they overlap both ways, with 2 pixels of leeway in height: 0 to 20 and 18 to 38 are still
    // apart, 0 to 20 and 17 to 37 are not.
    const meet = boxes.flatMap((one, index) =>
      boxes
        .slice(index + 1)
        .filter((other) => one.left < other.right && other.left < one.right)
        .filter((other) => one.top + 2 < other.bottom && other.top + 2 < one.bottom),
    );
    // A row with few or no texts would have no overlaps either, so a minimum is asked for first.
    expect(boxes.length).toBeGreaterThanOrEqual(6);
    expect(meet).toEqual([]);
  });
});
