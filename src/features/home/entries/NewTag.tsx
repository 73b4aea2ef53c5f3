/*
 * Draws a small label that gently grows and shrinks while its page is active, unless the device
 * asks for reduced motion. Its styles are exported so that other labels can look the same.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { isMotionReduced } from '@/platform/reducedMotion';
import { Loop } from '@/ui/loading/Loop';
import { Text } from '@/ui/text/Text';
import { homeIds } from '../testIds';

/**
 * The first and last frames are equal, so the loop repeats without a jump.
 */
const BREATHING = [{ scale: 1 }, { scale: 1.12 }, { scale: 1 }];

/**
 * The label is positioned absolutely, 7 above the top edge of its parent.
 */
export const createTagStyles = (theme: Theme) =>
  StyleSheet.create({
    tag: {
      position: 'absolute',
      top: -7,
      alignSelf: 'center',
      paddingHorizontal: 5,
      borderRadius: 8,
      borderBottomLeftRadius: 0,
      backgroundColor: theme.primary,
    },
    text: { fontSize: 9, lineHeight: 14, fontWeight: '700', color: '#FFFFFF' },
  });

/** Mark "New" on something that the user hasn't tried yet. */
export function NewTag({ isActive }: { isActive: boolean }) {
  const styles = useStyle(createTagStyles);
  const $st = useStr();
  return (
    <Loop frames={BREATHING} duration={1600} running={isActive && !isMotionReduced()} style={styles.tag}>
      <Text testID={homeIds.newTag} style={styles.text}>
        {$st('home_entry_new')}
      </Text>
    </Loop>
  );
}
