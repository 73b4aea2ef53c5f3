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
  /** What a tap beside the dialog does; without it taps are only kept from the page. */
  onPress?: () => void;
}

/** Dims what lies behind a dialog and keeps touches from it. */
export function Backdrop({ opacity, onPress }: Props) {
  const styles = useStyle(createStyles);
  // A double tap on the button that opened the dialog leaves it open.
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
