import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import type { Market } from '../../markets';
import { priceAt, timesOf } from '../history';

/** Figures of a bot with several coins at the time of a change. */
export interface BasketMoment {
  readonly at: number;
  readonly amounts: readonly { readonly market?: Market; readonly amount: SafeDecimal }[];
  readonly cash: SafeDecimal;
  readonly invested: SafeDecimal;
  readonly withdrawn: SafeDecimal;
  /** Number of times that the bot had restored its shares by then. */
  readonly rebalanced: number;
}

interface Lasting {
  readonly createdAt: number;
  readonly closedAt: number;
  now(): number;
  invested(): SafeDecimal;
}

const NOTHING = new SafeDecimal(0);

const worthAt = ({ amounts, cash }: BasketMoment, at: number): SafeDecimal =>
  amounts.reduce((sum, { market, amount }) => (market ? sum.add(amount.mul(priceAt(market, at))) : sum), cash);

/** Profit and value of a bot from its start until now. Before the first buys, its value is the investment. */
export function historyOfBasket(bot: Lasting, moments: readonly BasketMoment[]): WireHistoryPoint[] {
  let index = -1;
  let before = 0;
  return timesOf(bot).map((at) => {
    while ((moments[index + 1]?.at ?? Number.POSITIVE_INFINITY) <= at) index += 1;
    const moment = moments[index];
    const invested = moment?.invested ?? moments[0]?.invested ?? bot.invested();
    const balance = moment ? worthAt(moment, at) : invested;
    const profit = balance.sub(invested).toString();
    const done = (moment?.rebalanced ?? 0) - before;
    before += done;
    return {
      timestamp: at,
      profit,
      total_profit: profit,
      balance: balance.toString(),
      transaction: done,
      investment: invested.toString(),
      quote_price: '1',
    };
  });
}

/** Profit at an earlier time, with the part that was taken out by then; 0 before the bot began. */
export function profitOfBasketAt(moments: readonly BasketMoment[], at: number): SafeDecimal {
  const moment = moments.findLast((each) => each.at <= at);
  return moment ? worthAt(moment, at).add(moment.withdrawn).sub(moment.invested) : NOTHING;
}
