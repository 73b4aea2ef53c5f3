/*
 * Draws a text with an icon, and passes `url` to `openURL` on a press.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { openURL } from '@/platform/openURL';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { Text } from './Text';

/**
 * `alignSelf` keeps the link as narrow as its content, so the rest of the row doesn't react to
 * presses. `flexShrink` lets a long text wrap and leaves room for the icon.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4 },
    text: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.primary },
  });

interface Props {
  text: string;
  /** Address of the article. Empty if the build knows none, and then no link is drawn. */
  url: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
}

/** Link to an article outside the app. */
export function ArticleLink({ text, url, testID, style }: Props) {
  // Comes before the early return, because hooks have to run in the same order on each render,
  // even if `url` becomes empty.
  const styles = useStyle(createStyles);
  if (!url) return null;
  return (
    <TouchableOpacity
      testID={testID}
      accessibilityRole="link"
      hitSlop={12}
      style={[styles.link, style]}
      onPress={() => openURL(url)}
    >
      <Text style={styles.text}>{text}</Text>
      <Icon name="openLink" size={14} color={String(styles.text.color)} />
    </TouchableOpacity>
  );
}
