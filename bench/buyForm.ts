import { navigationIds } from '@/core/navigation/testIds';
import { buyIds } from '@/features/buy-sell/buy/testIds';
import { marketTickMs, takeOverFeed } from './marketFeed';
import { APP, withStage } from './page';

const TICKS = 15;
/** A little more than a second (ms): the form reads the order book once a second. */
const REST_MS = 1100;

export const buyFormFigures = (): Promise<Record<string, number>> =>
  withStage(APP, ({ withPage }) =>
    withPage(async (page) => {
      await takeOverFeed(page);
      await page.goto('/');
      await page.getByTestId(navigationIds.tab('BUY_SELL')).click();
      await page.getByTestId(buyIds.quick('100')).click();
      await page.getByTestId(buyIds.figure('get')).filter({ hasText: /\d/ }).waitFor();
      return {
        // Milliseconds of script when price and order book move under an amount that is typed in the form that buys a coin.
        buyFormTickMs: await marketTickMs(page, TICKS, REST_MS),
      };
    }),
  );
