/*
 * Describes the orders that wait for a price in one table for the bots feature. Order types lead
 * to their views, form keys to their forms, and catalogue lines to the page that opens with such a
 * key. Smart trades need an extra step, as several forms create the same order type: the key of
 * the form is then found from the order's own smartType.
 */
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { BotCreateFormProps, BotForm, BotKind } from '@/features/bots';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const { SL_Pro, smartTrade, trailingBuy, trailingSell, stopLimit, trailingStop } = ExchangeOrderType;

const lazyForm = lazyScreenWith('conditionalForm', 'manualTrade');
/**
 * Made once and shared by both generations of stop limit orders, which the form tells apart by its
 * page.
 */
const StopLimitForm = lazyForm<BotCreateFormProps>(() => import('./form/StopLimitForm'));
const TrailingForm = lazyForm<BotCreateFormProps>(() => import('./form/TrailingForm'));

/**
 * Returns a function, so that building the table below doesn't navigate; that happens only when a
 * line is opened.
 */
const open = (botType: string) => () => navigate(MainRouterName.CreateBotDetails, { botType });

/** Form for each smart trade that only buys or only sells. They have the same order type as all smart trades. */
const FORM_KEYS: Readonly<Record<string, string>> = {
  [SmartTradeType.smart_trade_buy_only]: trailingBuy,
  [SmartTradeType.smart_trade_sell_only]: trailingSell,
};

/**
 * Buying and selling share one form and differ here only in title and tutorial. The form learns
 * its side from the page.
 */
const trailingForm = (title: BotForm['title'], tutorial: BotForm['tutorial']): BotForm => ({
  title,
  tutorial,
  pair: {},
  Form: TrailingForm,
});

const stopLimitForm: BotForm = {
  title: 'bot_line_stop_limit',
  tutorial: 'tutorial_url_stop_limit',
  pair: {},
  Form: StopLimitForm,
};

/** Orders that wait for a price. */
export const conditionalKind: BotKind<'stop_limit_pro' | 'smart_trade' | 'stop_limit' | 'trailing_stop'> = {
  orders: {
    [SL_Pro]: { name: 'bot_line_stop_limit', texts: ['conditionalLife'], load: () => import('./stopLimitView') },
    [smartTrade]: {
      name: 'bot_line_smart_trade',
      texts: ['conditionalLife'],
      // A trade that only buys gives trailingBuy, one that only sells gives trailingSell. Any
      // other or missing smartType has no entry and falls back to the general smart trade form.
      formKey: ({ exchangeSmartTradeOrder: { smartType } }) => FORM_KEYS[smartType ?? ''] ?? smartTrade,
      load: () => import('./smartTradeView'),
    },
    [stopLimit]: {
      name: 'bot_line_stop_limit',
      texts: ['conditionalLife'],
      // The older type uses another view from the same module. It is handed over as default, the
      // shape that a plain import gives the other entries.
      load: () => import('./stopLimitView').then(({ firstView }) => ({ default: firstView })),
    },
    [trailingStop]: {
      name: 'bot_line_trailing_stop',
      texts: ['conditionalLife'],
      // No formKey is needed here, as the order type itself is the key of its form below.
      load: () => import('./trailingStopView'),
    },
  },
  forms: {
    [SL_Pro]: stopLimitForm,
    // The catalogue doesn't offer these two types any more: only copies of old orders use their forms.
    [stopLimit]: stopLimitForm,
    [trailingStop]: {
      title: 'bot_line_trailing_stop',
      pair: {},
      Form: lazyForm<BotCreateFormProps>(() => import('./form/TrailingStopForm')),
    },
    [smartTrade]: {
      title: 'bot_line_smart_trade',
      tutorial: 'tutorial_url_smart_trade',
      pair: {},
      Form: lazyForm<BotCreateFormProps>(() => import('./form/SmartTradeForm')),
    },
    [trailingBuy]: trailingForm('bot_line_trailing_buy', 'tutorial_url_trailing_buy'),
    [trailingSell]: trailingForm('bot_line_trailing_sell', 'tutorial_url_trailing_sell'),
  },
  lines: {
    SmartTrade: {
      title: 'bot_line_smart_trade',
      text: 'bot_line_smart_trade_text',
      icon: 'bulb',
      open: open(smartTrade),
    },
    TrailingSell: {
      title: 'bot_line_trailing_sell',
      text: 'bot_line_trailing_sell_text',
      icon: 'arrowUpRight',
      open: open(trailingSell),
    },
    TrailingBuy: {
      title: 'bot_line_trailing_buy',
      text: 'bot_line_trailing_buy_text',
      icon: 'trendDown',
      open: open(trailingBuy),
    },
    StopLimit: {
      title: 'bot_line_stop_limit',
      text: 'bot_line_stop_limit_text',
      icon: 'shield',
      open: open(SL_Pro),
    },
  },
};
