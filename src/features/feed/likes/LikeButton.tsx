/*
 * Draws the like button and animates its icon, while `useLike` holds the state and sends the
 * request. A press goes to `onPressLike`, and the new state comes back through the hook as
 * `isLiked` and `likeCount`. The button keeps just the icon's scale and a note that it was
 * pressed, both for the short bounce after a like.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { groupDigits } from '@/lib/common/NumberFormatter';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useNativeDriver } from '@/ui/motion';
import { Text } from '@/ui/text/Text';
import { type Likeable, useLike } from './useLike';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    button: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 24 },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    liked: { color: theme.primary },
  });

interface Props {
  of: Likeable;
  size?: number;
  disabled?: boolean;
  testID?: string;
  style?: StyleProp<ViewStyle>;
}

/** Button that likes a post, a comment or anything else. */
export function LikeButton({ of, size = 20, disabled, testID, style }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { isLiked, likeCount, onPressLike } = useLike(of);
  // The initializer runs once, so the same animated value lives through later renders and a
  // running spring isn't lost.
  const [scale] = useState(() => new Animated.Value(1));
  // A ref, since noting a press needs no render. It starts as false, so a post that is already
  // liked when its row appears doesn't bounce.
  const isPressed = useRef(false);
  useEffect(() => {
    // Only a like that was just pressed moves.
    if (!isLiked || !isPressed.current) return;
    // The icon jumps to 60 % of its size, then springs back to 1. Without the jump a second like
    // would start at 1 and show no movement.
    scale.setValue(0.6);
    Animated.spring(scale, { toValue: 1, friction: 3, tension: 160, useNativeDriver }).start();
  }, [isLiked, scale]);
  return (
    <TouchableOpacity
      accessibilityLabel={$st('feed_idea_agree')}
      accessibilityState={{ selected: isLiked, disabled }}
      testID={testID}
      disabled={disabled}
      hitSlop={10}
      style={[styles.button, style]}
      onPress={() => {
        // Set before the like is toggled, because the toggle tells its listeners at once and the
        // effect has to find the mark.
        isPressed.current = true;
        onPressLike();
      }}
    >
      <Animated.View style={{ transform: [{ scale }] }}>
        <Icon name={isLiked ? 'likeSolid' : 'like'} size={size} color={isLiked ? theme.primary : theme.accentSub} />
      </Animated.View>
      <Text style={[styles.text, isLiked && styles.liked]}>
        {likeCount > 0 ? groupDigits(String(likeCount)) : $st('feed_idea_agree')}
      </Text>
    </TouchableOpacity>
  );
}
