import type { Page } from '@playwright/test';
import { navigationIds } from '@/core/navigation/testIds';
import { botIds } from '@/features/bots/testIds';
import { walletIds } from '@/features/wallet/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { signIn } from '../e2e/account';
import { READY_ACCOUNT } from '../sandbox/readyAccount';
import { fingerOn } from './finger';
import { median } from './median';
import { APP, type Stage, withStage } from './page';
import { processorTimer } from './processorTime';

const COINS = 400;
const ENDED_BOTS = 400;
const BALANCES = 7;
const TOUCHES = 15;
const COLLECTOR = { email: 'collector@zorvik.test', password: 'Sandbox2024' };

async function command(url: string, name: string, body: object): Promise<void> {
  const answer = await fetch(`${url}/sandbox/${name}`, { method: 'POST', body: JSON.stringify(body) });
  if (!answer.ok) throw new Error(await answer.text());
}

/** Milliseconds of the page's thread for new balances in an account with `COINS` coins. */
async function coinListTime({ sandbox, withPage }: Stage): Promise<number> {
  const answer = await fetch(
    `${sandbox.url}${servicePath('publicApiHost')}/spot_markets_us/?client_id=bench&device_id=bench&app_ver=1`,
  );
  const { data }: { data: { base: string }[] } = await answer.json();
  const coins = [...new Set(data.map(({ base }) => base))].slice(0, COINS);
  const balances = Object.fromEntries(coins.map((coin) => [coin, '1000']));
  await command(sandbox.url, 'accounts', { ...COLLECTOR, balances });
  return withPage(async (page) => {
    await signIn(page, COLLECTOR);
    await page.getByTestId(walletIds.coin(coins[0] ?? '')).waitFor();
    const timeOf = await processorTimer(page, 'TaskDuration', 700);
    const times: number[] = [];
    for (let n = 0; n <= BALANCES; n += 1) {
      times.push(await timeOf(() => page.waitForResponse(/full_balance/)));
    }
    // The first wait is part of the start, so it doesn't count.
    return median(times.slice(1));
  });
}

async function openEndedBots(page: Page): Promise<void> {
  await signIn(page);
  await page.getByTestId(navigationIds.tab('TRADE')).click();
  await page.getByTestId(botIds.history).click();
  const cards = page.getByTestId(/^bot-card-/);
  await cards.first().waitFor();
  while ((await cards.count()) < ENDED_BOTS) {
    await cards.last().scrollIntoViewIfNeeded();
    await page.waitForTimeout(100);
  }
  // A card in the middle of the list, where its chart can be touched.
  await cards
    .nth(ENDED_BOTS / 2)
    .getByTestId(botIds.chart)
    .scrollIntoViewIfNeeded();
  await page.waitForTimeout(3000);
}

async function longListTime({ sandbox, withPage }: Stage): Promise<number> {
  await command(sandbox.url, 'bots', { account: READY_ACCOUNT.email, closed: ENDED_BOTS });
  return withPage(async (page) => {
    await openEndedBots(page);
    const chart = await page
      .getByTestId(/^bot-card-/)
      .nth(ENDED_BOTS / 2)
      .getByTestId(botIds.chart)
      .boundingBox();
    if (!chart) throw new Error('There is no chart to touch');
    const finger = await fingerOn(page);
    const timeOf = await processorTimer(page, 'TaskDuration', 300);
    const times: number[] = [];
    for (let n = 0; n < TOUCHES; n += 1) {
      // Each tap marks another moment in the bot's chart.
      times.push(await timeOf(() => finger.tap({ x: chart.x + 20 * (n + 1), y: chart.y + chart.height / 2 })));
    }
    return median(times);
  });
}

export const largeAccountFigures = async (): Promise<Record<string, number>> => ({
  // Milliseconds of the page's thread for new balances, with 400 coins in the account tab.
  coinListTickMs: await withStage(APP, coinListTime, { pairs: COINS + 100 }),
  // Milliseconds of the page's thread for a touch that marks a moment in the chart of a card, in a list of 400 ended
  // bots.
  longListTouchMs: await withStage(APP, longListTime),
});
