import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { BotFilterProvider } from './filter';

/** Opens the page of a bot. Code that has only the bot's id and type navigates to "BotDetail" instead. */
export function openBot(bot: BotOrder): void {
  navigate('BotDetail', { orderId: bot.id, orderType: bot.orderType, orderInfo: bot });
}

/** Opens the list of running bots without a filter, so that a new bot shows. */
export function showBots(): void {
  BotFilterProvider.showAll();
  navigate('main.TRADE');
}

/**
 * Opens the catalogue of new bots. It removes the filter of the list, so that users see their new bot when they come
 * back.
 */
export function createBot(): void {
  BotFilterProvider.showAll();
  navigate(MainRouterName.CreateBot);
}
