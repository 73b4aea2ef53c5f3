/*
 * Lets the user choose the period of a file, first by a named range and then, for `optionalTime`,
 * by two days. The component holds no choice of its own: it draws `chosen` and hands a whole new
 * value to `onChange`, so the parent's state decides what is seen. The named ranges come from
 * `presetRange` and the limits of the two day fields from `pickedBounds`, both in exportRange.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type Day, startOfDay } from '@/lib/common/days';
import { fromTo } from '@/lib/common/figures';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { showDateSheet } from '@/ui/sheets/showDateSheet';
import { Text } from '@/ui/text/Text';
import { exportIds } from '../testIds';
import { type Bounds, type DayRange, pickedBounds, presetRange, RANGES, type RangeKey } from './exportRange';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    field: {
      minHeight: 52,
      paddingHorizontal: 16,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: theme.secondarySub,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
    },
    text: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    empty: { color: theme.accentSub },
    days: { flexDirection: 'row', gap: 12 },
    day: { flex: 1 },
  });

interface FieldProps {
  /**
   * Undefined shows the placeholder in the weaker colour.
   */
  text: string | undefined;
  placeholder: string;
  testID: string;
  /**
   * Set for the two day fields, so that they share one row equally.
   */
  isHalf?: boolean;
  onPress: () => void;
}

function Field({ text, placeholder, testID, isHalf, onPress }: FieldProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={testID} style={[styles.field, isHalf && styles.day]} onPress={onPress}>
      <Text style={[styles.text, !text && styles.empty]}>{text ?? placeholder}</Text>
      <Icon name="chevronDown" size={16} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

/**
 * The key and the days are separate because `optionalTime` starts without days. A key alone is
 * therefore a valid state, and the form keeps its button disabled until both days are there.
 */
export interface ChosenRange extends Partial<DayRange> {
  key?: RangeKey;
}

export type RangeNames = Readonly<Record<RangeKey, MessageKey>>;

interface Props {
  chosen: ChosenRange;
  onChange: (chosen: ChosenRange) => void;
  names: RangeNames;
  /** Time that decides which years are offered: its own year and the one before (ms). */
  at: number;
  /**
   * Limits only the days that can be picked. The names of the preset years show their full days,
   * and `exportTimes` cuts them to the bounds when the form is submitted.
   */
  bounds: Bounds;
}

/** Period that a file covers: one of two years, or days that the user picks. */
export function RangeFields({ chosen, onChange, names, at, bounds }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const dates = useDateFormatter();
  const written = (day: Day) => dates.year_day(startOfDay(day));
  // Name of a range with its days filled in. With `at` on 15 June 2026, `lastYear` gets 1 January
  // to 31 December 2025 and `thisYear` gets 1 January to 15 June 2026. `optionalTime` has no
  // preset, so its name gets no parameters.
  const nameOf = (key: RangeKey) => {
    const range = presetRange(key, at);
    return $st(names[key], range && { range: fromTo(written(range.start), written(range.end)) });
  };
  // A choice replaces the whole value instead of being merged into it. For `optionalTime`,
  // `presetRange` gives undefined, which spreads to nothing, so days left from a preset or an
  // earlier pick are dropped. An empty answer from the sheet changes nothing.
  const chooseRange = () =>
    SelectorSheet({
      appSheet: sheet,
      height: 400,
      title: $st('taxes_time_range'),
      items: RANGES.map((key) => ({ key, name: nameOf(key) })),
      defaultKey: chosen.key,
    }).subscribe((key) => key && onChange({ key, ...presetRange(key, at) }));
  // Outer limits for both day fields. With `at` in June 2026 and `from` on 10 March 2026, the
  // first day is 10 March 2026; with `from` at 0 it is 1 January 2025.
  const { first, last } = pickedBounds(at, bounds);
  const { start, end } = chosen;
  return (
    <>
      <Field
        testID={exportIds.range}
        text={chosen.key && nameOf(chosen.key)}
        placeholder={$st('taxes_time_range')}
        onPress={chooseRange}
      />
      {chosen.key === 'optionalTime' && (
        <View style={styles.days}>
          <Field
            isHalf
            testID={exportIds.date('start')}
            text={start && written(start)}
            placeholder={$st('transaction_export_start_time')}
            onPress={() =>
              showDateSheet(sheet, {
                title: $st('transaction_export_start_time'),
                day: start ?? last,
                first,
                last: end ?? last,
                // The sheet's last day is the chosen end, if there is one, and the end field's
                // first day is the chosen start. Together these limits keep the start from falling
                // after the end, whichever is picked first. The spread keeps the key and the other
                // day.
                onChoose: (day) => onChange({ ...chosen, start: day }),
              })
            }
          />
          <Field
            isHalf
            testID={exportIds.date('end')}
            text={end && written(end)}
            placeholder={$st('transaction_export_end_time')}
            onPress={() =>
              showDateSheet(sheet, {
                title: $st('transaction_export_end_time'),
                day: end ?? last,
                first: start ?? first,
                last,
                // Keeps the key, without which the two day fields would disappear, and the start.
                onChoose: (day) => onChange({ ...chosen, end: day }),
              })
            }
          />
        </View>
      )}
    </>
  );
}
