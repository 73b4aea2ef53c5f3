/*
 * Drives the chart of a market in a browser against a sandbox exchange, from picking a market on
 * the list to changing intervals, dragging, full screen and trading. Tests open a market, wait
 * until its chart is drawn, act on it, and then read the page. What a canvas shows can't be found
 * by locators, so it is judged indirectly: by counting requests for candles, by reading pixels, or
 * by wrapping the drawing calls of the page. Counts are taken once a chart is drawn, so that its
 * first load isn't mistaken for the effect of a drag.
 */
import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { chartIds } from '@/features/charts/testIds';
import { marketIds } from '@/features/markets/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { headerIds } from '@/ui/headers/testIds';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { callsOf, signIn } from './account';
import { expect, failUntilPressed, test } from './fixtures';

/**
 * Requests for candles go here. A rising number of calls shows that a drag reached past the
 * candles at hand, and one test makes this path fail.
 */
const HISTORY = `${servicePath('klineHost')}/query_unite_candle_data`;

/**
 * Starts from any page that shows the tab bar, and returns only once the chart is drawn, so
 * callers may measure or drag at once.
 */
async function openMarket(page: Page, symbol = 'BTC/USD'): Promise<void> {
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByTestId(marketIds.row(symbol)).first().click();
  await expectDrawn(page);
}

/**
 * The full screen opens over the page of the market, whose chart stays in the document. The last
 * one is therefore the chart on top.
 */
const chartOf = (page: Page) => page.getByTestId(chartIds.chart).last();

/**
 * Needs both checks: a canvas can be visible while candles are still loading, and a missing
 * loading sign alone could mean that there is no chart yet.
 */
async function expectDrawn(page: Page): Promise<void> {
  await expect(chartOf(page).locator('canvas').first()).toBeVisible();
  await expect(page.getByTestId(chartIds.loading)).toHaveCount(0);
}

for (const theme of ['light', 'dark'] as const) {
  test.describe(theme, { tag: '@chart' }, () => {
    test.use({ theme });

    test('a market shows its price, chart, order book, trades and depth', async ({ page, shot }) => {
      await page.goto('/');
      await openMarket(page);
      await expect(page.getByTestId(chartIds.price)).toHaveText(/^\d/);
      // Ten prices in a row, such as 59,990.00, with or without a space between them. A price
      // below 10,000 or from 100,000 on wouldn't match.
      await expect(page.getByTestId(chartIds.bids)).toHaveText(/^(\d\d,\d{3}\.\d\d\s?){10}$/);
      await shot(`chart-${theme}`);
      await page.getByRole('tab', { name: 'Trades' }).click();
      await expect(page.getByTestId(chartIds.trade)).toHaveCount(10);
      await page.getByRole('tab', { name: 'Depth' }).click();
      await expect(page.getByTestId(chartIds.spread)).toHaveText(/^\d\.\d\d%$/);
      await page.getByTestId(chartIds.depth).scrollIntoViewIfNeeded();
      await shot(`chart-depth-${theme}`);
      await page.getByTestId(chartIds.info).click();
      await expect(page.getByTestId(chartIds.description)).toContainText('Bitcoin');
      await shot(`chart-coin-${theme}`);
    });
  });
}

test('the page goes on with another market of the coin @chart', async ({ page, sandbox }) => {
  await page.goto('/');
  await openMarket(page);
  await page.getByTestId(chartIds.pair).click();
  await page.getByTestId(chartIds.related('BTC/USDT')).click();
  await expect(page.getByTestId(chartIds.pair)).toHaveText('BTC/USDT');
  await expectDrawn(page);
  // Moves the price of the new market alone, so a page that still followed BTC/USD would fail.
  // 12345.67 reads as 12,345.67; the last digits are left open.
  await sandbox.command('prices', { symbol: 'BTC/USDT', price: '12345.67' });
  await expect(page.getByTestId(chartIds.price)).toHaveText(/^12,3/);
});

test('intervals are chosen from all, and the four beside the chart can be others @chart', async ({ page }) => {
  await page.goto('/');
  await openMarket(page);
  const more = page.getByTestId(chartIds.more);
  await more.click();
  await page.getByTestId(chartIds.option('8h')).getByRole('button').click();
  await expect(more).toHaveText('8H');
  await expectDrawn(page);
  await more.click();
  await page.getByText('Change default intervals').click();
  // In this mode a place in the row has to be picked first: the list of intervals is closed until
  // then, and closes again after a choice.
  await expect(page.getByTestId(chartIds.option('8h'))).toHaveCount(0);
  await page.getByTestId(chartIds.changeDefault('default1')).click();
  await page.getByTestId(chartIds.option('8h')).getByRole('button').click();
  await expect(page.getByTestId(chartIds.option('8h'))).toHaveCount(0);
  // Picks the same interval for the same place a second time. It is refused with a message, and
  // Escape then closes what is still open.
  await page.getByTestId(chartIds.changeDefault('default1')).click();
  await page.getByTestId(chartIds.option('8h')).getByRole('button').click();
  await expect(page.getByTestId(overlayIds.toast).last()).toHaveText('This interval is there already');
  await page.keyboard.press('Escape');
  await page.getByTestId(headerIds.back).last().click();
  // 8h has its own place in the row now, so it is selected there, and the button for the others
  // goes back to its plain name.
  await expect(page.getByTestId(chartIds.interval('8h'))).toHaveAttribute('aria-selected', 'true');
  await expect(more).toHaveText('More');

  await page.getByTestId(chartIds.settings).click();
  await page.getByRole('button', { name: 'Line', exact: true }).click();
  await page.keyboard.press('Escape');
  await page.getByTestId(chartIds.interval('1y')).click();
  await expectDrawn(page);
  // Loads the app anew, so the interval can only be selected if the choice was stored outside the
  // memory of the page.
  await page.reload();
  await openMarket(page);
  await expect(page.getByTestId(chartIds.interval('1y'))).toHaveAttribute('aria-selected', 'true');
});

test('dragging a chart back brings older candles, also when it lies on its side @chart', async ({ page, sandbox }) => {
  await page.goto('/');
  await openMarket(page);
  await page.getByTestId(chartIds.fullScreen).click();
  await expectDrawn(page);
  const box = await chartOf(page).boundingBox();
  // On its side the chart is taller than wide as the window sees it. Without a box the height is
  // undefined, which fails too.
  expect(box?.height).toBeGreaterThan(box?.width ?? 0);
  // Counted after the full screen has drawn its own chart, or the candles it loads would pass for
  // those of the drag.
  const before = await callsOf(sandbox, HISTORY);
  // The chart is turned clockwise, so a drag down the window leads back in time.
  await expect(async () => {
    await page.mouse.move(230, 200);
    await page.mouse.down();
    await page.mouse.move(230, 800, { steps: 4 });
    await page.mouse.up();
    expect(await callsOf(sandbox, HISTORY)).toBeGreaterThan(before);
  }).toPass();
  await page.getByTestId(headerIds.back).last().click();
  await expect(page.getByTestId(chartIds.pair)).toBeVisible();
});

/** Drags as a finger does it, in a dozen steps. */
async function drag(page: Page, [x, y]: [number, number], [dx, dy]: [number, number]): Promise<void> {
  // Playwright's mouse sends no touch events, so the drag goes through the DevTools protocol,
  // which ties it to Chromium.
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', [{ x, y }]);
  for (let step = 1; step <= 12; step += 1) {
    // Each point is reckoned from the start, so no rounding adds up: from (230, 200) by (10, 600),
    // step 6 is at (235, 500) and step 12 at (240, 800).
    await touch('touchMove', [{ x: x + (dx * step) / 12, y: y + (dy * step) / 12 }]);
  }
  // The protocol wants an empty list of points when the touch ends.
  await touch('touchEnd', []);
}

/** Hands out the same touch for a whole drag, as Safari may do it. */
function keepTouch(): void {
  // The touch that began the drag, and the latest one the browser made. Both are undefined until a
  // finger comes down.
  let [kept, newest]: Touch[] = [];
  const { prototype } = Touch;
  for (const name of ['clientX', 'clientY', 'pageX', 'pageY'] as const) {
    const { get } = Object.getOwnPropertyDescriptor(prototype, name) ?? {};
    Object.defineProperty(prototype, name, {
      get(this: Touch) {
        // The kept touch answers with the place of the newest, so one object seems to move. The
        // getter was read before it was replaced, so this doesn't call itself.
        return get?.call(this === kept ? newest : this);
      },
    });
  }
  const hand = (event: TouchEvent) => {
    newest = event.changedTouches[0];
    if (event.type === 'touchstart') kept = newest;
    const touches = event.type === 'touchend' ? [] : [kept];
    // Own properties of the event hide the getters of its prototype, so handlers that run later
    // see the kept touch and nothing else.
    for (const [name, value] of Object.entries({ touches, targetTouches: touches, changedTouches: [kept] }))
      Object.defineProperty(event, name, { value });
  };
  // Listens on the window while the event is on its way down, and from an init script, so it comes
  // before the handlers of the page.
  for (const name of ['touchstart', 'touchmove', 'touchend'] as const) window.addEventListener(name, hand, true);
}

test('a finger drags a chart that lies on its side, also where one touch stands for the whole drag @chart', async ({
  page,
  sandbox,
}) => {
  for (const prepare of [() => {}, keepTouch]) {
    // Init scripts add up and run on the next load. The first round adds one that does nothing, so
    // it tests touches as the browser makes them.
    await page.addInitScript(prepare);
    await page.goto('/');
    await openMarket(page);
    await page.getByTestId(chartIds.fullScreen).click();
    await expectDrawn(page);
    const before = await callsOf(sandbox, HISTORY);
    await expect(async () => {
      await drag(page, [230, 200], [10, 600]);
      expect(await callsOf(sandbox, HISTORY)).toBeGreaterThan(before);
    }).toPass({ intervals: [50] });
  }
});

test('a finger on the chart scrolls the page up and down, and the chart to the sides @chart', async ({
  page,
  sandbox,
}) => {
  await page.goto('/');
  await openMarket(page);
  // Place of the chart in the window, which falls as the page scrolls down. A missing chart gives
  // NaN, and no comparison with that holds.
  const top = async () => (await chartOf(page).boundingBox())?.y ?? Number.NaN;
  const start = await top();
  // Drags more than once: a chart that has lost its finger to the page would no longer react.
  for (let times = 0; times < 2; times += 1) {
    await drag(page, [200, 400], [0, -150]);
    await expect.poll(top).toBeLessThan(start - 50);
    // A flick goes on for a while: how far depends on how busy the machine is, and one back may end too early.
    await expect(async () => {
      // Goes back further than the 150 pixels up, as the page stops at its top anyway. The short
      // wait leaves time for another drag if this one fell short.
      await drag(page, [200, 300], [0, 250]);
      await expect.poll(top, { timeout: 2000 }).toBe(start);
    }).toPass();
  }
  const before = await callsOf(sandbox, HISTORY);
  await expect(async () => {
    // Slants by 10 pixels over 350, as a finger would. The page must still not scroll, which the
    // last line of the test checks.
    await drag(page, [20, 350], [350, 10]);
    expect(await callsOf(sandbox, HISTORY)).toBeGreaterThan(before);
  }).toPass({ intervals: [50] });
  expect(await top()).toBe(start);
});

/**
 * Number of points that are drawn on a narrow strip between the newest candle and the prices on the right: a few lines
 * cross it.
 */
const drawnBesideNewest = (page: Page) =>
  chartOf(page).evaluate((chart) => {
    const width = chart.getBoundingClientRect().width;
    let drawn = 0;
    for (const canvas of chart.querySelectorAll('canvas')) {
      // A canvas may have more pixels than it takes up on the page: 780 over a width of 390 gives
      // 2, and the strip then lies at (390 - 58) * 2 = 664.
      const scale = canvas.width / canvas.getBoundingClientRect().width;
      // Leaves out narrow canvases, which don't reach across the candles, and those without
      // height, for which getImageData would throw.
      if (canvas.getBoundingClientRect().width < width / 2 || !canvas.height) continue;
      const column = canvas.getContext('2d')?.getImageData((width - 58) * scale, 0, 1, canvas.height).data ?? [];
      // Four bytes make a pixel, and the fourth is its opacity: anything but 0 there means that
      // something was drawn.
      for (let pixel = 3; pixel < column.length; pixel += 4) if (column[pixel]) drawn += 1;
    }
    return drawn;
  });

test('back from another page the chart still ends in its newest candle @chart', async ({ page }) => {
  await page.goto('/');
  await openMarket(page);
  await expect.poll(() => drawnBesideNewest(page)).toBeGreaterThan(0);
  const before = await drawnBesideNewest(page);
  await page.getByTestId(chartIds.fullScreen).click();
  await expectDrawn(page);
  await page.getByTestId(headerIds.back).last().click();
  // Waits until the full screen is gone. Before that, the last chart would be the one that is
  // closing.
  await expect(page.getByTestId(chartIds.chart)).toHaveCount(1);
  await expect.poll(() => drawnBesideNewest(page)).toBeGreaterThan(0);
  // A chart that had moved on would have candles in the strip: 6 points before and 40 after differ
  // by 34, and fail.
  expect(Math.abs((await drawnBesideNewest(page)) - before)).toBeLessThan(10);
});

test('a chart whose service is down says so, and is drawn once it is back @chart', async ({ page, expectError }) => {
  expectError(/50\d/);
  // Set up before the page loads, so that the first request for candles fails already. The market
  // is opened by hand because openMarket would wait for a drawn chart.
  const pressAgain = await failUntilPressed(page, HISTORY, { status: 503 });
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByTestId(marketIds.row('ETH/USD')).first().click();
  await pressAgain(page.getByTestId(chartIds.loading).getByTestId(listIds.retry));
  await expectDrawn(page);
});

test('a market becomes a favourite, shows the user’s orders, gets a bot and is traded @chart', async ({
  page,
  sandbox,
}) => {
  await signIn(page);
  await openMarket(page);
  const favourite = page.getByTestId(chartIds.favourite);
  await favourite.click();
  await expect(favourite).toHaveAttribute('aria-pressed', 'true');
  await page.getByTestId(chartIds.settings).click();
  await page.getByTestId(chartIds.showOrders).click();
  await expect.poll(() => callsOf(sandbox, '/open_orders/')).toBe(1);
  await page.keyboard.press('Escape');
  await page.getByTestId(chartIds.createBot).click();
  await expect(page.getByText('Grid Trading Bot')).toBeVisible();
  await page.getByTestId(headerIds.back).last().click();
  await page.getByTestId(chartIds.buySell).click();
  await expect(page.getByTestId(navigationIds.tab('BUY_SELL'))).toHaveAttribute('aria-selected', 'true');
});

/** Texts that the charts of a page write, and the colours in which they fill and outline the bodies of candles. */
interface Drawn {
  texts: string[];
  filled: string[];
  outlined: string[];
}

function watchCharts(): void {
  const drawn: Drawn = { texts: [], filled: [], outlined: [] };
  Object.assign(window, { drawn });
  const pen = CanvasRenderingContext2D.prototype;
  // Kept before they are replaced, as the new ones call them. They are taken off their object, so
  // each call has to pass the context on.
  const { fillText, beginPath, roundRect, fill, stroke } = pen;
  // Whether the drawn shape is the body of a candle: wicks are narrower, and the current price stands on a wide ground.
  let isBody = false;
  pen.fillText = function (text, x, y) {
    drawn.texts.push(text);
    fillText.call(this, text, x, y);
  };
  // A new path forgets the last shape; otherwise a line drawn after a body would count as one.
  pen.beginPath = function () {
    isBody = false;
    beginPath.call(this);
  };
  pen.roundRect = function (x, y, w, h, radii) {
    isBody = w > 3 && w < 20;
    roundRect.call(this, x, y, w, h, radii);
  };
  pen.fill = function () {
    // The colour is read at the moment of filling, since the chart changes it between shapes.
    if (isBody) drawn.filled.push(String(this.fillStyle));
    Reflect.apply(fill, this, []);
  };
  pen.stroke = function () {
    if (isBody) drawn.outlined.push(String(this.strokeStyle));
    Reflect.apply(stroke, this, []);
  };
}

/**
 * Gives a copy of what was written since the page loaded. Nothing is ever cleared, so it holds the
 * charts of earlier intervals too.
 */
const drawnBy = (page: Page) => page.evaluate(() => (window as never as { drawn: Drawn }).drawn);

test.describe('in New York @chart', () => {
  test.use({ timezoneId: 'America/New_York' });

  test('a daily candle has the date that it has at the exchange, and rising ones are hollow', async ({
    page,
    shot,
  }) => {
    await page.addInitScript(watchCharts);
    await page.goto('/');
    await openMarket(page);
    await page.getByTestId(chartIds.interval('1d')).click();
    await expectDrawn(page);
    const box = await chartOf(page).boundingBox();
    if (!box) throw new Error('There is no chart.');
    // Today in UTC: 2025-03-07 becomes 03/07/2025. Midnight UTC is still the evening before in New
    // York, so a date in local time would be a day behind.
    const [year, month, day] = new Date().toISOString().slice(0, 10).split('-');
    // The newest candle stands left of the prices.
    await expect(async () => {
      await page.mouse.move(box.x + box.width - 74, box.y + 120);
      expect((await drawnBy(page)).texts).toContain(`${month}/${day}/${year}`);
    }).toPass();
    const { filled, outlined } = await drawnBy(page);
    // A colour that outlines bodies but never fills one belongs to hollow candles.
    expect(outlined.filter((color) => !filled.includes(color))).not.toEqual([]);
    await shot('chart-days');
  });
});
