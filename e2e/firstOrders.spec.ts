/*
 * Lets one order that sells at a falling price and one that buys first and then trails run for the
 * same account, and follows both from their cards to the history. After each later price `advance`
 * has to follow, so that exchange and page have time to act on it. One order ends by itself, the
 * other by hand.
 */
import { botIds } from '@/features/bots/testIds';
import { conditionalIds as ids } from '@/features/conditional-orders/testIds';
import { servicePath } from '@/lib/common/wireHosts';
import { overlayIds } from '@/ui/overlays/testIds';
import { bearer, call } from '../sandbox/testClient';
import { signIn } from './account';
import { expect, test } from './fixtures';
import { ANN, balancesOf, cardsOf, openBots } from './grids';

const PAIR = { base: 'BTC', quote: 'USD' };

test('orders of the first kinds have their cards, and end like all others', { tag: '@conditional-orders' }, async ({
  page,
  sandbox,
  advance,
  shot,
}) => {
  await sandbox.command('prices', { symbol: 'BTC/USD', price: '60000' });
  const { accessToken } = await sandbox.command('accounts', { ...ANN, balances: { USD: '10000', BTC: '1' } });
  const start = (type: string, body: object) =>
    call(sandbox, `${servicePath('tradeServiceHost')}/orders/${type}/`, { body, headers: bearer(accessToken) });
  const customParam = { ...PAIR, side: 'sell', type: 'stop_limit', amount: '0.5' };
  await start('stop_limit', { stop: '57000', limit: '56900', customParam });
  await start('trailing_stop', { ...PAIR, buy: '59500', trigger: '59500', amount: '0.1', trailing_percentage: '0.05' });
  await signIn(page, ANN);
  await openBots(page);
  await expect(cardsOf(page)).toHaveCount(2);
  // Under the 59,500 at which the trailing order buys, but over the other one's stop of 57,000:
  // only one of them acts.
  await sandbox.command('prices', { symbol: 'BTC/USD', price: '59000' });
  await advance(3000);
  await expect(page.getByTestId(ids.bought)).toBeVisible();
  // 0.09995 BTC at 59,000, bought for about 59,500 each.
  await expect(page.getByTestId(botIds.totalProfit).first()).toHaveText(/^-5\d\.\d\d/);
  await shot('first-orders');
  // Under the stop of 57,000 and still over the limit of 56,900, so the sale goes through. The
  // trailing order stays: 5% below its buy price of 59,500 is 56,525.
  await sandbox.command('prices', { symbol: 'BTC/USD', price: '56950' });
  await advance(3000);
  await expect(cardsOf(page)).toHaveCount(1);
  await page.getByTestId(botIds.stop).click();
  await page.getByTestId(overlayIds.action(1)).click();
  await advance(3000);
  await expect(cardsOf(page)).toHaveCount(0);
  // 1 - 0.5 + 0.09995 = 0.59995: stopping the order by hand leaves the coins it bought with their
  // owner.
  expect(await balancesOf(sandbox, accessToken)('BTC')).toBeCloseTo(0.6, 3);
  await page.getByTestId(botIds.history).click();
  await expect(page.getByTestId(ids.filled)).toHaveText('0.5 (100%)');
  await expect(page.getByTestId(botIds.ended).last()).toHaveText('Completed');
  await shot('first-orders-history');
});
