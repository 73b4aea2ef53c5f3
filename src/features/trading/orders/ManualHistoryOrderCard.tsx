import { memo } from 'react';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import type { Translate } from '@/core/i18n/translate';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { useTheme } from '@/core/theme/useTheme';
import { OrderCardItem } from '@/features/bots';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { tradingIds } from '../testIds';
import { OrderCard, OrderHead, OrderNote } from './OrderHead';
import { changeSince, figure, ordered } from './orderFigures';

const isCanceled = ({ state }: SpotOrder): boolean => state === ExchangeOrderStatus.canceled;

function timeText(order: SpotOrder, dateOf: (time: number) => string, $st: Translate): string {
  const { lastTradeTime, timestamp } = order;
  if (lastTradeTime) {
    return `${dateOf(lastTradeTime)} ${$st(isCanceled(order) ? 'order_state_canceled_time' : 'order_state_filled_time')}`;
  }
  return timestamp ? `${dateOf(timestamp)} ${$st('order_state_create_time')}` : UNKNOWN_FIGURE;
}

/** What the price has done since the user bought. */
function ChangeItem({ order }: { order: SpotOrder }) {
  const theme = useTheme();
  const $st = useStr();
  const ticker = useTicker(order.base, order.quote);
  const percent = changeSince(order.exchangeCustomOrder, ticker?.latest)?.mul(100).toDP(2);
  return (
    <OrderCardItem
      isRunning
      title={$st('trade_order_category_change')}
      value={NumberCommonUtils.toPercent(percent)}
      color={percent?.lt(0) ? theme.decrease : theme.increase}
    />
  );
}

/** An order that was filled or canceled. */
export const ManualHistoryOrderCard = memo(function ManualHistoryOrderCard({ order }: { order: SpotOrder }) {
  const $st = useStr();
  const locale = useLocale();
  const dates = useDateFormatter();
  const { exchangeCustomOrder: figures, base, baseDisplay, quote } = order;
  const feeCoin = figures.feeCoin === base ? baseDisplay : figures.feeCoin;
  const item = (title: string, coin: string, value: string, atEnd = false) => (
    <OrderCardItem isRunning atEnd={atEnd} title={coin ? `${title} (${coin})` : title} value={value} />
  );
  const rows = [
    <>
      {item($st('trade_order_category_amount'), baseDisplay, ordered(order, figures.amount, locale))}
      {item($st('trade_order_category_price'), quote, ordered(order, figures.price, locale))}
      {item($st('trade_order_category_total'), quote, figure(figures.filled_value, locale), true)}
    </>,
    <>
      {item($st('trade_order_category_vol'), baseDisplay, figure(figures.filled_amount, locale))}
      {item($st('trade_order_category_price_avg'), quote, figure(figures.avgDealPrice, locale))}
      {item($st('trade_order_category_fee'), feeCoin, figure(figures.fee, locale), true)}
    </>,
  ];
  if (figures.side === ExchangeOrderSide.buy && !isCanceled(order)) rows.push(<ChangeItem order={order} />);
  return (
    <OrderCard
      testID={tradingIds.finishedOrder}
      head={
        <OrderHead order={order} time={timeText(order, (time) => dates.year_second(time), $st)}>
          {isCanceled(order) && <OrderNote text={$st('order_status_canceled')} />}
        </OrderHead>
      }
      rows={rows}
    />
  );
});
