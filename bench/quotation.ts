import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { installTestDependency } from '@/lib/common/testing';
import { TestSocket } from '@/lib/common/testSockets';
import { QuotationSocketMgr } from '@/lib/quotation/QuotationSocketMgr';
import { median } from './median';

const SPOT = 'zorvik.v2';
const MARKETS = 1000;
const VISIBLE_ROWS = 30;
const LEVELS = 20;
const MANY_FRAMES = 20_000;

const coin = (index: number) => ({ market: SPOT, base: `C${index}`, quote: index % 2 ? 'USD' : 'USDT' });

/** A frame in which every market has another price than in the frame before. */
function tickerFrame(n: number, markets = MARKETS): string {
  const data = Array.from({ length: markets }, (_, index) => {
    const { base: b, quote: q } = coin(index);
    const price = (100 + index + n * 0.01).toFixed(4);
    const volume = (100_000 + index * 3.3 + n).toFixed(3);
    const change = (0.01 + (n % 100) / 10_000).toFixed(6);
    return {
      e: SPOT,
      n: `Coin ${index}`,
      b,
      q,
      p: price,
      u: price,
      c: change,
      tc: change,
      h: price,
      l: price,
      v: volume,
      w: volume,
    };
  });
  return JSON.stringify({ channel: 'tickers.price', data });
}

function bookFrame(n: number): string {
  const side = (step: number) =>
    Array.from({ length: LEVELS }, (_, level) => [
      (64_000 + n * 0.5 + step * level).toFixed(2),
      (0.1 + level * 0.013 + n * 0.0001).toFixed(6),
    ]);
  const data = [{ e: SPOT, b: 'C0', q: 'USDT', l: LEVELS, d: side(-0.5), a: side(0.5) }];
  return JSON.stringify({ channel: 'order.book.grouped', data });
}

/** Subscribes to the market data of a page that lists markets beside an order book. */
async function openPage(): Promise<TestSocket> {
  installTestDependency();
  TestSocket.install();
  const manager = new QuotationSocketMgr();
  const tickers = manager.getTickerWebSocket();
  const draw = () => {};
  for (let row = 0; row < VISIBLE_ROWS; row += 1) {
    const { market, base, quote } = coin(row);
    tickers.getTickerObservableByPair(market, base, quote).subscribe(draw);
  }
  tickers.getTickerObservable(SPOT).subscribe(draw);
  manager
    .getOrderBookV2WebSocket()
    .getOrderBookObservable({ ...coin(0), limit: LEVELS })
    .subscribe(draw);
  await Promise.resolve();
  TestSocket.latest.accept();
  return TestSocket.latest;
}

function timeOf(work: () => void): number {
  const start = performance.now();
  work();
  return performance.now() - start;
}

/** Time from the text of a frame to the last subscriber, as a multiple of the time for reading the text alone. */
function ratio(socket: TestSocket, frames: string[]): number {
  const measure = () => {
    const handling: number[] = [];
    const parsing: number[] = [];
    // Both are measured in turns, so that other work of the machine slows both.
    for (const frame of frames) {
      handling.push(timeOf(() => socket.pushText(frame)));
      parsing.push(timeOf(() => JSON.parse(frame)));
    }
    return median(handling) / median(parsing);
  };
  return median(Array.from({ length: 9 }, measure));
}

/** KB that stay in memory after `count` frames, beyond what the first frames needed. */
function heapGrowth(socket: TestSocket, count: number): number {
  setFlagsFromString('--expose-gc');
  const collectGarbage: () => void = runInNewContext('gc');
  const used = () => {
    collectGarbage();
    return process.memoryUsage().heapUsed / 1024;
  };
  const frames = Array.from({ length: 100 }, (_, n) => [tickerFrame(n, MARKETS / 20), bookFrame(n)]).flat();
  const push = (n: number) => socket.pushText(frames[n % frames.length] ?? '');
  for (let n = 0; n < frames.length; n += 1) push(n);
  const before = used();
  for (let n = 0; n < count; n += 1) push(n);
  return Math.max(0, used() - before);
}

export async function quotationFigures(): Promise<Record<string, number>> {
  const socket = await openPage();
  const frames = (count: number, frame: (n: number) => string) => Array.from({ length: count }, (_, n) => frame(n));
  return {
    // A frame of 1,000 new prices, from its text to the last of 30 rows and a whole-exchange list: how many times as
    // long as JSON.parse of that text alone.
    tickerFrameRatio: ratio(socket, frames(60, tickerFrame)),
    // Time for an order book of 20 levels a side, from its text to the last subscriber, as a multiple of `JSON.parse`
    // of that text.
    depthFrameRatio: ratio(socket, frames(2000, bookFrame)),
    // KB that stay in memory after 20,000 frames, or after twice as many, whichever is more.
    heapGrowthKB: Math.max(heapGrowth(socket, MANY_FRAMES), heapGrowth(socket, 2 * MANY_FRAMES)),
  };
}
