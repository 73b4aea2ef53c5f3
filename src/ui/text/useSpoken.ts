import { useEffect } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/** Says a text when it appears or changes. Only iPhones need it: elsewhere screen readers follow `accessibilityLiveRegion`. */
export function useSpoken(text: string | undefined): void {
  useEffect(() => {
    if (Platform.OS !== 'ios' || !text) return;
    // After what is being said of the button that was pressed.
    AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
  }, [text]);
}
