/*
 * Gathers the calls about perpetual contracts into one object of functions that return
 * observables, and keeps no state. Signed calls end in `requestWithSignV2`, where the account type
 * picks the token: `read`, `readLists` and `change` fix it to the trader account, while order
 * calls pass on what the caller names. Public data, the fee rate, the time-weighted order and the
 * creation of a key go by other clients or hosts. Lists come one page at a time, and joining the
 * pages is left to the caller.
 */
import { map, type Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { AccountTradeType, hosts } from '@/lib/common/dependency';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { Network } from '@/lib/common/Network';
import { getCDN, ObservableUtils } from '@/lib/common/ObservableUtils';
import { authorized, withSpotToken } from '@/lib/trade/api/calls';
import type { WireUserFee } from '@/lib/trade/wireMarketAnswers';
import type { FutureMarginType, OrderPositionMode } from '../wireFutures';
import type {
  WireCashflowPage,
  WireFuturesAccount,
  WireFuturesBalance,
  WireFuturesOrder,
  WireFuturesPosition,
  WireMarketIndex,
  WireOrderPage,
  WirePastPosition,
  WireRiskTable,
  WireStopLimits,
  WireSymbolMode,
} from '../wireFuturesRecords';
import type {
  CashflowQuery,
  FuturesOrderName,
  FuturesOrderQuery,
  MarginTransfer,
  NewCoinOrder,
  NewFuturesBatch,
  NewFuturesOrder,
  NewTwapOrder,
  OfAccount,
  PositionHistoryQuery,
} from '../wireFuturesRequests';
import { postOfAccount, requestLists, requestWithSignV2 } from './request';
import { triggerCalls } from './triggerCalls';

const { trader } = AccountTradeType;

/** Reads something about the account that the user trades contracts with by hand. */
const read = <T>(api: string, query?: object): Observable<T> =>
  requestWithSignV2({ api, method: 'GET', query, accountType: trader });
/**
 * For answers made of lists. An answer without data becomes an empty record, so each list in it
 * may be absent and the caller has to supply its own default.
 */
const readLists = <T extends object>(api: string, query?: object): Observable<Partial<T>> =>
  requestLists<T>({ api, method: 'GET', query, accountType: trader });
const change = <T>(api: string, data: object): Observable<T> =>
  requestWithSignV2({ api, method: 'POST', data, accountType: trader });

/**
 * Takes the account out of the query, so that it picks the token and isn't sent: { limit: 1,
 * accountType: 'bot' } goes out as limit=1 with the spot token. Pages of triggers differ, as they
 * send the account too.
 */
const orderPage = (api: string, { accountType, ...query }: FuturesOrderQuery): Observable<WireOrderPage> =>
  requestLists<WireOrderPage>({ api, method: 'GET', query, accountType });

/**
 * Goes around the signed call, as these answers don't depend on an account.
 */
const toldToAll = <T>(path: string, query?: object): Observable<T> =>
  ObservableUtils.get(hosts().futureApiHostV2 + path, query);

/** Calls of the service of perpetual contracts. A request is sent on subscription; a change is sent once. */
export const FuturesApi = {
  ...triggerCalls,

  // Public data. The list of contracts itself is in `SymbolDataProvider.future`.
  getFutureHistoryRates: (query: { symbol: string }): Observable<{ rates?: { funding_rate: string }[] }> =>
    toldToAll('/market/funding_rates', query),
  /** Prices of the named contracts, or of all contracts when none is named. */
  getFutureMarketIndexes: (symbols: readonly string[] = []): Observable<WireMarketIndex[]> =>
    toldToAll('/market/indexes', symbols.length > 0 ? { symbol: symbols.join(',') } : undefined),
  queryLeverageConfigure: (symbol?: string): Observable<WireRiskTable[]> =>
    ObservableUtils.get(`${hosts().publicApiHost}/risk_table/`, { symbol }),
  // Read as a file from the configuration host, not from the futures service. The cast only names
  // the shape for the compiler; nothing is checked at run time.
  queryFuturesTPSLConfig: (): Observable<WireStopLimits> =>
    getCDN(`${hosts().CONFIG_HOST}/futures/tpsl_config.json`).pipe(map((file) => file as WireStopLimits)),

  // Orders
  postCustomOrder: (order: NewFuturesOrder | NewCoinOrder): Observable<WireFuturesOrder> =>
    postOfAccount('/order', order),
  // Calls `Network` directly because it needs an `authType` of its own, which `requestWithSignV2`
  // has no option for; the signature must therefore be asked for here. A timeout doesn't lead to a
  // second request, since the first may already have placed the order.
  postTwapOrderApi: (order: NewTwapOrder): Observable<unknown> =>
    Network.post({
      url: `${hosts().futureApiHostV2}/smart_trigger/futures_twap/`,
      data: order,
      authType: AuthType.AccessAndTrader,
      signature: true,
    }).pipe(tellLostOutcome()),
  // The account is an argument of its own and only picks the token, unlike in `postCustomOrder`,
  // where it is also part of the body. An accepted batch may come back without `orders`, so a
  // missing list doesn't mean that the batch failed.
  batchCreateOrder: (batch: NewFuturesBatch, accountType = trader): Observable<{ orders?: WireFuturesOrder[] }> =>
    requestLists<{ orders: WireFuturesOrder[] }>({ api: '/batch_order', method: 'POST', data: batch, accountType }),
  /** Cancels an order and places the changed one in its place. */
  modifyCustomOrder: (order: (NewFuturesOrder | NewCoinOrder) & { order_id: string }): Observable<unknown> =>
    postOfAccount('/reset_order', order),
  // The account must be the one that holds the order: without `accountType` the call is signed for
  // the trader account, also when the id belongs to an order of the bots.
  deleteCustomOrder: ({ accountType, order_id, symbol }: FuturesOrderName): Observable<unknown> =>
    requestWithSignV2({ api: `/order/${order_id}`, method: 'DELETE', query: { symbol }, accountType }),
  queryCustomOrder: ({ accountType, order_id, symbol }: FuturesOrderName): Observable<WireFuturesOrder> =>
    requestWithSignV2({ api: `/order/${order_id}`, method: 'GET', query: { symbol }, accountType }),
  // Answers a single page. `nextCursor` tells from it whether there is another one to ask for.
  queryActiveOrders: (query: FuturesOrderQuery) => orderPage('/trade/active_orders', query),
  /** Without a filter, orders that a trigger placed in vain are left out. */
  queryHistoryOrders: (query: FuturesOrderQuery) =>
    orderPage('/trade/history_orders', { ...query, filter: query.filter || 'TRIGGER_REJECT' }),

  // Leverage, margin and fees
  setFuturesLeverage: (request: { symbol: string; leverage: string }) => change('/trade/leverage', request),
  // No answer type is given, so the result is unknown to the compiler and callers have to name its
  // shape themselves.
  querySymbolLeverages: (symbol?: string) => read('/trade/leverage', { symbol }),
  queryMarginType: (symbol: string) => read('/trade/isolate_mode', { symbol }),
  // Checks nothing beforehand. `changeMarginType` is the way in that first refuses contracts with
  // positions or open orders.
  updateMarginType: (symbol: string, mode: FutureMarginType) =>
    change('/trade/isolate_mode', { symbol, isolated_mode: mode }),
  // Sends no symbol: the mode isn't set for a single contract.
  setPositionModeApi: (mode: OrderPositionMode) => change('/position_mode', { position_mode: mode }),
  // The account comes first and is required here, so a caller can't fall back to the trader
  // account by leaving it out.
  querySymbolFuturesTradeInfo: (accountType: AccountTradeType, symbol: string): Observable<WireSymbolMode> =>
    requestWithSignV2({ api: '/trade/symbol_mode', method: 'GET', query: { symbol }, accountType }),
  // Asks the trade host, which takes the pair with an underscore: BTC.PERP and USDT become
  // BTC.PERP_USDT, not the BTC.PERP/USDT of the futures calls.
  queryFutureFeeRate: (base: string, quote: string): Observable<WireUserFee> =>
    authorized.get(`${hosts().TRADE_HOST}/order/user_fee`, { pair: `${base}_${quote}` }),

  // The account
  queryFutureBalance: ({ accountType }: OfAccount = {}): Observable<WireFuturesAccount> =>
    requestWithSignV2({ api: '/trade/account_detail', method: 'GET', accountType }),
  queryPositions: (query: object = {}): Observable<{ positions?: WireFuturesPosition[] }> =>
    readLists('/trade/positions', query),
  queryHistoryPositions: (query: PositionHistoryQuery): Observable<{ positions?: WirePastPosition[] }> =>
    readLists('/trade/history_positions', query),
  queryTrialBalance: (): Observable<{ balances?: WireFuturesBalance[] }> => readLists('/trade/balance_detail'),
  futuresMarginTransfer: (request: MarginTransfer) => change('/trade/isolate_margin', request),
  // The type demands `position_id`, which narrows the cash flow to one position;
  // `queryTradeCashflowApi` takes the same query without it.
  queryPositionCashflowApi: (query: CashflowQuery & { position_id: string }): Observable<WireCashflowPage> =>
    readLists('/trade/position_cashflow', query),
  queryTradeCashflowApi: (query: CashflowQuery): Observable<WireCashflowPage> => readLists('/trade/cashflow', query),
  /** Creates the key that the user trades contracts with by hand. */
  registerManualAccount: (): Observable<unknown> =>
    withSpotToken.post(`${hosts().manageApiHost}/api_key/`, { market: 'trader' }),
};
