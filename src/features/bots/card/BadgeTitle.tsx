/*
 * Draws a one-line title with an optional small badge to its right, both in the same colour.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  title: { flexShrink: 1, fontSize: 11, lineHeight: 15 },
  badge: { marginLeft: 4, fontSize: 9, lineHeight: 12 },
});

interface Props {
  title: string;
  /** Small text beside the title, usually a coin. */
  badge?: string;
  /**
   * Tints title and badge alike; without it the theme's `accentSub` is used.
   */
  color?: string;
  /**
   * Applies to the title alone and comes last, so a colour in it wins over `color` there but not
   * on the badge.
   */
  style?: StyleProp<TextStyle>;
}

/** Title of a figure, with an optional small badge. */
export const BadgeTitle = memo(function BadgeTitle({ title, badge, color, style }: Props) {
  const { accentSub } = useTheme();
  const tint = { color: color ?? accentSub };
  return (
    <View style={styles.row}>
      <Text numberOfLines={1} style={[styles.title, tint, style]}>
        {title}
      </Text>
      {badge !== undefined && <Text style={[styles.badge, tint]}>{badge}</Text>}
    </View>
  );
});
