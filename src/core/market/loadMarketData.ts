import { loadOnce } from '@/lib/common/loadOnce';

/**
 * Starts market data, order model and trade API. The first frame does without them: they load right behind it, and
 * every screen waits for them.
 */
export const loadMarketData = loadOnce(async () => {
  const { startMarketData } = await import('./startMarketData');
  startMarketData();
});
