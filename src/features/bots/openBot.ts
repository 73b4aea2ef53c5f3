import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { BotFilterProvider } from './filter';
import { existingBotsOf } from './kinds';

/** The page of a bot. */
export function openBot(bot: BotOrder): void {
  const [route, params] = existingBotsOf(bot.orderType)?.detail(bot) ?? [];
  if (route) navigate(route, params);
}

/** The catalogue. Whoever comes back from it sees the new bot, whatever the list was filtered by. */
export function createBot(): void {
  BotFilterProvider.showAll();
  navigate(MainRouterName.CreateBot);
}
