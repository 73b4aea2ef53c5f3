import { useMarketService } from '@/core/market/useMarketService';
import { Loaded } from './Loaded';

/** Shown while markets or prices aren't known. If they don't come, it says so, and a tap asks again. */
export function MarketsPending({ height }: { height?: number }) {
  const { isDown, retry } = useMarketService();
  return (
    <Loaded of={{ failure: isDown, reload: retry }} height={height}>
      {() => null}
    </Loaded>
  );
}
