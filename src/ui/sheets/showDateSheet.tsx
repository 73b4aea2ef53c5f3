/*
 * Lets the user choose a day with three wheels, inside a sheet with a cancel and a save button.
 * The day being chosen lives in the component's state; a turn of a wheel replaces one part of it,
 * and the items of the month and day wheels are then worked out anew. The caller hears of the day
 * only when it is saved.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type Day, daysOf, monthsOf, nearestDay, yearsOf } from '@/lib/common/days';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { WheelPicker } from '../selectors/WheelPicker';
import { SheetContentWrap } from './SheetContentWrap';
import { type AppSheet, StackBottomSheetType } from './StackBottomSheet';
import { sheetIds } from './testIds';

const styles = StyleSheet.create({ wheels: { flexDirection: 'row', gap: 12 } });

const twoDigits = (value: number): string => NumberCommonUtils.complementDigit(value, 2);

interface Props {
  title: string;
  /**
   * Day at which the wheels open. It is read once, for the first state, so a later change of this
   * property doesn't move them.
   */
  day: Day;
  /** First day that can be chosen; `last` can be chosen too. */
  first: Day;
  last: Day;
  onChoose: (day: Day) => void;
}

function DateSheet({ title, first, last, onChoose, onClose, ...props }: Props & { onClose: () => void }) {
  const $st = useStr();
  const [day, setDay] = useState(() => nearestDay(props.day, first, last));
  // The other two parts are kept, so going from 31 January to February asks for 31 February.
  // `nearestDay` has to settle such a request, and the limits, before the wheels look up their
  // index.
  const turn = (part: Partial<Day>) => setDay(nearestDay({ ...day, ...part }, first, last));
  // The order here is the order on the screen. `as const` keeps each `part` a literal, so that it
  // can index `day`.
  const wheels = [
    { part: 'month', items: monthsOf(day, first, last), label: $st('date_month') },
    { part: 'day', items: daysOf(day, first, last), label: $st('date_day') },
    { part: 'year', items: yearsOf(first, last), label: $st('date_year') },
  ] as const;
  return (
    <SheetContentWrap
      title={title}
      content={
        <View style={styles.wheels}>
          {wheels.map(({ part, items, label }) => (
            <WheelPicker
              // A wheel with other values is a new one, so that it opens at the right value.
              key={`${part} ${items[0]} ${items.length}`}
              label={label}
              items={items.map(twoDigits)}
              index={items.indexOf(day[part])}
              onChange={(index) => turn({ [part]: items[index] })}
              testID={(item) => sheetIds.date(part, Number(item))}
            />
          ))}
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={onClose}
      confirmButton={$st('button_save')}
      onConfirm={() => {
        // The day is handed over first: if `onChoose` throws, the sheet stays open.
        onChoose(day);
        onClose();
      }}
    />
  );
}

/** Asks for a day between `first` and `last`. */
export const showDateSheet = (sheet: AppSheet, props: Props): void =>
  sheet.present(
    StackBottomSheetType.custom,
    <DateSheet {...props} onClose={sheet.dismissAll} />,
    ['60%'],
    // A drag turns the wheels instead of moving the sheet.
    { enableContentPanningGesture: false },
  );
