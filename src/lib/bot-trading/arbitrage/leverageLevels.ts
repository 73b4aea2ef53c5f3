import { useMemo } from 'react';
import { map, type Observable } from 'rxjs';
import { listOf, type ReadBy, recordOf, text } from '../../common/readers';
import { requestWithRetry } from '../../common/requestWithRetry';
import { useLatest } from '../../common/streamHooks';
import { type MaintenanceTier, readTiers } from '../../futures/RozaridFutureMarginCalculator';
import type { PairName } from '../../quotation/symbolRecord';
import { type FutureAPI, futureApi } from '../../trade/api/futureApi';

const readLevels = listOf(
  recordOf({ symbols: listOf(text), maintenance_margin_levels: readTiers }, 'symbols', 'maintenance_margin_levels'),
);
/** How much margin positions of each size need, for groups of contracts. */
export type LeverageLevels = ReadBy<typeof readLevels>;

/** The file names contracts with the ending of their coin or without it. */
export function levelsOf({ base, quote }: PairName, levels: LeverageLevels): MaintenanceTier[] | undefined {
  const names = [base, base.split('.')[0]].map((coin) => `${coin}_${quote}`);
  return levels.find(({ symbols }) => names.some((name) => symbols.includes(name)))?.maintenance_margin_levels;
}

const queryLevels = (api: FutureAPI): Observable<LeverageLevels> =>
  requestWithRetry(() => api.requestLeverageConfigures(), { name: 'requestLeverageConfigures' }).pipe(
    map((answer) => readLevels(answer?.leverage_levels) ?? []),
  );

/** Nothing until they are known: no liquidation price can be told before. */
export function useRozaridLeverageConfig(enabled = true, api: FutureAPI = futureApi): LeverageLevels | undefined {
  const levels = useMemo(() => (enabled ? queryLevels(api) : undefined), [enabled, api]);
  return useLatest(levels, 'leverage levels');
}
