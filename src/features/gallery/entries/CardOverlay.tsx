/*
 * Gallery page that lays the overlay on a sample card, once with a title alone and once with text,
 * progress and a button. Card supplies the content to be covered and takes the overlay as its
 * child.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { CardOverlay } from '@/ui/loading/CardOverlay';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { height: 180, padding: 16, gap: 8, borderRadius: 12, backgroundColor: theme.bgSub },
    figure: { fontSize: 24, fontWeight: '700', color: theme.increase },
  });

/**
 * The children come after the texts because later siblings are drawn over earlier ones; placed
 * first, an overlay would lie under the figures.
 */
function Card({ children }: { children: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.card}>
      <Text>BTC/USDT grid bot</Text>
      <Text style={styles.figure}>+12.34%</Text>
      <Text>Running for 12 days</Text>
      {children}
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'CardOverlay',
  from: '@/ui/loading/CardOverlay',
  use: 'Covers a card while something is done to what it shows: the last child of the card.',
  states: [
    {
      title: 'nobody knows how long',
      // No progress is passed, as the length of the work isn't known.
      render: () => (
        <Card>
          <CardOverlay title="Closing the bot" />
        </Card>
      ),
    },
    {
      title: 'with its progress and a way to stop it',
      // The button is a child of the overlay and not of the card, so it belongs to what covers the
      // card.
      render: () => (
        <Card>
          <CardOverlay title="Adding to the investment" text="Buying coins at the market price" progress={0.6}>
            <PButton type="cancelV2" text="Stop" />
          </CardOverlay>
        </Card>
      ),
    },
  ],
};
