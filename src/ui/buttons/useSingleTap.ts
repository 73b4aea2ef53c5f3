import { useContext, useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';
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
}

let last: Tap | undefined;

interface Place {
  pageX?: number;
  pageY?: number;
  /** How many clicks the browser has counted: none for a key. */
  detail?: number;
}

/** Answers whether a press is meant for its button. */
function isMeant(button: object, name: string | undefined, { pageX: x, pageY: y, detail }: Place): boolean {
  if (x === undefined || y === undefined || detail === 0) return true;
  const before = last;
  const time = Date.now();
  const isSecond =
    before !== undefined && Math.abs(time - before.time) < DOUBLE && Math.hypot(x - before.x, y - before.y) < NEAR;
  if (isSecond && (before.button !== button || before.name !== name)) return false;
  last = { button, name, time, x, y };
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
