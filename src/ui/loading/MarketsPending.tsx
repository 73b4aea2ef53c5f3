import { useMarketService } from '@/core/market/useMarketService';
import { Loaded } from './Loaded';

/** In place of a list while its markets or prices aren't known. When they don't come, it says so and asks again. */
export function MarketsPending() {
  const { isDown, retry } = useMarketService();
  return <Loaded of={{ failure: isDown, reload: retry }}>{() => null}</Loaded>;
}
