/*
 * Describes both generations of stop limit orders to the bot screens. The two views share their
 * way of stopping and their operations, and differ in the card and in the names under which the
 * order keeps its prices. Each view hands its own fields to `pictureOf`, which builds the same
 * picture for both.
 */
import type { Translate } from '@/core/i18n/translate';
import {
  type BotPicture,
  type BotView,
  type Desk,
  showCancelAlertDialog,
  stoppingWork,
  usualOperations,
} from '@/features/bots';
import { percentText, priceText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { SLProOrderCard, StopLimitOrderCard } from './card/StopLimitCardBody';

/**
 * The fields that both generations have in common, so that `pictureOf` can take either order.
 */
interface Filled {
  side?: string;
  amount: number;
  filled_amount: number;
}

/** Content of a picture that shares the order. It has no profit, since the order only trades. */
function pictureOf(order: Filled, trigger: number, price: number, quote: string, $st: Translate): BotPicture {
  // An order without a side gets the title of a sale, as only an exact match counts as buying.
  const isBuy = order.side === ExchangeOrderSide.buy;
  // Worked out in percent: 0.5 of 2 gives 25. The 1 stands in for an amount of 0, which can't be a
  // divisor, so an empty order shows 0 / 1 = 0 %.
  const filled = SafeDecimal.mul(order.filled_amount, 100).div(order.amount || 1);
  return {
    slogan: $st('stop_limit_share_slogan'),
    results: [
      { title: $st('conditional_filled'), value: percentText(filled) },
      {
        title: $st(isBuy ? 'conditional_card_buy_price' : 'conditional_card_sell_price'),
        value: priceText(price, { exact: true }),
        coin: quote,
      },
    ],
    facts: [[$st('conditional_card_trigger'), priceWithCoin(trigger, quote, { exact: true })]],
  };
}

const common = {
  workOf: stoppingWork,
  stop: showCancelAlertDialog,
  more: (bot: BotOrder, desk: Desk) => usualOperations(bot, desk, () => showCancelAlertDialog(bot, desk)),
};

const view: BotView<'stop_limit_pro'> = {
  ...common,
  CardBody: SLProOrderCard,
  usePicture: ({ exchangeSLProOrder: order, quote }, _, $st) =>
    pictureOf(order, order.condition, order.price, quote, $st),
};

/** View of stop limit orders of the first generation. */
export const firstView: BotView<'stop_limit'> = {
  ...common,
  CardBody: StopLimitOrderCard,
  usePicture: ({ exchangeStopLimitOrder: order, quote }, _, $st) =>
    pictureOf(order, order.stop, order.limit, quote, $st),
};

export default view;
