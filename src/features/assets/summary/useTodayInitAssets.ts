import { interval } from 'rxjs';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';

/** Time between two requests (ms), so that a page that stays open sees the next day begin. */
const ASK_EVERY = 60_000;

/** What each account had when the day began, and what came and went since, in US dollars. */
export function useTodayInitAssets() {
  const api = useTradeAPI();
  return useOwnLive('today init assets', (reloads) =>
    followByReading({
      name: 'today init assets',
      read: api.getSpotAndFundTodayInitAsset,
      news: ExchangeDataProvider.accountWebSocket.getDWObservable(),
      gaps: interval(ASK_EVERY),
      reloads,
    }),
  );
}
