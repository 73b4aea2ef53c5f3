/*
 * Draws a single line of text in a rounded, bordered box, with a small title set into the box's
 * top edge. Both strings come in as props and nothing here takes input.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { GlobalHairLineWidth } from '@/ui/layout/HairLineDivider';
import { Text } from '@/ui/text/Text';

/**
 * The title starts 9 above the box and is 16 high, so it straddles the top border. Its own
 * background covers the stretch of border behind it, which works only where the surface around the
 * box is theme.bg too.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: {
      height: 47,
      justifyContent: 'center',
      paddingHorizontal: 15,
      borderRadius: 12,
      borderWidth: GlobalHairLineWidth,
      borderColor: theme.secondarySub,
    },
    text: { fontSize: 14, fontWeight: '700', color: theme.accentSub },
    title: {
      position: 'absolute',
      top: -9,
      left: 10,
      paddingHorizontal: 5,
      fontSize: 12,
      lineHeight: 16,
      color: theme.accentSub,
      backgroundColor: theme.bg,
    },
  });

/** A value that can't be changed, in the form of a field. */
export function LabeledValueBox({ title, text, style }: { title: string; text: string; style?: ViewStyle }) {
  const styles = useStyle(createStyles);
  return (
    <View style={[styles.box, style]}>
      <Text numberOfLines={1} style={styles.text}>
        {text}
      </Text>
      <Text style={styles.title}>{title}</Text>
    </View>
  );
}
