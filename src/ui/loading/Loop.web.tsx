import { View, type ViewStyle } from 'react-native';
import type { Frame, LoopProps } from './frames';

const pixels = (length: number) => `${length}px`;

function css({ opacity, rotate, scale, scaleY, translateX, translateY }: Frame) {
  const transform = [
    rotate !== undefined && `rotate(${rotate})`,
    scale !== undefined && `scale(${scale})`,
    scaleY !== undefined && `scaleY(${scaleY})`,
    translateX !== undefined && `translateX(${pixels(translateX)})`,
    translateY !== undefined && `translateY(${pixels(translateY)})`,
  ].filter((part) => part !== false);
  return { ...(opacity !== undefined && { opacity }), ...(transform.length > 0 && { transform: transform.join(' ') }) };
}

const keyframesOf = new WeakMap<readonly Frame[], object>();

/** The page's own rule for the movement, written once for each list of frames. */
function keyframes(frames: readonly Frame[]): object {
  let rule = keyframesOf.get(frames);
  if (!rule) {
    const steps = frames.length - 1;
    rule = Object.fromEntries(frames.map((frame, index) => [`${(100 * index) / steps}%`, css(frame)]));
    keyframesOf.set(frames, rule);
  }
  return rule;
}

/** Moves its content round and round. The browser does it by itself, also while scripts are busy. */
export function Loop({ frames, duration, running = true, steady = false, style, children }: LoopProps) {
  const movement = {
    animationKeyframes: keyframes(frames),
    animationDuration: `${duration}ms`,
    animationTimingFunction: steady ? 'linear' : 'ease-in-out',
    animationIterationCount: 'infinite',
  };
  const look: unknown = running ? movement : css(frames[0] ?? {});
  return <View style={[style, look as ViewStyle]}>{children}</View>;
}
