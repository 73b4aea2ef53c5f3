import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import {
  Animated,
  Easing,
  Keyboard,
  PanResponder,
  type PanResponderGestureState,
  StyleSheet,
  View,
} from 'react-native';
import { useComponentSize } from '../layout/useComponentSize';
import { moveTime, useNativeDriver } from '../motion';
import type { PageRowProps } from './PageRow';

const TURN_TIME = 250;
/** Distance in points from which on a move is a swipe. A shorter one may be a tap, or scroll the page. */
const DRAG = 12;
/** Speed from which on a swipe turns the page, however short it is. In points per millisecond. */
const FLICK = 0.15;

const styles = StyleSheet.create({
  box: { flex: 1, overflow: 'hidden' },
  row: { flex: 1, flexDirection: 'row' },
  page: { height: '100%' },
});

/** Index of the page that a swipe uncovers. */
const neighbour = (index: number, distance: number): number => index - Math.sign(distance);

const isTurned = ({ dx, vx }: PanResponderGestureState, width: number): boolean =>
  Math.abs(dx) > width / 2 || (Math.abs(vx) > FLICK && Math.sign(vx) === Math.sign(dx));

/**
 * Pages side by side, which follow the finger. When the finger lets go, the next page is certain, and it can be used
 * while it still slides into place.
 */
export function PageRow({ pages, index, animates, onTurn, renderBar, renderPage, style }: PageRowProps) {
  const [{ width }, onLayout] = useComponentSize();
  const [position] = useState(() => new Animated.Value(index));
  const [seen, setSeen] = useState<readonly string[]>([]);
  const [releases, setReleases] = useState(0);
  const show = (key: string) => setSeen((before) => (before.includes(key) ? before : [...before, key]));
  const current = pages[index];
  if (current !== undefined && !seen.includes(current)) show(current);
  const latest = useRef({ index, width, pages, onTurn });
  useLayoutEffect(() => {
    latest.current = { index, width, pages, onTurn };
  });

  // Runs after each swipe too, to move the pages back: the caller may not turn to the next one.
  // biome-ignore lint/correctness/useExhaustiveDependencies: nothing else moves the pages
  useEffect(() => {
    Animated.timing(position, {
      toValue: index,
      duration: animates ? moveTime(TURN_TIME) : 0,
      easing: Easing.bezier(0.2, 0.8, 0.2, 1),
      useNativeDriver,
    }).start();
  }, [index, releases]);

  const [pan] = useState(() => {
    let start = 0;
    const mayTake = (_: unknown, { dx, dy }: PanResponderGestureState) => {
      const next = neighbour(latest.current.index, dx);
      return Math.abs(dx) >= DRAG && Math.abs(dx) > 2 * Math.abs(dy) && latest.current.pages[next] !== undefined;
    };
    const end = () => setReleases((count) => count + 1);
    return PanResponder.create({
      onMoveShouldSetPanResponder: mayTake,
      onMoveShouldSetPanResponderCapture: mayTake,
      onPanResponderGrant: () => {
        Keyboard.dismiss();
        position.stopAnimation((value) => {
          start = value;
        });
      },
      onPanResponderMove: (_, { dx }) => {
        const { index: from, width: whole, pages: all } = latest.current;
        const next = all[neighbour(from, dx)];
        if (next !== undefined) show(next);
        if (whole > 0) position.setValue(Math.min(Math.max(start - dx / whole, 0), all.length - 1));
      },
      onPanResponderRelease: (_, gesture) => {
        const { index: from, width: whole, pages: all } = latest.current;
        const next = neighbour(from, gesture.dx);
        if (isTurned(gesture, whole) && all[next] !== undefined) latest.current.onTurn(next);
        end();
      },
      // The browser has begun to scroll, so the move was no swipe.
      onPanResponderTerminate: end,
    });
  });
  return (
    <View style={[styles.box, style]} onLayout={onLayout}>
      {renderBar(position)}
      <Animated.View
        {...pan.panHandlers}
        style={[
          styles.row,
          { width: width * pages.length, transform: [{ translateX: Animated.multiply(position, -width) }] },
        ]}
      >
        {pages.map((key, place) => (
          <View key={key} style={[styles.page, { width }]}>
            {width > 0 && seen.includes(key) && renderPage(place)}
          </View>
        ))}
      </Animated.View>
    </View>
  );
}
