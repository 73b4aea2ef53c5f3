import { useContext, useEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, Platform, type ViewProps } from 'react-native';
import { ReachContext } from '../overlays/reach';

/** Longest time between the two taps of a double tap (ms). */
const DOUBLE = 300;
/** Longest distance between the two taps of a double tap, in points. */
const NEAR = 24;

interface Tap {
  button: object;
  name: string | undefined;
  time: number;
  x: number;
  y: number;
  deed: number;
}

let last: Tap | undefined;
/** Counts touches and keys. Between the two taps of a double tap there is no other touch or key. */
let deeds = 0;

export function countDeed(): void {
  deeds += 1;
}

const keys: object = Platform.OS === 'web' ? { onKeyDownCapture: countDeed } : {};

/** For the view around the whole app: it counts all touches and keys, and leaves them to the views inside. */
export const watchDeeds: ViewProps = {
  ...keys,
  onStartShouldSetResponderCapture: () => {
    countDeed();
    return false;
  },
};

interface Place {
  pageX?: number;
  pageY?: number;
  /** Number of clicks that the browser has counted; 0 for a key. */
  detail?: number;
}

const isRecent = (tap: Tap | undefined): tap is Tap => tap !== undefined && Math.abs(Date.now() - tap.time) < DOUBLE;

/** Whether the user meant to press this button. */
function isMeant(button: object, name: string | undefined, { pageX: x, pageY: y, detail }: Place): boolean {
  if (x === undefined || y === undefined || detail === 0) return true;
  const isSecond = isRecent(last) && deeds - last.deed <= 1 && Math.hypot(x - last.x, y - last.y) < NEAR;
  if (isSecond && (last?.button !== button || last.name !== name)) return false;
  last = { button, name, time: Date.now(), x, y, deed: deeds };
  return true;
}

/**
 * Ignores the second tap of a double tap if another button has taken the place of the first one: both taps were meant
 * for the first. `name` tells apart buttons for which a list uses the same view. A press is also ignored after a layer
 * has come over the button.
 */
export function useSingleTap(onPress: ((event: GestureResponderEvent) => void) | undefined, name?: string) {
  const button = useRef({});
  const isInReach = useContext(ReachContext);
  return (
    onPress &&
    ((event: GestureResponderEvent) => {
      // Tests press a button without an event.
      if (isInReach() && isMeant(button.current, name, event?.nativeEvent ?? {})) onPress(event);
    })
  );
}

/**
 * Guards parts that aren't buttons, as `useSingleTap` does. They ignore touches for as long as a tap before they
 * appeared could still become a double tap.
 */
export function useDeafToSecondTap(): ViewProps['pointerEvents'] {
  const [isDeaf, setDeaf] = useState(() => isRecent(last));
  useEffect(() => {
    const timer = setTimeout(() => setDeaf(false), DOUBLE);
    return () => clearTimeout(timer);
  }, []);
  return isDeaf ? 'none' : undefined;
}
