import { loadTexts } from '@/core/i18n/texts';
import type { BotCreateFormProps, BotKind, ExistingBots } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const { fsa, cm_fsa } = ExchangeOrderType;

async function load<K extends typeof fsa | typeof cm_fsa>(type: K) {
  const areas = loadTexts('bots', 'botDetail', 'botLife', 'orderForms', 'arbitrage', 'arbitrageLife');
  const [{ views }] = await Promise.all([import('./arbitrageViews'), areas]);
  return { default: views[type] };
}

const common: Pick<ExistingBots<'fsa' | 'cm_fsa'>, 'detail' | 'praiseAbove'> = {
  detail: (bot) => ['FSAOrderDetail', { orderId: bot.id, orderType: bot.orderType, orderInfo: bot }],
  praiseAbove: 0,
};

const FORM_TEXTS = ['arbitrage', 'botCreate', 'orderForms'] as const;
const titles = { title: 'bot_house_card_ct_arbitraging', tutorial: 'tutorial_url_fsa' } as const;

/** Holds a coin and sells its perpetual contract: prices cancel out, the funding fees stay. */
export const arbitrageKind: BotKind<'fsa' | 'cm_fsa'> = {
  orders: {
    [fsa]: { ...common, name: 'arbitrage_sheet_title', load: () => load(fsa) },
    [cm_fsa]: { ...common, name: 'arbitrage_sheet_usd_title', load: () => load(cm_fsa) },
  },
  forms: {
    [fsa]: {
      ...titles,
      Form: lazyScreenWith(...FORM_TEXTS)<BotCreateFormProps>(() => import('./create/FSArbitraging')),
    },
    [cm_fsa]: {
      ...titles,
      Form: lazyScreenWith(...FORM_TEXTS)<BotCreateFormProps>(() => import('./create/CM_FSArbitraging')),
    },
  },
  lines: {},
};
