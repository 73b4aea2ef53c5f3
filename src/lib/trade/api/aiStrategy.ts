import { catchError, map, type Observable, of } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { listOf, number, type ReadBy, type Reader, recordOf, text } from '@/lib/common/readers';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ask } from './calls';

/** Text in plain digits: tiny prices that come as numbers would read "1e-7". */
const decimal: Reader<string> = (value) => {
  const plain = text(value);
  return plain === undefined ? undefined : SafeDecimal.known(plain)?.toString();
};

const figures = {
  /** Annualized return, a fraction. `volatility` and `max_draw_down` are fractions as well. */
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

/** A suggested grid that would have earned lately, with its backtests over several periods, in days. */
export type AIStrategy = ReadBy<typeof readStrategy>;

/** The grid that the trade service suggests for a pair; nothing when there is none, or no answer. */
export const requireAIStrategyWithSymbol = (
  exchange: string,
  base: string,
  quote: string,
): Observable<AIStrategy | undefined> =>
  ask<unknown>(`${hosts().TRADE_HOST}/ai/strategy`, { exchange, base, quote }).pipe(
    map(readStrategy),
    catchError(() => of(undefined)),
  );

/** The suggested grid with the figures of its backtest over `period` days. */
export function strategyOf(strategy: AIStrategy, period: number | undefined): AIStrategy & { period?: number } {
  const option = strategy.options?.find((each) => each.period === period);
  return option ? { ...strategy, ...option } : strategy;
}
