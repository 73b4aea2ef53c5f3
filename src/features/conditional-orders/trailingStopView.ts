/*
 * Describes a trailing stop order to the bot screens: its card, the dialog that cancels it, and
 * the picture that shares it. Unlike a stop limit order, it shows its profit as the result.
 */
import { type BotView, profitResults, showCancelAlertDialog, stoppingWork, usualOperations } from '@/features/bots';
import { percentText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TrailingStopCardBody } from './card/TrailingStopCardBody';

const view: BotView<'trailing_stop'> = {
  CardBody: TrailingStopCardBody,
  workOf: stoppingWork,
  stop: showCancelAlertDialog,
  more: (bot, desk) => usualOperations(bot, desk, () => showCancelAlertDialog(bot, desk)),
  usePicture({ quote, exchangeTrailingStopLimitOrder: order }, profit, $st) {
    // The order began by buying coins, or it waited for a price to sell coins that the user had.
    const buys = order.buy > 0;
    // This one check picks both the title and the price, so the two can't disagree. With `buy` at
    // 0 and `trigger` at 120, the picture shows 120 as the trigger.
    return {
      slogan: $st('trailing_share_slogan'),
      results: profitResults(profit, quote, $st),
      facts: [
        [
          $st(buys ? 'conditional_card_buy_price' : 'conditional_card_trigger'),
          priceWithCoin(buys ? order.buy : order.trigger, quote, { exact: true }),
        ],
        [$st('conditional_card_turn'), percentText(SafeDecimal.mul(order.trailing_percentage, 100))],
      ],
    };
  },
};

export default view;
