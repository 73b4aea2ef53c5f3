import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { OrderCardItem } from '@/features/bots';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { tradingIds } from '../testIds';
import { OrderCard, OrderHead, OrderNote } from './OrderHead';
import { figure, filledText, ordered, priceOf } from './orderFigures';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    cancel: {
      height: 32,
      paddingHorizontal: 14,
      borderRadius: 16,
      justifyContent: 'center',
      backgroundColor: theme.divider,
    },
    cancelText: { fontSize: 13, fontWeight: '500', color: theme.accent },
  });

interface Props {
  order: SpotOrder;
  onCancel: (order: SpotOrder) => void;
}

/** An order that waits for its price, or for the rest of its amount. */
export const ManualOpenOrderCard = memo(function ManualOpenOrderCard({ order, onCancel }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const locale = useLocale();
  const dates = useDateFormatter();
  const { exchangeCustomOrder: figures, baseDisplay, quote, state, timestamp } = order;
  const price = priceOf(figures);
  return (
    <OrderCard
      testID={tradingIds.openOrder}
      head={
        <OrderHead order={order} time={dates.year_second(timestamp)}>
          {state === ExchangeOrderStatus.canceling ? (
            <OrderNote text={$st('trade_canceling')} />
          ) : (
            <TouchableOpacity
              testID={tradingIds.cancel}
              hitSlop={6}
              style={styles.cancel}
              onPress={() => onCancel(order)}
            >
              <Text style={styles.cancelText}>{$st('button_cancel')}</Text>
            </TouchableOpacity>
          )}
        </OrderHead>
      }
      rows={[
        <>
          <OrderCardItem
            isRunning
            title={`${$st('trade_page_price_placeholder')} (${quote})`}
            value={price ? figure(price, locale) : UNKNOWN_FIGURE}
          />
          <OrderCardItem
            isRunning
            title={`${$st('trade_page_quantity_placeholder')} (${baseDisplay})`}
            value={ordered(order, figures.amount, locale)}
          />
          <OrderCardItem
            isRunning
            atEnd
            title={`${$st('trading_filled')} (${baseDisplay})`}
            value={filledText(figures, locale)}
          />
        </>,
      ]}
    />
  );
});
