import type { Page } from '@playwright/test';
import { SubscribeEventType, type WireTicker } from '@/lib/quotation/wire';

interface Market {
  /** Names of all pairs whose price the app knows: "BASE/QUOTE". */
  pairs(): string[];
  /**
   * Prepares price frames of all pairs, in each of which the `moved` pairs have new prices. From then on the exchange's
   * own frames are dropped.
   */
  prepare(frames: number, moved: readonly string[]): void;
  /** Gives the next prepared frame to the app as if the exchange had sent it. */
  tick(): void;
}

declare global {
  interface Window {
    market: Market;
  }
}

/** Puts itself between the app and its market data. Runs in the page. */
function takeOver(channel: string): void {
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
        const frame = JSON.parse(event.data);
        if (frame.channel !== channel) return;
        if (isSilent) event.stopImmediatePropagation();
        for (const ticker of frame.data) tickers.set(`${ticker.b}/${ticker.q}`, ticker);
      });
      return opened;
    },
  });

  window.market = {
    pairs() {
      return [...tickers.keys()];
    },
    prepare(count, moved) {
      isSilent = true;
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

/** Puts `window.market` between the app and its prices. Must be called before the page is opened. */
export const takeOverMarket = (page: Page) => page.addInitScript(takeOver, SubscribeEventType.ticker);
