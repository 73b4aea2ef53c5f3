import { catchError, type MonoTypeOperatorFunction, map, type Observable, of, throwError } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { ErrorGenerate, isUnanswered } from '@/lib/common/failure';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { parseDisplay } from '../symbolNames';
import type { WireMartingaleAdvice, WirePairAdvice, WireStartSignal } from '../wireAdvice';
import type { WireGridAdvice, WirePickedPair } from '../wireMarketAnswers';
import type { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount } from '../wireRecords';
import { ask, orderService } from './calls';

/** A pair that many bots trade, and their return with it. */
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

/** A pair's place in the ranking by price movement. */
export interface VolatilityRank {
  rank: number;
  base: string;
  quote: string;
  baseDisplay: string;
  /** A fraction: 0.05 is 5%. */
  volatility: WireAmount;
}

type WireRank = Pick<VolatilityRank, 'rank' | 'base' | 'quote'> & { value: WireAmount };

export interface InfinityAdvice {
  low?: WireAmount;
  reward?: WireAmount;
}

/** Settings of a martingale bot with several coins, for which the least investment is asked. */
export interface MartingaleLeastQuery {
  exchange: string;
  base_list: readonly string[];
  quote: string;
  max_active_coins: number;
  volume_scale: number;
  max_active_safety_orders: number;
  safety_orders: number;
  price_scale_type: string;
  price_scale_param: string;
}

const advice = (name: string): string => `${hosts().TRADE_HOST}/ai/${name}`;

const pickedPairs = (name: string, exchanges: readonly string[]): Observable<PickedPair[]> =>
  ask<WirePickedPair[] | null>(advice(name), { exchange: exchanges.join(',') }).pipe(
    map((list) =>
      (list ?? []).map(({ exchange = '', base, quote, picked, annualized, volatility }) => ({
        market: exchange,
        base,
        quote,
        picked,
        annualized,
        volatility: volatility ?? 0,
      })),
    ),
  );

/** Makes a refused list an empty one, so that it doesn't hide others. Without an answer, the question fails. */
const emptyWhenRefused = <T>(): MonoTypeOperatorFunction<T[]> =>
  catchError((failure) => (isUnanswered(failure) ? throwError(() => failure) : of([])));

/** Bot settings and pairs that the services suggest to everybody. */
export const botAdvice = {
  /** Pairs that are traded most. A failure gives an empty list: missing suggestions are no reason to show an error. */
  requireTopGridAIStrategyBatch: (exchanges: readonly string[]): Observable<PickedPair[]> =>
    pickedPairs('batch_most_volume', exchanges).pipe(catchError(() => of([]))),

  requireTopGridAIStrategy: (exchange: string): Observable<PickedPair[]> =>
    pickedPairs('most_volume', [exchange]).pipe(catchError(() => of([]))),

  requireStableAIStrategyBatch: (exchanges: readonly string[]) =>
    pickedPairs('stable_follow_square', exchanges).pipe(emptyWhenRefused()),

  requireMainStreamAIStrategyBatch: (exchanges: readonly string[]) =>
    pickedPairs('mainstream_follow_square', exchanges).pipe(emptyWhenRefused()),

  /** Pairs for which the service has suggested settings. */
  requireAITradePairWithMarket: (exchange: string): Observable<WirePickedPair[]> =>
    ask<WirePickedPair[] | null>(advice('get_pairs'), { exchange }).pipe(
      map((list) => list ?? []),
      catchError(() => of([])),
    ),

  requireAITradePairDetailWithMarket: (exchange: string) =>
    ask<WirePickedPair[] | null>(advice('get_strategy'), { exchange }).pipe(
      map((list) =>
        (list ?? []).map(({ base, quote, picked, volume_to, annualized }) => ({
          base,
          quote,
          picked,
          volume: volume_to,
          annualized,
        })),
      ),
      emptyWhenRefused(),
    ),

  queryVolatilityRank: (query: { exchange: string; period?: number }): Observable<VolatilityRank[]> =>
    ObservableUtils.get<{ list?: WireRank[] }>(`${hosts().TRADE_HOST}/indicator/hv/rank/`, query).pipe(
      map(({ list = [] }) =>
        list.map(({ rank, base, quote, value }) => ({
          rank,
          base,
          quote,
          baseDisplay: parseDisplay(base, quote).baseDisplay,
          volatility: value,
        })),
      ),
    ),

  /** Suggested grid settings for a pair; nothing when there are none, or no answer. */
  requireAIStrategyWithSymbol: (exchange: string, base: string, quote: string): Observable<GridAdvice | undefined> =>
    ObservableUtils.get<WireGridAdvice | null>(`${hosts().tradingBotApiHost}/grid_v5/ai_strategy/`, {
      exchange,
      base,
      quote,
    }).pipe(
      map((answer) => {
        // An answer without a price range suggests nothing.
        if (!answer || (answer.high ?? null) === null) return undefined;
        return { ...answer, market: exchange, options: Array.isArray(answer.options) ? answer.options : [] };
      }),
      catchError(() => of(undefined)),
    ),

  /** Suggested lower price of an infinity grid, and its return over the last 30 days: a fraction. */
  requireIGAIStrategy: (exchange: string, base: string, quote: string): Observable<InfinityAdvice> => {
    const url = advice('unlimited_strategy');
    return ask<InfinityAdvice | null>(url, { exchange, base, quote }).pipe(
      map((answer) => {
        if (!answer) throw ErrorGenerate.generateError(-1, 'no data', { url });
        return answer;
      }),
    );
  },

  /** Suggested martingale settings for a pair, one set for each level of risk. */
  requestMTGAIStrategyWithSymbol: (base: string, quote: string): Observable<WireMartingaleAdvice[]> =>
    ObservableUtils.get<WireMartingaleAdvice[] | undefined>(orderService('martingaleAdvice'), { base, quote }).pipe(
      map((list) => list ?? []),
    ),

  requestMTGMultiAIStrategyWithSymbols: (symbols: readonly PairName[]): Observable<WirePairAdvice[]> =>
    ask<WirePairAdvice[] | undefined>(orderService('martingaleAdviceForMany'), {
      symbols: symbols.map(({ base, quote }) => ({ base, quote })),
    }).pipe(map((list) => (list ?? []).map((pair) => ({ ...pair, strategies: pair.strategies ?? [] })))),

  /** The least investment of a martingale bot with several coins, in its quote coin. */
  queryMTGMultiMinInvest: (query: MartingaleLeastQuery): Observable<string> =>
    ask<{ min_investment: string }>(orderService('martingaleLeast'), query).pipe(
      map(({ min_investment }) => min_investment),
    ),

  /** Signals that a bot on the pair can wait for before it starts. With a `signalType` only that one. */
  querySignalList: (
    orderType: ExchangeOrderType,
    base: string,
    quote: string,
    signalType?: string,
  ): Observable<WireStartSignal[]> =>
    ObservableUtils.get<{ signals?: WireStartSignal[] } | undefined>(orderService('startSignals'), {
      qv_order_type: orderType,
      base,
      quote,
      signal_type: signalType,
    }).pipe(map((answer) => answer?.signals ?? [])),

  /** Backtest of a recurring buy; nothing when there is none, or no answer. */
  queryAipBackTest: (base: string, quote: string, exchange: string): Observable<object | undefined> =>
    ask<object>(advice('aip_back_test'), { exchange, base, quote }).pipe(catchError(() => of(undefined))),
};
