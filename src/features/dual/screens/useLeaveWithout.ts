import { useEffect, useRef } from 'react';
import { useGoBack } from '@/ui/headers/NavigationHeader';

/** Leaves a page whose answer nobody waits for: a reload in the browser keeps the page, but not who opened it. */
export function useLeaveWithout(answer: unknown): void {
  const goBack = useGoBack();
  const isLost = useRef(answer === undefined);
  useEffect(() => {
    if (isLost.current) goBack();
    isLost.current = false;
  }, [goBack]);
}
