/*
 * Shows when the first buy and the one after it would come, and opens the sheet that changes the
 * start. The row keeps no choice of its own: `start` comes from the form, and the sheet gets
 * onChange directly, so a saved time goes straight to the form and comes back as a prop. Only the
 * clock makes the times move on in between.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { startTimeAt } from '@/lib/bot-trading/recurringBuy/startTime';
import { nextBuyAt } from '@/lib/bot-trading/recurringBuy/wireBuyTimes';
import { MINUTE } from '@/lib/common/durations';
import { now } from '@/lib/common/serverTime';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { recurringIds } from '../testIds';
import { showStartTimeSheet } from './StartTimeSheet';
import { type TimeOfDay, zoneAt } from './startTime';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 46,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: 14,
      borderRadius: 8,
      borderWidth: 0.5,
      borderColor: theme.secondarySub,
    },
    value: { fontSize: 14, fontWeight: '500', color: theme.accent },
    text: { marginTop: 6, marginHorizontal: 4, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  /** Time of the first buy; absent for a start at once. */
  start?: TimeOfDay;
  /** Seconds between two buys. */
  interval: number;
  /**
   * Gets undefined when the user chooses a start at once.
   */
  onChange: (start: TimeOfDay | undefined) => void;
}

/** Row with the times of the first buy and the next one. A press changes them. */
export function StartTimeRow({ start, interval, onChange }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const dates = useDateFormatter();
  const sheet = useAppSheet();
  // Server time cut down to a whole minute: 16:14:50 counts as 16:14, so the value stays the same
  // until the minute changes.
  const time = useEverySecond(() => Math.floor(now() / MINUTE)) * MINUTE;
  // Only an hour and a minute are stored, so the moment they stand for is worked out again from
  // the current time. Without a start the first buy is now.
  const first = start ? startTimeAt(start.hour, start.minute, time) : time;
  // The plan doesn't exist yet, so its first buy also serves as the time of its creation. Asking
  // from that same moment gives the buy that follows the first one.
  const next = dates.year_minute(nextBuyAt({ interval, firstBuyAt: first, createdAt: first }, first));
  // The UTC offset is that of the first buy, not of now, because the clocks can change in between.
  return (
    <View>
      <TouchableOpacity
        testID={recurringIds.start}
        accessibilityRole="button"
        style={styles.row}
        onPress={() => showStartTimeSheet(sheet, { start, onChange })}
      >
        <Text style={styles.value}>
          {start ? `${dates.hour_minute(first)} (UTC${zoneAt(first)})` : $st('dca_start_time_imm')}
        </Text>
        <Icon name="chevronDown" size={18} color={theme.accentSub} />
      </TouchableOpacity>
      <Text testID={recurringIds.plan} style={styles.text}>
        {start
          ? $st('dca_start_time_select_date_des', { date: dates.year_minute(first), next })
          : $st('dca_start_time_imm_des', { next })}
      </Text>
    </View>
  );
}
