/*
 * Supplies the bot screens with what they need to show a smart trade, stop it and share it as a
 * picture. The view reads the trade's state through the helpers of `smartTrade` instead of the raw
 * order. Its direct action and the extra operations share one `stop`, so the same trade leads to
 * the same dialog from both.
 */
import {
  type BotView,
  conditionCancel,
  type Desk,
  gridOrderCancel,
  profitResults,
  stoppingWork,
  usualOperations,
} from '@/features/bots';
import { percentText, priceText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { SmartTradeCardBody } from './card/SmartTradeCardBody';
import { coinsOf, hasProfit, pricesOf, type SmartTrade, tradesOf, turnOf } from './smartTrade';

/** Stops the trade. If it holds coins, the user can have them sold. */
function stop(bot: SmartTrade, desk: Desk): void {
  const coins = coinsOf(bot);
  // A trade that only sells holds its full amount from the start, so it comes this way even before
  // its first sale.
  if (coins.baseAmount > 0) gridOrderCancel(bot, { ...coins, earnCoin: bot.quote }, desk);
  else conditionCancel(bot, desk);
}

const view: BotView<'smart_trade'> = {
  CardBody: SmartTradeCardBody,
  workOf: stoppingWork,
  stop,
  more: (bot, desk) => usualOperations(bot, desk, () => stop(bot, desk)),
  usePicture(bot, profit, $st) {
    const { quote } = bot;
    const turn = turnOf(bot);
    const { bought, sold } = tradesOf(bot);
    // A sale goes before the purchase: bought at 100 and sold at 110, the picture shows 110.
    const traded = sold ?? bought;
    const prices = pricesOf(bot);
    // An order that only buys or sells has no price of its own before its first trade.
    const trigger = hasProfit(bot) || traded ? undefined : prices.find(({ name }) => name === 'trigger');
    const figure = trigger
      ? { title: $st(trigger.title), value: priceText(trigger.price, { exact: true }), coin: quote }
      : { title: $st('conditional_card_price'), value: priceText(traded?.price, bot), coin: quote };
    const isBuy = bot.exchangeSmartTradeOrder.smartType === SmartTradeType.smart_trade_buy_only;
    const turnTitle = $st(isBuy ? 'conditional_card_rise' : 'conditional_card_turn');
    // Two facts at most: a turn takes the place of the second price, and a turn of 0.05 reads as 5
    // %. The trigger is left out by identity once it is the main figure, so it isn't shown twice.
    return {
      slogan: $st(hasProfit(bot) ? 'smart_trade_share_slogan' : 'trailing_share_slogan'),
      results: hasProfit(bot) ? profitResults(profit, quote, $st) : [figure],
      facts: [
        ...prices
          .filter((price) => price !== trigger)
          .slice(0, turn ? 1 : 2)
          .map(({ title, price }) => [$st(title), priceWithCoin(price, quote, { exact: true })] as const),
        ...(turn ? [[turnTitle, percentText(SafeDecimal.mul(turn, 100))] as const] : []),
      ],
    };
  },
};

export default view;
