/*
 * Shows the posters in a pager, each drawn in its full size and then scaled down to the measured
 * room. The parent owns the position: a swipe reports it through `onChoose`, and the new `current`
 * comes back as the pager's page.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useComponentSize } from '@/ui/layout/useComponentSize';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { POSTER } from '../poster/size';
import type { ShareProfitItem } from '../ShareData';
import { sharingIds } from '../testIds';

/** Free room on each side of a picture. */
const EDGE = 24;

const styles = StyleSheet.create({
  room: { flex: 1 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: { overflow: 'hidden', borderRadius: 18 },
  scaled: { ...POSTER, alignItems: 'center', justifyContent: 'center', transformOrigin: 'top left' },
});

interface Props {
  /**
   * Titles serve as keys, so they must differ from each other.
   */
  items: readonly ShareProfitItem[];
  current: number;
  onChoose: (position: number) => void;
  children: (item: ShareProfitItem) => ReactNode;
}

/** Pictures to swipe through, one for each figure, as large as there is room. */
export function ShareCards({ items, current, onChoose, children }: Props) {
  const [room, onLayout] = useComponentSize();
  // The smallest of three limits: width without the edges, height, and 1, so that a picture is
  // never enlarged. In a room of 48 or narrower, the two edges of 24 leave nothing, the scale
  // isn't above 0 and the pager isn't drawn.
  const scale = Math.min((room.width - 2 * EDGE) / POSTER.width, room.height / POSTER.height, 1);
  // A transform doesn't change the room that a view takes in the layout, so the card around it
  // needs the scaled size of its own.
  const size = { width: POSTER.width * scale, height: POSTER.height * scale };
  return (
    <View style={styles.room} onLayout={onLayout}>
      {scale > 0 && (
        <IndicatorViewPager page={current} onPageSelected={({ position }) => onChoose(position)}>
          {items.map((item, position) => (
            <View key={item.title} style={styles.page}>
              <View testID={position === current ? sharingIds.poster : undefined} style={[styles.card, size]}>
                <View style={[styles.scaled, { transform: [{ scale }] }]}>{children(item)}</View>
              </View>
            </View>
          ))}
        </IndicatorViewPager>
      )}
    </View>
  );
}
