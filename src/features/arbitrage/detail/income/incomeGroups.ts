import { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import type { Income } from './fundingPeriods';

/** Funding fees that were earned in the coin and sold: the coins, and what they gave. */
export const FSAIncomeClosePositionFundingType = {
  feeValue: FSAIncomeType.closeRealizedFeeValue,
  fee: FSAIncomeType.closeRealizedFee,
  addFeeValue: FSAIncomeType.addRealizedFeeValue,
  addFee: FSAIncomeType.addRealizedFee,
} as const;

const REALIZED: readonly string[] = Object.values(FSAIncomeClosePositionFundingType);
const isRealized = ({ income_type: type }: Income): boolean => REALIZED.includes(type);

/** What one operation brought about, in the order of the records. Most stand alone. */
export type IncomeGroup = readonly [head: Income, ...others: Income[]];

/** Coins that an operation has sold stand apart from the rest of it. */
export function groupIncomes(records: readonly Income[]): IncomeGroup[] {
  const groups = new Map<string, [Income, ...Income[]]>();
  records.forEach((record, index) => {
    const key = record.external_id ? `${record.external_id} ${isRealized(record)}` : String(index);
    const group = groups.get(key);
    if (group) group.push(record);
    else groups.set(key, [record]);
  });
  return [...groups.values()];
}
