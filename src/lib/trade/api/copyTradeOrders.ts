import { catchError, defer, map, type Observable, switchMap, throwError } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { onlyDuring } from '@/lib/common/onlyDuring';
import { once } from '@/lib/common/request';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { signInNumber } from '@/lib/common/signIn';
import type { BotOrder, ExchangeOrder } from '../orderModel/ExchangeOrder';
import { TradeUtils } from '../TradeUtils';
import { OrderFollowType } from '../wireBotSettings';
import {
  COPY_TRADE_PATHS,
  OrderFeedAction,
  type WireCopyBot,
  type WireOrderAction,
  type WirePreparedOrder,
} from '../wireCopyTrade';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireBotRecord } from '../wireRecords';
import { botOperations, type CloseOptions } from './botOperations';
import { createOrder, type OrderCreateResult } from './createOrder';
import type { ExchangeApiKey } from './ExchangeApiKey';

const service = (path: keyof typeof COPY_TRADE_PATHS): string => hosts().kolTApi + COPY_TRADE_PATHS[path];

/** What the sheet has shown, and the user agreed to. */
export interface CopyWish {
  bot: WireCopyBot;
  /** Of the coin that the bot invests; of a recurring buy, for each time. */
  amount: DecimalInput;
  /** Of a grid. */
  row?: number;
  /** Of a recurring buy: it buys at no higher price. */
  priceLimit?: DecimalInput;
}

/** The settings that an order of each type may have: whatever else the service adds stays out. */
const SETTINGS: Partial<Record<ExchangeOrderType, readonly string[]>> = {
  [ExchangeOrderType.gridV4]: [
    'base',
    'quote',
    'top',
    'bottom',
    'row',
    'grid_type',
    'earn_coin',
    'quote_total_investment',
  ],
  [ExchangeOrderType.enhanced_aip]: ['quote', 'enable_staking', 'portfolio'],
};

const isSame = (one: unknown, other: DecimalInput): boolean =>
  (typeof one === 'string' || typeof one === 'number') && new SafeDecimal(one).eq(other);

/** Whether what the service wants to be sent with the user's own key is what the user has seen. */
function agrees({ method, path, payload }: WirePreparedOrder, { bot, amount, row }: CopyWish): boolean {
  const { params, qv_order_type: type } = bot;
  if (method.toUpperCase() !== 'POST' || path !== `/orders/${type}/` || payload.quote !== params?.quote) return false;
  if (type === ExchangeOrderType.enhanced_aip) {
    const [coin, ...more] = Array.isArray(payload.portfolio) ? payload.portfolio : [];
    const isShown = coin?.base === params?.base && isSame(coin?.per_volume, amount);
    return isShown && more.length === 0 && (params?.interval === undefined || isSame(coin.interval, params.interval));
  }
  const { top, bottom } = params ?? {};
  return (
    payload.base === params?.base &&
    isSame(payload.quote_total_investment, amount) &&
    (row === undefined || isSame(payload.row, row)) &&
    (top === undefined || isSame(payload.top, top)) &&
    (bottom === undefined || isSame(payload.bottom, bottom))
  );
}

function settingsOf({ payload }: WirePreparedOrder, { bot, priceLimit }: CopyWish): object {
  const names = SETTINGS[bot.qv_order_type] ?? [];
  const settings = Object.fromEntries(names.map((name) => [name, payload[name]]));
  if (priceLimit === undefined || !Array.isArray(settings.portfolio)) return settings;
  const [coin] = settings.portfolio;
  return { ...settings, portfolio: [{ ...coin, price_limit: new SafeDecimal(priceLimit).toString() }] };
}

/** All others are only shown: people can start one of their own like them. */
export const canBeCopied = (orderType: ExchangeOrderType): boolean => Object.hasOwn(SETTINGS, orderType);

/** The service knows the bot as somebody's copy. */
export const isCopy = ({ orderType, copyType }: BotOrder): boolean =>
  canBeCopied(orderType) && copyType === OrderFollowType.copy_trade;

/** The copy service asks for something else than what was agreed to: nothing has been sent. */
export const OTHER_ORDER = -100002;

/** The copy service didn't answer. It only prepares orders, so nothing has been sent. */
export const NOT_PREPARED = -100003;

const refusal = (code: number, message: string) => throwError(() => ErrorGenerate.generateError(code, message));
const otherOrder = () => refusal(OTHER_ORDER, 'The order is not the one that was shown');

/** Copies and closes bots with the user's own key. */
export const copyTradeOrders = (key: ExchangeApiKey) => {
  /** What is prepared goes out in a second step: for the same user, or not at all. */
  const prepare = (action: Omit<WireOrderAction, 'key_id' | 'swap_key_id'>) =>
    defer(() =>
      ObservableUtils.postV2<WirePreparedOrder>(
        service('action'),
        { ...action, key_id: key.cloudKeyId, swap_key_id: 'swap_key_id' },
        undefined,
        true,
      ).pipe(
        catchError((failure) =>
          isOutcomeUnknown(failure)
            ? refusal(NOT_PREPARED, 'The copy service is out of reach')
            : throwError(() => failure),
        ),
        onlyDuring(signInNumber()),
      ),
    );
  return {
    /** The bot as a form takes it, to begin one like it. It fails where the settings are hidden. */
    queryBotOrderDetailOrderData: ({
      qv_order_id,
      qv_order_type,
    }: Pick<WireCopyBot, 'qv_order_id' | 'qv_order_type'>): Observable<ExchangeOrder | undefined> =>
      ObservableUtils.getV2<WireBotRecord>(service('order'), { qv_order_id, qv_order_type }).pipe(
        map((record) => TradeUtils.convertToExchangeOrder(record)),
      ),

    /** Starts a copy. The service prepares the order, and it goes out only when it is what the user has seen. */
    openCopy: (wish: CopyWish): Observable<OrderCreateResult> => {
      const { qv_order_id: copyFrom, qv_order_type: orderType } = wish.bot;
      const amount = new SafeDecimal(wish.amount).toString();
      return prepare({
        qv_order_type: orderType,
        copy_qv_order_id: copyFrom,
        action: OrderFeedAction.open,
        amount,
        row: wish.row,
      }).pipe(
        switchMap((order) => {
          if (!agrees(order, wish)) return otherOrder();
          const bot = settingsOf(order, wish);
          return createOrder(key, { orderType, bot, copyType: OrderFollowType.copy_trade, copyFrom });
        }),
        once(),
      );
    },

    /** Ends the user's copy. With `convert_into_earn_coin` all of it comes back in the coin that it invests. */
    closeCopy: ({ id, orderType }: BotOrder, options: CloseOptions = {}): Observable<string> =>
      prepare({
        qv_order_type: orderType,
        copy_qv_order_id: id,
        action: OrderFeedAction.close,
        amount: '99',
        convert_into_earn_coin: options.convert_into_earn_coin,
      }).pipe(
        switchMap(({ method, path }) => {
          if (method.toUpperCase() !== 'POST' || path !== `/orders/${orderType}/${id}/cancel/`) return otherOrder();
          return botOperations.cancelStrategyOrder(id, orderType, options);
        }),
        once(),
      ),
  };
};
