import { memo } from 'react';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { OFTEN } from '@/core/market/leveragedTokens';
import { useTicker } from '@/core/market/tickerHooks';
import { mergedSince, mergesSince, mergeThatEnded, useTokenMerges } from '@/core/market/tokenMerges';
import { priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { ChangeText } from '@/ui/text/PriceText';
import { tradingIds } from '../testIds';
import { OrderCard, OrderNote } from './OrderCard';
import { changeSince, figure, isCutShort, ordered } from './orderFigures';

const isCanceled = ({ state }: SpotOrder): boolean => state === ExchangeOrderStatus.canceled;

function timeText(order: SpotOrder, dateOf: (time: number) => string, $st: Translate): string {
  const { lastTradeTime, timestamp } = order;
  if (lastTradeTime) {
    return `${dateOf(lastTradeTime)} ${$st(isCanceled(order) ? 'order_state_canceled_time' : 'order_state_filled_time')}`;
  }
  return timestamp ? `${dateOf(timestamp)} ${$st('order_state_create_time')}` : UNKNOWN_FIGURE;
}

/** Change of the price since the user bought. */
function ChangeSince({ order }: { order: SpotOrder }) {
  const ticker = useTicker(order.base, order.quote);
  // A merge of tokens multiplies their price at once: until the app knows of it, that would read as a gain.
  const merges = useTokenMerges(order, OFTEN);
  const merged = merges && mergedSince(merges, order.lastTradeTime ?? order.timestamp);
  const percent = merged && changeSince(order.exchangeCustomOrder, ticker?.latest, merged)?.mul(100);
  return <ChangeText percent={percent} style={{ fontSize: 14, lineHeight: 20 }} />;
}

/**
 * Notes about merges of a leveraged token that concern an order. A merge may have canceled the order without the user's
 * wish, and amounts and prices from before a merge are those of the old tokens. The time of a cancellation isn't always
 * known.
 */
function MergeNotes({ order }: { order: SpotOrder }) {
  const $st = useStr();
  const dates = useDateFormatter();
  const merges = useTokenMerges(order, OFTEN) ?? [];
  const { timestamp: openedAt, lastTradeTime, baseDisplay: base, exchangeCustomOrder: figures } = order;
  // A canceled order without a trade has the time of its end in `lastTradeTime`.
  const endedAt = isCanceled(order) ? lastTradeTime : undefined;
  const wasOpen = isCutShort(order) || isCanceled(order);
  const ending = wasOpen ? mergeThatEnded(merges, { openedAt, endedAt }) : undefined;
  const isFilled = figures.filled_amount > 0;
  const told = isFilled ? mergesSince(merges, lastTradeTime ?? openedAt) : merges.filter((merge) => merge === ending);
  return told.map((merge) => {
    const { merge_time: time, multiplier } = merge;
    const key = merge === ending ? 'manual_merge_note' : 'manual_merge_filled';
    return <OrderNote key={time} text={$st(key, { base, multiplier, date: dates.year_minute(time) })} />;
  });
}

/** An order that was filled or canceled. */
export const ManualHistoryOrderCard = memo(function ManualHistoryOrderCard({ order }: { order: SpotOrder }) {
  const $st = useStr();
  const dates = useDateFormatter();
  const { exchangeCustomOrder: figures, base, baseDisplay, quote } = order;
  const feeCoin = figures.feeCoin === base ? baseDisplay : figures.feeCoin;
  const rows: Parameters<typeof OrderCard>[0]['figures'] = [
    [`${$st('trade_order_category_amount')} (${baseDisplay})`, ordered(order, figure(figures.amount))],
    [`${$st('trade_order_category_price')} (${quote})`, ordered(order, priceText(figures.price, order))],
    [`${$st('trade_order_category_total')} (${quote})`, figure(figures.filled_value, quote)],
    [`${$st('trade_order_category_vol')} (${baseDisplay})`, figure(figures.filled_amount)],
    [`${$st('trade_order_category_price_avg')} (${quote})`, priceText(figures.avgDealPrice, order)],
    [$st('trade_order_category_fee') + (feeCoin && ` (${feeCoin})`), figure(figures.fee, feeCoin)],
  ];
  const isPart = isCutShort(order);
  const hasBought = figures.side === ExchangeOrderSide.buy && !isCanceled(order);
  return (
    <OrderCard
      testID={tradingIds.finishedOrder}
      order={order}
      time={timeText(order, (time) => dates.year_second(time), $st)}
      end={isPart ? $st('manual_canceled_partly') : isCanceled(order) ? $st('order_status_canceled') : undefined}
      note={order.isLeverage && <MergeNotes order={order} />}
      figures={
        hasBought ? [...rows, [$st('trade_order_category_change'), <ChangeSince key="change" order={order} />]] : rows
      }
    />
  );
});
