/*
 * Draws a divider whose colour follows the theme; a passed style overrides its defaults.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';

/**
 * Two physical pixels, but at most one point: 2/3 at three pixels per point, and 1 instead of 2 at
 * one.
 */
export const GlobalHairLineWidth = Math.min(2 * StyleSheet.hairlineWidth, 1);

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    line: { height: GlobalHairLineWidth, backgroundColor: theme.isLight ? '#F2F4F7' : '#17181A' },
  });

/** A thin line between rows. */
export function HairLineDivider({ style }: { style?: StyleProp<ViewStyle> }) {
  const styles = useStyle(createStyles);
  return <View style={[styles.line, style]} />;
}
