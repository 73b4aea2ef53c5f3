import type { BotCreateFormProps, BotKind, ExistingBots } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const { fsa, cm_fsa } = ExchangeOrderType;

const common: Pick<ExistingBots<'fsa' | 'cm_fsa'>, 'texts'> = { texts: ['arbitrage', 'arbitrageLife'] };

/** Both types share their code. */
const loadViews = () => import('./arbitrageViews');

const lazyForm = lazyScreenWith('arbitrage');
const commonForm = {
  title: 'bot_house_card_ct_arbitraging',
  tutorial: 'tutorial_url_fsa',
  // People choose the coin in the form itself: it must not begin anew when that changes the page's pair.
  outlivesPair: true,
} as const;

/** Holds a coin and sells its perpetual contract: prices cancel out, the funding fees stay. */
export const arbitrageKind: BotKind<'fsa' | 'cm_fsa'> = {
  orders: {
    [fsa]: {
      ...common,
      name: 'arbitrage_sheet_title',
      praise: { above: 0, source: 'fsa_order_close' },
      load: async () => ({ default: (await loadViews()).views[fsa] }),
    },
    [cm_fsa]: {
      ...common,
      name: 'arbitrage_sheet_usd_title',
      praise: { above: 0, source: 'cm_fsa_order_close' },
      load: async () => ({ default: (await loadViews()).views[cm_fsa] }),
    },
  },
  forms: {
    [fsa]: {
      ...commonForm,
      Form: lazyForm<BotCreateFormProps>(() => import('./create/FSArbitraging')),
    },
    [cm_fsa]: {
      ...commonForm,
      Form: lazyForm<BotCreateFormProps>(() => import('./create/CM_FSArbitraging')),
    },
  },
  lines: {},
};
