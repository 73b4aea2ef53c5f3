/*
 * Checks when the app asks for a rating: not after a bot that ends without gain, once after one
 * that ends well, and not again after that. Three equal grids start at one price, and the price is
 * raised between the first stop and the second. The mark in the browser's storage shows whether
 * the question has been asked, besides the picture on the page.
 */
import type { Page } from '@playwright/test';
import { botIds } from '@/features/bots/testIds';
import { ratingIds } from '@/features/rating/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { bearer, call } from '../sandbox/testClient';
import { signIn } from './account';
import { expect, test } from './fixtures';
import { ANN, cardOf, GRIDS, openBots, setPrice } from './grids';

test.use({ asksForRating: true });

/** A grid whose coins are bought at 60,000 and worth a lot more at its top. */
const GRID = { base: 'BTC', quote: 'USD', bottom: '50000', top: '100000', row: 11, grid_type: 'arithmetic' };

/** Stops a bot and keeps nothing of its coins. */
async function stop(page: Page, id: string): Promise<void> {
  await cardOf(page, id).getByTestId(botIds.stop).click();
  await page.getByTestId(botIds.coins(true)).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await expect(cardOf(page, id)).toHaveCount(0);
}

test('the first bot that ends well brings the question for a rating, the next one does not', {
  tag: '@rating',
}, async ({ page, context, sandbox, shot }) => {
  await setPrice(sandbox, 60_000);
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USD: '10000' } });
  const start = async (): Promise<string> => {
    const body = { ...GRID, earn_coin: 'USD', quote_total_investment: '3000' };
    return (await call(sandbox, `${GRIDS}/`, { body, headers: bearer(accessToken) })).data.qv_order_id;
  };
  // Three bots of 3000 USD take 9000 of the account's 10000, so each can be paid for.
  const [poor, first, second] = [await start(), await start(), await start()];
  await signIn(page, ANN);
  await openBots(page);
  const record = () => page.evaluate(() => localStorage.getItem('APPRAISE_ACTION_FLAG'));
  const picture = page.getByTestId(ratingIds.picture);
  // Has to be called before the bot is stopped, or the answer could pass unheard. Waiting for it
  // gives the checks that nothing is asked something to wait for: right after the press they would
  // pass too early.
  const isRead = (id: string) =>
    page.waitForResponse((answer) => answer.url().includes(id) && answer.request().method() === 'GET');

  let read = isRead(poor);
  await stop(page, poor);
  await read;
  expect(await record()).toBeNull();

  // Coins bought at 60,000 are now sold at 95,000, so this bot ends with a profit.
  await setPrice(sandbox, 95_000);
  await stop(page, first);
  await expect(picture).toBeVisible();
  await shot('rating');
  // The route is set on the context because the store opens in a page of its own. The wait for
  // that page also starts before the click that opens it.
  await context.route('https://play.google.com/**', (route) => route.fulfill({ body: 'The store' }));
  const store = context.waitForEvent('page');
  await page.getByRole('button', { name: 'Rate the app' }).click();
  await expect((await store).getByText('The store')).toBeVisible();
  await expect(picture).toHaveCount(0);
  const asked = await record();

  read = isRead(second);
  await stop(page, second);
  await read;
  await expect(page.getByTestId(botIds.none)).toBeVisible();
  // The mark is the same as after the first question, so the second bot hasn't renewed it.
  expect(await record()).toBe(asked);
  await expect(picture).toHaveCount(0);
});
