/*
 * Describes orders in pieces to the shared bot code: how to load their view, which form creates
 * them, and the line that leads to that form. The order type is the key that ties the entries
 * together.
 */
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { BotCreateFormProps, BotKind } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const { twap } = ExchangeOrderType;

/** Orders in pieces: each trades a large amount in equal pieces. */
export const twapKind: BotKind<'twap'> = {
  orders: {
    [twap]: {
      name: 'twap_order_combine',
      texts: ['twapLife', 'twapRules'],
      // Imported inside a function, so the view's code is loaded only when it is asked for.
      load: () => import('./twapView'),
    },
  },
  forms: {
    [twap]: {
      title: 'bot_line_twap',
      tutorial: 'tutorial_url_twap',
      pair: {},
      Form: lazyScreenWith('twapForm', 'twapRules')<BotCreateFormProps>(() => import('./form/TWAPTrading')),
    },
  },
  lines: {
    TWAP: {
      title: 'bot_line_twap',
      text: 'bot_line_twap_text',
      icon: 'clock',
      open: () => navigate(MainRouterName.CreateBotDetails, { botType: twap }),
    },
  },
};
