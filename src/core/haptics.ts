import { giveHapticFeedback, type HapticFeedback } from '@/platform/haptics';
import { LocalStorageKey } from './storage/LocalStorageKey';
import { LocalStorageManager } from './storage/LocalStorageManager';

export const AppHapticType = { changeTab: 'changeTab', toast: 'toast', sheetTip: 'sheetTip' } as const;
export type AppHapticType = (typeof AppHapticType)[keyof typeof AppHapticType];

const feedbackOf = (type: AppHapticType): HapticFeedback => (type === AppHapticType.sheetTip ? 'light' : 'soft');

/** Makes the phone vibrate lightly at a touch, unless the user has turned this off in the settings. */
export function hapticTrigger(type: AppHapticType, explicitType?: HapticFeedback): void {
  LocalStorageManager.getObject(LocalStorageKey.KEY_APP_HAPTIC_FEEDBACK_OPEN, true).subscribe((isOn) => {
    if (isOn) giveHapticFeedback(explicitType ?? feedbackOf(type));
  });
}
