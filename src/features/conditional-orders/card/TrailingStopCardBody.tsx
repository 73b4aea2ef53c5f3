/*
 * Draws the body of a trailing stop's card from the bot's record and its live figures. The
 * invested sum and the profit are at the top in any case; the rows below depend on the params
 * section of the layout. Whether the bot runs decides if the trigger is marked as reached or not,
 * and if the current price is shown.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import {
  type BotBodyProps,
  InvestedAndProfit,
  OrderCardItem,
  useBotFigures,
  useGridOrderLayoutInfo,
} from '@/features/bots';
import { amountText, percentText, priceText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { conditionalIds } from '../testIds';
import { PriceNow } from './PriceNow';

const styles = StyleSheet.create({
  row: { marginTop: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});

/**
 * Body of a trailing stop's card: the price from which on it follows the market, how far the price has to turn, and
 * what it has bought.
 */
export function TrailingStopCardBody({ bot, visible }: BotBodyProps<'trailing_stop'>) {
  const $st = useStr();
  const figures = useBotFigures(bot, visible);
  const sections = useGridOrderLayoutInfo(bot);
  const { isRunning, base, baseDisplay, quote, exchangeTrailingStopLimitOrder: order } = bot;
  const symbol = useSymbol(base, quote);
  // This one state counts as having reached the trigger; in any other the running order is shown
  // as still waiting for it.
  const isFollowing = order.state === OrderInnerStatus.stateStopPriceTest;
  // The record's buy price counts first, and the trigger stands in while that is 0. With a trigger
  // of 60,000 and an amount of 0.01 the investment is then 600 in the quote coin.
  const investment = SafeDecimal.mul(order.buy || order.trigger, order.amount).toNumber();
  // The trailing percentage is stored as a fraction, so 0.01 is shown as 1%. The cell for what was
  // bought waits for an amount above zero, as there is no average price to tell before that.
  return (
    <View>
      <InvestedAndProfit figures={figures} coin={quote} investment={investment} isRunning={isRunning} />
      {sections.params && (
        <>
          <View style={styles.row}>
            <OrderCardItem
              testID={conditionalIds.price('trigger')}
              title={$st('conditional_card_trigger')}
              value={priceText(order.trigger, { exact: true })}
              more={isRunning ? $st(isFollowing ? 'conditional_reached' : 'conditional_not_reached') : undefined}
              isRunning={isRunning}
            />
            <OrderCardItem
              title={$st('conditional_card_turn')}
              value={percentText(SafeDecimal.mul(order.trailing_percentage, 100))}
              isRunning={isRunning}
            />
          </View>
          <View style={styles.row}>
            {order.buy_amount > 0 && (
              <OrderCardItem
                testID={conditionalIds.bought}
                title={$st('conditional_card_bought')}
                badge={baseDisplay}
                value={amountText(order.buy_amount, baseDisplay, { unit: false })}
                more={$st('conditional_card_at', {
                  price: priceWithCoin(order.average_buy_price, quote, symbol ?? bot),
                })}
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
