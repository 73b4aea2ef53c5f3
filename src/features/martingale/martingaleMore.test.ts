/*
 * Checks which coin stopMartingale hands on for a bot of several coins. A changed server record is
 * converted to an order, and the arguments of the mocked cancel call are compared.
 */
import { gridOrderCancel } from '@/features/bots';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import type { Martingale } from './martingaleBot';
import { stopMartingale } from './martingaleMore';

// Only the cancel call is replaced, since martingaleMore takes other functions from this module
// too.
jest.mock('@/features/bots', () => ({ ...jest.requireActual('@/features/bots'), gridOrderCancel: jest.fn() }));

test('a bot of several coins stops with the one that its round trades, not with the first', () => {
  const portfolio = [
    { base: 'BTC', current_base_amount: '0' },
    { base: 'ETH', current_base_amount: '0.2' },
  ];
  // ETH comes second, so falling back to the first coin would fail the test.
  const record = changedBot(SERVER_BOTS.martingale, { portfolio, current_round_base: 'ETH' });
  stopMartingale(TradeUtils.convertToExchangeOrder(record) as Martingale, {} as never);
  const [bot, coins] = jest.mocked(gridOrderCancel).mock.calls[0] ?? [];
  expect(bot).toMatchObject({ id: record.qv_order_id, base: 'ETH', baseDisplay: 'ETH', quote: 'USDT' });
  expect(coins).toEqual({ baseAmount: 0.2, quoteAmount: 500.1, earnCoin: 'USDT' });
});
