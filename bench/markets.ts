import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { marketIds } from '@/features/markets/testIds';
import { fingerOn } from './finger';
import { median } from './median';
import { takeOverMarket } from './movingMarket';
import { APP, withStage } from './page';
import { processorTimer } from './processorTime';

const PAIRS = 1000;
const MOVING = 300;
/** Number of moving pairs whose rows are on the screen. The other moving pairs are all over the list. */
const MOVING_ROWS = 4;
const FRAMES = 41;
const SCROLL_MS = 4000;
/** Distance in points that the list must have scrolled at least, or its frames say nothing. */
const LEAST_WAY = 5000;
const LIST = marketIds.list('USDT');

/** The pairs that move: `MOVING_ROWS` of them have their rows on the screen. */
const movedPairs = (page: Page): Promise<string[]> =>
  page.evaluate(
    ([listId, rowId, moving, movingRows]) => {
      const list = document.querySelector(`[data-testid="${listId}"]`);
      const room = list?.getBoundingClientRect() ?? new DOMRect();
      const rows = [...(list?.querySelectorAll<HTMLElement>(`[data-testid^="${rowId}"]`) ?? [])];
      const shown = rows
        .filter((row) => {
          const { top, bottom } = row.getBoundingClientRect();
          return top < room.bottom && bottom > room.top;
        })
        .map((row) => (row.dataset.testid ?? '').slice(rowId.length));
      const hidden = window.market.pairs().filter((symbol) => !shown.includes(symbol));
      return [...shown.slice(0, movingRows), ...hidden.slice(0, moving - movingRows)];
    },
    [LIST, marketIds.row(''), MOVING, MOVING_ROWS] as const,
  );

const prepare = async (page: Page, frames: number) =>
  page.evaluate(([count, moved]) => window.market.prepare(count, moved), [frames, await movedPairs(page)] as const);

async function openList(page: Page): Promise<void> {
  await takeOverMarket(page);
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByRole('tab', { name: 'USDT', exact: true }).click();
  await page.getByTestId(LIST).getByTestId(marketIds.price).filter({ hasText: /\d/ }).first().waitFor();
  // Time for the first frames of the exchange, and for work that the start has left over.
  await page.waitForTimeout(2000);
}

async function tickFigures(page: Page) {
  const scriptMsOf = await processorTimer(page);
  const takeDraws = () =>
    page.evaluate(() => {
      const { length } = performance.getEntriesByName('market-row-drawn');
      performance.clearMarks('market-row-drawn');
      return length;
    });
  await prepare(page, FRAMES);
  await takeDraws();
  const times: number[] = [];
  const draws: number[] = [];
  for (let n = 0; n < FRAMES; n += 1) {
    times.push(await scriptMsOf(() => page.evaluate(() => window.market.tick())));
    draws.push(await takeDraws());
  }
  return { marketListTickMs: median(times), marketRowsDrawn: Math.max(...draws) };
}

/** Frames a second while a finger pulls the list on and on, and prices tick four times a second. */
async function scrollFps(page: Page): Promise<number> {
  await prepare(page, SCROLL_MS / 250);
  await page.evaluate(() => void setInterval(window.market.tick, 250));
  const watching = page.evaluate(
    async ([duration, listId]) => {
      const list = document.querySelector(`[data-testid="${listId}"]`);
      const gaps: number[] = [];
      let way = 0;
      let place = 0;
      const end = performance.now() + duration;
      for (let last = performance.now(); last < end; ) {
        await new Promise(requestAnimationFrame);
        const now = performance.now();
        gaps.push(now - last);
        last = now;
        const { scrollTop = 0 } = list ?? {};
        way += Math.abs(scrollTop - place);
        place = scrollTop;
      }
      return { gaps, way };
    },
    [SCROLL_MS, LIST] as const,
  );
  const finger = await fingerOn(page);
  let isWatched = true;
  const stop = () => {
    isWatched = false;
  };
  watching.then(stop, stop);
  while (isWatched) await finger.pullUp();
  const { gaps, way } = await watching;
  if (way < LEAST_WAY) throw new Error(`The list of markets has moved by ${way} points only`);
  return 1000 / median(gaps);
}

export const marketFigures = (): Promise<Record<string, number>> =>
  withStage(
    APP,
    ({ withPage }) =>
      withPage(async (page) => {
        await openList(page);
        return {
          // Milliseconds of script for a frame of 1,000 pairs of which 300 have moved, with their list on the screen:
          // from reading the text to the last row, the median of 41 frames.
          // Rows drawn for such a frame, the most of all frames: four of the rows on the screen have a new price.
          ...(await tickFigures(page)),
          // Frames a second, in the median, while the list is scrolled and prices tick.
          marketScrollFps: await scrollFps(page),
        };
      }),
    { pairs: PAIRS },
  );
