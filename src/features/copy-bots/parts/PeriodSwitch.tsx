/*
 * Draws the entries of `PERIODS` as a row of tabs, in the order of that list, and marks the chosen
 * one with bold text and a coloured bar. It holds no state: a press goes to the parent through
 * `onChange`, and the mark moves when the parent passes the new period back in.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { RobotProfitFilterTimeType } from '@/lib/trade/wireCopyTrade';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';
import { PERIODS } from './periods';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 22, paddingHorizontal: 16, paddingBottom: 12 },
    period: { alignItems: 'center', gap: 3 },
    text: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
    chosen: { fontWeight: '700', color: theme.primary },
    bar: { width: 20, height: 2, borderRadius: 1 },
    chosenBar: { backgroundColor: theme.primary },
  });

interface Props {
  period: RobotProfitFilterTimeType;
  /**
   * Called on each press, also on that of the tab that is chosen already, so the parent must cope
   * with the same period twice.
   */
  onChange: (period: RobotProfitFilterTimeType) => void;
}

/** Switch for the period of the ranking. */
export function PeriodSwitch({ period, onChange }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.row} role="tablist">
      {PERIODS.map((each) => {
        // A `period` that isn't in `PERIODS` marks no tab, while `periodText` falls back to the
        // first entry.
        const isChosen = each.period === period;
        return (
          <TouchableOpacity
            key={each.period}
            accessibilityRole="tab"
            accessibilityState={{ selected: isChosen }}
            testID={copyIds.period(each.period)}
            hitSlop={8}
            style={styles.period}
            onPress={() => onChange(each.period)}
          >
            <Text style={[styles.text, isChosen && styles.chosen]}>{$st(each.title)}</Text>
            <View style={[styles.bar, isChosen && styles.chosenBar]} />
          </TouchableOpacity>
        );
      })}
    </View>
  );
}
