import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { marketIds } from '@/features/markets/testIds';
import { SubscribeEventType, type WireTicker } from '@/lib/quotation/wire';
import { APP, withStage } from './page';

const PAIRS = 1000;
const MOVING = 300;
/** So many of those that move are on the screen; the others are all over the list. */
const MOVING_ROWS = 4;
const FRAMES = 41;
const FLING_MS = 4000;
const LIST = marketIds.list('USDT');

interface Market {
  /** Prepares frames of all pairs, in each of which some have moved. From then on the exchange itself is not heard. */
  prepare(frames: number, moving: number, movingRows: number): void;
  /** Gives the next frame to the app as if the exchange had sent it. */
  tick(): void;
}

declare global {
  interface Window {
    market: Market;
  }
}

/** Runs in the page, between the app and its market data. */
function takeOverMarket([channel, listId, rowId]: readonly [string, string, string]): void {
  const tickers = new Map<string, WireTicker>();
  const frames: string[] = [];
  let socket: WebSocket | undefined;
  let isSilent = false;

  window.WebSocket = new Proxy(WebSocket, {
    construct(Real, [url]: [string]) {
      const opened = new Real(url);
      if (!url.endsWith('/stream/v2')) return opened;
      socket = opened;
      opened.addEventListener('message', (event) => {
        if (!event.isTrusted) return;
        if (isSilent) event.stopImmediatePropagation();
        const frame = JSON.parse(event.data);
        if (frame.channel !== channel) return;
        for (const ticker of frame.data) tickers.set(`${ticker.b}/${ticker.q}`, ticker);
      });
      return opened;
    },
  });

  window.market = {
    prepare(count, moving, movingRows) {
      isSilent = true;
      const list = document.querySelector(`[data-testid="${listId}"]`);
      const room = list?.getBoundingClientRect() ?? new DOMRect();
      const rows = [...(list?.querySelectorAll<HTMLElement>(`[data-testid^="${rowId}"]`) ?? [])];
      const shown = rows
        .filter((row) => {
          const { top, bottom } = row.getBoundingClientRect();
          return top < room.bottom && bottom > room.top;
        })
        .map((row) => (row.dataset.testid ?? '').slice(rowId.length));
      const hidden = [...tickers.keys()].filter((symbol) => !shown.includes(symbol));
      const moved = [...shown.slice(0, movingRows), ...hidden.slice(0, moving - movingRows)];
      for (let n = 0; n < count; n += 1) {
        const direction = n % 2 ? -1 : 1;
        for (const symbol of moved) {
          const ticker = tickers.get(symbol);
          if (!ticker) continue;
          const decimals = ticker.p.split('.')[1]?.length ?? 0;
          const p = (Number(ticker.p) + direction * 10 ** -decimals).toFixed(decimals);
          const c = (Number(ticker.c) + direction * 0.001).toFixed(6);
          tickers.set(symbol, { ...ticker, p, u: p, c });
        }
        frames.push(JSON.stringify({ channel, data: [...tickers.values()] }));
      }
    },
    tick() {
      socket?.dispatchEvent(new MessageEvent('message', { data: frames.shift() }));
    },
  };
}

async function openList(page: Page): Promise<void> {
  await page.addInitScript(takeOverMarket, [SubscribeEventType.ticker, LIST, marketIds.row('')] as const);
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByRole('tab', { name: 'USDT', exact: true }).click();
  await page.getByTestId(LIST).getByTestId(marketIds.price).filter({ hasText: /\d/ }).first().waitFor();
  // The first frames of the exchange, and whatever the start still has to do.
  await page.waitForTimeout(2000);
}

const median = (numbers: number[]): number => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? NaN;

async function tickFigures(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  // The processor's time, so that other programs don't count.
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const scriptMs = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? NaN);
  };
  const takeDraws = () =>
    page.evaluate(() => {
      const { length } = performance.getEntriesByName('market-row-drawn');
      performance.clearMarks('market-row-drawn');
      return length;
    });
  await page.evaluate((options) => window.market.prepare(...options), [FRAMES, MOVING, MOVING_ROWS] as const);
  await takeDraws();
  const times: number[] = [];
  const draws: number[] = [];
  for (let n = 0; n < FRAMES; n += 1) {
    const before = await scriptMs();
    await page.evaluate(() => window.market.tick());
    await page.waitForTimeout(80);
    times.push((await scriptMs()) - before);
    draws.push(await takeDraws());
  }
  return { marketListTickMs: median(times), marketRowsDrawn: Math.max(...draws) };
}

/** Frames a second while a finger flings the list down and up, and prices tick four times a second. */
async function scrollFps(page: Page): Promise<number> {
  await page.evaluate(
    (options) => {
      window.market.prepare(...options);
      setInterval(window.market.tick, 250);
    },
    [FLING_MS / 250, MOVING, MOVING_ROWS] as const,
  );
  const watching = page.evaluate(async (duration) => {
    const gaps: number[] = [];
    const end = performance.now() + duration;
    for (let last = performance.now(); last < end; ) {
      await new Promise(requestAnimationFrame);
      const now = performance.now();
      gaps.push(now - last);
      last = now;
    }
    return gaps;
  }, FLING_MS);
  const devtools = await page.context().newCDPSession(page);
  for (const yDistance of [-6000, -6000, 6000, 6000]) {
    await devtools.send('Input.synthesizeScrollGesture', {
      x: 200,
      y: 500,
      yDistance,
      speed: 6000,
      gestureSourceType: 'touch',
      preventFling: false,
    });
  }
  return 1000 / median(await watching);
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
          // Frames a second, in the median, while the list is flung and prices tick.
          marketScrollFps: await scrollFps(page),
        };
      }),
    { pairs: PAIRS },
  );
