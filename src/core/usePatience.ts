import { useEffect, useState } from 'react';
import { usePageFocused } from './PageFocusManager';

/** Longest wait before the user can retry (ms). Some services that are down never answer. */
const PATIENCE = 5000;

/**
 * Tells whether data takes too long to come. `retry` begins a new wait, and asks again at once if `ask` is given. A new
 * wait also begins when the user comes back to the screen: while it is hidden, nothing is asked for.
 */
export function usePatience(ask?: () => void): { isOver: boolean; retry: () => void } {
  const isFocused = usePageFocused();
  const [attempt, setAttempt] = useState(0);
  const [gaveUp, giveUp] = useState<number>();
  useEffect(() => {
    if (!isFocused) return;
    const timer = setTimeout(() => giveUp(attempt), PATIENCE);
    return () => {
      clearTimeout(timer);
      giveUp(undefined);
    };
  }, [attempt, isFocused]);
  const retry = () => {
    setAttempt(attempt + 1);
    ask?.();
  };
  return { isOver: gaveUp === attempt, retry };
}
