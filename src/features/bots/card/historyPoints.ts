import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BalancePoint, BalanceSequence } from '@/lib/trade/botAnswers';
import type { ChartPoint } from '@/ui/charts/LineChart';

/** `x` in seconds, `y` the profit as a fraction of what was invested. */
export interface HistoryPoint extends ChartPoint {
  balance: number;
  transactions: number;
}

/** Current figures of a bot, as its card knows them. */
export interface ChartedBot {
  isRunning: boolean;
  timestamp: number;
  /** 0 when the server sends none. */
  closeTimestamp: number;
  trx_24h: number;
  trx_history: number;
  totalCost: number;
  /** Absent while a price is missing: the line then goes on at its last known value. */
  totalProfit?: number;
}

const toSeconds = (time: number): number => Math.floor(time / 1000);

function pointOf({ time_block, profit, balance, transactions }: BalancePoint): HistoryPoint {
  const invested = new SafeDecimal(balance).sub(profit);
  return {
    x: time_block,
    y: invested.isZero() ? 0 : new SafeDecimal(profit).div(invested).toNumber(),
    balance: new SafeDecimal(balance).toNumber(),
    transactions: new SafeDecimal(transactions).toNumber(),
  };
}

/** Points of a bot's history over its life: until now, or until it ended. */
export function historyPoints(bot: ChartedBot, history: BalanceSequence, time: number): HistoryPoint[] {
  const { isRunning, timestamp, closeTimestamp, totalCost, totalProfit } = bot;
  const start = { x: toSeconds(timestamp), y: 0, balance: totalCost, transactions: 0 };
  const points = history.sequence.map(pointOf);
  const last = points.at(-1);
  const endOf = (x: number, transactions: number): HistoryPoint => {
    if (totalProfit === undefined) return { ...(last ?? start), x, transactions };
    return { x, y: totalCost ? totalProfit / totalCost : 0, balance: totalCost + totalProfit, transactions };
  };
  const end = toSeconds(isRunning ? time : closeTimestamp || time);
  if (!last) return [start, endOf(end, bot.trx_24h)];
  if (isRunning || (closeTimestamp && last.x < end)) {
    return [...points, endOf(end, Math.max(0, bot.trx_history - history.previous_history_trx))];
  }
  // The history of a closed bot can run on after its end.
  const ended = endOf(closeTimestamp ? end : last.x, last.transactions);
  return points.length === 1 ? [start, ended] : [...points.slice(0, -1), ended];
}
