import { useMarketService } from '@/core/market/useMarketService';
import { Loaded } from './Loaded';

/** In place of what needs markets or prices that aren't known yet. When they don't come, it says so and asks again. */
export function MarketsPending({ height }: { height?: number }) {
  const { isDown, retry } = useMarketService();
  return (
    <Loaded of={{ failure: isDown, reload: retry }} height={height}>
      {() => null}
    </Loaded>
  );
}
