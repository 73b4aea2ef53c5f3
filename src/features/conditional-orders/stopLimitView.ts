import { type BotView, showCancelAlertDialog, stoppingWork, usualOperations } from '@/features/bots';
import { percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { StopLimitCardBody } from './card/StopLimitCardBody';

const view: BotView<'stop_limit_pro'> = {
  CardBody: StopLimitCardBody,
  workOf: stoppingWork,
  stop: showCancelAlertDialog,
  more: (bot, desk) => usualOperations(bot, desk, () => showCancelAlertDialog(bot, desk)),
  /** It only trades: there is no profit to tell. */
  usePicture({ exchangeSLProOrder: order, quote }, _, $st) {
    const isBuy = order.side === ExchangeOrderSide.buy;
    const filled = SafeDecimal.mul(order.filled_amount, 100).div(order.amount || 1);
    return {
      slogan: $st('stop_limit_share_slogan'),
      results: [
        { title: $st('conditional_filled'), value: percentText(filled) },
        {
          title: $st(isBuy ? 'conditional_card_buy_price' : 'conditional_card_sell_price'),
          value: priceText(order.price, { exact: true }),
          coin: quote,
        },
      ],
      facts: [[$st('conditional_card_trigger'), `${priceText(order.condition, { exact: true })} ${quote}`]],
    };
  },
};

export default view;
