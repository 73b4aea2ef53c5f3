import type { BotCreateFormProps, BotKind, ExistingBots } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const { fsa, cm_fsa } = ExchangeOrderType;

const common: Pick<ExistingBots<'fsa' | 'cm_fsa'>, 'texts'> = { texts: ['arbitrage', 'arbitrageLife'] };

/** Views of both types of arbitrage bots, which share their code. */
const loadViews = () => import('./arbitrageViews');

const lazyForm = lazyScreenWith('arbitrage');
const commonForm = {
  title: 'bot_house_card_ct_arbitraging',
  tutorial: 'tutorial_url_fsa',
  // The user chooses the coin in the form itself. That changes the page's pair, and must not clear the form.
  outlivesPair: true,
} as const;

/**
 * Arbitrage bots: each holds a coin and sells its perpetual contract. Price changes cancel out, and the funding fees
 * remain.
 */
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
