import type { Translate } from '@/core/i18n/translate';
import type { BotWork } from '@/features/bots';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { coinOf, type Martingale } from './martingaleBot';

/** Progress that the bar shows. The exchange doesn't tell how far it is: the bar only shows that it has begun. */
const BEGUN = 0.25;

/** Overlay on a martingale's card while money is added or taken out, and while the bot stops. */
export function martingaleWork(bot: Martingale, $st: Translate): BotWork | undefined {
  const { state, innerStatus } = bot;
  if (state === ExchangeOrderStatus.canceling) return { title: $st('trade_canceling_loading_title') };
  if (state !== ExchangeOrderStatus.submitted) return undefined;
  const coin = coinOf(bot)?.baseDisplay ?? '';
  if (innerStatus === OrderInnerStatus.adjustInvestmentIn) {
    const title = $st('mtg_add_position_status_title', { coin });
    return { title, text: $st('mtg_add_position_status_des', { coin }), progress: BEGUN };
  }
  if (innerStatus === OrderInnerStatus.adjustInvestmentOut) {
    const title = $st('mtg_reduce_position_status_title', { coin });
    return { title, text: $st('mtg_reduce_position_status_des', { coin }), progress: BEGUN };
  }
  return undefined;
}
