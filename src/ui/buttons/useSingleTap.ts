import { useContext, useEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, Platform, type ViewProps } from 'react-native';
import { ReachContext } from '../overlays/reach';

/** The second tap of a double tap comes within this time, in milliseconds, */
const DOUBLE = 300;
/** and this close to the first, in points. */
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
/** Counts touches and keys. A second tap follows the first with nothing between them. */
let deeds = 0;

export function countDeed(): void {
  deeds += 1;
}

const keys: object = Platform.OS === 'web' ? { onKeyDownCapture: countDeed } : {};

/** For the view around the whole app: it sees whatever is touched and leaves it to those inside. */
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
  /** How many clicks the browser has counted: none for a key. */
  detail?: number;
}

const isRecent = (tap: Tap | undefined): tap is Tap => tap !== undefined && Math.abs(Date.now() - tap.time) < DOUBLE;

/** Answers whether a press is meant for its button. */
function isMeant(button: object, name: string | undefined, { pageX: x, pageY: y, detail }: Place): boolean {
  if (x === undefined || y === undefined || detail === 0) return true;
  const isSecond = isRecent(last) && deeds - last.deed <= 1 && Math.hypot(x - last.x, y - last.y) < NEAR;
  if (isSecond && (last?.button !== button || last.name !== name)) return false;
  last = { button, name, time: Date.now(), x, y, deed: deeds };
  return true;
}

/**
 * Keeps the second tap of a double tap from what came into the place of the first tap's button: it was meant for the
 * same one. `name` tells apart what a list draws with the same view. What was pressed before a layer came over it does
 * nothing either.
 */
export function useSingleTap(onPress: ((event: GestureResponderEvent) => void) | undefined, name?: string) {
  const button = useRef({});
  const isInReach = useContext(ReachContext);
  return (
    onPress &&
    ((event: GestureResponderEvent) => {
      // Tests press without an event.
      if (isInReach() && isMeant(button.current, name, event?.nativeEvent ?? {})) onPress(event);
    })
  );
}

/** The same for what isn't made of buttons: deaf to touches while a tap from before it came may still be a double one. */
export function useDeafToSecondTap(): ViewProps['pointerEvents'] {
  const [isDeaf, setDeaf] = useState(() => isRecent(last));
  useEffect(() => {
    const timer = setTimeout(() => setDeaf(false), DOUBLE);
    return () => clearTimeout(timer);
  }, []);
  return isDeaf ? 'none' : undefined;
}
