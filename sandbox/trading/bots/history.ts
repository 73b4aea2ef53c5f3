import { MINUTE } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import { isLeveraged } from '../leveraged/tokens';
import type { Market } from '../markets';

/** Figures of a bot at the time of a change. The bot's history is made from them. */
export interface Moment {
  readonly at: number;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  readonly invested: SafeDecimal;
  /** Profit of all pairs or rounds that were complete at that time. */
  readonly earned: SafeDecimal;
  /** Profit that the user had taken out by that time. */
  readonly withdrawn: SafeDecimal;
  /** Number of pairs or rounds that were complete at that time. */
  readonly pairs: number;
}

interface Remembering {
  readonly market: Market;
  readonly createdAt: number;
  readonly closedAt: number;
  /**
   * Price that the bot was valued at when it ended. The market price can have changed before its coins were paid out.
   */
  readonly closing?: { readonly price: SafeDecimal };
  readonly moments: readonly Moment[];
  /** Coins that the bot started with. */
  readonly initial: { readonly base: SafeDecimal; readonly quote: SafeDecimal };
  /** Whether the bot counts its profit in the base coin. */
  readonly earnsBase: boolean;
  now(): number;
  /** Investment, in the coin that the bot counts its profit in. */
  cost(): SafeDecimal;
}

const MOST_POINTS = 120;
const NOTHING = new SafeDecimal(0);

/**
 * Price of a market at an earlier time. For leveraged tokens it is the price of a token of that time, as the feed's
 * prices change with later merges.
 */
export function priceAt(market: Market, at: number): SafeDecimal {
  const second = Math.floor(at / 1000);
  const price = market.tick.mul(market.feed.price(second));
  return isLeveraged(market) ? price.div(market.course.mergedSince(second)) : price;
}

/** Times of the points in a bot's history: from its start to its end or now, in equal steps of whole minutes. */
export function timesOf(bot: Pick<Remembering, 'createdAt' | 'closedAt' | 'now'>): number[] {
  const end = bot.closedAt || bot.now();
  const step = Math.max(1, Math.ceil((end - bot.createdAt) / MINUTE / MOST_POINTS)) * MINUTE;
  const count = Math.ceil((end - bot.createdAt) / step) + 1;
  return Array.from({ length: count }, (_, index) => Math.min(bot.createdAt + index * step, end));
}

/** Profit and value of a bot from its start until now, in the coin that it earns. */
export function historyOf(bot: Remembering): WireHistoryPoint[] {
  const points: WireHistoryPoint[] = [];
  let moment = bot.moments[0];
  let index = 0;
  let pairs = 0;
  for (const time of timesOf(bot)) {
    while ((bot.moments[index]?.at ?? Number.POSITIVE_INFINITY) <= time) moment = bot.moments[index++];
    const price = (time === bot.closedAt && bot.closing?.price) || priceAt(bot.market, time);
    const {
      base = bot.initial.base,
      quote = bot.initial.quote,
      invested = bot.cost(),
      earned = NOTHING,
    } = moment ?? {};
    const inEarnCoin = (amount: SafeDecimal) => (bot.earnsBase ? amount.div(price) : amount);
    const balance = inEarnCoin(base.mul(price).add(quote));
    points.push({
      timestamp: time,
      profit: inEarnCoin(earned).toString(),
      total_profit: balance.sub(invested).toString(),
      balance: balance.toString(),
      transaction: (moment?.pairs ?? 0) - pairs,
      investment: invested.toString(),
      quote_price: '1',
      price: price.toString(),
      base_amount: base.toString(),
      quote_amount: quote.toString(),
    });
    pairs = moment?.pairs ?? 0;
  }
  return points;
}

/** Profit at an earlier time, in the quote coin; 0 before the bot began. */
export function profitThen({ moments, market, earnsBase }: Remembering, at: number): SafeDecimal {
  const moment = moments.findLast((each) => each.at <= at);
  if (!moment) return NOTHING;
  const price = priceAt(market, at);
  const invested = earnsBase ? moment.invested.mul(price) : moment.invested;
  return moment.base.mul(price).add(moment.quote).add(moment.withdrawn).sub(invested);
}
