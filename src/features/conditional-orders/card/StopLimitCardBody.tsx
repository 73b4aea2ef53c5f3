/*
 * Draws the card bodies of stop limit orders of two generations. Each exported card takes the
 * record of its own generation and renames its fields to the common StopLimit shape, which
 * StopLimitFigures then draws. The newer card also lays the warning about a late status over the
 * figures. What is shown depends on whether the bot runs: the current price while it does, the
 * average price and total once it has ended.
 */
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

/** Figures that stop limit orders of both generations have. */
interface StopLimit {
  /**
   * Decides the wording alone: a value other than buy, or none, reads as a sale.
   */
  side?: string;
  /**
   * Called condition in the record of one generation and stop in that of the other.
   */
  trigger: number;
  price: number;
  amount: number;
  /**
   * In the base coin, like amount, so that the two can be divided to get the filled share.
   */
  filled_amount: number;
  /** Worth of the filled part, in the quote coin. */
  filled_value: number;
  /** Whether the trigger price was reached. Absent if the exchange doesn't tell. */
  isTriggered?: boolean;
}

/**
 * The figures come beside the bot, because the two generations keep them in different records.
 */
interface Props extends BotBodyProps<'stop_limit_pro' | 'stop_limit'> {
  order: StopLimit;
}

/** Trigger price of an order, the price at which it is placed, and how much of it is filled. */
function StopLimitFigures({ bot, visible, order }: Props) {
  const $st = useStr();
  const sections = useGridOrderLayoutInfo(bot);
  const { isRunning, baseDisplay, quote } = bot;
  const isBuy = order.side === ExchangeOrderSide.buy;
  const price = priceText(order.price, { exact: true });
  // Exact, so that a small filled part isn't rounded away beside the full amount.
  const amount = (value: number) => amountText(value, baseDisplay, { unit: false, exact: true });
  // Multiplied before it is divided: 0.5 filled of 2 gives 50 / 2, so 25%. An amount of zero is
  // replaced by 1, which gives 0% instead of a division by zero.
  const share = percentText(SafeDecimal.mul(order.filled_amount, 100).div(order.amount || 1));
  // The row with the average price needs an order that has ended and a filled amount above zero,
  // which is also its divisor: a worth of 300 for 0.005 filled gives 60,000. The status cell tests
  // for undefined and not for falseness, because false has a text of its own, that the trigger was
  // not reached.
  return (
    <View>
      <RenderBorderContainer
        leftTitle={$st('conditional_card_trigger')}
        profitTitle={$st(isBuy ? 'conditional_card_buy_price' : 'conditional_card_sell_price')}
        coin={quote}
        left={priceText(order.trigger, { exact: true })}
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
              atEnd={!isRunning}
            />
          </View>
          {!isRunning && order.filled_amount > 0 && (
            <View style={styles.row}>
              <OrderCardItem
                testID={conditionalIds.average}
                title={$st('conditional_card_price')}
                badge={quote}
                value={priceText(new SafeDecimal(order.filled_value).div(order.filled_amount), bot)}
                isRunning={false}
              />
              <OrderCardItem
                testID={conditionalIds.total}
                title={$st(isBuy ? 'conditional_card_total' : 'conditional_card_total_sold')}
                badge={quote}
                value={amountText(order.filled_value, quote, { unit: false })}
                isRunning={false}
                atEnd
              />
            </View>
          )}
          <View style={styles.row}>
            {order.isTriggered !== undefined && (
              <OrderCardItem
                testID={conditionalIds.status}
                title={$st('sl_pro_order_status')}
                value={$st(order.isTriggered ? 'conditional_reached' : 'conditional_not_reached')}
                isRunning={isRunning}
              />
            )}
            {isRunning && <PriceNow bot={bot} visible={visible} />}
          </View>
        </>
      )}
    </View>
  );
}

export function SLProOrderCard({ bot, visible }: BotBodyProps<'stop_limit_pro'>) {
  // The rest of the record has to bring price, amount and the filled figures under the names of
  // StopLimit; only the trigger is renamed. A trigger time of 0 means that the trigger was not
  // reached.
  const { condition: trigger, triggerTime, ...order } = bot.exchangeSLProOrder;
  return (
    <View>
      <StopLimitFigures bot={bot} visible={visible} order={{ ...order, trigger, isTriggered: triggerTime > 0 }} />
      <SLProAbnormalStatusView innerStatus={bot.innerStatus} />
    </View>
  );
}

/**
 * Body of the card of an order of the first generation. Old orders lack their trigger price, so their average price
 * takes its place.
 */
export function StopLimitOrderCard({ bot, visible }: BotBodyProps<'stop_limit'>) {
  // The fields stop and limit get their common names here. isTriggered is not set, so the card has
  // no status cell.
  const { stop, limit: price, amount, ...order } = bot.exchangeStopLimitOrder;
  // A stop of zero is replaced by a quotient: a filled value of 600 and an amount of 0.01 give
  // 60,000. With an amount of zero there is nothing to divide by, and stop stays as it is.
  const trigger = stop > 0 || amount === 0 ? stop : new SafeDecimal(order.filled_value).div(amount).toNumber();
  return <StopLimitFigures bot={bot} visible={visible} order={{ ...order, trigger, price, amount }} />;
}
