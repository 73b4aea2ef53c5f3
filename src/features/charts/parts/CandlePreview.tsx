/*
 * Explains the candle or line style with a text and a sample row of intervals, and closes through
 * `onClose`. `currentType` selects the title, the text, the intervals and which stored choice is
 * marked. It reads the settings but doesn't change them.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { ChartStyleEnum, Interval } from '@/core/settings/chartVocabulary';
import { useAppSelector } from '@/core/store/AppState';
import { useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { intervalToDisplayName, LINE_RANGES } from '../intervals';
import { IntervalPreview } from './IntervalPreview';
import { defaultIntervals } from './IntervalRow';

const styles = StyleSheet.create({
  preview: { gap: 20, alignItems: 'center' },
  text: { fontSize: 14, lineHeight: 20 },
  card: { alignSelf: 'stretch', borderRadius: 12 },
});

/** Explains a style of the chart, with the intervals that go with it. */
export function CandlePreview({ currentType, onClose }: { currentType: ChartStyleEnum; onClose: () => void }) {
  const theme = useTheme();
  const $st = useStr();
  // The conversion runs outside the selector, so the store compares the stored setting itself and
  // not a list derived from it.
  const defaults = defaultIntervals(useAppSelector((state) => state.defaultAreaSetting));
  const interval = useAppSelector((state) => state.klineInterval);
  // The two styles keep separate choices: the line chart marks its range, the candle chart its
  // interval.
  const range = useAppSelector((state) => state.indicatorSetting.range);
  const isLine = currentType === ChartStyleEnum.line;
  // Names for the four places in the candle text. The line chart leaves `all` out of its intervals
  // because that name is passed as `last`; day, week, month and year remain, which makes four
  // there too.
  const [position1, position2, position3, position4] = defaults.map((each) => intervalToDisplayName($st, each));
  return (
    <View style={styles.preview}>
      <SheetTitle title={$st(isLine ? 'market_page_option_line_view_title' : 'market_page_option_candle_view_title')} />
      <Text style={[styles.text, { color: theme.accent }]}>
        {isLine
          ? $st('market_page_option_line_view_content')
          : $st('market_page_option_candle_view_content', { position1, position2, position3, position4 })}
      </Text>
      <IntervalPreview
        intervals={isLine ? LINE_RANGES.filter((each) => each !== Interval.all) : defaults}
        current={isLine ? range : interval}
        last={$st(isLine ? 'trading_view_interval_tab_all' : 'trading_view_interval_tab_more')}
        style={[styles.card, { backgroundColor: theme.bgSub }]}
      />
      <PButton text={$st('button_ok')} onPress={onClose} />
    </View>
  );
}
