/*
 * Gives the titles of a pager a smaller look by passing its own styles to the general indicator.
 * It holds no state: index and page turns reach the indicator through the pager's context, so this
 * belongs inside a pager's `indicator`.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PagerTitleIndicator } from './PagerTitleIndicator';

/**
 * These lie over the indicator's own styles. `current` must repeat the font size, since the
 * indicator's 20 for a selected title comes after `title` and would win.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    strip: { height: 40 },
    title: { fontSize: 14, color: theme.accentSub },
    current: { fontSize: 14, fontWeight: '500', color: theme.primary },
    mark: { width: 12, bottom: 2, backgroundColor: theme.primary },
  });

/** A second row of titles, below the large ones of a tab or a page. */
export function PageTitles({ titles }: { titles: readonly string[] }) {
  const styles = useStyle(createStyles);
  return (
    <PagerTitleIndicator
      titles={titles}
      style={styles.strip}
      itemTextStyle={styles.title}
      selectedItemTextStyle={styles.current}
      selectedBorderStyle={styles.mark}
    />
  );
}
