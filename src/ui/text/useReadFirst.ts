import { type RefObject, useEffect, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';
import { focusedNow, focusFirst } from '@/platform/focus';

/**
 * For what tells that something new is there, such as the title of a page that has opened: screen readers read it, and the
 * keyboard goes on from there.
 */
export function useReadFirst(isThere = true): RefObject<ViewInstance | null> {
  const view = useRef<ViewInstance>(null);
  const [before] = useState(focusedNow);
  useEffect(() => {
    if (isThere) return focusFirst(view.current, before);
  }, [isThere, before]);
  return view;
}
