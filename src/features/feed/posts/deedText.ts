import type { Translate } from '@/core/i18n/translate';
import { amountText } from '@/lib/common/figures';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';

export type Told = Pick<WireFeedPost, 'action' | 'investment_amount' | 'investment_token'> & {
  type?: ExchangeOrderType;
};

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

/** What somebody did with a bot, in a few words. */
export function deedText({ action, type, investment_amount, investment_token }: Told, $st: Translate): string {
  const isRecurring = type === ExchangeOrderType.enhanced_aip && action === OrderFeedAction.open;
  const info = amountText(investment_amount ?? undefined, investment_token);
  return $st(isRecurring ? 'copy_bot_action_open_enhanced_aip' : TEXTS[action], { info });
}
