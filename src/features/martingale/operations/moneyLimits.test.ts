/*
 * Checks how much mostOut leaves in a bot, for even steps and for a custom ladder, and that the
 * result can fall below 0.
 */
import type { MartingaleCoin } from '@/lib/bot-trading/martingale/round';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { leastChange, mostOut } from './moneyLimits';

/** A market in which an order costs 10 at least. */
const symbol = {
  base: 'BTC',
  quote: 'USD',
  precision: 2,
  precisionCost: 2,
  amount: 6,
  limit: {
    cost: { min: 10, max: null },
    amount: { min: 0.00001, max: null },
    price: { min: null, max: null },
    spending: { min: 10, max: null },
    dumping: { min: 0.00001, max: null },
  },
} as SymbolRecord;
const even = { priceScaleParam: 0.01, safetyOrders: 3, volumeScale: '2' } as MartingaleCoin;
const rows = [
  { price_scale: 0, shares: 1 },
  { price_scale: 0.01, shares: 4 },
];
/**
 * A price scale that is an object with rows, not a number, sends mostOut down the path for
 * ladders.
 */
const custom = { ...even, priceScaleParam: { data: rows } } as MartingaleCoin;
const money = { totalInvest: 1000, totalProfit: 50 };

it('leaves a bot what its next round needs', () => {
  // leastChange is twice the smallest order, hence the half.
  const order = Number(leastChange(symbol, 60_000)) / 2;
  // The next round needs 40 smallest orders with even steps, (1 + 1 + 2 + 4) × 5, and 6 with a ladder, 5 × 1.2.
  expect(mostOut(money, even, symbol, 60_000).toNumber()).toBeCloseTo(1050 - 40 * order, 1);
  expect(mostOut(money, custom, symbol, 60_000).toNumber()).toBeCloseTo(1050 - 6 * order, 1);
  // The bot holds 305, while 40 orders of at least 10 need 400 or more.
  expect(mostOut({ totalInvest: 300, totalProfit: 5 }, even, symbol, 60_000).toNumber()).toBeLessThan(0);
});
