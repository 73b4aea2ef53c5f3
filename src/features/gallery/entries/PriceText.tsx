/*
 * Shows prices that follow streams and measures how many draws one market tick costs. One shared
 * beat drives the ticking price and its change, while the 200 subjects of the list stand still
 * until a measurement sends new values. The draw counter is common to all prices, so the
 * measurement first silences the beat through isMeasuring, then resets the counter, sends the tick
 * and reads the result.
 */
import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { BehaviorSubject, filter, interval, map, NEVER, shareReplay, startWith } from 'rxjs';
import { useTheme } from '@/core/theme/useTheme';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import { ChangeText, PriceText, priceTextDraws } from '@/ui/text/PriceText';
import type { GalleryEntry } from '../entry';
import { MeasureButton } from '../MeasureButton';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  price: { fontSize: 15, fontWeight: '500' },
  list: { height: 120, marginTop: 12 },
});

/** True during a measurement. All draws are counted together, so the other prices on the page must stand still. */
let isMeasuring = false;

/**
 * Starts at -1 and then counts 0, 1, 2 every 700 ms. Sharing gives both texts the same number from
 * one timer, hands late subscribers the latest one, and stops the timer when nobody listens. The
 * filter comes before startWith, so a first value arrives even during a measurement.
 */
const beat = interval(700).pipe(
  filter(() => !isMeasuring),
  startWith(-1),
  shareReplay({ bufferSize: 1, refCount: true }),
);
/**
 * Swings at most 40 around 61234.56: the first beat, -1, gives about 61200.90 and the next one, 0,
 * gives 61234.56.
 */
const ticking = beat.pipe(map((n) => 61234.56 + 40 * Math.sin(n)));
const changing = beat.pipe(map((n) => 2 * Math.sin(n)));

const prices = Array.from({ length: 200 }, (_, index) => new BehaviorSubject<DecimalInput>(100 + index));

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * Counts how often prices are drawn after one tick. The tick brings the prices of all pairs, as in the market's stream,
 * but only five of them are new.
 */
async function drawsOfOneTick(): Promise<number> {
  // The short pause lets draws that are already under way finish before the counter goes back to
  // zero.
  isMeasuring = true;
  await pause(50);
  priceTextDraws.count = 0;
  prices.forEach((price, index) => {
    // Indexes 0, 40, 80, 120 and 160 go up by one. The other 195 send their old value again, which
    // should cost no draw.
    price.next(Number(price.value) + (index % 40 === 0 ? 1 : 0));
  });
  // Drawing happens after the values are sent, so the count is read only after this wait.
  await pause(300);
  isMeasuring = false;
  return priceTextDraws.count;
}

/**
 * Without props, memo keeps a new draw of the parent from drawing the list too.
 */
const Prices = memo(function Prices() {
  const { accent } = useTheme();
  return (
    <ScrollView style={styles.list}>
      {prices.map((price, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
        <PriceText key={index} price={price} style={{ color: accent }} />
      ))}
    </ScrollView>
  );
});

export const entry: GalleryEntry = {
  name: 'PriceText',
  from: '@/ui/text/PriceText',
  use: 'Prices and their changes in per cent. Given a stream they follow it and draw again only when their text changes.',
  states: [
    {
      title: 'ticking',
      render: () => (
        <View style={styles.row}>
          <PriceText price={ticking} style={[styles.price, { color: useTheme().accent }]} />
          <ChangeText percent={changing} style={styles.price} />
        </View>
      ),
    },
    {
      title: 'not known yet',
      // NEVER emits nothing, so this price stays without a value for good.
      render: () => (
        <View style={styles.row}>
          <PriceText price={NEVER} style={[styles.price, { color: useTheme().accent }]} />
          <ChangeText percent={undefined} style={styles.price} />
        </View>
      ),
    },
    {
      title: 'small and large',
      render: () => (
        <View style={styles.row}>
          <PriceText price="0.00001234567" style={{ color: useTheme().accent }} />
          <PriceText price={3.21} style={{ color: useTheme().accent }} />
          <PriceText price="1234567.891" digits={1} style={{ color: useTheme().accent }} />
        </View>
      ),
    },
    {
      title: 'draws when 5 of 200 prices change',
      render: () => (
        <View>
          <MeasureButton unit="draws" measure={drawsOfOneTick} />
          <Prices />
        </View>
      ),
    },
  ],
};
