import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { requestData } from '@/lib/common/request';
import { now } from '@/lib/common/serverTime';
import type { TokenPage } from '@/lib/common/useTokenPages';
import {
  COPY_TRADE_PATHS,
  type CopyTradeInvestmentRankingType,
  RobotProfitFilterTimeType,
  type WireBotOverview,
  type WireCopier,
  type WireCopyBot,
  type WireCopyBotPage,
  type WireCopyParams,
  type WireGridPair,
  type WireGridPreset,
  type WireGridProfit,
  type WireRankedBot,
  type WireStatisticPoint,
} from '../wireCopyTrade';
import { ExchangeID } from '../wireExchangeIds';
import { ExchangeOrderType } from '../wireOrderTypes';
import { tokenPage } from './tokenPage';

/** A bot that its maker shows to others, with its returns where the list included them. */
export interface CopyBot extends WireCopyBot {
  overView?: WireBotOverview;
}

export type BotId = Pick<WireCopyBot, 'qv_order_id' | 'qv_order_type'>;

interface Listed<T> {
  list?: T[];
  next_page_token?: string | null;
}

const PAGE = 10;
/** What the list of bots to copy is asked for, beside its page. */
const HOT_LIST = { sort: 'hot', limit: PAGE, hide_copy_trade: 0, feed_limit: 5, is_hidden_banner: true };
const FEW = 3;
/** Pairs of orders per page: a grid can finish hundreds in a day. */
const PAIRS = 30;

const service = (path: keyof typeof COPY_TRADE_PATHS): string => hosts().kolTApi + COPY_TRADE_PATHS[path];

/** Asks without a sign-in. Signed-in users are also told about their own copies. */
const ask = <T>(path: keyof typeof COPY_TRADE_PATHS, query: object, isSignedIn = false): Observable<T> =>
  ObservableUtils.getV2<T>(service(path), query, undefined, isSignedIn);

/** A bot with its coins in `params`, also where only other fields of its record name them. */
function readBot<T extends WireCopyBot>(bot: T): T {
  const { base = bot.base_list?.[0], quote = bot.investment_token } = bot.params ?? {};
  const params = base && quote ? { ...bot.params, base, quote } : bot.params;
  return { ...bot, params, bot_tag: bot.bot_tag ?? [] };
}

/** Bots of a list, each with its returns, which the service sends beside them. */
export const listedBots = (
  bots: readonly WireCopyBot[] = [],
  overviews: Partial<WireCopyBotPage>['overview'] = [],
): CopyBot[] =>
  bots.map((bot) => ({
    ...readBot(bot),
    overView: overviews.find(({ qv_order_id }) => qv_order_id === bot.qv_order_id)?.overview,
  }));

export const idOf = ({ qv_order_id, qv_order_type }: BotId): BotId => ({ qv_order_id, qv_order_type });

/** Asks for the ranking of bots, whose service takes the access token without "Bearer". */
const askRanking = (query: object, isSignedIn = false): Observable<TokenPage<WireRankedBot>> =>
  ObservableUtils.get<Listed<WireRankedBot>>(
    service('ranking'),
    { trade_type: 'spot', ...query },
    undefined,
    isSignedIn,
  ).pipe(map((answer) => tokenPage(answer, ({ list }) => list?.map(readBot))));

/** Source of daily profits: a bot that is shown to others, or the user's own copy. */
export type DaysOf = 'bot' | 'copy';

interface DaysQuery extends BotId {
  /** Start of the user's days, in seconds east of Greenwich. */
  tz_offset: number;
}

/** Asks for a page about the days of a grid. Only the user's own copy needs the sign-in. */
const askDays = <T>(
  path: keyof typeof COPY_TRADE_PATHS,
  of: DaysOf,
  { tz_offset, ...bot }: DaysQuery,
  query: object,
  token?: string,
): Observable<T & { next_page_token?: string | null }> => {
  const page = of === 'bot' ? { next_page_token: token } : { page_token: token };
  return ask(path, { ...idOf(bot), tz_offset, ...query, ...page }, of === 'copy');
};

/** A grid's buy and the sale that completed it. */
export interface GridPair extends WireGridPair {
  id: string;
  day: WireGridProfit;
}

export const copyTradeReads = {
  /** Running bots that users can copy, the most discussed first. */
  queryOrderFeedDiscoverList: (next_page_token?: string, isSignedIn?: boolean): Observable<TokenPage<CopyBot>> =>
    ask<Partial<WireCopyBotPage>>('discover', { ...HOT_LIST, next_page_token }, isSignedIn).pipe(
      map((answer) =>
        tokenPage(answer, ({ list = [], overview }) => {
          const bots = list.filter(({ type }) => type === 'trading_bot').map(({ data }) => data);
          return listedBots(bots, overview);
        }),
      ),
    ),

  /** Bots that earned most in a period. */
  homepageRotaListGet: (
    rota_period: RobotProfitFilterTimeType,
    next_page_token?: string,
    isSignedIn?: boolean,
  ): Observable<TokenPage<WireRankedBot>> => askRanking({ rota_period, limit: PAGE, next_page_token }, isSignedIn),

  /** The three bots that earned most with a coin in the last week. */
  rankedBotsOfCoin: (token: string, isSignedIn?: boolean): Observable<readonly WireRankedBot[]> =>
    askRanking({ rota_period: RobotProfitFilterTimeType['7D'], limit: FEW, token }, isSignedIn).pipe(
      map(({ items }) => items),
    ),

  queryOrderFeedListTradingBotOrder: (bot: BotId, isSignedIn?: boolean) =>
    ask<WireCopyBot>('bot', idOf(bot), isSignedIn).pipe(map(readBot)),
  queryBotStatisticOverview: (bot: BotId) => ask<WireBotOverview>('overview', idOf(bot)),
  /**
   * History of a bot over the last `period` days, or with 0 over its whole life; oldest first. A single point comes
   * again with the present time, so that there is a line.
   */
  queryBotStatisticHistory: (bot: BotId, period = 0): Observable<WireStatisticPoint[]> =>
    ask<WireStatisticPoint[] | undefined>('history', { ...idOf(bot), period }).pipe(
      map((points = []) =>
        points.length === 1 ? points.concat(points.map((point) => ({ ...point, timestamp: now() }))) : points,
      ),
    ),

  /** Users who have invested most in copies of a bot; with a `rank_type`, those who have earned most. */
  queryCopyTradeInvestmentRanking: (
    bot: BotId,
    next_page_token?: string,
    rank_type?: CopyTradeInvestmentRankingType,
  ): Observable<TokenPage<WireCopier>> =>
    ask<Listed<WireCopier>>('copiers', {
      copy_from: bot.qv_order_id,
      qv_order_type: bot.qv_order_type,
      limit: PAGE,
      next_page_token,
      rank_type,
    }).pipe(map((answer) => tokenPage(answer, ({ list }) => list))),

  /** Profit of a grid day by day, newest first. */
  queryGridDays: (of: DaysOf, bot: DaysQuery, token?: string): Observable<TokenPage<WireGridProfit>> =>
    askDays<{ records?: WireGridProfit[] }>(`${of}Days`, of, bot, { limit: PAGE }, token).pipe(
      map((answer) => tokenPage(answer, ({ records }) => records)),
    ),
  /** Every finished pair of a grid on one day, latest first, each with the figures of the whole day. */
  queryGridDay: (of: DaysOf, bot: DaysQuery, day_ts: number, token?: string): Observable<TokenPage<GridPair>> =>
    askDays<WireGridProfit & { records?: WireGridPair[] }>(`${of}Day`, of, bot, { day_ts, limit: PAIRS }, token).pipe(
      map((answer) =>
        // The place in the list tells pairs apart: two can be finished at once, with the same profit.
        tokenPage(answer, ({ records, ...day }) =>
          records?.map((pair, place) => ({ ...pair, id: `${token} ${place}`, day })),
        ),
      ),
    ),

  /**
   * Numbers of grids that an investment can be enough for, fewest first. Numbers above that of the original bot are
   * left out. Where the service names none, it chooses the number itself.
   */
  queryGridV4PresetCreateParams: (params: WireCopyParams): Observable<readonly WireGridPreset[]> => {
    const { base, quote, top, bottom, grid_type, earn_coin, trend, open_price, row } = params;
    const qv_order_data = { top, bottom, grid_type, earn_coin, trend, open_price, row };
    return requestData<{ list?: WireGridPreset[] } | undefined>('POST', service('presets'), {
      body: { base, quote, exchange: ExchangeID.VURUDUZ2, qv_order_type: ExchangeOrderType.gridV4, qv_order_data },
      repeatable: true,
    }).pipe(map((answer) => (answer?.list ?? []).filter((preset) => preset.row <= (row ?? preset.row))));
  },
};
