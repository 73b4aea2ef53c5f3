import { catchError, map, type Observable, of } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { listOf, number, type ReadBy, type Reader, recordOf, text } from '@/lib/common/readers';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ask } from './calls';

/** Tiny prices that come as numbers would read "1e-7". */
const decimal: Reader<string> = (value) => {
  const plain = text(value);
  return plain === undefined ? undefined : SafeDecimal.known(plain)?.toString();
};

const figures = {
  /** Over a year: a fraction, as are the next two. */
  annualized: decimal,
  volatility: decimal,
  max_draw_down: decimal,
  high: decimal,
  low: decimal,
  grid_count: number,
};

const readStrategy = recordOf(
  { ...figures, strategy_id: text, options: listOf(recordOf({ ...figures, period: number }, 'period')) },
  'high',
  'low',
);

/** A grid that would have earned lately, and how it did over several periods, in days. */
export type AIStrategy = ReadBy<typeof readStrategy>;

/** The grid that the trade service proposes for a pair; nothing when there is none, or no answer. */
export const requireAIStrategyWithSymbol = (
  exchange: string,
  base: string,
  quote: string,
): Observable<AIStrategy | undefined> =>
  ask<unknown>(`${hosts().TRADE_HOST}/ai/strategy`, { exchange, base, quote }).pipe(
    map(readStrategy),
    catchError(() => of(undefined)),
  );

/** The proposal as one of its back-tests has it. */
export function strategyOf(strategy: AIStrategy, period: number | undefined): AIStrategy & { period?: number } {
  const option = strategy.options?.find((each) => each.period === period);
  return option ? { ...strategy, ...option } : strategy;
}
