import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A moment of a looping movement. Every frame of one loop names the same properties. */
export interface Frame {
  rotate?: `${number}deg`;
  scale?: number;
  scaleY?: number;
  translateX?: number;
  translateY?: number;
  opacity?: number;
}

export interface LoopProps {
  /** Evenly spaced in time. The last one looks like the first. */
  frames: readonly Frame[];
  /** Milliseconds of one round. */
  duration: number;
  /** Standing still shows the first frame. */
  running?: boolean;
  steady?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}
