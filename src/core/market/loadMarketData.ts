import { loadOnce } from '@/lib/common/loadOnce';

/**
 * Starts the market data, the order model and the trade API. They load right after the first frame, which doesn't need
 * them. Every screen waits for them.
 */
export const loadMarketData = loadOnce(async () => {
  const { startMarketData } = await import('./startMarketData');
  startMarketData();
});
