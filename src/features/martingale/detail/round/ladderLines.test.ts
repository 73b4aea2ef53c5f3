/*
 * Checks how the ladder merges orders, planned orders and the current price into one sorted list.
 * Small helpers build orders from defaults and reduce lines to the fields under test.
 */
import type { MTGLadderOrder } from '@/lib/bot-trading/martingale/round';
import { ladderLines } from './ladderLines';

/**
 * An open order of amount 1 that is in the order book, unless `more` says otherwise. The cast
 * allows leaving out fields that the ladder doesn't read.
 */
const order = (side: 'buy' | 'sell', price: number, more: Partial<MTGLadderOrder> = {}) =>
  ({ side, price, amount: 1, filled_amount: 0, done: false, smart: false, ...more }) as MTGLadderOrder;
const NO_TRAILS = { takeProfitTriggerPrice: null, priceScaleTriggerPrice: null };
const shown = (...args: Parameters<typeof ladderLines>) =>
  ladderLines(...args).map(({ kind, price, isTracking }) => [kind, price, isTracking]);

it('puts the current price among the orders, the highest first', () => {
  const allOrders = [order('buy', 100, { done: true }), order('buy', 90), order('sell', 101)];
  const round = { allOrders };
  const nothing = { sells: [], buys: [] };
  expect(shown(round, nothing, NO_TRAILS, 95)).toEqual([
    ['sale', 101, false],
    ['bought', 100, false],
    ['price', 95, false],
    ['buy', 90, false],
  ]);
  // Without a current price its line is left out, and the three orders remain.
  expect(shown(round, nothing, NO_TRAILS, undefined)).toHaveLength(3);
});

it('shows where trailing began, and the later buys last without a price', () => {
  const allOrders = [order('buy', 100, { done: true })];
  const planned = {
    sells: [order('sell', 101, { smart: true })],
    buys: [
      order('buy', 98, { smart: true, done: true }),
      order('buy', -1, { smart: true }),
      order('buy', -2, { smart: true, amount: 4 }),
    ],
  };
  const lines = ladderLines({ allOrders }, planned, { ...NO_TRAILS, priceScaleTriggerPrice: '98.5' }, 96);
  // The followed buy stands at 98.5, where following began, and not at its own 98. The prices -1
  // and -2 become undefined and sort as 0, so they come last in their given order.
  expect(lines.map(({ price }) => price)).toEqual([101, 100, 98.5, 96, undefined, undefined]);
  expect(lines.filter(({ isTracking }) => isTracking)).toMatchObject([{ kind: 'buy', price: 98.5 }]);
  expect(lines.at(-1)?.amount).toBe(4);
});
