import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { keyFrom } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingOpType as Op, type WireStakingOperation } from '@/lib/earn/wireStaking';
import { Text } from '@/ui/text/Text';
import { coinText, cutAmount } from '../stakingTexts';
import { stakingIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 60,
      paddingVertical: 10,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
    },
    names: { flexShrink: 1 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    time: { marginTop: 2, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    amount: { fontSize: 14, lineHeight: 20, fontWeight: '500', textAlign: 'right', color: theme.accent },
  });

const SIGNS: Partial<Record<Op, '+' | '-'>> = {
  [Op.ISSUE_PROFIT]: '+',
  [Op.CLAIM_PROFIT]: '-',
  [Op.NEXT_PROFIT]: '+',
  [Op.STAKE]: '+',
  [Op.RESTAKE]: '+',
  [Op.UNSTAKE]: '-',
  [Op.UNDER_REDEEM]: '-',
};

/** These have happened, and changed what the user has here. */
const COLOURED: readonly Op[] = [Op.ISSUE_PROFIT, Op.STAKE, Op.RESTAKE, Op.UNSTAKE, Op.UNDER_REDEEM];

interface Props extends Pick<WireStakingOperation, 'op_type' | 'coin' | 'amount'> {
  /** Below the name: when it was, or will be. */
  time?: string;
  /** In place of the amount, which then stands below the name. */
  action?: ReactNode;
}

/** One line of what happened to stakes and their rewards, or is about to. */
export function OperationRow({ op_type, coin, amount, time, action }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const sign = SIGNS[op_type] ?? '';
  const cut = cutAmount(amount);
  const text = new SafeDecimal(cut).gt(0) ? sign + coinText(cut, coin) : $st('fm_staking_issue_profit_too_small');
  const color = COLOURED.includes(op_type) && (sign === '+' ? theme.increase : theme.decrease);
  return (
    <View testID={stakingIds.operation(op_type)} style={styles.row}>
      <View style={styles.names}>
        <Text style={styles.name}>{$st(keyFrom(`staking_operation:${op_type}`))}</Text>
        {time !== undefined && <Text style={styles.time}>{time}</Text>}
      </View>
      {action ?? <Text style={[styles.amount, color && { color }]}>{text}</Text>}
    </View>
  );
}

export function StakingOperationItem({ operation }: { operation: WireStakingOperation }) {
  const dates = useDateFormatter();
  // What only a newer version of the app knows.
  if (SIGNS[operation.op_type] === undefined) return null;
  return <OperationRow {...operation} time={dates.year_minute(operation.timestamp)} />;
}
