/*
 * Shows a figure whose digits roll when a button moves on to the next one.
 */
import { StyleSheet, View } from 'react-native';
import { PButton } from '@/ui/buttons/PButton';
import { RollingNumberText } from '@/ui/text/RollingNumberText';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

const styles = StyleSheet.create({ column: { gap: 12 }, figure: { fontSize: 32, fontWeight: '700' } });

/**
 * They differ in length and sign, so digits and a minus have to come and go, not only change.
 */
const figures = ['999.99', '1234.56', '-87654321.05'];

/**
 * live holds an index into figures, and the remainder leads it round: 0, 1, 2 and back to 0.
 */
export const entry: GalleryEntry = {
  name: 'RollingNumberText',
  from: '@/ui/text/RollingNumberText',
  use: 'The total of what a user has: its digits roll when it changes. Not for lists.',
  states: [
    {
      title: 'rolls to the next figure',
      render: live(0, (shown, show) => (
        <View style={styles.column}>
          <RollingNumberText
            animateToNumber={figures[shown]}
            fontStyle={styles.figure}
            numberFormatOptions={{ precision: 2, pad: true }}
          />
          <PButton text="Next" onPress={() => show((shown + 1) % figures.length)} />
        </View>
      )),
    },
  ],
};
