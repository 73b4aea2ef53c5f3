/*
 * Lets the user settle on one number through a field, two step buttons and a slider. All three
 * work on the state of `useNumberInRange`, which holds a number within the range and, apart from
 * it, the text in the field. The owner calls `show` on the ref with a start value; that draws
 * `Dialog` in an alert layer, and its button passes the number to `onOk`. The exported component
 * itself renders nothing in its place.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { AlertDialog } from '@/ui/alerts/AlertDialog';
import { showAlert } from '@/ui/alerts/showAlert';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { NumberInput } from '@/ui/inputs/NumberInput';
import { TradeSlider } from '@/ui/inputs/TradeSlider';
import { inputIds } from '@/ui/inputs/testIds';
import type { Sibling } from '@/ui/overlays/RootLayer';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { gap: 12, paddingTop: 8 },
    row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    step: {
      width: 30,
      height: 30,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 8,
      backgroundColor: theme.divider,
    },
    field: { flex: 1, minWidth: 0, height: 44 },
    number: { fontSize: 16, textAlign: 'center' },
    ends: { flexDirection: 'row', justifyContent: 'space-between' },
    end: { fontSize: 12, color: theme.accentSub },
  });

/**
 * `minValue` must not exceed `maxValue`, or the clamping would answer `minValue` for every input.
 * `step` has to be above zero, because the slider's place is found by dividing by it.
 */
interface NumberRange {
  minValue: number;
  maxValue: number;
  step?: number;
  /**
   * Decimals in the field and in the answer; 0 when left out.
   */
  precision?: number;
}

/** A number that stays in its range, beside the text that the user types on the way to the number. */
function useNumberInRange(start: DecimalInput, { minValue, maxValue, step = 1, precision = 0 }: NumberRange) {
  // The inner call cuts at the most, the outer one lifts to the least: in 1 to 125, 500 becomes
  // 125 and 0 becomes 1.
  const clamp = (input: DecimalInput) => SafeDecimal.max(minValue, SafeDecimal.min(input, maxValue));
  // Read on the first render only; a later change of `start` has no effect. A start that is no
  // number falls back to the least value.
  const [value, setValue] = useState(() => clamp(SafeDecimal.known(start) ?? minValue));
  const [text, setText] = useState(() => value.toFixed(precision));
  // Sets number and text together, for input that is complete: steps, slides, leaving the field
  // and typed numbers that are too large.
  const take = (input: DecimalInput) => {
    const next = clamp(input);
    setValue(next);
    setText(next.toFixed(precision));
  };
  // Keeps the typed text even where it differs from the number. With a least value of 10, the "3"
  // of "35" must stay in the field, while the number is already held at 10. An empty field leaves
  // the last number as it was.
  const type = (typed: string) => {
    const number = SafeDecimal.known(typed);
    // More digits can't bring a number back below the most, so the field shows the limit at once.
    if (number?.gt(maxValue)) return take(number);
    if (number) setValue(clamp(number));
    setText(typed);
  };

  // The last step may be a shorter one.
  const steps = Math.max(1, new SafeDecimal(maxValue).minus(minValue).div(step).ceil().toNumber());
  // From 1 to 10 by 4 there are 3 steps: 5 stands at 1/3 and 9 at 2/3. The most is set to 1 by
  // hand, since (10 - 1) / 4 / 3 would leave it at 0.75.
  const progress = value.gte(maxValue) ? 1 : value.minus(minValue).div(step).div(steps).toNumber();
  return {
    value: value.toDP(precision).toNumber(),
    text,
    type,
    // Replaces unfinished text by the number held, when the field is left.
    showValue: () => take(value),
    // Counts from the present number, not from the slider's marks: with steps of 4, a typed 3 goes
    // to 7.
    move: (direction: 1 | -1) => take(value.plus(new SafeDecimal(step).mul(direction))),
    steps,
    progress,
    // Snaps to whole steps from the least value. In 1 to 10 by 4, the end gives 3 * 4 + 1 = 13,
    // which `take` cuts to 10.
    slide: (place: number) => take(new SafeDecimal(Math.round(place * steps)).mul(step).plus(minValue)),
  };
}

interface Texts {
  title: string;
  okText: string;
  suffixText?: string;
}

interface DialogProps extends NumberRange, Texts {
  start: DecimalInput;
  onOk: (value: number) => void;
}

function Dialog({ start, title, okText, suffixText = '', onOk, ...range }: DialogProps) {
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const number = useNumberInRange(start, range);
  return (
    <AlertDialog
      title={title}
      actions={[{ name: okText, callBack: () => onOk(number.value) }]}
      content={
        <View style={styles.content}>
          <View style={styles.row}>
            <TouchableOpacity
              testID={inputIds.minus}
              accessibilityLabel={$st('decrease_value')}
              hitSlop={8}
              style={styles.step}
              onPress={() => number.move(-1)}
            >
              <Icon name="minus" size={16} />
            </TouchableOpacity>
            <NumberInput
              value={number.text}
              precision={range.precision ?? 0}
              rightText={suffixText || undefined}
              inputProps={{ accessibilityLabel: title }}
              style={styles.field}
              inputStyle={styles.number}
              onChanged={number.type}
              onBlur={number.showValue}
            />
            <TouchableOpacity
              testID={inputIds.plus}
              accessibilityLabel={$st('increase_value')}
              hitSlop={8}
              style={styles.step}
              onPress={() => number.move(1)}
            >
              <Icon name="plus" size={16} />
            </TouchableOpacity>
          </View>
          <TradeSlider
            accessibilityLabel={title}
            aria-valuetext={`${number.value}${suffixText}`}
            steps={number.steps}
            progress={number.progress}
            mainColor={theme.primary}
            bgColor={theme.secondarySub}
            onProgressChanged={({ nativeEvent }) => number.slide(nativeEvent.progress)}
          />
          <View style={styles.ends}>
            <Text style={styles.end}>{`${range.minValue}${suffixText}`}</Text>
            <Text style={styles.end}>{`${range.maxValue}${suffixText}`}</Text>
          </View>
        </View>
      }
    />
  );
}

export interface StepSliderInputHandle {
  show: (value: DecimalInput) => void;
}

interface Props extends NumberRange, Texts {
  onOk: (value: number) => void;
  ref: Ref<StepSliderInputHandle>;
}

/** Asks for a number of a range, by typing, by steps or by a slider. Only its button closes it. */
export function StepSliderInputDialog({ ref, onOk, ...props }: Props) {
  const open = useRef<Sibling>(undefined);
  // The alert is a layer of its own, so it has to be removed when the owner leaves the screen.
  useEffect(() => () => open.current?.destroy(), []);
  // Made anew on each render, so `show` uses the latest props. A dialog already open keeps those
  // it was shown with.
  useImperativeHandle(ref, () => ({
    show: (start) => {
      open.current = showAlert({
        family: 'input',
        // The answer goes through `settle`, which ends the alert as well as passing the number on.
        draw: (settle) => <Dialog {...props} start={start} onOk={(value) => settle(() => onOk(value))} />,
        onUnanswered: () => {},
      });
    },
  }));
  return null;
}
