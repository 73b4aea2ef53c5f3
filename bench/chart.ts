import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { chartIds } from '@/features/charts/testIds';
import { marketIds } from '@/features/markets/testIds';
import { marketTickMs, takeOverFeed } from './marketFeed';
import { median } from './median';
import { APP, type Stage, withStage } from './page';

const SYMBOL = 'BTC/USD';
const OPENINGS = 5;
const TICKS = 41;

async function openMarkets(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.getByTestId(marketIds.row(SYMBOL)).getByTestId(marketIds.price).filter({ hasText: /\d/ }).waitFor();
}

/** Milliseconds from the end of the tap on a market to the frame in which the chart has its candles. */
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

async function tickTime(page: Page): Promise<number> {
  await takeOverFeed(page);
  await openMarkets(page);
  await openMarket(page);
  // The page follows a market's trades once its "Trades" tab has been opened.
  await page.getByRole('tab', { name: 'Trades' }).click();
  await page.getByTestId(chartIds.trade).first().waitFor();
  await page.getByRole('tab', { name: 'Order book' }).click();
  return marketTickMs(page, TICKS);
}

export const chartFigures = (): Promise<Record<string, number>> =>
  withStage(APP, async (stage) => ({
    // Milliseconds from the tap on a market until its candles are drawn, in an app that has just started.
    chartOpenMs: await openingTime(stage),
    // Milliseconds of script when price, candle, order book and trades of the market on the screen move together.
    coinPageTickMs: await stage.withPage(tickTime),
  }));
