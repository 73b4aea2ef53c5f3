import {
  type BotView,
  type Desk,
  gridOrderCancel,
  profitResults,
  showCancelAlertDialog,
  stoppingWork,
  usualOperations,
} from '@/features/bots';
import { percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SmartTradeCardBody } from './card/SmartTradeCardBody';
import { coinsOf, hasProfit, pricesOf, type SmartTrade, tradesOf, turnOf } from './smartTrade';

/** Stops the trade. If it holds coins, the user can have them sold. */
function stop(bot: SmartTrade, desk: Desk): void {
  const coins = coinsOf(bot);
  if (coins.baseAmount > 0) gridOrderCancel(bot, { ...coins, earnCoin: bot.quote }, desk);
  else showCancelAlertDialog(bot, desk);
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
    const prices = pricesOf(bot).map(
      ({ title, price }) => [$st(title), `${priceText(price, { exact: true })} ${quote}`] as const,
    );
    return {
      slogan: $st(hasProfit(bot) ? 'smart_trade_share_slogan' : 'trailing_share_slogan'),
      results: hasProfit(bot)
        ? profitResults(profit, quote, $st)
        : [{ title: $st('conditional_card_price'), value: priceText((sold ?? bought)?.price, bot), coin: quote }],
      facts: [
        ...prices.slice(0, turn ? 1 : 2),
        ...(turn ? [[$st('conditional_card_turn'), percentText(SafeDecimal.mul(turn, 100))] as const] : []),
      ],
    };
  },
};

export default view;
