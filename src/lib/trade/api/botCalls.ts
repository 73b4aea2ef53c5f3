import type { Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { Network } from '@/lib/common/Network';
import { ExchangeOrderType } from '../wireOrderTypes';
import { authorized } from './calls';

const { gridV4, gridV5, gridV4Futures, gridV4FuturesHedgeGrid, futures_smart_trade, copy_bot } = ExchangeOrderType;

/**
 * Operations on a bot, by the last part of their path. Each lists the types of bots that have the operation at the
 * newer service; all other types have it at the older one.
 */
const AT_NEWER_SERVICE = {
  '': [gridV5, gridV4FuturesHedgeGrid, gridV4Futures, futures_smart_trade, copy_bot],
  adjust_param: [],
  adjust_params: [gridV5, gridV4Futures],
  adjust_record_list: [gridV4Futures, gridV4FuturesHedgeGrid],
  cancel: [gridV5, gridV4Futures, copy_bot],
  closed_exchange_orders: [gridV4, gridV5],
  customize_name: [gridV5, gridV4FuturesHedgeGrid, copy_bot],
  edit_tpsl: [futures_smart_trade],
  history_chart: [],
  idle_funds: [futures_smart_trade],
  incomes: [],
  moving_grid_option: [gridV5],
  open_exchange_orders: [],
  paired_exchange_orders: [gridV4, gridV5, gridV4Futures, gridV4FuturesHedgeGrid],
  pause: [gridV5, gridV4Futures],
  portfolio: [],
  profit_auto_reinvest: [gridV5],
  reinvest_list: [gridV5],
  renew: [],
  resume: [gridV5, gridV4Futures],
  stop_percentages: [],
  transfer: [gridV5, gridV4Futures, gridV4FuturesHedgeGrid, futures_smart_trade, copy_bot],
  transfer_history: [futures_smart_trade],
  trigger_price: [gridV5, gridV4Futures, gridV4FuturesHedgeGrid],
} as const satisfies Record<string, readonly ExchangeOrderType[]>;

export type BotOperation = keyof typeof AT_NEWER_SERVICE;

/**
 * Exceptions to `AT_NEWER_SERVICE` for reading: types of bots whose records of an operation are at the newer service.
 */
const READ_AT_NEWER_SERVICE: Partial<Record<BotOperation, readonly ExchangeOrderType[]>> = {
  transfer: [gridV5, gridV4Futures, gridV4FuturesHedgeGrid],
};

export interface BotName {
  orderType: ExchangeOrderType;
  orderId: string;
}

/** The address of a bot at one of the two services. */
export function botUrl({ orderType, orderId }: BotName, operation: string, isNewer: boolean): string {
  const service = isNewer ? hosts().tradingBotApiHost : `${hosts().TRADE_HOST}/orders`;
  return `${service}/${orderType}/${encodeURIComponent(orderId)}/${operation && `${operation}/`}`;
}

/**
 * Place of an operation. Futures smart trades work in the trader account: at the newer service, their requests need all
 * the user's tokens.
 */
function place(bot: BotName, operation: BotOperation, newer: readonly ExchangeOrderType[]) {
  const isNewer = newer.includes(bot.orderType);
  return {
    url: botUrl(bot, operation, isNewer),
    needsAllTokens: isNewer && bot.orderType === futures_smart_trade,
  };
}

export function readBot<T>(bot: BotName, operation: BotOperation, query?: object): Observable<T> {
  const { url, needsAllTokens } = place(
    bot,
    operation,
    READ_AT_NEWER_SERVICE[operation] ?? AT_NEWER_SERVICE[operation],
  );
  return needsAllTokens
    ? Network.get<T>({ url, data: query, authType: AuthType.FullToken })
    : authorized.get<T>(url, query);
}

export function changeBot<T>(bot: BotName, operation: BotOperation, body: object = {}): Observable<T> {
  const { url, needsAllTokens } = place(bot, operation, AT_NEWER_SERVICE[operation]);
  return needsAllTokens
    ? Network.post<T>({ url, data: body, authType: AuthType.FullToken }).pipe(tellLostOutcome())
    : authorized.post<T>(url, body);
}
