import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { useCoinBalance } from '../balances/balanceHooks';
import { useStr } from '../i18n/useTranslators';
import { usePageFocused } from '../PageFocusManager';
import { useCoinTransferQuantity } from './estimate';
import { spreadOf, useSymbolSwapConfig } from './pairSwapConfig';
import { mostToGive, type SwapDeal, swapError } from './swapDeal';
import { type SwapLimits, useSwapLimitByOrderBook } from './swapLimits';

const SOME_DECIMALS = 4;

/** Two coins, and the market that converts the first into the second. */
export interface SwapWay {
  from: string;
  to: string;
  symbol: SymbolRecord | undefined;
  /** Whether the user gives the market's quote coin. */
  isBuy: boolean;
  /**
   * What a market order costs, as a fraction, in place of the spread of conversions; empty while nobody knows it yet.
   * Only market orders have it.
   */
  takerFee?: string;
}

export interface SwapRange {
  limits?: SwapLimits;
  /** Decimals that the amount can have. */
  decimals: number;
  /**
   * The user's balance, and `most`, the largest amount of it that they can give at once; nothing while they aren't
   * known.
   */
  available?: string;
  most?: string;
}

/** How much of a coin the user can give now, for a conversion or a market order: see `swapLimitsOf`. */
export function useSwapRange({ from, symbol, isBuy, takerFee }: SwapWay): SwapRange {
  const available = useCoinBalance(from || undefined, usePageFocused())?.available;
  const limits = useSwapLimitByOrderBook(symbol, isBuy, takerFee !== undefined);
  const decimals = (isBuy ? symbol?.precisionCost : symbol?.amount) ?? SOME_DECIMALS;
  return { limits, decimals, available, most: mostToGive(available, limits?.max, decimals) };
}

/**
 * Contents of the form for an amount, at current prices; nothing without a market. There is no estimate while the fee
 * of a market order isn't known.
 */
export function useSwapDeal(way: SwapWay, { limits, available }: SwapRange, amount: string): SwapDeal | undefined {
  const $st = useStr();
  const { from, symbol, isBuy, takerFee } = way;
  const config = useSymbolSwapConfig({ base: symbol?.base, quote: symbol?.quote });
  const spread = takerFee === undefined ? spreadOf(config, isBuy) : Number(takerFee);
  const priced = takerFee === '' ? undefined : symbol;
  // Until the user types an amount, the price for 1 coin is shown.
  const estimate = useCoinTransferQuantity({ symbol: priced, isBuy, amount, sample: '1', spread });
  const error = swapError(amount, { coin: from, available, limits }, $st);
  return symbol && { ...way, symbol, amount, spread, estimate, error };
}
