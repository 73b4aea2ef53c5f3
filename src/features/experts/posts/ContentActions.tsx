/*
 * Draws the row of buttons under a post or signal without sending anything itself. LikeButton gets
 * the like as the caller built it, and a press on share only calls onShare, so the caller decides
 * what is shared and how.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type Likeable, LikeButton } from '@/features/feed';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { expertIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    actions: { flexDirection: 'row', alignItems: 'center', gap: 24, marginTop: 12 },
    action: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  /**
   * Used here only for the test ids. The like brings its own key and request.
   */
  id: string;
  /** Like of a post; absent for signals, which can't be liked. */
  like?: Likeable;
  onShare: () => void;
}

/** Buttons below a post or signal: like and share. */
export function ContentActions({ id, like, onShare }: Props) {
  const styles = useStyle(createStyles);
  // The icon takes its colour as a prop, not from the styles. Both it and the label use accentSub,
  // so change them together.
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.actions}>
      {like && <LikeButton testID={expertIds.like(id)} of={like} />}
      <TouchableOpacity testID={expertIds.share(id)} hitSlop={13} style={styles.action} onPress={onShare}>
        <Icon name="share" size={19} color={theme.accentSub} />
        <Text style={styles.text}>{$st('share')}</Text>
      </TouchableOpacity>
    </View>
  );
}
