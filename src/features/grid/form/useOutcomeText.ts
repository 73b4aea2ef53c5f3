import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { newGridAt } from '@/lib/bot-trading/grid/stopOutcome';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { outcomeText } from '../outcomeText';

/** Smaller moves of the price don't change what is told: a grid of many prices takes a moment to reckon. */
const PRICE_DIGITS = 4;

/** With what the grid of a form ends at a stop that is typed, in words. */
export function useOutcomeText(stop: string, params: GridUserParams): string | undefined {
  const $st = useStr();
  const { symbol, top, bottom, count, gridType, invest, required, triggerPrice, fee, currentPrice } = params;
  const price = new SafeDecimal(currentPrice).toSD(PRICE_DIGITS);
  const grid = [symbol.symbol, top, bottom, count, gridType, invest, !!required, triggerPrice, fee, price];
  const question = JSON.stringify([stop, ...grid]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `question` tells when the grid is another one
  return useMemo(() => outcomeText(newGridAt(stop, params), params.earnCoinDisplay, $st), [question, $st]);
}
