/*
 * Registers the rebalance bot with the app's general bot features: its order type, its create
 * forms and its entry in the choice of bots. An entry for a mode opens the create page with a
 * combined bot type, and that same text is the key under which the form is found. The form and the
 * order's view are loaded through import functions, which keeps their code out of this module.
 */
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { BotCreateFormProps, BotForm, BotKind, BotLineOfForm } from '@/features/bots';
import { SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { nameOf } from './rebalanceBot';

const { SR } = ExchangeOrderType;
const { double_coins, multi_coins } = SmartRebalanceSubType;

/**
 * Spread into all three forms, which therefore share one lazily loaded component and differ just
 * in title and tutorial.
 */
const form = {
  Form: lazyScreenWith('rebalanceForm', 'rebalanceRules')<BotCreateFormProps>(() => import('./form/SRTrading')),
};
const formOf = (title: MessageKey, tutorial: MessageKey): BotForm => ({ ...form, title, tutorial });

/**
 * Returns a function, so navigation waits until the mode is picked. The botType built here must
 * match a key of `forms` below; a new subtype needs both.
 */
const openForm = (subType: SmartRebalanceSubType) => () =>
  navigate(MainRouterName.CreateBotDetails, { botType: `${SR}_${subType}` });

const modes: Readonly<Record<string, BotLineOfForm>> = {
  RebalancingBotSubDoubleCoins: {
    title: 'sr_double_mode',
    text: 'sr_double_mode_desc',
    icon: 'coins',
    open: openForm(double_coins),
  },
  RebalancingBotSubMultiCoins: {
    title: 'sr_multi_mode',
    text: 'sr_multi_mode_desc',
    icon: 'pieChart',
    open: openForm(multi_coins),
  },
};

/** Rebalance bots: each holds several coins and keeps them at their target shares. */
export const rebalanceKind: BotKind<typeof SR> = {
  orders: {
    [SR]: {
      name: 'trading_smart_rebalance',
      title: nameOf,
      icon: 'pieChart',
      praise: { above: 5, source: 'smart_rebalance_order_close' },
      texts: ['botShare', 'martingaleForm', 'rebalanceEdit', 'rebalanceLife', 'rebalanceRules', 'recurringBuyRules'],
      // The bot's view is the default export of that module.
      load: () => import('./rebalanceView'),
    },
  },
  forms: {
    [SR]: formOf('bot_line_rebalance', 'tutorial_url_sr'),
    [`${SR}_${double_coins}`]: formOf('bot_form_rebalance_double', 'tutorial_url_smart_rebalance'),
    [`${SR}_${multi_coins}`]: formOf('bot_form_rebalance_multi', 'tutorial_url_smart_rebalance'),
  },
  lines: {
    RebalancingBot: { title: 'bot_line_rebalance', text: 'bot_line_rebalance_text', icon: 'pieChart', modes },
  },
};
