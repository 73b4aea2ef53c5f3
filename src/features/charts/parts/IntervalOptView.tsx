/*
 * Lays out the candle lengths as a grid of options and reports the chosen one. It serves two
 * purposes, told apart by `from`: choosing the chart's interval, with the present one marked and a
 * button to change the defaults, or replacing a default, with neither. Closing the sheet is left
 * to the caller's callbacks.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import type { Interval } from '@/core/settings/chartVocabulary';
import { PButton } from '@/ui/buttons/PButton';
import { toast } from '@/ui/overlays/toast';
import { SelectText } from '@/ui/selectors/SelectText';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { CANDLE_INTERVALS, intervalToDisplayName } from '../intervals';
import { chartIds } from '../testIds';

/**
 * Every row is filled up to this many cells, so that options line up in columns: a row of three
 * gets an empty fourth cell. A row with five options would lose its last one, so this has to grow
 * with `CANDLE_INTERVALS`.
 */
const WIDEST_ROW = 4;

const styles = StyleSheet.create({
  sheet: { paddingHorizontal: 20, gap: 14 },
  row: { flexDirection: 'row', gap: 10 },
  cell: { flex: 1 },
  option: { paddingHorizontal: 0 },
  change: { marginTop: 16, alignSelf: 'center', width: '100%' },
});

interface Props {
  /** Whether the interval is for the chart, or for one of the default intervals. */
  from: 'interval_more' | 'interval_change';
  /**
   * Marked as selected in the `interval_more` case alone; with `interval_change` no option is
   * marked, even if this is set.
   */
  interval?: Interval;
  onItemSelected: (interval: Interval) => void;
  /**
   * Used by the button that appears with `interval_more`, so a caller with `interval_change` can
   * leave it out.
   */
  onChangeDefault?: () => void;
  /** Interval that is among the defaults already, so that it can't be chosen. */
  extra?: Interval;
}

/** Content of a sheet with all lengths that a candle can have. */
export function IntervalOptView({ from, interval, onItemSelected, onChangeDefault, extra }: Props) {
  const $st = useStr();
  const { bottom } = useSafeAreaInsets();
  const isMore = from === 'interval_more';
  // Keeps `extra` from reaching `onItemSelected`, whatever the disabled option does with a press:
  // the user gets a toast instead. Without `extra` each option passes, since no option equals
  // undefined.
  const choose = (option: Interval) => {
    if (option === extra) toast($st('kline_option_already_select_toast'));
    else onItemSelected(option);
  };
  return (
    <View style={[styles.sheet, { paddingBottom: bottom + 24 }]}>
      <SheetTitle title={$st(isMore ? 'market_page_option_candle_more' : 'kine_option_change_to')} />
      {CANDLE_INTERVALS.map((row) => (
        <View key={row[0]} style={styles.row}>
          {Array.from({ length: WIDEST_ROW }, (_, index) => row[index]).map((option, index) => (
            <View key={option ?? index} style={styles.cell} testID={option && chartIds.option(option)}>
              {option && (
                <SelectText
                  text={intervalToDisplayName($st, option)}
                  selected={isMore && option === interval}
                  disabled={option === extra}
                  style={styles.option}
                  onSelected={() => choose(option)}
                />
              )}
            </View>
          ))}
        </View>
      ))}
      {isMore && (
        <PButton text={$st('market_page_option_change_default')} style={styles.change} onPress={onChangeDefault} />
      )}
    </View>
  );
}
