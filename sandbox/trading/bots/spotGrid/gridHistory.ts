/*
 * Replays the bot's recorded moments against past prices to give a chart of its profit and worth.
 * One pass walks over time and moments together, so `moments` must be in order of time. Each point
 * values the coins of the latest moment reached at the price of that point.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import type { SpotGrid } from './SpotGrid';

const MOST_POINTS = 120;
const MINUTE_MS = 60_000;
const NOTHING = new SafeDecimal(0);

/** The bot's profit and worth from its start until now, in the coin that it earns, at even steps of whole minutes. */
export function historyOf(bot: SpotGrid): WireHistoryPoint[] {
  const { market } = bot;
  const end = bot.closedAt || bot.now();
  // A bot of 10 days has 14400 minutes, so a step is 120 minutes. A bot that has just started
  // still gets a step of one minute, without which the loop wouldn't advance.
  const step = Math.max(1, Math.ceil((end - bot.createdAt) / MINUTE_MS / MOST_POINTS)) * MINUTE_MS;
  const points: WireHistoryPoint[] = [];
  let moment = bot.moments[0];
  let index = 0;
  let pairs = 0;
  // Running one step past the end makes the last point fall exactly on it: for an age of 90
  // seconds, the points are at 0, 60 and 90.
  for (let at = bot.createdAt; at < end + step; at += step) {
    const time = Math.min(at, end);
    // Infinity stops the search behind the last moment, which then stays in force.
    while ((bot.moments[index]?.at ?? Number.POSITIVE_INFINITY) <= time) moment = bot.moments[index++];
    const price = market.tick.mul(market.feed.price(Math.floor(time / 1000)));
    const {
      base = bot.initial.base,
      quote = bot.initial.quote,
      invested = bot.cost(),
      gridProfit = NOTHING,
    } = moment ?? {};
    const inEarnCoin = (amount: SafeDecimal) => (bot.earnsBase ? amount.div(price) : amount);
    const balance = inEarnCoin(base.mul(price).add(quote));
    points.push({
      timestamp: time,
      profit: inEarnCoin(gridProfit).toString(),
      total_profit: balance.sub(invested).toString(),
      balance: balance.toString(),
      transaction: (moment?.pairs ?? 0) - pairs,
      investment: invested.toString(),
      quote_price: '1',
      price: price.toString(),
      base_amount: base.toString(),
      quote_amount: quote.toString(),
    });
    // Moments hold running totals of pairs, so the next point subtracts this one to get its own
    // count.
    pairs = moment?.pairs ?? 0;
  }
  return points;
}
