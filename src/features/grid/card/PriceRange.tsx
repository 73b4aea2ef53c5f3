/*
 * Draws a track between two prices with a dot where the current price stands, and a warning once
 * the price has left the range. The ends arrive as finished texts and are only displayed; the
 * geometry depends on `position` from the stream alone. Without a position the track stays empty,
 * so an unknown price doesn't look like one at the lower end.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import { useTicking } from '@/ui/text/useTicking';

/**
 * The dot is 10 high on a track of 4, so `top: -3` centres it: (4 - 10) / 2. Its negative left
 * margin is half its width, which puts its middle, not its edge, on the price.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    range: { marginTop: 14 },
    track: { height: 4, marginHorizontal: 4, borderRadius: 2, backgroundColor: theme.c_E4E7ED_26282C },
    done: { height: 4, borderRadius: 2, backgroundColor: theme.increase },
    dot: {
      position: 'absolute',
      top: -3,
      width: 10,
      height: 10,
      marginLeft: -5,
      borderRadius: 5,
      borderWidth: 2,
      borderColor: theme.card,
      backgroundColor: theme.increase,
    },
    outside: { backgroundColor: theme.colorFavor },
    ends: { marginTop: 6, flexDirection: 'row', justifyContent: 'space-between' },
    text: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    warning: { fontWeight: '500', color: theme.accent },
  });

interface Props {
  low: string;
  high: string;
  /** `position`: place of the price, in percent of the way from the lower price to the upper one. */
  figures: Observable<{ position: number | undefined }>;
}

/** Where the price stands between the grid's two ends. */
export const PriceRange = memo(function PriceRange({ low, high, figures }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const position = useTicking(figures, (now) => now?.position);
  const isBelow = position !== undefined && position < 0;
  // Positions of exactly 0 and 100 are still inside.
  const isOutside = isBelow || (position !== undefined && position > 100);
  // Keeps the drawing on the track: -10 becomes `0%` and 130 becomes `100%`. The warning uses the
  // unclamped position.
  const left = `${Math.min(100, Math.max(0, position ?? 0))}%` as const;
  return (
    <View style={styles.range}>
      <View style={styles.track}>
        {position !== undefined && (
          <>
            <View style={[styles.done, { width: left }, isOutside && styles.outside]} />
            <View style={[styles.dot, { left }, isOutside && styles.outside]} />
          </>
        )}
      </View>
      <View style={styles.ends}>
        <Text style={styles.text}>{low}</Text>
        {isOutside && (
          <Text style={[styles.text, styles.warning]}>
            {$st(isBelow ? 'grid_price_below_range' : 'grid_price_above_range')}
          </Text>
        )}
        <Text style={styles.text}>{high}</Text>
      </View>
    </View>
  );
});
