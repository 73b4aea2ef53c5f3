/*
 * Moves an absolutely placed block to `left` by a horizontal shift, either at once or with a timed
 * slide. The parent works out `left` and `width`, and gives the vertical place in `style`.
 */
import { useEffect, useRef } from 'react';
import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { moveTime, useNativeDriver } from '../motion';

const SLIDE_TIME = 200;

const styles = StyleSheet.create({ pill: { position: 'absolute', left: 0, pointerEvents: 'none' } });

interface Props {
  /** Left edge of the block in the bar. */
  left: number;
  width: number;
  slides: boolean;
  style: StyleProp<ViewStyle>;
}

/** The coloured block behind the current choice of a switch. */
export function SlidingPill({ left, width, slides, style }: Props) {
  const place = useRef(new Animated.Value(left)).current;
  useEffect(() => {
    if (!slides) {
      place.setValue(left);
      return;
    }
    const slide = Animated.timing(place, { toValue: left, duration: moveTime(SLIDE_TIME), useNativeDriver });
    slide.start();
    // Runs before the next effect and on unmount, so a slide that is cut short can't go on toward
    // an old target.
    return () => slide.stop();
  }, [left, slides, place]);
  return <Animated.View style={[styles.pill, style, { width, transform: [{ translateX: place }] }]} />;
}
