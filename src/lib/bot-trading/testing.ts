import { BTC_USDT } from '../trade/api/testing';
import type { TextLookup } from '../trade/serverErrors/serviceError';
import type { GridForm } from './grid/GridClassicProcessor';

/** For tests: shows a text as its key and its values. */
export const $st: TextLookup = (key, values = {}) => [key, ...Object.values(values)].join(' ');

/** For tests: the result of a function, or the text that it throws. */
export function outcome<T>(run: () => T): T | string {
  try {
    return run();
  } catch (text) {
    return String(text);
  }
}

/** For tests: a grid with prices at 100, 150 and 200, while the market is at 150. */
export const GRID_FORM: GridForm = {
  botType: 'grid_v4',
  symbol: BTC_USDT,
  top: '200',
  bottom: '100',
  count: '3',
  gridType: 'arithmetic',
  trend: 'long',
  earnCoin: 'USDT',
  earnCoinDisplay: 'USDT',
  currentPrice: '150',
  useAllCoins: false,
  amount: { moved: 'text', text: '1000', slider: 0 },
  baseAvailable: '2.00009',
  quoteAvailable: '5000.009',
  maxGrids: 500,
};
