import { useMemo } from 'react';
import { defer, map, type Observable, startWith } from 'rxjs';
import { hosts } from '../../common/dependency';
import { ErrorGenerate } from '../../common/failure';
import { getDataWithCache } from '../../common/localStorage';
import { getCDN } from '../../common/ObservableUtils';
import { mapOf, oneOf, type ReadBy, recordOf, text } from '../../common/readers';
import { requestWithRetry } from '../../common/requestWithRetry';
import { useAnswer, useLatest } from '../../common/streamHooks';
import type { PairName } from '../../quotation/symbolRecord';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { GRID_TYPE } from '../../trade/wireBotSettings';

const readStrategy = recordOf(
  {
    bottom: text,
    top: text,
    count: text,
    grid_type: oneOf(Object.values(GRID_TYPE)),
    /** Investment in the quote coin below which the grid trades thousandths of the coin. */
    use_mcoin_limit: text,
  },
  'bottom',
  'top',
  'count',
);

/** Settings of a grid that is wide enough for years. */
export type MoonStrategy = ReadBy<typeof readStrategy>;

const readFile = recordOf({ moon: mapOf(readStrategy) });

const { arithmetic } = GRID_TYPE;

/** Strategies until the file was read for the first time, by "BASE/QUOTE". */
const BUILT_IN: Partial<Record<string, MoonStrategy>> = {
  'BTC/USDT': { bottom: '6000', top: '60000', count: '500', grid_type: arithmetic, use_mcoin_limit: '3000' },
  'ETH/USDT': { bottom: '1000', top: '10000', count: '500', grid_type: arithmetic },
  'ETH/BTC': { bottom: '0.04', top: '0.35', count: '500', grid_type: arithmetic },
};

const fetchFile = (): Observable<unknown> => defer(() => getCDN(`${hosts().CONFIG_HOST}/zorvik_strategy_param.json`));

/** Reads the strategies, first as last known, then as they are now. The file is asked for until it comes. */
const strategyFile = (): Observable<unknown> =>
  getDataWithCache({
    keyId: 'common_data',
    dataKey: 'zorvik_strategy_param',
    refresh: () => requestWithRetry(fetchFile, { name: 'moonStrategy' }),
  });

/** Moon strategy of "BASE/QUOTE": undefined while it isn't known, null for a pair that has none. */
export function useMoonStrategy(symbol: string): MoonStrategy | null | undefined {
  const strategies = useMemo(() => {
    const builtIn = BUILT_IN[symbol];
    return strategyFile().pipe(
      map((file) => readFile(file)?.moon?.[symbol] ?? builtIn ?? null),
      startWith(builtIn),
    );
  }, [symbol]);
  return useLatest<MoonStrategy | null | undefined>(strategies, symbol);
}

/** Reads the moon strategy of a pair from a fresh copy of the file; fails for a pair that has none. */
export const queryGridMoonStrategy = (symbol: string): Observable<MoonStrategy> =>
  fetchFile().pipe(
    map((file) => {
      const strategy = readFile(file)?.moon?.[symbol];
      if (!strategy) throw ErrorGenerate.generateError(-1, `not find data: ${symbol}`);
      return strategy;
    }),
  );

/** Grid that the bot service suggests for a pair; no `data` when there is none, or no answer. */
export const useGridAIStrategy = (tradeAPI: TradeAPI, { base, quote }: PairName, market: string) =>
  useAnswer(`${base}/${quote}`, () => tradeAPI.requireAIStrategyWithSymbol(market, base, quote));
