/*
 * Turns the record of one day into a row with the date, the yearly rate and the profit. Rate and
 * profit become signed texts before anything is drawn, and the profit's text also picks its
 * colour. Where a press leads is up to the parent.
 */
import { StyleSheet } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText, percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireGridProfit } from '@/lib/trade/wireCopyTrade';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
    time: { width: 64, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    yearly: { flex: 1, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    profit: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  });

/** Row with a grid's profit on one day, and what that would be over a year. */
export function DayRow({ day, onPress }: { day: WireGridProfit; onPress: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const dates = useDateFormatter();
  const $st = useStr();
  const colorOf = useGainColor();
  // `api` is a fraction: 0.125 times 100 is shown as 12.5 percent. If `known` finds no number, the
  // multiplication is skipped and `percentText` gets undefined.
  const yearly = percentText(SafeDecimal.known(day.api)?.mul(100), { sign: true });
  const profit = amountText(day.profit, day.coin, { sign: true });
  // An unknown rate stands alone in its column. It isn't put into the translated phrase, which is
  // meant for a real percentage. The timestamp is converted because the formatter is given a
  // number.
  return (
    <TouchableOpacity testID={copyIds.day} style={styles.row} onPress={onPress}>
      <Text style={styles.time}>{dates.month_day(Number(day.timestamp))}</Text>
      <Text style={styles.yearly}>
        {yearly === UNKNOWN_FIGURE ? yearly : $st('copy_day_rate', { percent: yearly })}
      </Text>
      <Text style={[styles.profit, { color: colorOf(profit) }]}>{profit}</Text>
      <Icon name="chevronRight" size={14} color={theme.secondary} />
    </TouchableOpacity>
  );
}
