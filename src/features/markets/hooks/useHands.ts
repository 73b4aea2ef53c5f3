import { useState } from 'react';
import { isRowFocused } from '@/platform/focus';

/**
 * How long after the last touch the user still counts as busy with a list (ms): they look for the next row before they
 * touch it.
 */
const REST = 1500;

const never = () => false;

/**
 * Tells whether the user is busy with a list: they touch or scroll it, did so a moment ago, stand on one of its rows with
 * the keyboard, or have opened one of its menus. Its rows then keep their places. The functions never change.
 */
export function useHands(isOpen: () => boolean = never) {
  const [hands] = useState(() => {
    let handledAt = 0;
    return {
      onHandled: () => {
        handledAt = Date.now();
      },
      isHeld: () => isOpen() || isRowFocused() || Date.now() - handledAt < REST,
    };
  });
  return hands;
}
