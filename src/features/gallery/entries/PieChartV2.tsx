/*
 * Shows the ring chart around a text, with gaps, as half of a ring and as a full pie. Two fixed
 * lists of shares feed the states, and what differs between them is mostly radius, angles and
 * padding.
 */
import { StyleSheet, View } from 'react-native';
import { PieChartV2 } from '@/ui/charts/PieChartV2';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-around' },
  middle: { maxWidth: 90, fontSize: 12, textAlign: 'center' },
});

/**
 * Values are texts, and the two add up to 100. Equal colours in a pair give one plain colour.
 */
const funds = [
  { key: 'quote', value: '35', color: ['#46A0F8', '#46A0F8'] },
  { key: 'base', value: '65', color: ['#FFAC42', '#FFAC42'] },
] as const;
/**
 * These add up to 100 as well, 50 + 30 + 0 + 20. The zero share checks that a part without size
 * does no harm to its neighbours.
 */
const coins = [
  { key: 'BTC', value: '50', color: ['#FFAC42', '#FF7028'] },
  { key: 'ETH', value: '30', color: ['#46A0F8', '#2F6BFF'] },
  { key: 'SOL', value: '0', color: ['#000000', '#000000'] },
  { key: 'USDT', value: '20', color: ['#2EBD85', '#2EBD85'] },
] as const;

export const entry: GalleryEntry = {
  name: 'PieChartV2',
  from: '@/ui/charts/PieChartV2',
  use: 'Shares as a ring around its content, or as a full pie; with gaps, and from any angle to any other. CircleChart is a small one around a figure.',
  states: [
    {
      title: 'around a text',
      render: () => (
        <PieChartV2 data={funds} innerRadius="80%" style={{ height: 180 }}>
          <Text style={styles.middle}>Initial allocation</Text>
        </PieChartV2>
      ),
    },
    {
      title: 'with gaps, half of a ring, a full pie',
      // Angles are in radians: from -π/2 to π/2 is π, half of a turn.
      render: () => (
        <View style={styles.row}>
          <PieChartV2 data={coins} innerRadius={30} padAngle={0.08} style={{ width: 100, height: 100 }} />
          <PieChartV2
            data={coins}
            innerRadius="75%"
            startAngle={-Math.PI / 2}
            endAngle={Math.PI / 2}
            style={{ width: 100, height: 100 }}
          />
          <PieChartV2 data={coins} style={{ width: 100, height: 100 }} />
        </View>
      ),
    },
  ],
};
