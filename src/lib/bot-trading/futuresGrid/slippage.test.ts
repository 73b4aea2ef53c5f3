/*
 * Checks how many batches a grid needs to open or close, for long, short and spot grids, against
 * one fixed order book. Each case changes a server record, builds an order from it and compares
 * the text.
 */
import { changedBot, SERVER_BOTS } from '../../trade/fixtures';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { orderOf } from '../../trade/profit/testing';
import { getLeftTime } from './slippage';

/**
 * The first ask is empty and gets skipped, so a buyer's batch is 4 and a seller's is 3: buying 12
 * takes 3 batches, selling 12 takes 4. Buying 13 gives 3.25, rounded up to 4.
 */
const orderBookData = {
  bids: [
    { price: 100.5, quantity: 3 },
    { price: 99.9, quantity: 5 },
  ],
  asks: [
    { price: 100.6, quantity: 0 },
    { price: 100.7, quantity: 4 },
    { price: 103, quantity: 100 },
  ],
};

const opening = { status: 'open_position', init_base_amount: '12', base_amount: '0', position: '0', slippage: '0.002' };
const closing = { status: 'close_position', close_slippage: '0.002' };

test.each([
  ['a long grid that holds nothing yet buys', 'gridV4Futures', { ...opening, trend: 'long' }, '3'],
  ['a short one sells', 'gridV4Futures', { ...opening, trend: 'short', init_base_amount: '-12' }, '4'],
  ['a spot grid buys what is missing', 'gridV5', { ...opening, base_amount: '3' }, '3'],
  ['a long position is sold', 'gridV4Futures', { ...closing, position: '12' }, '4'],
  ['a short position is bought back', 'gridV4Futures', { ...closing, position: '-13' }, '4'],
  ['without a limit nobody can tell', 'gridV4Futures', { ...closing, close_slippage: '', position: '12' }, '--'],
] as const)('%s in batches of what the order book has: %4$s', (_name, kind, data, batches) => {
  const order = orderOf(changedBot(SERVER_BOTS[kind], data)) as OrderOf<'gridV4Futures' | 'gridV5'>;
  expect(getLeftTime({ order, orderBookData })).toBe(batches);
  expect(getLeftTime({ order })).toBe('--');
});
