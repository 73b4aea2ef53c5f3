/*
 * Shows a card whose styles come from a factory and the current theme, and measures what asking
 * for those styles costs. The measurement uses styleOf, which takes the theme as an argument,
 * because a hook can't be called in a loop outside a render.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { styleOf, useStyle, useTheme } from '@/core/theme/useTheme';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';
import { MeasureButton } from '../MeasureButton';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, borderRadius: 12, backgroundColor: theme.bgSub },
    text: { fontSize: 14, color: theme.accent },
  });

const ROUNDS = 1_000_000;

/**
 * Gives the mean time of one call, the loop's own cost included. Milliseconds times 1e6 are
 * nanoseconds: 50 ms for 1,000,000 rounds are 50 ns each. The loop is synchronous and holds up the
 * JavaScript thread while it runs.
 */
function nanosecondsOfOneHit(theme: Theme): number {
  const start = performance.now();
  for (let round = 0; round < ROUNDS; round += 1) styleOf(createStyles, theme);
  return ((performance.now() - start) * 1e6) / ROUNDS;
}

export const entry: GalleryEntry = {
  name: 'useStyle',
  from: '@/core/theme/useTheme',
  use: 'Styles in the theme’s colours: a factory beside the component, asked for by useStyle(createStyles).',
  states: [
    {
      title: 'a card',
      render: () => {
        const styles = useStyle(createStyles);
        return (
          <View style={styles.card}>
            <Text style={styles.text}>Its colours follow the theme.</Text>
          </View>
        );
      },
    },
    {
      title: 'time of asking again',
      render: () => {
        const theme = useTheme();
        return <MeasureButton unit="ns" measure={() => Math.round(nanosecondsOfOneHit(theme))} />;
      },
    },
  ],
};
