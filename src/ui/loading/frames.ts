import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A moment of a repeated animation. All frames of one animation must have the same properties. */
export interface Frame {
  rotate?: `${number}deg`;
  scale?: number;
  scaleY?: number;
  translateX?: number;
  translateY?: number;
  opacity?: number;
}

export interface LoopProps {
  /** Moments of the animation at equal distances in time. The last one must look like the first. */
  frames: readonly Frame[];
  /** Length of one round, in milliseconds. */
  duration: number;
  /** Whether the animation runs. Otherwise its first frame is shown. */
  running?: boolean;
  steady?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}
