import type { Translate } from '@/core/i18n/translate';
import type { BotPicture } from '@/features/bots';
import { priceText } from '@/lib/common/figures';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { progressOf, type TwapOrder } from './twapOrder';

/** Content of a picture that shares an order in pieces. It has no profit, since the order only trades. */
export function twapPicture(bot: TwapOrder, _: ProfitFigures, $st: Translate): BotPicture {
  const { isBuy, completion, averagePrice, done, pieces } = progressOf(bot);
  return {
    slogan: $st('twap_share_slogan'),
    results: [
      { title: $st('twap_share_done'), value: completion },
      { title: $st('twap_avg_buy_price'), value: priceText(averagePrice, bot), coin: bot.quote },
    ],
    facts: [[$st(isBuy ? 'twap_buy_current_traded_count' : 'twap_sell_current_traded_count'), `${done}/${pieces}`]],
  };
}
