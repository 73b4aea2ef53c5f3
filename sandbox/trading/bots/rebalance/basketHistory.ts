import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import type { Market } from '../../markets';
import { priceAt, timesOf } from '../history';

/** What a bot with several coins had when something changed. */
export interface BasketMoment {
  readonly at: number;
  readonly amounts: readonly { readonly market?: Market; readonly amount: SafeDecimal }[];
  readonly cash: SafeDecimal;
  readonly invested: SafeDecimal;
  readonly withdrawn: SafeDecimal;
  /** How often, by then. */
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

/** Its profit and worth from its start until now. Before its first buys it has what was invested. */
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

/** With what was taken out by then; nothing before the bot began. */
export function profitOfBasketAt(moments: readonly BasketMoment[], at: number): SafeDecimal {
  const moment = moments.findLast((each) => each.at <= at);
  return moment ? worthAt(moment, at).add(moment.withdrawn).sub(moment.invested) : NOTHING;
}
