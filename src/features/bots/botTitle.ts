import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { existingBotsOf } from './kinds';

/** Title that tells a bot apart from others of its kind: its pair, or for a basket of coins a title from its kind. */
export const botTitle = (bot: BotOrder): string =>
  existingBotsOf(bot.orderType)?.title?.(bot) ?? `${bot.baseDisplay}/${bot.quote}`;
