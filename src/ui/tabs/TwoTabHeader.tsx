/*
 * Draws a rounded track with tabs that share its width, and a `SlidingPill` behind the current
 * title. It keeps no choice of its own: a press calls `setPage`, and the pill and the bold title
 * follow when `defaultIndex` changes. The pill is drawn only once the track has a measured width.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { useComponentSize } from '../layout/useComponentSize';
import { Text } from '../text/Text';
import { SlidingPill } from './SlidingPill';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    header: { padding: 10 },
    track: { height: 40, flexDirection: 'row', borderRadius: 20, backgroundColor: theme.c_E9ECF5_26282C },
    pill: { top: 1, bottom: 1, borderRadius: 19, backgroundColor: theme.c_FFFFFF_393C43 },
    tab: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    title: { fontSize: 14, color: theme.accentSub },
    current: { fontWeight: '700', color: theme.colorAccent2 },
  });

export interface TabData {
  /**
   * Passed to `setPage`, compared with `defaultIndex` and used as the key, so it must be unique.
   * The pill takes 0 as the left half and any other number as the right one.
   */
  index: number;
  title: string;
}

interface Props {
  data: readonly TabData[];
  /** Index of the current view. */
  defaultIndex: number;
  setPage: (index: number) => void;
}

/** Titles of two views, with a coloured block that slides to the current one. */
export function TwoTabHeader({ data, defaultIndex, setPage }: Props) {
  const styles = useStyle(createStyles);
  // At a width of 300 the pill covers 1 to 151 or 149 to 299, so 1 point of the track stays
  // visible at the outer edge.
  const [{ width }, onLayout] = useComponentSize();
  return (
    <View style={styles.header}>
      <View role="tablist" style={styles.track} onLayout={onLayout}>
        {width > 0 && (
          <SlidingPill slides left={defaultIndex === 0 ? 1 : width / 2 - 1} width={width / 2} style={styles.pill} />
        )}
        {data.map(({ index, title }) => {
          const selected = index === defaultIndex;
          return (
            <TouchableOpacity
              key={index}
              accessibilityRole="tab"
              aria-selected={selected}
              style={styles.tab}
              onPress={() => setPage(index)}
            >
              <Text numberOfLines={1} style={[styles.title, selected && styles.current]}>
                {title}
              </Text>
            </TouchableOpacity>
          );
        })}
      </View>
    </View>
  );
}
