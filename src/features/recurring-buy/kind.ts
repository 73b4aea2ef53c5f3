/*
 * Describes recurring buys to the bots feature: how to show their orders, how to create them and
 * how to enter from the list of bot lines. Two order types share one form and one set of texts but
 * load different views. Views and form come through import(), so their code is fetched when first
 * needed.
 */
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { BotCreateFormProps, BotForm, BotKind } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { RECURRING_QUOTES } from './quotes';

const { enhanced_aip, aip } = ExchangeOrderType;

const form: BotForm = {
  title: 'bot_line_recurring',
  pair: { quotes: RECURRING_QUOTES },
  outlivesPair: true,
  Form: lazyScreenWith(
    'funds',
    'identity',
    'recurringBuyForm',
    'recurringBuyRules',
  )<BotCreateFormProps>(() => import('./form/DCATrading')),
};

/**
 * A view needs the form's four groups and two more, for detail and life. As a const tuple the
 * names keep their literal types.
 */
const texts = [
  'funds',
  'identity',
  'recurringBuyDetail',
  'recurringBuyForm',
  'recurringBuyLife',
  'recurringBuyRules',
] as const;

/** Recurring buys: each bot buys a coin for the same amount again and again, whatever the price. */
export const recurringBuyKind: BotKind<'enhanced_aip' | 'aip'> = {
  orders: {
    [enhanced_aip]: {
      name: 'enhanced_aip_order',
      texts,
      load: () => import('./recurringView'),
    },
    [aip]: {
      name: 'twap_recurring_buy_title',
      texts,
      load: () => import('./olderRecurringView'),
    },
  },
  // A copy of a bot of the older kind becomes a bot of the new kind.
  forms: { [enhanced_aip]: form, [aip]: form },
  lines: {
    RecurringBuy: {
      title: 'bot_line_recurring',
      text: 'bot_line_recurring_text',
      icon: 'recurring',
      open() {
        // Navigation does not wait for the report. The satisfies check makes a mistyped event name
        // fail at compile time.
        void ReportManager.report('recurring_buy_bot_enter' satisfies keyof typeof AppReportEventName);
        // The form opens for the newer order type, with BTC and USD as the pair to begin with.
        navigate(MainRouterName.CreateBotDetails, { botType: enhanced_aip, pair: { base: 'BTC', quote: 'USD' } });
      },
    },
  },
};
