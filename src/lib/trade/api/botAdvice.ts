import { catchError, map, type Observable, of } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import type { WireGridAdvice, WirePickedPair } from '../wireMarketAnswers';
import type { WireAmount } from '../wireRecords';
import { ask, hosts } from './calls';

/** A pair that many bots trade, and what they have earned with it. */
export interface PickedPair {
  market: string;
  base: string;
  quote: string;
  picked: number;
  annualized: WireAmount;
  volatility: WireAmount;
}

export interface GridAdvice extends Omit<WireGridAdvice, 'options'> {
  market: string;
  options: unknown[];
}

const advice = (name: string): string => `${hosts().TRADE_HOST}/ai/${name}`;

const pickedPairs = (name: string, exchanges: readonly string[]): Observable<PickedPair[]> =>
  ask<WirePickedPair[] | null>(advice(name), { exchange: exchanges.join(',') }).pipe(
    map((list) =>
      (list ?? []).map(({ exchange = '', base, quote, picked, annualized, volatility }) => ({
        ...{ market: exchange, base, quote, picked, annualized, volatility: volatility ?? 0 },
      })),
    ),
  );

/** Parameters and pairs that the services recommend to anybody. */
export const botAdvice = {
  /** Nothing to recommend is no reason to show an error. */
  requireTopGridAIStrategyBatch: (exchanges: readonly string[]): Observable<PickedPair[]> =>
    pickedPairs('batch_most_volume', exchanges).pipe(catchError(() => of([]))),

  requireStableAIStrategyBatch: (exchanges: readonly string[]) => pickedPairs('stable_follow_square', exchanges),

  requireMainStreamAIStrategyBatch: (exchanges: readonly string[]) =>
    pickedPairs('mainstream_follow_square', exchanges),

  requireAITradePairDetailWithMarket: (exchange: string) =>
    ask<WirePickedPair[] | null>(advice('get_strategy'), { exchange }).pipe(
      map((list) =>
        (list ?? []).map(({ base, quote, picked, volume, volume_to, annualized }) => ({
          ...{ base, quote, picked, volume: volume_to ?? volume, annualized },
        })),
      ),
    ),

  /** Grid parameters for a pair; nothing when there are none. */
  requireAIStrategyWithSymbol: (exchange: string, base: string, quote: string): Observable<GridAdvice | undefined> =>
    ObservableUtils.get<WireGridAdvice | null>(`${hosts().tradingBotApiHost}/grid_v5/ai_strategy/`, {
      ...{ exchange, base, quote },
    }).pipe(
      map((answer) => (answer ? { ...answer, market: exchange, options: answer.options ?? [] } : undefined)),
      catchError(() => of(undefined)),
    ),

  /** Parameters of an infinity grid. */
  requireIGAIStrategy: (exchange: string, base: string, quote: string): Observable<object> => {
    const url = advice('unlimited_strategy');
    return ask<object | null>(url, { exchange, base, quote }).pipe(
      map((answer) => {
        if (!answer) throw ErrorGenerate.generateError(-1, 'no data', { url });
        return answer;
      }),
    );
  },

  /** What a recurring buy would have earned; nothing when it can't be told. */
  queryAipBackTest: (base: string, quote: string, exchange: string): Observable<object | undefined> =>
    ask<object>(advice('aip_back_test'), { exchange, base, quote }).pipe(catchError(() => of(undefined))),
};
