import { Animated, Pressable, StyleSheet } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useSingleTap } from '../buttons/useSingleTap';
import { overlayIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    dim: { ...StyleSheet.absoluteFill, backgroundColor: theme.isLight ? '#00000059' : '#000000BF' },
  });

interface Props {
  opacity: Animated.AnimatedInterpolation<number>;
  /** Called for a tap beside the dialog. Without it, such taps do nothing, and don't reach the page either. */
  onPress?: () => void;
}

/** Dims the page behind a dialog and blocks touches on it. */
export function Backdrop({ opacity, onPress }: Props) {
  const styles = useStyle(createStyles);
  // A double tap on the button that opened the dialog must not close it again.
  const press = useSingleTap(onPress);
  return (
    <Animated.View style={[styles.dim, { opacity }]}>
      <Pressable
        testID={overlayIds.backdrop}
        accessible={false}
        tabIndex={-1}
        disabled={!onPress}
        style={StyleSheet.absoluteFill}
        onPress={press}
      />
    </Animated.View>
  );
}
