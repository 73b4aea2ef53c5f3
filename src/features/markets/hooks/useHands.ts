import { useState } from 'react';

/** People look for the next row before they touch it. */
const REST = 1500;

const never = () => false;

/**
 * Tells whether somebody is busy with a list: touches or scrolls it, did so a moment ago, or has opened something of
 * it. Its rows keep their places then. The functions stay the same ones.
 */
export function useHands(isOpen: () => boolean = never) {
  const [hands] = useState(() => {
    let handledAt = 0;
    return {
      onHandled: () => {
        handledAt = Date.now();
      },
      isHeld: () => isOpen() || Date.now() - handledAt < REST,
    };
  });
  return hands;
}
