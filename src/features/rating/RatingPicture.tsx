/*
 * Draws a fixed picture: a bot icon in a tinted circle above a row of five stars. The rating alert
 * shows it as its image. Colours come from the current theme, and no input changes what is drawn.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { ratingIds } from './testIds';

/**
 * The numbers serve only as React keys; the length of the array is the number of stars drawn.
 */
const STARS = [1, 2, 3, 4, 5];

/**
 * The circle is round because its radius, 48, is half of its side, 96.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', gap: 16 },
    circle: {
      width: 96,
      height: 96,
      borderRadius: 48,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    stars: { flexDirection: 'row', gap: 6 },
  });

/** A bot with five stars. */
export function RatingPicture() {
  const styles = useStyle(createStyles);
  const { primary } = useTheme();
  return (
    <View testID={ratingIds.picture} style={styles.box}>
      <View style={styles.circle}>
        <Icon name="bot" size={48} color={primary} />
      </View>
      <View style={styles.stars}>
        {STARS.map((star) => (
          <Icon key={star} name="starSolid" size={24} color={primary} />
        ))}
      </View>
    </View>
  );
}
