/*
 * Replays the recorded moments of a bot against the price feed to draw its profit and worth as a
 * series of points.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import type { GridBot } from './GridBot';

const MOST_POINTS = 120;
const MINUTE_MS = 60_000;
const NOTHING = new SafeDecimal(0);

/** The bot's profit and worth from its start until now, at even steps of whole minutes. */
export function historyOf(bot: GridBot): WireHistoryPoint[] {
  const { market } = bot;
  const end = bot.closedAt || bot.now();
  // Five hours are 300 minutes, or 2.5 per point, so a step is 3 minutes. At least one minute is
  // kept, or the loop would not advance for a new bot.
  const step = Math.max(1, Math.ceil((end - bot.createdAt) / MINUTE_MS / MOST_POINTS)) * MINUTE_MS;
  const points: WireHistoryPoint[] = [];
  let moment = bot.moments[0];
  let index = 0;
  let pairs = 0;
  // Running one step past the end and cutting `time` there makes the last point fall exactly on
  // the end.
  for (let at = bot.createdAt; at < end + step; at += step) {
    const time = Math.min(at, end);
    while ((bot.moments[index]?.at ?? Number.POSITIVE_INFINITY) <= time) moment = bot.moments[index++];
    const price = market.tick.mul(market.feed.price(Math.floor(time / 1000)));
    const { base = NOTHING, quote = bot.invested(), invested = bot.invested(), gridProfit = NOTHING } = moment ?? {};
    const balance = base.mul(price).add(quote);
    points.push({
      timestamp: time,
      profit: gridProfit.toString(),
      total_profit: balance.sub(invested).toString(),
      balance: balance.toString(),
      transaction: (moment?.pairs ?? 0) - pairs,
      investment: invested.toString(),
      quote_price: '1',
      price: price.toString(),
      base_amount: base.toString(),
      quote_amount: quote.toString(),
    });
    // Kept so that `transaction` counts only the pairs finished since the point before.
    pairs = moment?.pairs ?? 0;
  }
  return points;
}
