import { AccessibilityInfo } from 'react-native';

let isReduced: boolean | undefined;

/** Whether the user has asked the phone for less movement. */
export function isMotionReduced(): boolean {
  if (isReduced === undefined) {
    isReduced = false;
    const take = (wish: boolean) => {
      isReduced = wish;
    };
    void AccessibilityInfo.isReduceMotionEnabled().then(take);
    AccessibilityInfo.addEventListener('reduceMotionChanged', take);
  }
  return isReduced;
}
