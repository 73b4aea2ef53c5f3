/*
 * Turns the start of a price gap into a line of text in the user's language, or into nothing while
 * there is no gap.
 */
import { StyleSheet } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { usePriceGap } from '@/core/market/priceGap';
import { navigationIds } from '@/core/navigation/testIds';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    line: {
      paddingVertical: 4,
      paddingHorizontal: 12,
      fontSize: 12,
      lineHeight: 16,
      textAlign: 'center',
      color: theme.accent,
      backgroundColor: theme.c_FFF4DF_26282C,
    },
  });

/** A note that shows while no prices arrive, with the time of the prices on the screen. */
export function PricesStopped() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const since = usePriceGap();
  // Only undefined means that there is no gap. Zero is a value of its own, for prices that never
  // came, so a plain test for falsy values would hide that note.
  if (since === undefined) return null;
  // A gap that began today shows only the time of day, an older one the date too. For zero the
  // result goes unused.
  const isToday = dates.year_day(since) === dates.year_day(Date.now());
  const time = isToday ? dates.hour_second(since) : dates.year_minute(since);
  return (
    <Text testID={navigationIds.pricesStopped} role="alert" accessibilityLiveRegion="polite" style={styles.line}>
      {since === 0 ? $st('prices_never_came') : $st('prices_stopped', { time })}
    </Text>
  );
}
