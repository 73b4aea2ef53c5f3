import { useEffect, useRef } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/**
 * Announces a text when it changes, and with `isNews` also when it appears. Only iPhones need this: on other devices
 * screen readers follow `accessibilityLiveRegion`.
 */
export function useSpoken(text: string | undefined, isNews = true): void {
  const known = useRef(isNews ? undefined : text);
  useEffect(() => {
    if (Platform.OS !== 'ios' || text === known.current) return;
    known.current = text;
    // The announcement waits until the name of the pressed button has been read.
    if (text) AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [text]);
}
