/*
 * Checks how `historyPoints` joins a bot's recorded history with its current figures. Each case
 * changes a few fields of one base bot, passes a short history, and compares the resulting points
 * as compact strings.
 */
import type { BalanceSequence } from '@/lib/trade/botAnswers';
import { type ChartedBot, historyPoints } from './historyPoints';

/**
 * In milliseconds, as are the bot's times, while points count in seconds: this is 1000 there, and
 * the start at 100,900 is rounded down to 100.
 */
const NOW = 1_000_000;
/**
 * Its current profit is 10 / 200 = 0.05, the value at the end of most cases.
 */
const BOT: ChartedBot = {
  isRunning: true,
  timestamp: 100_900,
  closeTimestamp: 0,
  trx_24h: 3,
  trx_history: 10,
  totalCost: 200,
  totalProfit: 10,
};

/** Each point: seconds, profit of 100 invested, trades. */
const history = (...points: [number, number, number][]) =>
  ({
    period_type: 7,
    previous_history_trx: points.reduce((sum, [, , transactions]) => sum + transactions, 0),
    sequence: points.map(([time_block, profit, transactions]) => ({
      time_block,
      profit: String(profit),
      balance: String(100 + profit),
      transactions: String(transactions),
    })),
  }) as BalanceSequence;

const closed = { isRunning: false, closeTimestamp: 500_000 };

// Expected points read "x y transactions". For a running bot with the point [200, 4, 4], 4 / 100
// gives 0.04, and the end gets the 10 - 4 = 6 trades not yet in the history.
it.each([
  ['a new bot has a beginning and a now', {}, history(), ['100 0 0', '1000 0.05 3']],
  ['a running bot ends in what came since its last point', {}, history([200, 4, 4]), ['200 0.04 4', '1000 0.05 6']],
  ['a closed bot ends when it was closed', closed, history([200, 4, 4], [600, 9, 2]), ['200 0.04 4', '500 0.05 2']],
  ['or begins and ends', closed, history([600, 9, 2]), ['100 0 0', '500 0.05 2']],
  ['a history that stops before the end goes on to it', closed, history([200, 4, 4]), ['200 0.04 4', '500 0.05 6']],
  ['a closed bot without a history ends, too', closed, history(), ['100 0 0', '500 0.05 3']],
  [
    'without a time of its end its last point keeps its own',
    { isRunning: false },
    history([200, 4, 4], [600, 9, 2]),
    ['200 0.04 4', '600 0.05 2'],
  ],
  [
    'an unknown profit is as the last one',
    { totalProfit: undefined },
    history([200, 4, 4]),
    ['200 0.04 4', '1000 0.04 6'],
  ],
  ['nothing invested is no profit', { totalCost: 0 }, history(), ['100 0 0', '1000 0 3']],
])('%s', (_name, change, sequence, points) => {
  const found = historyPoints({ ...BOT, ...change }, sequence, NOW);
  expect(found.map(({ x, y, transactions }) => `${x} ${y} ${transactions}`)).toEqual(points);
});
