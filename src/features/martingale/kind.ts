import { loadTexts } from '@/core/i18n/texts';
import type { BotKind } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

const { martingale } = ExchangeOrderType;

async function load() {
  const [view] = await Promise.all([import('./martingaleView'), loadTexts('bots', 'botDetail', 'botLife')]);
  return view;
}

/** Buys the dips: one buy, larger ones below it, one sale above, and again. */
export const martingaleKind: BotKind<'martingale'> = {
  orders: {
    [martingale]: {
      name: 'martingale_bot',
      detail: (bot) => ['MTGDetail', { orderId: bot.id, orderType: bot.orderType, orderInfo: bot }],
      praiseAbove: 5,
      load,
    },
  },
  forms: {},
  lines: {},
};
