import { useMemo } from 'react';
import { useTickerBatch } from '@/core/market/tickerHooks';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { calcGridValuationInfo, checkSpotGridShowQuoteSwitchBar } from '@/lib/bot-trading/grid/valuation';
import { useLatest } from '@/lib/common/streamHooks';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { CoinAmount } from './releaseProfits';

const DOLLARS = 'USDT';
export const PERCENT = '%';

interface ClosingReturn {
  /** Empty while the return isn't known. */
  amounts: readonly CoinAmount[];
  /** Coin in which the return is counted; absent where there is only one. */
  coin?: string;
  /** Forgets the choice of dollars: from now on the grid counts in its own coin again. */
  forget?: () => void;
}

/**
 * Return of a closed bot: as it was `given`, or in dollars where the owner reads the figures of this grid in dollars.
 * Without a bot, it is always as given.
 */
export function useClosingReturn(order: BotOrder | undefined, given: readonly CoinAmount[]): ClosingReturn {
  const grid = order && checkSpotGridShowQuoteSwitchBar(order) ? order : undefined;
  const { id = '', base = '', quote = '', isRunning = false } = grid ?? {};
  const key = LocalStorageKey.KEY_GRID_SPOT_SWITCH_TO_USDT_AS_QUOTE + id;
  const stored = useMemo(() => (isRunning ? LocalStorageManager.get(key) : undefined), [key, isRunning]);
  const choice = useLatest(stored, key);
  const pairs = useMemo(
    () => [
      { base, quote },
      { base, quote: DOLLARS },
      { base: quote, quote: DOLLARS },
    ],
    [base, quote],
  );
  const inDollars = choice === 'true';
  const tickers = useTickerBatch(inDollars, pairs);
  if (!grid) return { amounts: given };
  const forget = () => void LocalStorageManager.removeItem(key);
  if (!inDollars) return { amounts: stored && choice === undefined ? [] : given, coin: quote, forget };
  const [baseQuotePrice, baseUSDTPrice, quoteUSDTPrice] = pairs.map(
    (pair) => tickers?.get(`${pair.base}/${pair.quote}`)?.latest,
  );
  if (!baseQuotePrice || !quoteUSDTPrice) return { amounts: [], coin: DOLLARS, forget };
  const prices = { baseQuotePrice, baseUSDTPrice, quoteUSDTPrice };
  const { totalProfitPercent } = calcGridValuationInfo({ order: grid, ...prices }).usdtValuation;
  return { amounts: [[totalProfitPercent.toFixed(2), PERCENT]], coin: DOLLARS, forget };
}
