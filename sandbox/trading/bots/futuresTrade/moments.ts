/*
 * Works out a bot's profit at past times from the moments it has recorded. Between two moments,
 * money and positions stay as the earlier one has them, and only the market price moves. The
 * lookups need the moments in order of time, which holds as the bot appends each with the current
 * time.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import type { Market } from '../../markets';
import { priceAt, timesOf } from '../history';

/** Money and positions of a bot at the time of a change. */
export interface Moment {
  readonly at: number;
  readonly money: SafeDecimal;
  readonly invested: SafeDecimal;
  readonly held: readonly { readonly market: Market; readonly amount: SafeDecimal; readonly cost: SafeDecimal }[];
}

/**
 * With 598 in money and 0.05 bought for 3000, a price of 61,000 gives 598 + 3050 - 3000 = 648.
 */
const worthAt = ({ money, held }: Moment, at: number): SafeDecimal =>
  held.reduce((sum, { market, amount, cost }) => sum.add(amount.mul(priceAt(market, at))).sub(cost), money);

export function profitThen(moments: readonly Moment[], at: number): SafeDecimal {
  // Of several moments at the same time, the last one counts. Before the first moment the profit
  // is 0.
  const moment = moments.findLast((each) => each.at <= at);
  return moment ? worthAt(moment, at).sub(moment.invested) : new SafeDecimal(0);
}

export function historyOf(
  bot: Parameters<typeof timesOf>[0] & { readonly market: Market; readonly moments: readonly Moment[] },
): WireHistoryPoint[] {
  return timesOf(bot).map((time) => {
    const invested = bot.moments.findLast(({ at }) => at <= time)?.invested ?? new SafeDecimal(0);
    const profit = profitThen(bot.moments, time);
    return {
      timestamp: time,
      profit: profit.toString(),
      total_profit: profit.toString(),
      balance: invested.add(profit).toString(),
      transaction: 0,
      investment: invested.toString(),
      quote_price: '1',
      price: priceAt(bot.market, time).toString(),
    };
  });
}
