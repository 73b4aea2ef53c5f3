import { map, type Observable, throwError } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import { FuturesApi } from '../api/futuresApi';
import { TRADE_NOT_HAVE_LEVERAGED_CONFIG } from '../futuresErrors';
import type { WireRiskRow, WireRiskTable } from '../wireFuturesRecords';
import { hourly } from './hourly';

/** From the tier with the lowest leverage up: that is the one for the largest positions. */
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

/** Read once, for what is done now: it fails rather than let people wait without an end. */
export const readLeverageConfigure = (symbol: string): Observable<WireRiskTable> =>
  FuturesApi.queryLeverageConfigure(symbol).pipe(map(tableOf(symbol)));

/** How far a contract may be levered, by the worth of the position, and how much margin it must keep. */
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

/** The same of all contracts, by their names. */
export const useAllLeverageConfigureMap = () => useAnswer('all', () => allTables(''));

export const useLeverageConfig = (symbol: string) => useAnswer(symbol, () => queryLeverageConfigureWithCache(symbol));

/** The tier that a leverage falls into; nothing for one that the contract doesn't offer. */
export const rowOfLeverage = (
  table: WireRiskTable | undefined,
  leverage: number | undefined,
): WireRiskRow | undefined =>
  leverage ? table?.rows.find(({ max_leverage }) => new SafeDecimal(max_leverage).gte(leverage)) : undefined;

export const maxLeverageOf = (table: WireRiskTable | undefined): number | undefined => {
  const most = table?.rows.at(-1)?.max_leverage;
  return most === undefined ? undefined : Number(most);
};

/** All that a slider for the leverage needs. Until the tiers are known there is neither a most nor a tier. */
export function useLeverageConfigRow(symbol: string, leverage: number | undefined) {
  const { data: leverageConfig, failure: leverageError } = useLeverageConfig(symbol);
  return {
    maxLeverage: maxLeverageOf(leverageConfig),
    curLeverageRow: rowOfLeverage(leverageConfig, leverage),
    leverageConfig,
    leverageError,
  };
}
