import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { requestData } from '@/lib/common/request';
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

/** A bot that its maker shows to others, with its returns where the list included them. */
export interface CopyBot extends WireCopyBot {
  overView?: WireBotOverview;
}

/** A page in the form that `useTokenPages` takes. */
interface Page<T> {
  items: readonly T[];
  nextPageToken?: string;
}

type BotId = Pick<WireCopyBot, 'qv_order_id' | 'qv_order_type'>;

const PAGE = 10;
const FEW = 3;
/** Pairs of orders per page: a grid can finish hundreds in a day. */
const PAIRS = 30;

const service = (path: keyof typeof COPY_TRADE_PATHS): string => hosts().kolTApi + COPY_TRADE_PATHS[path];

/** Asks without a sign-in. Signed-in users are also told about their own copies. */
const ask = <T>(path: keyof typeof COPY_TRADE_PATHS, query: object, isSignedIn = false): Observable<T> =>
  ObservableUtils.getV2<T>(service(path), query, undefined, isSignedIn);

const idOf = ({ qv_order_id, qv_order_type }: BotId): BotId => ({ qv_order_id, qv_order_type });

/** Source of daily profits: a bot that is shown to others, or the user's own copy. */
export type DaysOf = 'bot' | 'copy';

interface DaysQuery extends BotId {
  /** Start of the user's days, in seconds east of Greenwich. */
  tz_offset: number;
}

/** A grid's buy and the sale that completed it. */
export interface GridPair extends WireGridPair {
  id: string;
  day: WireGridProfit;
}

export const copyTradeReads = {
  /** Running bots that users can copy, the most discussed first. */
  queryOrderFeedDiscoverList: (next_page_token?: string, isSignedIn?: boolean): Observable<Page<CopyBot>> =>
    ask<WireCopyBotPage>('discover', { sort: 'hot', limit: PAGE, next_page_token }, isSignedIn).pipe(
      map(({ list, overview, next_page_token: next }) => ({
        items: list
          .filter(({ type }) => type === 'trading_bot')
          .map(({ data }) => ({
            ...data,
            overView: overview.find(({ qv_order_id }) => qv_order_id === data.qv_order_id)?.overview,
          })),
        nextPageToken: next || undefined,
      })),
    ),

  /** Bots that earned most in a period. */
  homepageRotaListGet: (
    rota_period: RobotProfitFilterTimeType,
    next_page_token?: string,
    isSignedIn?: boolean,
  ): Observable<Page<WireRankedBot>> =>
    ask<{ list: WireRankedBot[]; next_page_token?: string | null }>(
      'ranking',
      { trade_type: 'spot', rota_period, limit: PAGE, next_page_token },
      isSignedIn,
    ).pipe(map(({ list, next_page_token: next }) => ({ items: list, nextPageToken: next || undefined }))),

  /** The three bots that earned most with a coin in the last week. */
  rankedBotsOfCoin: (token: string, isSignedIn?: boolean): Observable<readonly WireRankedBot[]> =>
    ask<{ list: WireRankedBot[] }>(
      'ranking',
      { trade_type: 'spot', rota_period: RobotProfitFilterTimeType['7D'], limit: FEW, token },
      isSignedIn,
    ).pipe(map(({ list }) => list)),

  queryOrderFeedListTradingBotOrder: (bot: BotId, isSignedIn?: boolean) =>
    ask<WireCopyBot>('bot', idOf(bot), isSignedIn),
  queryBotStatisticOverview: (bot: BotId) => ask<WireBotOverview>('overview', idOf(bot)),
  /** History of a bot over the last `period` days, or with 0 over its whole life; oldest first. */
  queryBotStatisticHistory: (bot: BotId, period = 0) => ask<WireStatisticPoint[]>('history', { ...idOf(bot), period }),

  /** Users who have invested most in copies of a bot; with a `rank_type`, those who have earned most. */
  queryCopyTradeInvestmentRanking: (
    bot: BotId,
    next_page_token?: string,
    rank_type?: CopyTradeInvestmentRankingType,
  ): Observable<Page<WireCopier>> =>
    ask<{ list: WireCopier[]; next_page_token?: string | null }>('copiers', {
      copy_from: bot.qv_order_id,
      qv_order_type: bot.qv_order_type,
      limit: PAGE,
      next_page_token,
      rank_type,
    }).pipe(map(({ list, next_page_token: next }) => ({ items: list, nextPageToken: next || undefined }))),

  /** Profit of a grid day by day, newest first. */
  queryGridDays: (of: DaysOf, { tz_offset, ...bot }: DaysQuery, token?: string): Observable<Page<WireGridProfit>> => {
    const query = { ...idOf(bot), tz_offset, limit: PAGE };
    const page = of === 'bot' ? { next_page_token: token } : { page_token: token };
    return ask<{ records: WireGridProfit[]; next_page_token?: string | null }>(
      of === 'bot' ? 'botDays' : 'copyDays',
      { ...query, ...page },
      of === 'copy',
    ).pipe(map(({ records, next_page_token: next }) => ({ items: records, nextPageToken: next || undefined })));
  },
  /** Every finished pair of a grid on one day, latest first, each with the figures of the whole day. */
  queryGridDay: (
    of: DaysOf,
    { tz_offset, ...bot }: DaysQuery,
    day_ts: number,
    token?: string,
  ): Observable<Page<GridPair>> => {
    const query = { ...idOf(bot), tz_offset, day_ts, limit: PAIRS };
    const page = of === 'bot' ? { next_page_token: token } : { page_token: token };
    return ask<WireGridProfit & { records: WireGridPair[]; next_page_token?: string | null }>(
      of === 'bot' ? 'botDay' : 'copyDay',
      { ...query, ...page },
      of === 'copy',
    ).pipe(
      map(({ records, next_page_token: next, ...day }) => ({
        // The place in the list tells pairs apart: two can be finished at once, with the same profit.
        items: records.map((pair, place) => ({ ...pair, id: `${token} ${place}`, day })),
        nextPageToken: next || undefined,
      })),
    );
  },

  /**
   * Numbers of grids that an investment can be enough for, fewest first. Numbers above that of the original bot are
   * left out.
   */
  queryGridV4PresetCreateParams: (
    { base, quote }: { base: string; quote: string },
    qv_order_data: Pick<WireCopyParams, 'top' | 'bottom' | 'row' | 'grid_type'>,
  ): Observable<readonly WireGridPreset[]> =>
    requestData<{ list: WireGridPreset[] }>('POST', service('presets'), {
      body: { base, quote, exchange: ExchangeID.VURUDUZ2, qv_order_type: ExchangeOrderType.gridV4, qv_order_data },
      repeatable: true,
    }).pipe(map(({ list }) => list.filter(({ row }) => row <= (qv_order_data.row ?? row)))),
};
