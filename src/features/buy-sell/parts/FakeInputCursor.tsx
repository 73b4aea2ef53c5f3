import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Loop } from '@/ui/loading/Loop';

const styles = StyleSheet.create({ cursor: { width: 3, height: 24, borderRadius: 2, pointerEvents: 'none' } });

const BLINK = [{ opacity: 1 }, { opacity: 1 }, { opacity: 0 }, { opacity: 0 }, { opacity: 1 }];

/** Blinks in an empty amount field that isn't in use, so that it invites typing. */
export function FakeInputCursor({ style }: { style?: StyleProp<ViewStyle> }) {
  const { zorvik } = useTheme();
  return <Loop frames={BLINK} duration={1200} steady style={[styles.cursor, { backgroundColor: zorvik }, style]} />;
}
