/*
 * Gallery page that feeds the profit chart with thirty made-up days, one set with gains and losses
 * and one below zero throughout. Profits owns the selected bar: the chart reports it, and it
 * returns as a prop and as the text above.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { ArbitrageProfitChart, type ProfitPoint } from '@/ui/charts/ArbitrageProfitChart';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

/**
 * Months count from 0 in Date.UTC, so 5 is June. The division turns milliseconds into the seconds
 * that DAY_IN_SECONDS uses.
 */
const NOW = Date.UTC(2026, 5, 30) / 1000;

/**
 * Index 0 lies 29 days before NOW and index 29 at NOW. A shift of -3 keeps the values between -4
 * and -2, hence losses alone.
 */
const profitsOf = (shift: number): ProfitPoint[] =>
  Array.from({ length: 30 }, (_, index) => ({
    timestamp: NOW - (29 - index) * DAY_IN_SECONDS,
    pnl: Math.round(100 * (shift + Math.sin(index / 4))) / 100,
  }));

function Profits({ shift }: { shift: number }) {
  // Made once, so that the points stay the same objects when a selection renders the page again.
  const [points] = useState(() => profitsOf(shift));
  const [selected, setSelected] = useState<ProfitPoint>();
  return (
    <View style={{ gap: 12 }}>
      <Text>{selected ? `${selected.pnl} USDT` : 'Touch a bar'}</Text>
      <ArbitrageProfitChart
        listData={points}
        selected={selected}
        changeSelectedBarItem={setSelected}
        endXTime={NOW}
        widthXTime={30 * DAY_IN_SECONDS}
        chartHeight={144}
        accessibilityLabel="Profit of 30 days"
      />
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'ArbitrageProfitChart',
  from: '@/ui/charts/ArbitrageProfitChart',
  use: 'Profits over time as bars, with their values at the right. The owner says which one the finger is at.',
  states: [
    { title: 'gains and losses', render: () => <Profits shift={0.3} /> },
    { title: 'losses alone', render: () => <Profits shift={-3} /> },
  ],
};
