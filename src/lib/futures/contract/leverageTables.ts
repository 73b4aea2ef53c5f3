import { map, type Observable, throwError } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import { FuturesApi } from '../api/futuresApi';
import { TRADE_NOT_HAVE_LEVERAGED_CONFIG } from '../futuresErrors';
import type { WireRiskRow, WireRiskTable } from '../wireFuturesRecords';
import { hourly } from './hourly';

/** Sorts the tiers from the lowest leverage up: the first is the one for the largest positions. */
const byLeverage = ({ symbol, rows }: WireRiskTable): WireRiskTable => ({
  symbol,
  rows: [...rows].sort((one, other) => Number(one.max_leverage) - Number(other.max_leverage)),
});

const tableOf =
  (symbol: string) =>
  ([table]: readonly WireRiskTable[]): WireRiskTable => {
    if (table?.symbol !== symbol) throw TRADE_NOT_HAVE_LEVERAGED_CONFIG;
    return byLeverage(table);
  };

/**
 * Reads the leverage tiers of a contract once, for an action now. It fails rather than let the user wait without an
 * end.
 */
export const readLeverageConfigure = (symbol: string): Observable<WireRiskTable> =>
  FuturesApi.queryLeverageConfigure(symbol).pipe(map(tableOf(symbol)));

/**
 * Leverage tiers of a contract: the highest leverage for each position value, and the margin that such a position must
 * keep.
 */
export const queryLeverageConfigureWithCache: (symbol: string) => Observable<WireRiskTable> = hourly((symbol) => {
  if (!symbol.includes('PERP')) {
    return throwError(() => ErrorGenerate.generateError('-1', `Symbol not supported: ${symbol}`));
  }
  return requestWithRetry(() => FuturesApi.queryLeverageConfigure(symbol), {
    name: `queryLeverageConfigure-${symbol}`,
  }).pipe(map(tableOf(symbol)));
});

const allTables = hourly(() =>
  requestWithRetry(() => FuturesApi.queryLeverageConfigure(), {
    name: 'queryALLLeverageConfigureWithCache',
    maxRetryCount: 2,
  }).pipe(map((tables) => new Map(tables.map((table) => [table.symbol, byLeverage(table)])))),
);

/** Leverage tiers of all contracts, by contract name. */
export const useAllLeverageConfigureMap = () => useAnswer('all', () => allTables(''));

export const useLeverageConfig = (symbol: string) => useAnswer(symbol, () => queryLeverageConfigureWithCache(symbol));

/** Tier that a leverage falls into; none for a leverage that the contract doesn't offer. */
export const rowOfLeverage = (
  table: WireRiskTable | undefined,
  leverage: number | undefined,
): WireRiskRow | undefined =>
  leverage ? table?.rows.find(({ max_leverage }) => new SafeDecimal(max_leverage).gte(leverage)) : undefined;

export const maxLeverageOf = (table: WireRiskTable | undefined): number | undefined => {
  const most = table?.rows.at(-1)?.max_leverage;
  return most === undefined ? undefined : Number(most);
};

/**
 * Everything that a slider for the leverage needs. Until the tiers are known there is neither a highest leverage nor a
 * tier.
 */
export function useLeverageConfigRow(symbol: string, leverage: number | undefined) {
  const { data: leverageConfig, failure: leverageError } = useLeverageConfig(symbol);
  return {
    maxLeverage: maxLeverageOf(leverageConfig),
    curLeverageRow: rowOfLeverage(leverageConfig, leverage),
    leverageConfig,
    leverageError,
  };
}
