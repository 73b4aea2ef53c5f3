/*
 * Supplies the bots' figures as live data: followByReading gets the request, the account's bot
 * orders as news, and a timer for the gaps.
 */
import { interval, map } from 'rxjs';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { useTradeAPI } from '@/core/market/providerHooks';
import { type LiveData, useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import type { BotDay } from '@/lib/trade/api/dayFigures';

/**
 * In milliseconds, so 15 seconds.
 */
const ASK_EVERY = 15_000;

/** What each running bot holds and has earned today, whatever its type. */
export function useBotDays(): LiveData<readonly BotDay[]> {
  const api = useTradeAPI();
  return useOwnLive('bot days', (reloads) =>
    followByReading({
      name: 'bot days',
      // Only the list of bots is kept from the reply, whose type also fits LiveData above.
      read: () => api.queryCurrentDayProfitAndLoss().pipe(map(({ botAssets }) => botAssets)),
      news: ExchangeDataProvider.accountWebSocket.getBotOrderObservable(),
      gaps: interval(ASK_EVERY),
      reloads,
    }),
  );
}
