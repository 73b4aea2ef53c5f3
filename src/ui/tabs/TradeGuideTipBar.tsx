/*
 * Draws a bulb beside a hint, in a bar that grows with the text.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Icon } from '../icons/Icon';
import { useDesignUnits } from '../layout/UiUtils';
import { Text } from '../text/Text';

/**
 * Colours the bulb in both themes, but the title only when the theme isn't light.
 */
const TINT = '#EFA867';

/**
 * One line of the title takes 16 + 2 * 8 = 32, so `minHeight` decides and the bar is 46 high. Two
 * lines take 48, and the bar grows with them.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: {
      minHeight: 46,
      marginTop: 10,
      marginBottom: 16,
      paddingHorizontal: 13,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderRadius: 12,
      backgroundColor: theme.c_FFF4DF_26282C,
    },
    title: { flex: 1, paddingVertical: 8, fontSize: 12, lineHeight: 16, color: theme.isLight ? theme.accent : TINT },
  });

/** A hint at the top of a trade form. */
export function TradeGuideTipBar({ title }: { title: string; onClosed?: () => void }) {
  const styles = useStyle(createStyles);
  const size = useDesignUnits()(13);
  return (
    <View style={styles.bar}>
      <Icon name="bulb" size={size} color={TINT} />
      <Text style={styles.title}>{title}</Text>
    </View>
  );
}
