import { useEffect, useRef } from 'react';
import { catchError, EMPTY, filter, mergeMap, timer } from 'rxjs';
import { useApiKey } from '@/core/account/useAccount';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { useExchangeDataProvider } from '@/core/market/providerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { isBotRunning } from '@/lib/trade/orderStates';
import { atPrices, profitOf } from '@/lib/trade/profit/orderProfit';
import { existingBotsOf } from '../kinds';

/** Pause before the request for a rating (ms): users see first that their bot has ended. */
const MOMENT = 1500;

/** Name of the occasion when a bot has ended so well that its owner may be asked for a rating; nothing otherwise. */
function praiseOf(bot: BotOrder): string | undefined {
  const praise = existingBotsOf(bot.orderType)?.praise;
  if (!praise || bot.isRunning) return undefined;
  const { totalProfitPercent = 0 } = profitOf(atPrices(bot, new Map()));
  return totalProfitPercent > praise.above ? praise.source : undefined;
}

/** Asks for a rating when one of these bots ends well while its owner looks at them. */
export function usePraise(bots: readonly BotOrder[]): void {
  const isFocused = usePageFocused();
  const api = useExchangeDataProvider(useApiKey())?.api;
  const shown = useRef(bots);
  useEffect(() => {
    shown.current = bots;
  }, [bots]);
  useEffect(() => {
    if (!isFocused || !api) return;
    const asked = new Set<string>();
    const ends = ExchangeDataProvider.accountWebSocket.getBotOrderObservable().pipe(
      filter(({ status }) => !!status && !isBotRunning(status)),
      mergeMap(({ qv_order_id }) => {
        const bot = shown.current.find(({ id }) => id === qv_order_id);
        if (!bot?.isRunning || asked.has(bot.id)) return EMPTY;
        asked.add(bot.id);
        // The message about a bot's end lacks its last figures, so the bot's whole record is read.
        return timer(MOMENT).pipe(
          mergeMap(() => api.getQueryGridBasicInfoObservable(bot.id, bot.orderType)),
          catchError(() => EMPTY),
        );
      }),
    );
    const following = ends.subscribe(({ gridOrder }) => {
      const source = gridOrder && praiseOf(gridOrder as BotOrder);
      if (source) getTradeDependencyInstance().queryAppraiseAction(source);
    });
    return () => following.unsubscribe();
  }, [isFocused, api]);
}
