import type { Page } from '@playwright/test';
import { SubscribeEventType } from '@/lib/quotation/wire';
import { median } from './median';
import { processorTimer } from './processorTime';

interface Feed {
  /** Cuts the exchange off, and answers the last frame that it sent on each channel. */
  silence(): Record<string, string>;
  give(frames: readonly string[]): void;
}

declare global {
  interface Window {
    feed: Feed;
  }
}

/** Puts itself between the app and its market data. Runs in the page. */
function takeOver(): void {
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

/** Takes over the market data of a page. Must be called before the page is opened. */
export const takeOverFeed = (page: Page) => page.addInitScript(takeOver);

/** Frames of one moment in which price, candle and order book have moved, and somebody has traded. */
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

/**
 * Milliseconds of script for a moment in which the page's market moves: the median of `ticks` moments. `rest` is the
 * pause between them (ms), for pages that don't follow each one.
 */
export async function marketTickMs(page: Page, ticks: number, rest = 0): Promise<number> {
  // Time for the first frames of the exchange, and for work that the page has left over.
  await page.waitForTimeout(2000);
  const heard = await page.evaluate(() => window.feed.silence());
  const scriptMsOf = await processorTimer(page);
  const times: number[] = [];
  for (let n = 0; n < ticks; n += 1) {
    await page.waitForTimeout(rest);
    const frames = nextFrames(heard, n);
    times.push(await scriptMsOf(() => page.evaluate((given) => window.feed.give(given), frames)));
  }
  return median(times);
}
