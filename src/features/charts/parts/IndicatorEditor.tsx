/*
 * Lets the user edit the numbers of one chart indicator as text and hands them back when all can
 * be read. The fields work on a local copy of the values, so typing and resetting change nothing
 * outside until the save button is pressed. `readParam` judges the texts in two places: on each
 * render for the warning beside a field, and on saving for the whole list.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { Indicator } from '@/core/settings/chartVocabulary';
import { useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { LabelInput } from '@/ui/inputs/LabelInput';
import { toast } from '@/ui/overlays/toast';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { indicatorToDisplayName, readParam } from '../indicators';
import { chartIds } from '../testIds';

const styles = StyleSheet.create({
  editor: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { width: 72, fontSize: 14 },
  field: { flex: 1 },
  buttons: { marginTop: 12, flexDirection: 'row', gap: 16 },
  button: { flex: 1, width: 'auto' },
});

interface Props {
  indicator: Indicator;
  values: readonly number[];
  /** Numbers that the indicator has before the user changes them. */
  defaults: readonly number[];
  /**
   * Gets the complete list in the order of `values`, and isn't called while a number can't be
   * read.
   */
  onConfirm: (values: number[]) => void;
}

/** Fields for the numbers that an indicator is worked out with. */
export function IndicatorEditor({ indicator, values, defaults, onConfirm }: Props) {
  const theme = useTheme();
  const $st = useStr();
  // Filled from `values` at mount; later changes of that prop don't reach the fields. Texts are
  // kept instead of numbers so that a half-typed or empty entry can stay in its field.
  const [texts, setTexts] = useState(() => values.map(String));
  const name = indicatorToDisplayName(indicator);
  // The labels decide how many fields are drawn: two for `boll`, otherwise one for each value,
  // numbered from 1. They serve as keys too, so they must differ from each other.
  const names =
    indicator === Indicator.boll
      ? [$st('kline_indicator_boll_up'), $st('kline_indicator_boll_mb')]
      : values.map((_, index) => `${name}${index + 1}`);
  const confirm = () => {
    // Unreadable entries drop out here, so a shorter list means that at least one was bad: with
    // three texts and one unreadable, 2 < 3 shows the toast and nothing is saved.
    const read = texts.map(readParam).filter((value) => value !== undefined);
    if (read.length < texts.length) toast($st('kline_indicator_confirm_toast'));
    else onConfirm(read);
  };
  return (
    <View style={styles.editor}>
      <SheetTitle title={name} />
      {names.map((label, index) => {
        const text = texts[index] ?? '';
        // Same test as in `confirm`, so a field with a warning is one that would block saving.
        const error = readParam(text) === undefined ? $st('kline_indicator_input_error') : undefined;
        return (
          <View key={label} style={styles.row}>
            <Text style={[styles.name, { color: theme.accent }]}>{label}</Text>
            <LabelInput
              size="max"
              hideFixBar
              precision={0}
              value={text}
              label={error}
              tintColor={error ? theme.warning : undefined}
              textInputProps={{ accessibilityLabel: label, accessibilityHint: error, testID: chartIds.param(index) }}
              containerStyle={styles.field}
              onTextChanged={(next) => setTexts(texts.with(index, next))}
            />
          </View>
        );
      })}
      <View style={styles.buttons}>
        <PButton
          text={$st('kline_indicator_setting_reset')}
          style={styles.button}
          onPress={() => setTexts(defaults.map(String))}
        />
        <PButton
          type="primary"
          testID={chartIds.confirmParams}
          text={$st('button_save')}
          style={styles.button}
          onPress={confirm}
        />
      </View>
    </View>
  );
}
