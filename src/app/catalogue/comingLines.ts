import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { BotLine } from '@/features/bots';

/** Nothing that is registered: the page then says that the bot comes later. */
const open = (): void => navigate(MainRouterName.CreateBotDetails, { botType: '' });

/** Bots that the catalogue names before the app has them. Each moves into the entry of its kind with the kind. */
export const comingLines: Readonly<Record<string, BotLine>> = {
  SmartTrade: { title: 'bot_line_smart_trade', text: 'bot_line_smart_trade_text', icon: 'bulb', open },
  TrailingSell: { title: 'bot_line_trailing_sell', text: 'bot_line_trailing_sell_text', icon: 'arrowUpRight', open },
  TrailingBuy: { title: 'bot_line_trailing_buy', text: 'bot_line_trailing_buy_text', icon: 'trendDown', open },
  StopLimit: { title: 'bot_line_stop_limit', text: 'bot_line_stop_limit_text', icon: 'shield', open },
};
