import { useEffect, useRef } from 'react';
import { useGoBack } from '@/ui/headers/NavigationHeader';

/**
 * Leaves a page that was opened without `answer`, the function that takes the user's choice: a reload in the browser
 * keeps the page, but loses the function.
 */
export function useLeaveWithout(answer: unknown): void {
  const goBack = useGoBack();
  const isLost = useRef(answer === undefined);
  useEffect(() => {
    if (isLost.current) goBack();
    isLost.current = false;
  }, [goBack]);
}
