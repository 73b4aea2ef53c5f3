import { useEffect, useState } from 'react';
import { usePageFocused } from './PageFocusManager';

/** Some services that are down let everybody wait. */
const PATIENCE = 5000;

/**
 * For what is asked for until it comes: whether it has taken too long, and how to ask at once or wait on. Out of sight
 * nothing is asked for: a new wait begins when people come back.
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
