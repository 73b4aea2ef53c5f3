import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type BotBodyProps, OrderCardItem, RenderBorderContainer, useGridOrderLayoutInfo } from '@/features/bots';
import { amountText, percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { conditionalIds } from '../testIds';
import { SLProAbnormalStatusView } from './AbnormalStatus';
import { PriceNow } from './PriceNow';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

/** The price that an order waits for, the one at which it is placed, and how much of it is filled. */
export function StopLimitCardBody({ bot, visible }: BotBodyProps<'stop_limit_pro'>) {
  const $st = useStr();
  const sections = useGridOrderLayoutInfo(bot);
  const { isRunning, baseDisplay, quote, innerStatus, exchangeSLProOrder: order } = bot;
  const isBuy = order.side === ExchangeOrderSide.buy;
  const price = priceText(order.price, { exact: true });
  const amount = (value: number) => amountText(value, baseDisplay, { unit: false, exact: true });
  const share = percentText(SafeDecimal.mul(order.filled_amount, 100).div(order.amount || 1));
  return (
    <View>
      <RenderBorderContainer
        investTitle={$st('conditional_card_trigger')}
        profitTitle={$st(isBuy ? 'conditional_card_buy_price' : 'conditional_card_sell_price')}
        coin={quote}
        investment={priceText(order.condition, { exact: true })}
        profit={price}
        profitLength={price.length}
        tone={isRunning ? 'plain' : 'ended'}
      />
      {sections.params && (
        <>
          <View style={styles.row}>
            <OrderCardItem
              title={$st(isBuy ? 'conditional_card_buys' : 'conditional_card_sells')}
              badge={baseDisplay}
              value={amount(order.amount)}
              isRunning={isRunning}
            />
            <OrderCardItem
              testID={conditionalIds.filled}
              title={$st('conditional_filled')}
              badge={baseDisplay}
              value={`${amount(order.filled_amount)} (${share})`}
              isRunning={isRunning}
            />
          </View>
          <View style={styles.row}>
            <OrderCardItem
              testID={conditionalIds.status}
              title={$st('sl_pro_order_status')}
              value={$st(order.triggerTime ? 'conditional_reached' : 'conditional_not_reached')}
              isRunning={isRunning}
            />
            {isRunning && <PriceNow bot={bot} visible={visible} />}
          </View>
        </>
      )}
      <SLProAbnormalStatusView innerStatus={innerStatus} />
    </View>
  );
}
