import { type ReactElement, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewInstance, type ViewStyle } from 'react-native';
import { isBeingRead } from '@/platform/reading';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { IndicatorViewPager, type PagerHandle } from './IndicatorViewPager';

const TURN_EVERY = 5000;
/** Time after which a turned page stands still (ms). */
const TURNED = 350;

const styles = StyleSheet.create({
  page: { flex: 1 },
  dots: { position: 'absolute', left: 0, right: 0, bottom: 0, flexDirection: 'row', justifyContent: 'center' },
  /** The area that reacts to a finger reaches up to the next dot. */
  reach: { paddingTop: 14, paddingBottom: 8, paddingHorizontal: 3 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '#FFFFFF48' },
  current: { backgroundColor: '#FFFFFF' },
});

interface RingProps {
  /** The pages. Each one needs a key. */
  children: readonly ReactElement[];
  /**
   * Whether the pages turn by themselves every few seconds. Set it only while the user can see them. A page that is
   * being read stays.
   */
  turns: boolean;
  /** Time from one page to the next, in milliseconds. */
  turnEvery?: number;
}

/**
 * Turns pages in a ring. A copy of the last page comes before the first one, and a copy of the first page after the
 * last. From a copy, the ring jumps to the original.
 */
function Ring({ children, turns, turnEvery = TURN_EVERY }: RingProps) {
  const count = children.length;
  const frame = useRef<ViewInstance>(null);
  const pager = useRef<PagerHandle>(null);
  const [place, setPlace] = useState(1);
  useEffect(() => {
    const isCopy = place === 0 || place > count;
    if (!isCopy && !turns) return;
    const next = () => {
      if (isCopy) pager.current?.setPageWithoutAnimation(place === 0 ? count : 1);
      else if (!isBeingRead(frame.current)) pager.current?.setPage(place + 1);
    };
    // The timer repeats, since a page that is being read now will be left some time.
    const timer = setInterval(next, isCopy ? TURNED : turnEvery);
    return () => clearInterval(timer);
  }, [count, place, turns, turnEvery]);
  const current = (place - 1 + count) % count;
  return (
    <View ref={frame} style={styles.page}>
      <IndicatorViewPager ref={pager} initialPage={1} onPageSelected={({ position }) => setPlace(position)}>
        <View key="before" style={styles.page}>
          {children.at(-1)}
        </View>
        {children}
        <View key="behind" style={styles.page}>
          {children[0]}
        </View>
      </IndicatorViewPager>
      <View role="tablist" pointerEvents="box-none" style={styles.dots}>
        {children.map(({ key }, index) => (
          <TouchableOpacity
            key={key}
            accessibilityRole="tab"
            accessibilityLabel={`${index + 1}/${count}`}
            aria-selected={index === current}
            style={styles.reach}
            onPress={() => pager.current?.setPage(index + 1)}
          >
            <View style={[styles.dot, index === current && styles.current]} />
          </TouchableOpacity>
        ))}
      </View>
    </View>
  );
}

/** Pages in a ring, with a dot for each. `style` must give their height. */
export function Carousel({ children, style, ...ring }: RingProps & { style: StyleProp<ViewStyle> }) {
  return (
    <View style={style}>
      {children.length > 1 ? (
        <Ring key={children.length} {...ring}>
          {children}
        </Ring>
      ) : (
        children
      )}
    </View>
  );
}
