import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { signIn } from '../e2e/account';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { median } from './median';
import { takeOverMarket } from './movingMarket';
import { APP, withStage } from './page';
import { processorTimer } from './processorTime';

const BOTS = 100;
const FRAMES = 21;
/** A little more than a second (ms): cards follow prices once a second. */
const BETWEEN = 1100;
/** Types of bots that are made after the grids, and so stand above them in the list. */
const OTHER_KINDS = ['martingale', 'smart_rebalance', 'enhanced_aip', 'fsa', 'cm_fsa'];
/** A window high enough for five whole cards. */
const SCREEN = { width: 390, height: 2850 };

async function openBots(page: Page, giveBots: (symbols: string[]) => Promise<void>): Promise<string[]> {
  await page.setViewportSize(SCREEN);
  await takeOverMarket(page);
  await signIn(page);
  // The markets tab is the first page that asks for prices.
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.waitForFunction((count) => window.market.pairs().length >= count, BOTS);
  const symbols = (await page.evaluate(() => window.market.pairs())).slice(0, BOTS);
  await giveBots(symbols);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.totalProfit).filter({ hasText: '%' }).nth(4).waitFor();
  // Time for work that the start of the list has left over.
  await page.waitForTimeout(3000);
  return symbols;
}

async function tickMs(page: Page, moved: readonly string[]): Promise<number> {
  const scriptMsOf = await processorTimer(page);
  await page.evaluate(([count, pairs]) => window.market.prepare(count, pairs), [FRAMES, moved] as const);
  const times: number[] = [];
  for (let n = 0; n < FRAMES; n += 1) {
    await page.waitForTimeout(BETWEEN);
    times.push(await scriptMsOf(() => page.evaluate(() => window.market.tick())));
  }
  return median(times);
}

export const botListFigures = (): Promise<Record<string, number>> =>
  withStage(
    APP,
    ({ sandbox, withPage }) =>
      withPage(async (page) => {
        const giveBots = async (bots: object) => {
          const body = JSON.stringify({ account: READY_ACCOUNT.email, ...bots });
          const answer = await fetch(`${sandbox.url}/sandbox/bots`, { method: 'POST', body });
          if (!answer.ok) throw new Error(await answer.text());
        };
        const moved = await openBots(page, (symbols) => giveBots({ running: BOTS, days: 2, symbols }));
        // Milliseconds of script for a frame that moves the pairs of 100 running bots, five of which are on the screen.
        const botListTickMs = await tickMs(page, moved);
        for (const type of OTHER_KINDS) await giveBots({ type, running: 1, days: 1 });
        await page.waitForTimeout(3000);
        // The figure of `mixedListTickMs` is for a list with one card of each other type on the screen.
        return { botListTickMs, mixedListTickMs: await tickMs(page, moved) };
      }),
    { pairs: BOTS },
  );
