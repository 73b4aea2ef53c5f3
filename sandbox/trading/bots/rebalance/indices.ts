/*
 * Serves a fixed list of published portfolios on one route, to callers with an access token. For
 * each request it works out afresh how every portfolio has grown, from the dollar prices now and
 * some days ago, and counts the rebalance bots made from it. A bot is tied to its portfolio only
 * by `plan.indexId`, which has to equal the id given here.
 */
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireIndexGroup, WireRebalanceIndex } from '@/lib/trade/wireAdvice';
import { ORDER_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Service } from '../../../service';
import { tradingOf } from '../../current';
import type { Trading } from '../../trading';
import { RebalanceBot } from './RebalanceBot';
import { QUOTE } from './rebalancePlan';

interface Publication {
  readonly id: string;
  readonly title: string;
  readonly description: string;
  readonly publisher: string;
  /** Share of each coin, in percent. */
  readonly coins: Readonly<Record<string, number>>;
  /** Age in days at the start of the exchange. */
  readonly age: number;
  /**
   * Head start of the count that users see: with 1862 here and one bot made from the portfolio,
   * the reply says 1863.
   */
  readonly followers: number;
}

/**
 * The shares of each entry have to add up to 100, because `changeOf` divides by 100 and a bot
 * can't be made from shares that miss the whole. The first coin of an entry also supplies its
 * picture, so the order of the coins matters.
 */
const PUBLICATIONS: readonly Publication[] = [
  {
    id: '101',
    title: 'Public Chain All-Star',
    description: 'The networks that most applications are built on, the larger ones with larger shares.',
    publisher: 'Market Research',
    coins: { ETH: 35, SOL: 25, AVAX: 15, DOT: 15, ATOM: 10 },
    age: 420,
    followers: 1862,
  },
  {
    id: '102',
    title: 'Public Chain All-Star: Newcomers',
    description: 'Young networks that grow fast. Their prices move a lot, in both directions.',
    publisher: 'Chain Watch',
    coins: { ARB: 25, OP: 25, APT: 25, NEAR: 25 },
    age: 210,
    followers: 744,
  },
  {
    id: '103',
    title: 'Public Chain All-Star: Steady',
    description: 'Two large networks, with a third in dollars that buys when they fall.',
    publisher: 'Market Research',
    coins: { BTC: 40, ETH: 30, USDT: 30 },
    age: 95,
    followers: 1215,
  },
  {
    id: '104',
    title: 'Top10 coins',
    description: 'Ten of the most traded coins, each with the same share.',
    publisher: 'Index Desk',
    coins: { BTC: 10, ETH: 10, SOL: 10, XRP: 10, DOGE: 10, ADA: 10, LTC: 10, LINK: 10, AVAX: 10, DOT: 10 },
    age: 600,
    followers: 2431,
  },
];

/** Growth of a portfolio's value over this number of days, as a fraction. */
function changeOf(trading: Trading, coins: Publication['coins'], days: number): string {
  const then = trading.second() - days * DAY_IN_SECONDS;
  // Growth of coins that were bought by these shares and then left alone. With 40 % BTC that rose
  // by 10 % and the rest unchanged, the sum is 44 + 60 = 104, and the result is "0.0400".
  return Object.entries(coins)
    .reduce((sum, [coin, share]) => {
      const growth = coin === QUOTE ? 1 : trading.dollarPrice(coin).div(trading.dollarPrice(coin, then));
      return sum.add(new SafeDecimal(share).mul(growth));
    }, new SafeDecimal(0))
    .div(100)
    .sub(1)
    .toFixed(4);
}

/** Service with published portfolios that users can copy. */
export const indices: Service = (routes, exchange) => {
  // Read once at setup, so that the creation times stay the same from one request to the next.
  const firstDay = exchange.clock.now();
  routes.get(
    servicePath('tradeServiceHost') + ORDER_SERVICE_PATHS.rebalanceIndices,
    (): WireIndexGroup[] => {
      const trading = tradingOf(exchange);
      const made = trading.allBots().filter((bot) => bot instanceof RebalanceBot);
      // `texts` goes into the reply as it is, so a field that is added to `Publication` is sent to
      // users unless it is taken out here.
      const list = PUBLICATIONS.map(
        ({ id, coins, age, followers, ...texts }): WireRebalanceIndex => ({
          ...texts,
          index_id: id,
          publisher_image: `${servicePath('iconHost').slice(1)}/coin/${Object.keys(coins)[0]?.toLowerCase()}_3x.png`,
          portfolio: Object.entries(coins).map(([base, share]) => ({
            base,
            percent: new SafeDecimal(share).div(100).toString(),
          })),
          order_count: followers + made.filter(({ plan }) => plan.indexId === id).length,
          change_7d: changeOf(trading, coins, 7),
          change_30d: changeOf(trading, coins, 30),
          change_180d: changeOf(trading, coins, 180),
          create_time: firstDay - age * DAY_IN_SECONDS * 1000,
        }),
      );
      return [{ title: 'Indices', list }];
    },
    { tokens: 'access' },
  );
};
