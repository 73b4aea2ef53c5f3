import { useImperativeHandle, useRef } from 'react';
import { View, type ViewInstance } from 'react-native';
import { isMotionReduced } from '@/platform/reducedMotion';
import type { DipProps } from './dipProps';

const FRAMES: Keyframe[] = [
  { opacity: 1 },
  { opacity: 0.5, offset: 0.4 },
  { opacity: 0.5, offset: 0.5, easing: 'ease-in-out' },
  { opacity: 1 },
];

/**
 * Fades its content to half and back when `start` is called. The browser runs the animation, so it costs a long list no
 * script time.
 */
export function Dip({ style, children, ref }: DipProps) {
  const view = useRef<ViewInstance>(null);
  const animation = useRef<Animation>(undefined);
  useImperativeHandle(ref, () => ({
    start: () => {
      if (isMotionReduced()) return;
      const element: unknown = view.current;
      animation.current = (element as HTMLElement | null)?.animate(FRAMES, 1000);
    },
    reset: () => animation.current?.cancel(),
  }));
  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}
