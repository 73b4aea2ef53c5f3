import { changedBot, SERVER_BOTS } from '../../trade/fixtures';
import { orderOf } from '../../trade/profit/testing';
import type { FuturesGridOrder } from './runningGrid';

/** For tests: a running grid between 90 and 110. `figures` are those that the app works out from the price. */
export function futuresGrid(data: object = {}, figures: { totalProfit?: number; totalCost?: number } = {}) {
  const record = changedBot(SERVER_BOTS.gridV4Futures, { top: '110', bottom: '90', trend: 'long', ...data });
  const order = orderOf(record) as FuturesGridOrder;
  Object.assign(order.exchangeGridV4FuturesOrder, figures);
  return order;
}
