import { catchError, defer, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { onlyDuring } from '@/lib/common/onlyDuring';
import { once } from '@/lib/common/request';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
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
import type { WireBotRecord } from '../wireRecords';
import { botOperations, type CloseOptions } from './botOperations';
import { agrees, type CopyWish, canBeCopied, isTold, settingsOf, withTerms } from './copyTerms';
import { type BotId, idOf } from './copyTradeReads';
import { createOrder, type OrderCreateResult } from './createOrder';
import type { ExchangeApiKey } from './ExchangeApiKey';

const service = (path: keyof typeof COPY_TRADE_PATHS): string => hosts().kolTApi + COPY_TRADE_PATHS[path];

/** Whether the service knows a bot as a copy of somebody's bot. */
export const isCopy = ({ orderType, copyType }: BotOrder): boolean =>
  canBeCopied(orderType) && copyType === OrderFollowType.copy_trade;

/** Code of a failure: the copy service prepared another order than the user agreed to, and nothing has been sent. */
export const OTHER_ORDER = -100002;

/** Code of a failure: the copy service didn't answer. The service only prepares orders, so nothing has been sent. */
export const NOT_PREPARED = -100003;

const refusal = (code: number, message: string) => throwError(() => ErrorGenerate.generateError(code, message));

/** Copies bots and stops copies with the user's own key. */
export const copyTradeOrders = (key: ExchangeApiKey) => {
  /**
   * Asks the copy service to prepare an order, which the app sends in a second step: for the same user, or not at all.
   */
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
    /** Settings of a bot for the form of a similar bot. Fails where the settings are hidden. */
    queryBotOrderDetailOrderData: (bot: BotId): Observable<ExchangeOrder | undefined> =>
      ObservableUtils.getV2<WireBotRecord>(service('order'), idOf(bot)).pipe(
        map((record) => TradeUtils.convertToExchangeOrder(record)),
      ),

    /**
     * The bot with the terms that users must know before they copy it. Where its record hides the terms, an order that
     * is only prepared tells them; nothing when that order hides them too.
     */
    readTerms(bot: WireCopyBot): Observable<WireCopyBot | undefined> {
      if (isTold(bot)) return of(bot);
      const { qv_order_id: copy_qv_order_id, qv_order_type, invest_min } = bot;
      const amount = new SafeDecimal(invest_min).toString();
      return prepare({ qv_order_type, copy_qv_order_id, action: OrderFeedAction.open, amount }).pipe(
        map((order) => withTerms(bot, order)),
      );
    },

    /**
     * Starts a copy. The service prepares the order, and the app sends it only when it matches what the user has seen.
     */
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
          if (!agrees(order, wish)) return refusal(OTHER_ORDER, 'The order is not the one that was shown');
          const bot = settingsOf(order, wish);
          return createOrder(key, { orderType, bot, copyType: OrderFollowType.copy_trade, copyFrom });
        }),
        once(),
      );
    },

    /** Stops the user's copy. With `convert_into_earn_coin` everything comes back in the coin that the copy invests. */
    closeCopy: ({ id, orderType }: BotOrder, options: CloseOptions = {}): Observable<string> =>
      prepare({
        qv_order_type: orderType,
        copy_qv_order_id: id,
        action: OrderFeedAction.close,
        amount: '99',
        convert_into_earn_coin: options.convert_into_earn_coin,
      }).pipe(
        switchMap(() => botOperations.cancelStrategyOrder(id, orderType, options)),
        once(),
      ),
  };
};
