/*
 * Draws a tab's picture, either as one still drawing or as several parts stacked in the same box.
 * The parts share one `progress` value, and each turns it into its own movement towards its
 * resting place. A change of `focused` only swaps the pictures; the movement starts when the owner
 * calls `play` through the ref.
 */
import { type Ref, useImperativeHandle, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { moveTime, useNativeDriver } from '../motion';
import { Drawn, GRID as SIZE } from './Drawn';
import { type MovingPart, type TabIconName, tabPictures } from './tabPictures';

export type { TabIconName };

const DURATION = 420;

const styles = StyleSheet.create({ box: { width: SIZE, height: SIZE }, part: { position: 'absolute' } });

export interface TabIconHandle {
  /** Plays the short animation of the chosen tab's picture, once. */
  play(): void;
}

interface Props {
  name: TabIconName;
  color: string;
  focused: boolean;
  ref?: Ref<TabIconHandle>;
}

interface PartProps {
  part: MovingPart;
  color: string;
  progress: Animated.Value;
}

function Part({ part, color, progress }: PartProps) {
  // A part without `from` rests in place throughout. `ground` is the grid height that stays fixed
  // while the part stretches: 12 gives an origin of 50%.
  const { from = {}, begin = 0, ground = SIZE / 2 } = part;
  // The part waits until `begin`, which must be below 1. From -4 with `begin` 0.5, it is at -2
  // when progress is 0.75. Only the left end is clamped, so the easing's overshoot past 1 carries
  // the part slightly beyond its place before it settles.
  const arrive = (start: number, end: number) =>
    progress.interpolate({ inputRange: [begin, 1], outputRange: [start, end], extrapolateLeft: 'clamp' });
  const transform = [
    { translateX: arrive(from.x ?? 0, 0) },
    { translateY: arrive(from.y ?? 0, 0) },
    { scaleY: arrive(from.height ?? 1, 1) },
  ];
  return (
    <Animated.View style={[styles.part, { transform, transformOrigin: `50% ${(100 * ground) / SIZE}%` }]}>
      <Drawn drawing={part} size={SIZE} color={color} />
    </Animated.View>
  );
}

/** The picture of a tab: a line drawing, or a solid one that moves a little when the tab is chosen. */
export function TabIcon({ name, color, focused, ref }: Props) {
  // Starts at 1, so the parts are at rest until the first `play`. The state initializer keeps the
  // same value across renders.
  const [progress] = useState(() => new Animated.Value(1));
  useImperativeHandle(ref, () => ({
    play() {
      // Going back to 0 lets a repeated call start from the beginning, even during a running
      // animation.
      progress.setValue(0);
      const easing = Easing.out(Easing.back(1.6));
      Animated.timing(progress, { toValue: 1, duration: moveTime(DURATION), easing, useNativeDriver }).start();
    },
  }));
  const { still, chosen } = tabPictures[name];
  return (
    <View style={styles.box}>
      {focused ? (
        chosen.map((part, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a part is known by its place
          <Part key={index} part={part} color={color} progress={progress} />
        ))
      ) : (
        <Drawn drawing={still} size={SIZE} color={color} />
      )}
    </View>
  );
}
