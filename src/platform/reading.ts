import { AccessibilityInfo, type ViewInstance } from 'react-native';

let hasReader = false;
const take = (isOn: boolean) => {
  hasReader = isOn;
};
void AccessibilityInfo.isScreenReaderEnabled().then(take);
AccessibilityInfo.addEventListener('screenReaderChanged', take);

/** Whether it may be read out just now: it shouldn't move by itself then. Phones only tell that a screen reader is on. */
export const isBeingRead = (_view: ViewInstance | null): boolean => hasReader;
