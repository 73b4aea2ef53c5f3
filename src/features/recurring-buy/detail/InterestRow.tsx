/*
 * Draws the rows and column titles that the list of reward days and the list of one day's payments
 * have in common. A row with a press handler gets an arrow at its end, and the header can leave
 * room for that arrow to keep the columns aligned. Amounts go through one formatter, which the
 * summary card uses as well.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import type { StakingProfit } from '@/lib/trade/api/CopyBotApi';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { recurringDetailIds } from './testIds';

/**
 * Size of the arrow. Both the icon and the header's margin use it, so a change here keeps them in
 * line.
 */
const ARROW = 20;

/**
 * `beforeArrow` adds the row's gap of 8 to the arrow: 20 + 8 = 28 is the space that the arrow
 * takes from the time column. If the gap in `row` changes, the 8 has to change with it. In a row,
 * `flex: 1` on the amount pushes the time to the right edge.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
    amount: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    time: { fontSize: 13, color: theme.accentSub },
    head: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      marginTop: 12,
      marginBottom: 4,
      marginHorizontal: 16,
    },
    beforeArrow: { marginRight: ARROW + 8 },
    name: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
  });

/** The reward with all its decimals, such as "+0.000000002912": that of an hour can be tiny, but isn't 0. */
export const interestText = (interest: DecimalInput): string => amountText(interest, '', { exact: true, sign: true });

/** Titles of the columns above the rows of rewards. */
export function InterestHeader({ time, leadsOn }: { time: MessageKey; leadsOn?: boolean }) {
  // `time` is a message key, since the column holds a day in one list and a time of day in the
  // other.
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.head}>
      <Text style={styles.name}>{$st('copy_bot_report_enhanced_aip_profit')}</Text>
      <Text style={[styles.name, leadsOn && styles.beforeArrow]}>{$st(time)}</Text>
    </View>
  );
}

interface Props {
  /**
   * The record's own `coin` picks the icon; the name in the text comes from the prop below.
   */
  item: StakingProfit;
  /** Name of the coin as the user knows it. */
  coin: string;
  /**
   * Already formatted by the caller, who knows if the row stands for a day or a moment.
   */
  time: string;
  /**
   * Given for a day, which leads to its payments. Without it the row is a single payment and shows
   * no arrow.
   */
  onPress?: () => void;
}

/** Row with the staking rewards of a day, or with a single payment. */
export function InterestRow({ item: { staking_profit, coin: icon }, coin, time, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={recurringDetailIds.payment} style={styles.row} onPress={onPress}>
      <IconCoinMarket target={icon} size={16} />
      <Text style={styles.amount}>{`${interestText(staking_profit)} ${coin}`}</Text>
      <Text style={styles.time}>{time}</Text>
      {onPress && <Icon name="chevronRight" size={ARROW} color={theme.secondary} />}
    </TouchableOpacity>
  );
}
