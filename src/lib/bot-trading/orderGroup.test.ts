/*
 * Checks which market prices are needed to value a group of bots, and how its profit is projected
 * to a yearly percentage. Small builders supply a group in USDT whose bots trade against BTC, so
 * each case states only what differs.
 */
import { DAY } from '@/lib/common/durations';
import { now } from '../common/serverTime';
import { ExchangeOrderType } from '../trade/wireOrderTypes';
import { calcOrderGroupApr, getOrderSymbolImp, type OrderGroup } from './orderGroup';

const { gridV4, gridV4Futures } = ExchangeOrderType;

/**
 * Running for 36.5 days makes a year ten such periods, and an investment of 100 lets profits read
 * as percentages.
 */
const sub = (data: Partial<OrderGroup['sub_order_list'][number]>) => ({
  quote: 'BTC',
  order_status: 'open',
  start_time: now() - 36.5 * DAY,
  totalProfit: 0,
  quote_type_investment: 100,
  ...data,
});

const group = (types: OrderGroup['group_sub_types'], ...orders: OrderGroup['sub_order_list']): OrderGroup => ({
  quote_type: 'USDT',
  quote_type_investment: 100,
  group_sub_types: types,
  sub_order_list: orders,
});

const coins = [{ base: 'ETH' }, { base: 'USDT' }];

// USDT/USDT is dropped, as a coin needs no price in itself. The order of the names matters too.
it.each([
  [
    'values coins in both quote coins',
    group([gridV4], sub({ current_portfolio_list: coins })),
    'ETH/USDT ETH/BTC USDT/BTC BTC/USDT',
  ],
  ['names each pair once', group([], sub({ position_list: coins }), sub({})), 'ETH/BTC USDT/BTC BTC/USDT'],
  ['leaves out futures grids that have ended', group([gridV4Futures], sub({ order_status: 'closed' })), ''],
])('%s', (_, orders, pairs) => {
  const names = getOrderSymbolImp(orders, 'here').map(({ base, quote }) => `${base}/${quote}`);
  expect(names.join(' ')).toBe(pairs);
});

// Losing 1% ten times leaves 0.99^10 = 0.9044, hence -9.56. The last loss stops at the investment
// plus added margin, 100 + 20.
it.each([
  ['a gain goes on as it was', { totalProfit: 1 }, 10],
  ['a loss is compounded', { totalProfit: -1 }, -9.56],
  ['nobody loses more than all', { totalProfit: -150, dynamic_margin: 20 }, -120],
])('in a year %s', (_, result, percent) => {
  expect(calcOrderGroupApr(group([], sub(result))).toNumber()).toBeCloseTo(percent, 2);
});

it('has no return without an investment', () => {
  expect(calcOrderGroupApr({ ...group([], sub({ totalProfit: 5 })), quote_type_investment: 0 }).toNumber()).toBe(0);
});
