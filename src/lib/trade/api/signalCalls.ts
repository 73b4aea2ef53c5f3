/*
 * Asks the signal and trade services for signals, their alerts and the rounds of bots that copy
 * them, and converts the answers for the app. Rounds pass through `toRound`, which turns their
 * alert orders into ordinary spot orders with `toOrder`, so that they have the same form as other
 * orders. Lists that the services leave out or send as null become empty ones.
 */
import { defer, map, type Observable } from 'rxjs';
import { getTradeDependencyInstance, hosts } from '@/lib/common/dependency';
import { DAY } from '@/lib/common/durations';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { now } from '@/lib/common/serverTime';
import { listOf, numberOf, whenSet } from '../orderModel/readWire';
import type { SpotOrder } from '../orderModel/spotOrders';
import { parseBaseDisplay, toSymbol } from '../symbolNames';
import { ExchangeOrderStatus } from '../wireOrderStates';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAlertOrder, WireSignal, WireSignalAlert, WireSmartCopyRound } from '../wireSignals';
import { authorized, authorizedBare } from './calls';

/**
 * Goes into the query string as it stands, so the names must remain those of the service.
 */
interface SignalQuery {
  lang?: string;
  /**
   * Taken from an earlier answer, to go on where that one stopped.
   */
  page_token?: string;
  condition?: string;
  category?: string;
  enable_all_period?: boolean;
}

/** An order that a bot placed for an alert. The service tells of it only after the order has ended. */
function toOrder(order: WireAlertOrder, quote: string): SpotOrder {
  // The market may be unknown to the app. The order then shows the plain name of its base and
  // counts as not leveraged.
  const names = getTradeDependencyInstance().getSymbolInfo(toSymbol(order.base, quote));
  return {
    id: order.qv_order_id,
    orderType: ExchangeOrderType.limit,
    base: order.base,
    quote,
    symbol: order.symbol,
    baseDisplay: names?.baseDisplay ?? order.base,
    isLeverage: names?.isLeverage ?? false,
    timestamp: numberOf(order.create_time),
    state: ExchangeOrderStatus.closed,
    isRunning: false,
    originOrderData: order,
    exchangeCustomOrder: {
      side: whenSet(order.side),
      type: ExchangeOrderType.limit,
      price: numberOf(order.alert_price),
      amount: numberOf(order.amount),
      filled_amount: numberOf(order.traded_amount),
      filled_value: numberOf(order.traded_cost),
      avgDealPrice: numberOf(order.average_price),
      fee: numberOf(order.fee),
      feeCoin: (order.fee_coin ?? '').toUpperCase(),
      feeInQuote: numberOf(order.fee_in_quote),
      source: '',
      triggerSource: order.trigger_source,
    },
  };
}

/**
 * The quote is handed down from the round to each of its orders, which also need it to look up
 * their market.
 */
const toRound = (round: WireSmartCopyRound) => ({
  exchangeOrders: listOf(round.alert_orders).map((order) => toOrder(order, round.quote)),
  round: round.round,
  base: round.base,
  quote: round.quote,
  baseDisplay: parseBaseDisplay(round.base),
  startTime: round.start_time,
  finishTime: round.finish_time,
  status: round.status,
  profit: round.profit,
  nominalLeverage: round.nominal_leverage,
});
/**
 * Derived from the converter, so a field that is added or removed there changes this type as well.
 */
export type SmartCopyRound = ReturnType<typeof toRound>;

/** Signals of expert traders, and the trades of bots that follow them. */
export const signalCalls = {
  /** Signals of experts. `isOwn` asks as the signed-in user, whose own data the answer then has as well. */
  queryKolStrategy: (query: SignalQuery = {}, isOwn = false) =>
    ObservableUtils.get<{ page_token?: string; signals?: WireSignal[] | null }>(
      `${hosts().signalHost}/signal/kol_signal/`,
      query,
      undefined,
      isOwn,
    ).pipe(
      map(({ page_token, signals }) => ({
        page_token,
        signals: listOf(signals).map((signal) => ({ ...signal, properties: JSON.stringify(signal.properties) })),
      })),
    ),

  queryKolStrategySignals: (signalId: string, pageToken?: string) =>
    defer(() => {
      // Inside `defer`, the time is taken anew at each subscription, not once when the call is
      // built. It is taken before the request, so a slow answer doesn't make alerts look older. An
      // alert from 25 hours ago differs by more than `DAY` and is marked, one from 23 hours ago
      // isn't, and neither is one of exactly a day. Because of `Math.abs`, a time more than a day
      // ahead is marked too.
      const asked = now();
      return authorized
        .get<{ page_token?: string; alerts?: WireSignalAlert[] | null }>(
          `${hosts().signalHost}/signal/kol_signal/${encodeURIComponent(signalId)}/alert/`,
          { page_token: pageToken },
        )
        .pipe(
          map((page) => ({
            ...page,
            alerts: listOf(page.alerts).map((alert) => ({
              ...alert,
              is24HourAgo: Math.abs(asked - numberOf(alert.time)) > DAY,
            })),
          })),
        );
    }),

  // The default turns a missing token into null, so callers have one value to test for the end; an
  // empty text would pass through unchanged. The id is encoded because it is a segment of the
  // path, where a slash would otherwise split it.
  querySmartCopyRounds: ({
    orderId,
    pageToken,
  }: {
    orderId: string;
    pageToken?: string;
  }): Observable<{ nextPageToken: string | null; pairedOrderList: SmartCopyRound[] }> =>
    authorizedBare
      .get<{ next_page_token?: string | null; results?: WireSmartCopyRound[] | null }>(
        `${hosts().TRADE_HOST}/orders/smart_copy/${encodeURIComponent(orderId)}/rounds/`,
        { page_token: pageToken },
      )
      .pipe(
        map(({ next_page_token = null, results }) => ({
          nextPageToken: next_page_token,
          pairedOrderList: listOf(results).map(toRound),
        })),
      ),
};
