/*
 * Draws a title in a small rounded box. Colours that aren't given come from the theme, and `memo`
 * skips the draw when a parent draws again with the same props.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Text } from './Text';

const styles = StyleSheet.create({
  pill: {
    height: 16,
    margin: 2,
    paddingHorizontal: 5,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { fontSize: 11, lineHeight: 15 },
});

interface Props {
  /**
   * `memo` compares this object by identity, so a new one with the same title draws again.
   */
  tag: { title: string };
  backgroundColor?: string;
  titleColor?: string;
}

/** A small label beside a name. */
export const TagView = memo(function TagView({ tag, backgroundColor, titleColor }: Props) {
  const theme = useTheme();
  return (
    <View style={[styles.pill, { backgroundColor: backgroundColor ?? theme.divider }]}>
      <Text style={[styles.title, { color: titleColor ?? theme.accentSub }]}>{tag.title}</Text>
    </View>
  );
});
