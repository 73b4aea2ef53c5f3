import type { ReactNode } from 'react';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { keyFrom } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import type { GainTone } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingOpType as Op, type WireStakingOperation } from '@/lib/earn/wireStaking';
import { EventRow } from '@/ui/rows/EventRow';
import { coinText, cutAmount } from '../stakingTexts';
import { stakingIds } from '../testIds';

/**
 * Sign and colour of each operation's amount. Only operations that have changed the user's coins here have a colour.
 */
const SIGNS: Partial<Record<Op, [sign: '+' | '-', tone?: GainTone]>> = {
  [Op.ISSUE_PROFIT]: ['+', 'gain'],
  [Op.CLAIM_PROFIT]: ['-'],
  [Op.NEXT_PROFIT]: ['+'],
  [Op.STAKE]: ['+', 'gain'],
  [Op.RESTAKE]: ['+', 'gain'],
  [Op.UNSTAKE]: ['-', 'loss'],
  [Op.UNDER_REDEEM]: ['-', 'loss'],
};

interface Props extends Pick<WireStakingOperation, 'op_type' | 'coin' | 'amount'> {
  /** Shown below the name, mostly when the operation was, or will be. */
  text: string;
  /** Shown in place of the amount. */
  action?: ReactNode;
}

/** Row for an operation on stakes or rewards that has happened, or is about to. */
export function OperationRow({ op_type, coin, amount, text, action }: Props) {
  const $st = useStr();
  const [sign = '', tone] = SIGNS[op_type] ?? [];
  const cut = cutAmount(amount);
  const value = new SafeDecimal(cut).gt(0) ? sign + coinText(cut, coin) : $st('fm_staking_issue_profit_too_small');
  return (
    <EventRow
      testID={stakingIds.operation(op_type)}
      title={$st(keyFrom(`staking_operation:${op_type}`))}
      text={text}
      value={value}
      tone={tone}
    >
      {action}
    </EventRow>
  );
}

export function StakingOperationItem({ operation }: { operation: WireStakingOperation }) {
  const dates = useDateFormatter();
  // Only a newer version of the app knows this operation.
  if (SIGNS[operation.op_type] === undefined) return null;
  return <OperationRow {...operation} text={dates.year_minute(operation.timestamp)} />;
}
