import { type RefObject, useEffect, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';
import { focusedNow, focusFirst } from '@/platform/focus';

/**
 * Ref for a view that announces something new, such as the title of a page that has opened. Screen readers read it, and
 * the keyboard's focus goes on from there.
 */
export function useReadFirst(isThere = true): RefObject<ViewInstance | null> {
  const view = useRef<ViewInstance>(null);
  const [before] = useState(focusedNow);
  useEffect(() => {
    if (isThere) return focusFirst(view.current, before);
  }, [isThere, before]);
  return view;
}
