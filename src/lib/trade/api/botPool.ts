/*
 * Sends requests to the trade host for shared bots, bot statistics and the permission to trade
 * with bots. `trade` builds the addresses and `poolQuery` the filters of both pool lists. Answers
 * pass through unconverted as `unknown`, except those of the two permission calls, which
 * `succeeds` turns into a boolean.
 */
import type { Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import type { ExchangeOrderType } from '../wireOrderTypes';
import { authorizedBare, succeeds } from './calls';

/**
 * The host is looked up at the call, not on import, so a later change of `hosts()` reaches the
 * next request.
 */
const trade = (path: string): string => hosts().TRADE_HOST + path;

export interface PoolQuery {
  /** The pool is filtered by `exchange`, else by `base`, else by `quote`. */
  exchange?: string;
  base?: string;
  quote?: string;
}

function poolQuery(type: ExchangeOrderType, { exchange, base, quote }: PoolQuery) {
  // One filter at most is sent: `{ exchange: 'x', base: 'BTC' }` gives only `exchange`. An empty
  // string counts as absent and lets the next field decide.
  const filter = exchange ? { exchange } : base ? { base } : { quote };
  return { qv_order_type: type, ...filter };
}

const GRID = { use: 'grid' };

/** Bots that users share with everybody, and the permission to trade with bots. */
export const botPool = {
  requestBotPoolData: (type: ExchangeOrderType, query: PoolQuery = {}): Observable<unknown> =>
    ObservableUtils.get(trade('/pool/bots'), poolQuery(type, query)),

  requestMyBotData: (type: ExchangeOrderType, query: PoolQuery = {}): Observable<unknown> =>
    authorizedBare.get(trade('/pool/my_bots'), poolQuery(type, query)),

  copyTradingBot: (botId: string): Observable<unknown> =>
    authorizedBare.post(trade('/pool/copy_bot'), { bot_id: botId }),

  requestGridProfitData: (type: string): Observable<unknown> =>
    authorizedBare.get(trade('/order/grid_profits'), { type }),

  requestStrategyScores: (): Observable<unknown> => ObservableUtils.get(trade('/order/statistic/bots')),

  // The pair goes out in lower case with an underscore: BTC and USDT become `btc_usdt`.
  requestGridProPairsBearishRatio: (base: string, quote: string): Observable<unknown> =>
    ObservableUtils.get(trade('/order/grid_pro/bearish_ratio'), { pair: `${base}_${quote}`.toLowerCase() }),

  askTradePermission: (): Observable<boolean> =>
    succeeds(authorizedBare.post(trade('/order/ask_trade_permission'), GRID)),

  queryTradePermission: (): Observable<boolean> =>
    succeeds(authorizedBare.post(trade('/order/query_trade_permission'), GRID)),
};
