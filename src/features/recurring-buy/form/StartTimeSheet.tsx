/*
 * Lets the user choose between a start at once and a time of day on two wheels. The sheet works on
 * a draft: the radios and wheels change only its own state, and the choice reaches the caller when
 * the user saves. Cancelling closes the sheet and drops the draft. showStartTimeSheet is the way
 * in, and it supplies the function that closes the sheet.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { startTimeAt } from '@/lib/bot-trading/recurringBuy/startTime';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { now } from '@/lib/common/serverTime';
import { Radio } from '@/ui/choices/Radio';
import { WheelPicker } from '@/ui/selectors/WheelPicker';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { recurringIds } from '../testIds';
import { comingHours, MINUTES_OF_HOUR, type TimeOfDay, zoneAt } from './startTime';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    choice: { minHeight: 44 },
    zone: { marginTop: 12, marginBottom: 8, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    wheels: { flexDirection: 'row', gap: 12 },
  });

/**
 * Only for the labels of the wheels. The state keeps numbers and a wheel reports an index, so no
 * label has to be read back.
 */
const twoDigits = (value: number): string => NumberCommonUtils.complementDigit(value, 2);

interface Props {
  /** Time of the first buy; absent for a start at once. */
  start?: TimeOfDay;
  /**
   * Called on saving only, with undefined for a start at once.
   */
  onChange: (start: TimeOfDay | undefined) => void;
  /**
   * Callers of showStartTimeSheet don't pass this; it is filled in with the sheet's dismissAll.
   */
  onClose: () => void;
}

function StartTimeSheet({ start, onChange, onClose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Fixed when the sheet opens, so the hours don't shift under the user's finger when the clock
  // passes a full hour. Opened at 10:20, the list runs from 11 through midnight to 10.
  const [hours] = useState(() => comingHours(now()));
  // Kept apart from the time, so a user who tries a start at once and goes back finds the wheels
  // where they were.
  const [isLater, setLater] = useState(start !== undefined);
  // A new choice starts at the next full hour: 11:00 when opened at 10:20, and 00:00 when opened
  // at 23:40.
  const [time, setTime] = useState<TimeOfDay>(start ?? { hour: hours[0] ?? 0, minute: 0 });
  // The hour wheel counts places in `hours`, not hours: opened at 10:20, place 0 is 11 and place
  // 23 is 10, so both directions go through the list. The minute wheel uses the minute itself as
  // the place, which needs MINUTES_OF_HOUR to hold the minutes in order from 0.
  return (
    <SheetContentWrap
      title={$st('dca_start_time_set')}
      content={
        <View>
          <View role="radiogroup">
            <Radio
              testID={recurringIds.startNow}
              checked={!isLater}
              text={$st('dca_start_time_imm')}
              iconAlign="right"
              style={styles.choice}
              onChange={() => setLater(false)}
            />
            <Radio
              testID={recurringIds.startLater}
              checked={isLater}
              text={$st('dca_start_time_custom')}
              iconAlign="right"
              style={styles.choice}
              onChange={() => setLater(true)}
            />
          </View>
          {isLater && (
            <>
              <Text style={styles.zone}>
                {$st('dca_start_time_locale_time', { offset: zoneAt(startTimeAt(time.hour, time.minute, now())) })}
              </Text>
              <View style={styles.wheels}>
                <WheelPicker
                  label={$st('dca_start_time_hour')}
                  items={hours.map(twoDigits)}
                  index={hours.indexOf(time.hour)}
                  onChange={(index) => setTime({ ...time, hour: hours[index] ?? time.hour })}
                  testID={recurringIds.hour}
                />
                <WheelPicker
                  label={$st('dca_start_time_minute')}
                  items={MINUTES_OF_HOUR.map(twoDigits)}
                  index={time.minute}
                  onChange={(minute) => setTime({ ...time, minute })}
                  testID={recurringIds.minute}
                />
              </View>
            </>
          )}
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={onClose}
      confirmButton={$st('button_save')}
      onConfirm={() => {
        // The wheels may have been turned before the user chose a start at once, so the draft time
        // counts only while isLater is true.
        onChange(isLater ? time : undefined);
        onClose();
      }}
    />
  );
}

/** Asks when a plan should begin: at once, or at a time within the next day. */
export const showStartTimeSheet = (sheet: AppSheet, choice: Omit<Props, 'onClose'>): void =>
  sheet.present(
    StackBottomSheetType.custom,
    <StartTimeSheet {...choice} onClose={sheet.dismissAll} />,
    ['80%'],
    // A drag has to turn the wheels, not to move the sheet.
    { enableContentPanningGesture: false },
  );
