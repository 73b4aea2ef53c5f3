/*
 * Row of tabs, one for each period, that shows the bot's return over that time and lets the user
 * pick it. The component keeps no state: the parent passes the chosen period in and gets a press
 * back through onSelect. The returns come from the overview that arrived with the bot, so a change
 * of period needs no request here.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { now } from '@/lib/common/serverTime';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { returnsByPeriod, returnText } from '../headline';
import { copyIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { marginTop: 12, flexDirection: 'row', borderRadius: 10, borderWidth: 1, borderColor: theme.divider },
    period: { flex: 1, paddingVertical: 6, alignItems: 'center', borderRadius: 9 },
    chosen: { backgroundColor: theme.divider },
    title: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    rate: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
  });

interface Props {
  bot: CopyBot;
  /** Length of the chosen period in days; 0 for the whole life of the bot. */
  selected: number;
  /**
   * Gets the same number that selected is compared with, so the parent can store it as it is. A
   * disabled period never arrives here.
   */
  onSelect: (days: number) => void;
}

/** Lets the user choose the period of a bot's return. Periods longer than the bot's life are disabled. */
export function StatisticPeriodFilter({ bot, selected, onSelect }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  // The number of days identifies a period throughout: it is the key, the test id, the mark of the
  // chosen tab and the value given to onSelect. Two periods of the same length would clash.
  return (
    <View style={styles.row} role="tablist">
      {returnsByPeriod(bot, bot.overView, now()).map(({ days, rate }) => {
        // An undefined rate still gets a text, so the tab keeps its place in the row while it is
        // disabled. The colour follows this text, not the raw rate, so the two can't disagree
        // after rounding.
        const value = returnText(rate);
        return (
          <TouchableOpacity
            key={days}
            accessibilityRole="tab"
            accessibilityState={{ selected: days === selected, disabled: rate === undefined }}
            disabled={rate === undefined}
            testID={copyIds.returns(days)}
            style={[styles.period, days === selected && styles.chosen]}
            onPress={() => onSelect(days)}
          >
            <Text style={styles.title}>{days === 0 ? $st('copy_since_start') : $st('copy_days', { days })}</Text>
            <Text style={[styles.rate, { color: colorOf(value) }]}>{value}</Text>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}
