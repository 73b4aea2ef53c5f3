/*
 * Draws a static copy of the tab row, so that a change of the default intervals can be seen before
 * it is used. It has no press handlers and no state: intervals, marked tab and last name all come
 * from the props.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Interval } from '@/core/settings/chartVocabulary';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import { intervalToDisplayName } from '../intervals';

/**
 * `bar` has a size but no colour, and `marked` adds the colour. Each interval thus reserves the
 * same height, and the names stay level whichever of them is current.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    preview: { padding: 16, gap: 12 },
    caption: { fontSize: 12, color: theme.accentSub },
    row: { flexDirection: 'row' },
    tab: { flex: 1, alignItems: 'center', gap: 4 },
    name: { fontSize: 13, color: theme.accentSub },
    current: { fontWeight: '700', color: theme.primary },
    bar: { width: 12, height: 2, borderRadius: 1 },
    marked: { backgroundColor: theme.primary },
    last: { color: theme.secondary },
  });

interface Props {
  /**
   * Drawn in the given order. Each interval is also the key of its tab, so none may occur twice.
   */
  intervals: readonly Interval[];
  /**
   * If this is absent or not among `intervals`, no tab is marked. The last tab isn't compared with
   * it and has its own colour.
   */
  current?: Interval;
  /** Name of the last tab, behind the intervals. */
  last: string;
  style?: StyleProp<ViewStyle>;
}

/** Preview of the row of intervals beside the chart. */
export function IntervalPreview({ intervals, current, last, style }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={[styles.preview, style]}>
      <Text style={styles.caption}>{$st('kline_option_change_default_preview')}</Text>
      <View style={styles.row}>
        {intervals.map((interval) => (
          <View key={interval} style={styles.tab}>
            <Text style={[styles.name, interval === current && styles.current]}>
              {intervalToDisplayName($st, interval)}
            </Text>
            <View style={[styles.bar, interval === current && styles.marked]} />
          </View>
        ))}
        <View style={styles.tab}>
          <Text style={[styles.name, styles.last]}>{last}</Text>
        </View>
      </View>
    </View>
  );
}
