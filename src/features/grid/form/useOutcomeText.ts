import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { newGridAt } from '@/lib/bot-trading/grid/stopOutcome';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { outcomeText } from '../outcomeText';

/**
 * Digits of the current price that count for the text. Smaller moves don't change it: a grid with many prices takes a
 * moment to calculate.
 */
const PRICE_DIGITS = 4;

/** Tells in words with which result the grid of a form would end at a typed stop price. */
export function useOutcomeText(stop: string, params: GridUserParams): string | undefined {
  const $st = useStr();
  const { symbol, top, bottom, count, gridType, invest, required, triggerPrice, fee, currentPrice } = params;
  const price = new SafeDecimal(currentPrice).toSD(PRICE_DIGITS);
  const grid = [symbol.symbol, top, bottom, count, gridType, invest, !!required, triggerPrice, fee, price];
  const question = JSON.stringify([stop, ...grid]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `question` tells when the grid is another one
  return useMemo(() => outcomeText(newGridAt(stop, params), params.earnCoinDisplay, $st), [question, $st]);
}
