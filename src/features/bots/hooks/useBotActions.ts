import { atKnownPrices } from '@/core/market/botOrderTickers';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { useCanChange, useFromCopyTrade } from '../detail/fromCopyTrade';
import { openBot } from '../openBot';
import { openMoreSheet } from '../operations/openMoreSheet';
import { useBotView } from './useBotView';
import { useDesk } from './useDesk';

/**
 * Actions that the user can take on a bot; absent where one isn't possible. Each action gets the bot with its profit,
 * at the prices of the press.
 */
export function useBotActions(bot: BotOrder): { open?: () => void; stop?: () => void; openMore?: () => void } {
  const desk = useDesk();
  const view = useBotView(bot.orderType);
  const isOfOthers = useFromCopyTrade();
  const canStop = useCanChange(bot);
  const operations = () => view?.more?.(atKnownPrices(bot), desk) ?? [];
  return {
    open: view?.Detail && (() => openBot(bot)),
    stop: view && canStop ? () => view.stop(atKnownPrices(bot), desk) : undefined,
    openMore: !isOfOthers && view?.more?.(bot, desk).length ? () => openMoreSheet(operations(), desk) : undefined,
  };
}
