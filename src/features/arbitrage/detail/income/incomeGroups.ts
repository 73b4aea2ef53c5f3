import { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import type { Income } from './fundingPeriods';

/** Payments for funding fees that came as coins and were sold: the coins, and the money for them. */
export const FSAIncomeClosePositionFundingType = {
  feeValue: FSAIncomeType.closeRealizedFeeValue,
  fee: FSAIncomeType.closeRealizedFee,
  addFeeValue: FSAIncomeType.addRealizedFeeValue,
  addFee: FSAIncomeType.addRealizedFee,
} as const;

const REALIZED: readonly string[] = Object.values(FSAIncomeClosePositionFundingType);
const isRealized = ({ income_type: type }: Income): boolean => REALIZED.includes(type);

/** Payments of one operation, in the order of the records. Most groups hold a single payment. */
export type IncomeGroup = readonly [head: Income, ...others: Income[]];

/** Groups payments by their operation. Coins that an operation has sold form a group of their own. */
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
