import { useEffect, useRef } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/**
 * Says a text when it changes, and one that `isNews` also when it appears. Only iPhones need it: elsewhere screen readers
 * follow `accessibilityLiveRegion`.
 */
export function useSpoken(text: string | undefined, isNews = true): void {
  const known = useRef(isNews ? undefined : text);
  useEffect(() => {
    if (Platform.OS !== 'ios' || text === known.current) return;
    known.current = text;
    // After what is being said of the button that was pressed.
    if (text) AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [text]);
}
