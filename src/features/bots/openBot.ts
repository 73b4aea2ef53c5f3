import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { BotFilterProvider } from './filter';

/** The page of a bot. Whoever has only its id and type navigates to "BotDetail". */
export function openBot(bot: BotOrder): void {
  navigate('BotDetail', { orderId: bot.id, orderType: bot.orderType, orderInfo: bot });
}

/** The list of running bots, with a new one in it. */
export function showBots(): void {
  BotFilterProvider.showAll();
  navigate('main.TRADE');
}

/** The catalogue. Whoever comes back from it sees the new bot, whatever the list was filtered by. */
export function createBot(): void {
  BotFilterProvider.showAll();
  navigate(MainRouterName.CreateBot);
}
