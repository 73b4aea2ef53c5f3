import { useMarketService } from '@/core/market/useMarketService';
import { ErrorRetryView } from '@/ui/lists/ErrorRetryView';
import { LoadingView } from '@/ui/loading/LoadingView';

/** In place of a list while its markets or prices aren't known. When they don't come, it says so and asks again. */
export function MarketsPending() {
  const { isDown, retry } = useMarketService();
  return isDown ? <ErrorRetryView onRetryPress={retry} /> : <LoadingView />;
}
