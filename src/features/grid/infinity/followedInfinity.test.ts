/*
 * Checks which form fields followedInfinity fills from an existing infinity order, with and
 * without a copy type.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { EMPTY_INFINITY, followedInfinity } from './useInfinityParams';

const GRID = { bottom: '0.00000012', rate: '0.007', loss_stop: '0.0000001', profit_stop: null };
const order = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.ig, GRID));

it('takes over how an infinity grid was set up, and what was in it only when it moves', () => {
  // The rate 0.007 shows as 0.7 percent, the tiny prices stay in plain digits instead of 1.2e-7,
  // and a null profit_stop becomes an empty field.
  const fields = { low: '0.00000012', profit: '0.7', stopLostPrice: '0.0000001', takeProfitPrice: '' };
  expect(followedInfinity({ order })).toEqual({ ...EMPTY_INFINITY, ...fields });
  expect(Number(followedInfinity({ order, copyType: 'migrate_reopen' }).amount.text)).toBeGreaterThan(0);
});
