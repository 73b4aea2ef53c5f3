import { type ReactElement, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IndicatorViewPager, type PagerHandle } from './IndicatorViewPager';

const TURN_EVERY = 5000;
/** A page has come to rest by then. */
const TURNED = 350;

const styles = StyleSheet.create({
  page: { flex: 1 },
  dots: { position: 'absolute', left: 0, right: 0, bottom: 8, flexDirection: 'row', justifyContent: 'center', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '#FFFFFF48' },
  current: { backgroundColor: '#FFFFFF' },
});

interface Props {
  /** The pages, each with a key. */
  children: readonly ReactElement[];
  /** Turns by itself every few seconds: only while somebody can see it. */
  turns: boolean;
  /** Tells its height. */
  style: StyleProp<ViewStyle>;
}

/** Pages that follow each other round and round, with dots that count them. */
export function Carousel({ children, turns, style }: Props) {
  const count = children.length;
  const pager = useRef<PagerHandle>(null);
  const [place, setPlace] = useState(1);
  const isRing = count > 1;

  useEffect(() => {
    if (!isRing) return;
    // Copies stand before the first page and behind the last one. Whoever comes to one goes on from what it copies.
    const original = place === 0 ? count : place > count ? 1 : undefined;
    if (original !== undefined) {
      const timer = setTimeout(() => pager.current?.setPageWithoutAnimation(original), TURNED);
      return () => clearTimeout(timer);
    }
    if (!turns) return;
    const timer = setTimeout(() => pager.current?.setPage(place + 1), TURN_EVERY);
    return () => clearTimeout(timer);
  }, [isRing, count, place, turns]);

  if (!isRing) return <View style={style}>{children}</View>;
  const [first, last] = [children[0], children.at(-1)];
  const current = (place - 1 + count) % count;
  return (
    <View style={style}>
      <IndicatorViewPager ref={pager} initialPage={1} onPageSelected={({ position }) => setPlace(position)}>
        <View key="before" style={styles.page}>
          {last}
        </View>
        {children}
        <View key="behind" style={styles.page}>
          {first}
        </View>
      </IndicatorViewPager>
      <View pointerEvents="none" style={styles.dots}>
        {children.map(({ key }, index) => (
          <View key={key} style={[styles.dot, index === current && styles.current]} />
        ))}
      </View>
    </View>
  );
}
