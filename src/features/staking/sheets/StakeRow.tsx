/*
 * Lays out a list of stakes as a table: a row of column titles, and one row for each stake with
 * its time, its profit, its amount and a free place at the end. Titles and rows share the same
 * column styles, which keeps them aligned without measuring. The caller fills the end of each row,
 * for instance with a check mark or a switch.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import type { ActiveStakeRecord } from '@/lib/earn/stakingFigures';
import { Text } from '@/ui/text/Text';
import { cutAmount, stakeTimeText } from '../stakingTexts';

/**
 * The last column is fixed at 56, and the other three share what remains after the gaps in the
 * ratio 1.1 to 1.2 to 1. A row 410 wide loses 56 and three gaps of 8, and the remaining 330 is
 * split into 110, 120 and 100.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8 },
    head: { minHeight: 28 },
    time: { flex: 1.1 },
    profit: { flex: 1.2 },
    amount: { flex: 1, textAlign: 'right' },
    end: { width: 56, alignItems: 'flex-end' },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    text: { fontSize: 13, lineHeight: 18, color: theme.accent },
    earned: { color: theme.increase },
    chosen: { fontWeight: '700', color: theme.primary },
  });

/** Names of the columns above a list of stakes. */
export function StakeTitles({ end }: { end?: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The end cell is drawn even without a title, because its width keeps the other titles above
  // their columns.
  return (
    <View style={[styles.row, styles.head]}>
      <Text style={[styles.title, styles.time]}>{$st('fm_redeem_sheet_remaining_days')}</Text>
      <Text style={[styles.title, styles.profit]}>{$st('fm_redeem_total_profit')}</Text>
      <Text style={[styles.title, styles.amount]}>{$st('staking_staked')}</Text>
      <View style={styles.end}>{end !== undefined && <Text style={styles.title}>{end}</Text>}</View>
    </View>
  );
}

interface Props {
  stake: ActiveStakeRecord;
  isChosen?: boolean;
  /** Shown at the end of the row, such as a switch. */
  children: ReactNode;
}

/** Row for a stake: how long it still runs, and what it has earned. */
export function StakeRow({ stake, isChosen = false, children }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { coin, amount, profit } = stake;
  // The text depends on the clock, so it is worked out in a callback that can run again without a
  // new `stake`.
  const time = useEverySecond(() => stakeTimeText($st, stake, now()));
  // The colour for earnings is judged by the full profit, while the text shows it after
  // `cutAmount`. A profit of zero puts false into the style list, which React Native ignores.
  return (
    <View style={styles.row}>
      <Text style={[styles.text, styles.time]}>{time}</Text>
      <Text style={[styles.text, styles.profit, new SafeDecimal(profit).gt(0) && styles.earned]}>
        {amountText(cutAmount(profit), coin, { unit: false })}
      </Text>
      <Text style={[styles.text, styles.amount, isChosen && styles.chosen]}>
        {amountText(amount, coin, { unit: false })}
      </Text>
      <View style={styles.end}>{children}</View>
    </View>
  );
}
