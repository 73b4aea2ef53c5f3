import { map } from 'rxjs';
import { listOf, number, type ReadBy, recordOf, text } from '../../common/readers';
import { requestWithRetry } from '../../common/requestWithRetry';
import { useLatest } from '../../common/streamHooks';
import type { MarginTier } from '../../futures/LiquidationCalculator';
import type { PairName } from '../../quotation/symbolRecord';
import { futureApi } from '../../trade/api/futureApi';

const readTiers = listOf(recordOf({ value: number, ratio: number, calc_n: number }, 'value', 'ratio'));
const readLevels = listOf(
  recordOf(
    {
      symbols: listOf(text),
      maintenance_margin_levels: readTiers,
      max_leverage: number,
      max_position_levels: listOf(recordOf({ leverage: number, value: number }, 'leverage', 'value')),
    },
    'symbols',
    'maintenance_margin_levels',
  ),
);
/** Margin that positions of each size need, for groups of contracts. */
export type LeverageLevels = ReadBy<typeof readLevels>;

/** Leverage levels of a contract. The file names contracts with the ending of their coin or without it. */
export function termsOf({ base, quote }: PairName, levels: LeverageLevels): LeverageLevels[number] | undefined {
  const names = [base, base.split('.')[0]].map((coin) => `${coin}_${quote}`);
  return levels.find(({ symbols }) => names.some((name) => symbols.includes(name)));
}

export const levelsOf = (pair: PairName, levels: LeverageLevels): MarginTier[] | undefined =>
  termsOf(pair, levels)?.maintenance_margin_levels.map(({ value, ratio, calc_n }) => ({
    from: value,
    ratio,
    deduction: calc_n,
  }));

/** Largest position that a contract allows at a leverage; none for a leverage that it doesn't offer. */
export function maxPositionAt(terms: LeverageLevels[number] | undefined, leverage: number): number | undefined {
  const offered = terms?.max_position_levels?.filter((level) => level.leverage >= leverage) ?? [];
  return offered.sort((one, other) => one.leverage - other.leverage)[0]?.value;
}

const levels$ = requestWithRetry(() => futureApi.requestLeverageConfigures(), {
  name: 'requestLeverageConfigures',
}).pipe(map((answer) => readLevels(answer?.leverage_levels) ?? []));

/** Leverage levels of all contracts; undefined until they are known. Without them no liquidation price can be shown. */
export const useRozaridLeverageConfig = (): LeverageLevels | undefined => useLatest(levels$, 'leverage levels');
