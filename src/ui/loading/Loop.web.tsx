import { StyleSheet, View, type ViewStyle } from 'react-native';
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

const movements = new WeakMap<readonly Frame[], ViewStyle>();

/**
 * Style of an animation. Browsers only take keyframes from a style sheet, so each animation is written into the page's
 * style sheet once.
 */
function movementOf(frames: readonly Frame[]): ViewStyle {
  let movement = movements.get(frames);
  if (!movement) {
    const steps = frames.length - 1;
    const animationKeyframes = Object.fromEntries(
      frames.map((frame, index) => [`${(100 * index) / steps}%`, css(frame)]),
    );
    const look: unknown = { animationKeyframes, animationIterationCount: 'infinite' };
    movement = StyleSheet.create({ look: look as ViewStyle }).look;
    movements.set(frames, movement);
  }
  return movement;
}

/** Repeats an animation of its content. The browser runs it by itself, also while scripts are busy. */
export function Loop({ frames, duration, running = true, steady = false, style, children }: LoopProps) {
  const pace: unknown = {
    animationDuration: `${duration}ms`,
    animationTimingFunction: steady ? 'linear' : 'ease-in-out',
  };
  const still: unknown = css(frames[0] ?? {});
  return (
    <View style={[style, running ? [movementOf(frames), pace as ViewStyle] : (still as ViewStyle)]}>{children}</View>
  );
}
