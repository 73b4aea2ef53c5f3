/*
 * Gathers what the bot screens use to show and run an order in pieces: its card, a detail page
 * that loads lazily, its stop dialog, its facts and its picture. The facts and the picture both
 * take their figures from `progressOf`, so they agree on the side and on the number of pieces.
 */
import { type BotView, showCancelAlertDialog, stoppingWork } from '@/features/bots';
import { checkTWAPOrderRestore } from '@/lib/bot-trading/twap/checkTWAPOrderRestore';
import { amountText } from '@/lib/common/figures';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { TWAPCardBody } from './card/TWAPCardBody';
import { twapMore } from './twapMore';
import { intervalText, progressOf } from './twapOrder';
import { twapPicture } from './twapPicture';

const view: BotView<'twap'> = {
  CardBody: TWAPCardBody,
  Detail: lazyScreenWith()(() => import('./detail/TWAPOrderDetail')),
  workOf: stoppingWork,
  stop: showCancelAlertDialog,
  more: twapMore,
  facts(bot, $st) {
    const { isBuy, piece, pieces, givenCoin } = progressOf(bot);
    const { interval } = bot.exchangeTWAPOrder;
    return [
      [$st('twap_period'), intervalText(interval, $st)],
      [$st(isBuy ? 'twap_buy_next_invest_amount' : 'twap_sell_next_invest_amount'), amountText(piece, givenCoin)],
      [$st(isBuy ? 'twap_buy_current_traded_count' : 'twap_sell_current_traded_count'), String(pieces)],
    ];
  },
  usePicture: twapPicture,
  // Answers a function instead of running the check, so nothing is restored until the caller
  // invokes it with its `api`.
  recovery(bot) {
    if (!bot.exchangeTWAPOrder.canRetry) return undefined;
    return ({ api, $st }) => checkTWAPOrderRestore(bot, api, $st);
  },
};

export default view;
