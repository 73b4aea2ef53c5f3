/*
 * Draws one order that is still open by turning its record into texts and handing them to
 * `OrderCard`. The price, amount and filled share come from the helpers in `orderFigures`. A press
 * on the cancel button passes the order up through `onCancel`; the card itself sends nothing to
 * the exchange. Once the order's state is canceling, a plain text takes the button's place, so the
 * same order can't be canceled twice from here.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { tradingIds } from '../testIds';
import { OrderCard } from './OrderCard';
import { cancelLabel, figure, filledText, ordered, priceOf } from './orderFigures';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    cancel: {
      height: 32,
      paddingHorizontal: 14,
      borderRadius: 16,
      justifyContent: 'center',
      backgroundColor: theme.divider,
    },
    text: { fontSize: 13, fontWeight: '500', color: theme.accent },
  });

interface Props {
  order: SpotOrder;
  /**
   * Gets the order back, so that one function can serve a whole list. It must keep its identity
   * between renders, or `memo` can't skip any card.
   */
  onCancel: (order: SpotOrder) => void;
}

/** An order that waits for its price, or for the rest of its amount. */
export const ManualOpenOrderCard = memo(function ManualOpenOrderCard({ order, onCancel }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const { exchangeCustomOrder: figures, baseDisplay, quote } = order;
  // The touch area reaches 6 points beyond the button on each side, which makes its height of 32
  // points act like 44.
  const cancelButton = (
    <TouchableOpacity
      testID={tradingIds.cancel}
      accessibilityLabel={cancelLabel(order, $st)}
      hitSlop={6}
      style={styles.cancel}
      onPress={() => onCancel(order)}
    >
      <Text style={styles.text}>{$st('button_cancel')}</Text>
    </TouchableOpacity>
  );
  // Only the amount goes through `ordered`, which hides it for a market order. The price needs no
  // such step, since `priceOf` falls back to the average of what was filled.
  return (
    <OrderCard
      testID={tradingIds.openOrder}
      order={order}
      time={dates.year_second(order.timestamp)}
      end={order.state === ExchangeOrderStatus.canceling ? $st('trade_canceling') : cancelButton}
      figures={[
        [`${$st('trade_page_price_placeholder')} (${quote})`, priceText(priceOf(figures), order)],
        [`${$st('trade_page_quantity_placeholder')} (${baseDisplay})`, ordered(order, figure(figures.amount))],
        [`${$st('trading_filled')} (${baseDisplay})`, filledText(figures)],
      ]}
    />
  );
});
