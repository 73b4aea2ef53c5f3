import { useEffect, useState } from 'react';

/** Some services that are down let everybody wait. */
const PATIENCE = 5000;

/** For what is asked for until it comes: whether it has taken too long, and how to ask at once or wait on. */
export function usePatience(ask?: () => void): { isOver: boolean; retry: () => void } {
  const [attempt, setAttempt] = useState(0);
  const [gaveUp, giveUp] = useState<number>();
  useEffect(() => {
    const timer = setTimeout(() => giveUp(attempt), PATIENCE);
    return () => clearTimeout(timer);
  }, [attempt]);
  const retry = () => {
    setAttempt(attempt + 1);
    ask?.();
  };
  return { isOver: gaveUp === attempt, retry };
}
