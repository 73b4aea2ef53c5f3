/*
 * Shows a line chart working together with its marker, period choice and amount switch, and two
 * small charts without them. History holds the shared state: the chart sets the selected point,
 * the marker reads and clears it, and a new period replaces the points.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { DAY } from '@/lib/common/durations';
import { ChartMarker } from '@/ui/charts/ChartMarker';
import { type ChartPoint, LineChart } from '@/ui/charts/LineChart';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import { TitleSelector } from '@/ui/selectors/TitleSelector';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ column: { gap: 12 }, small: { width: 100, height: 54 } });

/**
 * A fixed end, so the charts get the same points at each visit. Months count from 0 in Date.UTC,
 * so 5 is June.
 */
const NOW = Date.UTC(2026, 5, 30);

/**
 * Makes 60 evenly spaced points: index 59 lies at NOW, index 0 the given days earlier. For 7 days
 * the first y is 12000 + 900 × sin(7), about 12591. days also shifts the long wave, so the periods
 * differ in shape.
 */
const historyOf = (days: number): ChartPoint[] =>
  Array.from({ length: 60 }, (_, index) => ({
    x: NOW - (days * DAY * (59 - index)) / 59,
    y: 12_000 + 900 * Math.sin(index / 7 + days) + 40 * index + 120 * Math.sin(index * 2.3),
  }));

const periods = [1, 7, 30, 180, 365].map((days) => ({ key: days, name: `${days}D` }));

function History() {
  const { increase } = useTheme();
  const [days, setDays] = useState(30);
  const [selected, setSelected] = useState<ChartPoint>();
  const [hidesAmounts, setHidesAmounts] = useState(false);
  // Keeps the same array while days is unchanged, so selecting a point or hiding amounts does not
  // rebuild the history.
  const points = useMemo(() => historyOf(days), [days]);
  return (
    <View style={styles.column}>
      <LineChart
        points={points}
        color={increase}
        selected={selected}
        accessibilityLabel="Balance history"
        onSelect={setSelected}
      />
      <ChartMarker
        color={increase}
        hidesAmounts={hidesAmounts}
        facts={
          selected && [
            { label: 'Time', value: new Date(selected.x).toISOString().slice(0, 10) },
            { label: 'Balance', value: `$${selected.y.toFixed(2)}`, isAmount: true },
          ]
        }
        onPress={() => setSelected(undefined)}
      />
      <TitleSelector
        isPills
        items={periods}
        currentKey={days}
        onCurrentKeyChanged={(next) => {
          setDays(next);
          // The selected point belongs to the old period, and the marker would otherwise go on
          // showing it.
          setSelected(undefined);
        }}
      />
      <ZorvikSwitch value={hidesAmounts} accessibilityLabel="Hide amounts" onValueChange={setHidesAmounts} />
    </View>
  );
}

/**
 * Both values are 5, so highest minus lowest is 0: a scale has no range to divide by.
 */
const steady = [
  { x: 0, y: 5 },
  { x: 1, y: 5 },
];

export const entry: GalleryEntry = {
  name: 'LineChart',
  from: '@/ui/charts/LineChart',
  use: 'A history as a filled line. ChartMarker tells of the point under the finger and can hide its amounts; TitleSelector with isPills offers the periods.',
  states: [
    { title: 'history', render: History },
    {
      title: 'small, and one that never changes',
      render: () => {
        const { decrease } = useTheme();
        return (
          <View style={{ flexDirection: 'row', gap: 24 }}>
            <LineChart points={historyOf(7)} color={decrease} style={styles.small} />
            <LineChart points={steady} color={decrease} style={styles.small} />
          </View>
        );
      },
    },
  ],
};
