/*
 * Describes the martingale bot to the rest of the app: its order view, its forms and its line in
 * the choice of bots. One lazily loaded form serves three entries, which differ in title and
 * tutorial. The line offers two modes, and each opens the details screen with a botType that is
 * also a key of the forms.
 */
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { BotCreateFormProps, BotForm, BotKind, BotLineOfForm } from '@/features/bots';
import { MartingaleSubType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';
import { lazyScreenWith } from '@/ui/lazyScreen';

const { martingale } = ExchangeOrderType;
const { normal, smart_trade } = MartingaleSubType;

const form = {
  pair: {},
  Form: lazyScreenWith(
    'martingaleForm',
    'martingaleRules',
  )<BotCreateFormProps>(() => import('./form/MartingaleTrading')),
};
const formOf = (title: MessageKey, tutorial?: MessageKey): BotForm => ({ ...form, title, tutorial });

const modes: Readonly<Record<string, BotLineOfForm>> = {
  DCABotMartingaleSubSmartNormal: {
    title: 'martingale_standard_mode',
    text: 'martingale_standard_mode_desc',
    icon: 'steps',
    // The botType has to be put together exactly like the key in forms below, from the order type,
    // an underscore and the mode; change both together.
    open: () => navigate(MainRouterName.CreateBotDetails, { botType: `${martingale}_${normal}` }),
  },
  DCABotMartingaleSubSmartTrade: {
    title: 'martingale_tracking_mode',
    text: 'martingale_tracking_mode_desc',
    icon: 'trendDown',
    open: () => navigate(MainRouterName.CreateBotDetails, { botType: `${martingale}_${smart_trade}` }),
  },
};

/** Buys the dips: one buy, larger ones below it, one sale above, and again. */
export const martingaleKind: BotKind<'martingale'> = {
  orders: {
    [martingale]: {
      name: 'martingale_bot',
      praise: { above: 5, source: 'martingale_order_close' },
      texts: ['martingaleForm', 'martingaleRules', 'martingaleLife'],
      // The import inside a function delays loading the view until it is asked for.
      load: () => import('./martingaleView'),
    },
  },
  forms: {
    [martingale]: formOf('bot_line_dca'),
    [`${martingale}_${normal}`]: formOf('bot_form_martingale_normal', 'tutorial_url_martingale'),
    [`${martingale}_${smart_trade}`]: formOf('bot_form_martingale_smart_trade', 'tutorial_url_martingale_smart_trade'),
  },
  lines: {
    DCABotMartingale: { title: 'bot_line_dca', text: 'bot_line_dca_text', icon: 'steps', modes },
  },
};
