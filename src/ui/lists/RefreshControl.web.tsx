import { cloneElement, isValidElement, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type RefreshControlProps,
  type ScrollViewProps,
  StyleSheet,
  View,
  type ViewInstance,
  type ViewStyle,
} from 'react-native';
import { followFinger, isScrolled } from '../followFinger';
import { Candles } from '../loading/Candles';
import { useNativeDriver } from '../motion';

const HEADER = 48;
/** Longest way that the list moves down. It follows the finger more and more slowly. */
const FURTHEST = 110;

const offsetOf = (pulled: number): number => (pulled <= 0 ? 0 : FURTHEST * (1 - Math.exp(-pulled / 180)));

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  header: {
    position: 'absolute',
    top: -HEADER,
    left: 0,
    right: 0,
    height: HEADER,
    paddingTop: 12,
    alignItems: 'center',
  },
  moving: { flex: 1, minHeight: 0 },
  // The runtime gives the list's own style to both the list and this view, so its margins are removed here.
  list: { margin: 0, marginTop: 0, marginBottom: 0, marginHorizontal: 0, marginVertical: 0 },
});

const contained = { overscrollBehavior: 'contain' } as unknown as ViewStyle;

/**
 * Pulling down to refresh, which browsers don't have. The list moves down and shows a header, which stays until the
 * list is refreshed.
 */
export function RefreshControl({ refreshing, onRefresh, enabled = true, style, children }: RefreshControlProps) {
  const area = useRef<ViewInstance>(null);
  const [offset] = useState(() => new Animated.Value(0));
  const [isPulled, setPulled] = useState(false);
  const latest = useRef({ refreshing, onRefresh });
  useEffect(() => {
    latest.current = { refreshing, onRefresh };
  });

  useEffect(() => {
    const toValue = refreshing ? HEADER : 0;
    Animated.timing(offset, { toValue, duration: 200, useNativeDriver }).start(() => setPulled(refreshing));
    if (refreshing) setPulled(true);
  }, [refreshing, offset]);

  useEffect(() => {
    const node: unknown = area.current;
    if (!enabled || !(node instanceof HTMLElement)) return;
    return followFinger(node, {
      byMouse: true,
      hasClicks: true,
      mayTake: (target, distance) => {
        const isOurs = distance > 0 && !latest.current.refreshing && !isScrolled(target, node);
        if (isOurs) setPulled(true);
        return isOurs;
      },
      onMove: (distance) => offset.setValue(offsetOf(distance)),
      onRelease: (distance) => {
        const isFar = offsetOf(distance) >= HEADER;
        if (isFar) latest.current.onRefresh?.();
        // A caller that refreshes sets `refreshing` at its next draw, and the header stays. The delay waits for that.
        const back = Animated.timing(offset, { toValue: 0, duration: 200, delay: isFar ? 50 : 0, useNativeDriver });
        back.start(({ finished }) => finished && setPulled(false));
      },
    });
  }, [enabled, offset]);

  return (
    <View ref={area} style={[style, styles.clip]}>
      <Animated.View style={[styles.moving, { transform: [{ translateY: offset }] }]}>
        {isPulled && (
          <View style={styles.header} accessibilityRole="progressbar">
            <Candles height={24} running={refreshing} />
          </View>
        )}
        {isValidElement<ScrollViewProps>(children)
          ? cloneElement(children, { style: [children.props.style, styles.list, contained] })
          : children}
      </Animated.View>
    </View>
  );
}
