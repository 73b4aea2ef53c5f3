import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { chartIds } from '@/features/charts/testIds';
import { marketIds } from '@/features/markets/testIds';
import { SubscribeEventType } from '@/lib/quotation/wire';
import { median } from './median';
import { scriptTimer } from './movingMarket';
import { APP, type Stage, withStage } from './page';

const SYMBOL = 'BTC/USD';
const OPENINGS = 5;
const TICKS = 41;

interface Feed {
  /** The last frame of each channel, as the exchange sent it. From then on the exchange is not heard. */
  silence(): Record<string, string>;
  give(frames: readonly string[]): void;
}

declare global {
  interface Window {
    feed: Feed;
  }
}

/** Runs in the page, between the app and its market data. */
function takeOverFeed(): void {
  const heard: Record<string, string> = {};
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
        else heard[JSON.parse(event.data).channel] = event.data;
      });
      return opened;
    },
  });
  window.feed = {
    silence() {
      isSilent = true;
      return heard;
    },
    give(frames) {
      for (const data of frames) socket?.dispatchEvent(new MessageEvent('message', { data }));
    },
  };
}

async function openMarkets(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByTestId(marketIds.row(SYMBOL)).getByTestId(marketIds.price).filter({ hasText: /\d/ }).waitFor();
}

/** From the end of the tap to the frame in which the chart has its candles. */
async function openMarket(page: Page): Promise<number> {
  const opening = page.evaluate(
    async ([chart, loading]) => {
      await new Promise((resolve) => addEventListener('click', resolve, { capture: true, once: true }));
      const start = performance.now();
      do await new Promise(requestAnimationFrame);
      while (!document.querySelector(chart) || document.querySelector(loading));
      return performance.now() - start;
    },
    [`[data-testid="${chartIds.chart}"] canvas`, `[data-testid="${chartIds.loading}"]`] as const,
  );
  await page.getByTestId(marketIds.row(SYMBOL)).click();
  return opening;
}

async function openingTime({ withPage }: Stage): Promise<number> {
  const times: number[] = [];
  for (let n = 0; n < OPENINGS; n += 1) {
    times.push(
      await withPage(async (page) => {
        await openMarkets(page);
        return openMarket(page);
      }),
    );
  }
  return median(times);
}

/** The frames of one moment in which price, candle and book have moved, and somebody has traded. */
function nextFrames(heard: Record<string, string>, n: number): string[] {
  const move = (text: string) => (Number(text) + (n % 2 ? 1.25 : -1.25)).toFixed(2);
  const amount = (text: string, level: number) => (Number(text) * (1 + ((n + level) % 5) / 10)).toFixed(6);
  const frame = (channel: string, change: (entry: Record<string, string>) => object) => {
    const { data, ...rest } = JSON.parse(heard[channel] ?? '{"data":[]}');
    return JSON.stringify({ ...rest, data: data.map(change) });
  };
  const side = (levels: unknown) =>
    (levels as [string, string][]).map(([price, quantity], level) => [move(price), amount(quantity, level)]);
  return [
    frame(SubscribeEventType.ticker, (ticker) => ({ ...ticker, p: move(ticker.p ?? ''), u: move(ticker.u ?? '') })),
    frame(SubscribeEventType.kline, (candle) => ({ ...candle, c: move(candle.c ?? '') })),
    frame(SubscribeEventType.odbGroup, (book) => ({ ...book, d: side(book.d), a: side(book.a) })),
    frame(SubscribeEventType.trade, (trade) => ({ ...trade, t: Number(trade.t) + n, p: move(trade.p ?? '') })),
  ];
}

async function tickTime(page: Page): Promise<number> {
  await page.addInitScript(takeOverFeed);
  await openMarkets(page);
  await openMarket(page);
  // The trades are followed from their first sight on.
  await page.getByRole('tab', { name: 'Trades' }).click();
  await page.getByTestId(chartIds.trade).first().waitFor();
  await page.getByRole('tab', { name: 'Order book' }).click();
  await page.waitForTimeout(2000);
  const heard = await page.evaluate(() => window.feed.silence());
  const scriptMsOf = await scriptTimer(page);
  const times: number[] = [];
  for (let n = 0; n < TICKS; n += 1) {
    const frames = nextFrames(heard, n);
    times.push(await scriptMsOf(() => page.evaluate((given) => window.feed.give(given), frames)));
  }
  return median(times);
}

export const chartFigures = (): Promise<Record<string, number>> =>
  withStage(APP, async (stage) => ({
    // Milliseconds from the tap on a market until its candles are drawn, in an app that has just started.
    chartOpenMs: await openingTime(stage),
    // Milliseconds of script when price, candle, order book and trades of the market on the screen move together.
    coinPageTickMs: await stage.withPage(tickTime),
  }));
