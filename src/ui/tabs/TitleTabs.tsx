/*
 * Draws a row of titles that scrolls sideways and marks one of them by colour. The choice stays
 * with the caller: a press passes the title's key to `onChoose`, and the colours change when
 * `chosen` does.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';

/**
 * Enlarges the area for presses to 23 + 2 * 11 = 45 points in height. The 8 on each side are half
 * of the gap of 16, so the areas of neighbours meet without overlapping.
 */
const REACH = { top: 11, bottom: 11, left: 8, right: 8 };

/**
 * `flexGrow: 0` keeps the scroll view from taking free height beyond its titles. `mark` is placed
 * absolutely from the title's right end, so it doesn't push the next title away.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { flexGrow: 0 },
    tabs: { gap: 16, paddingHorizontal: 16, paddingTop: 20, paddingBottom: 12 },
    tab: { fontSize: 17, lineHeight: 23, fontWeight: '700', color: theme.accentSub },
    chosen: { color: theme.accent },
    mark: { position: 'absolute', left: '100%', top: -5, width: 40, alignItems: 'flex-start' },
  });

interface Tab<K extends string> {
  key: K;
  title: string;
  testID?: string;
  /** A small raised sign at the end of the title. */
  mark?: ReactNode;
}

interface Props<K extends string> {
  tabs: readonly Tab<K>[];
  chosen: K;
  onChoose: (key: K) => void;
}

/**
 * Titles above a list that scrolls with the page. Each title shows another list there. On small phones the titles
 * scroll.
 */
export function TitleTabs<K extends string>({ tabs, chosen, onChoose }: Props<K>) {
  const styles = useStyle(createStyles);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.tabs}
      role="tablist"
    >
      {tabs.map(({ key, title, testID, mark }) => (
        <TouchableOpacity
          key={key}
          accessibilityRole="tab"
          accessibilityState={{ selected: key === chosen }}
          testID={testID}
          hitSlop={REACH}
          onPress={() => onChoose(key)}
        >
          <Text style={[styles.tab, key === chosen && styles.chosen]}>{title}</Text>
          {mark && <View style={styles.mark}>{mark}</View>}
        </TouchableOpacity>
      ))}
    </ScrollView>
  );
}
