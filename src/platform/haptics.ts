import { AndroidHaptics, ImpactFeedbackStyle, impactAsync, performAndroidHapticsAsync } from 'expo-haptics';
import { Platform } from 'react-native';

export type HapticFeedback = 'soft' | 'light';

export const canGiveHapticFeedback = true;

/**
 * Answers a touch with a short vibration. On Android it is the vibration of the system's own controls, so the system's
 * setting for those counts.
 */
export function giveHapticFeedback(feedback: HapticFeedback): void {
  const given =
    Platform.OS === 'android'
      ? performAndroidHapticsAsync(feedback === 'soft' ? AndroidHaptics.Clock_Tick : AndroidHaptics.Context_Click)
      : impactAsync(feedback === 'soft' ? ImpactFeedbackStyle.Soft : ImpactFeedbackStyle.Light);
  given.catch(() => {});
}
