import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { signIn } from '../e2e/account';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { median } from './median';
import { scriptTimer, takeOverMarket } from './movingMarket';
import { APP, withStage } from './page';

const BOTS = 100;
const FRAMES = 21;
/** Cards follow prices once a second. */
const BETWEEN = 1100;
/** High enough for five whole cards. */
const SCREEN = { width: 390, height: 2850 };

async function openBots(page: Page, giveBots: (symbols: string[]) => Promise<void>): Promise<string[]> {
  await page.setViewportSize(SCREEN);
  await takeOverMarket(page);
  await signIn(page);
  // The first page that wants prices.
  await page.getByTestId(navigationIds.tab('MARKET')).click();
  await page.waitForFunction((count) => window.market.pairs().length >= count, BOTS);
  const symbols = (await page.evaluate(() => window.market.pairs())).slice(0, BOTS);
  await giveBots(symbols);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.totalProfit).filter({ hasText: '%' }).nth(4).waitFor();
  // Whatever the start of the list still has to do.
  await page.waitForTimeout(3000);
  return symbols;
}

export const botListFigures = (): Promise<Record<string, number>> =>
  withStage(
    APP,
    ({ sandbox, withPage }) =>
      withPage(async (page) => {
        const moved = await openBots(page, async (symbols) => {
          const body = JSON.stringify({ account: READY_ACCOUNT.email, running: BOTS, days: 2, symbols });
          const answer = await fetch(`${sandbox.url}/sandbox/bots`, { method: 'POST', body });
          if (!answer.ok) throw new Error(await answer.text());
        });
        const scriptMsOf = await scriptTimer(page);
        await page.evaluate(([count, pairs]) => window.market.prepare(count, pairs), [FRAMES, moved] as const);
        const times: number[] = [];
        for (let n = 0; n < FRAMES; n += 1) {
          await page.waitForTimeout(BETWEEN);
          times.push(await scriptMsOf(() => page.evaluate(() => window.market.tick())));
        }
        // Milliseconds of script for a frame that moves the pairs of 100 running bots, five of which are on the screen.
        return { botListTickMs: median(times) };
      }),
    { pairs: BOTS },
  );
