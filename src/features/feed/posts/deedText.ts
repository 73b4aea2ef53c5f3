/*
 * Picks the message for an action with a bot and fills in the amount. A large investment comes
 * first, then the wording for recurring buys, then the general text of the action.
 */
import type { Translate } from '@/core/i18n/translate';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';

export type Told = Pick<
  WireFeedPost,
  'action' | 'investment_amount' | 'investment_token' | 'large_amount_threshold'
> & {
  type?: ExchangeOrderType;
};

/**
 * The Record type demands a text for each action, so the last fallback in deedText always finds
 * one.
 */
const TEXTS: Record<OrderFeedAction, MessageKey> = {
  create: 'copy_bot_action_create',
  terminate: 'copy_bot_action_terminate',
  open: 'copy_bot_action_open',
  close: 'copy_bot_action_close',
  invest_in: 'copy_bot_action_invest_in',
  invest_out: 'copy_bot_action_invest_out',
  discuss: 'copy_bot_action_discuss',
  profit_out: 'copy_bot_action_profit_out',
};

/** Texts for recurring buys. Such a bot doesn't hold the money that it gets: it spends it. */
const RECURRING: Partial<Record<OrderFeedAction, MessageKey>> = {
  open: 'copy_bot_action_open_enhanced_aip',
  close: 'copy_bot_action_close_enhanced_aip',
};

/** Short text for what a user did with a bot. */
export function deedText(told: Told, $st: Translate): string {
  // Only investments can be large, and only above a positive threshold: 1500 against 1000 is
  // large, against 2000 or 1500 it isn't. A missing threshold becomes NaN or 0 in Number and fails
  // the check before any decimals are compared.
  const { action, type, investment_amount: amount, investment_token, large_amount_threshold: large } = told;
  const info = amountText(amount ?? undefined, investment_token);
  const isLarge = action === OrderFeedAction.invest_in && Number(large) > 0 && new SafeDecimal(amount).gt(large ?? 0);
  if (isLarge) return $st('copy_enhance_aip_large_amount_invest', { info });
  return $st((type === ExchangeOrderType.enhanced_aip && RECURRING[action]) || TEXTS[action], { info });
}
