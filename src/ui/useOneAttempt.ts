import { useRef, useState } from 'react';

/**
 * Runs one attempt at a time. A press during an attempt does nothing. The next attempt can begin whether the last one
 * succeeded or failed.
 */
export function useOneAttempt(): [isBusy: boolean, run: (attempt: () => Promise<void>) => void] {
  const [isBusy, setBusy] = useState(false);
  // A second press can come before the busy state is drawn.
  const isRunning = useRef(false);
  const run = async (attempt: () => Promise<void>) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    try {
      await attempt();
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  };
  return [isBusy, (attempt) => void run(attempt)];
}
