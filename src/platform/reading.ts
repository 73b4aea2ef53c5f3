import { AccessibilityInfo, type ViewInstance } from 'react-native';

let hasReader = false;
const take = (isOn: boolean) => {
  hasReader = isOn;
};
void AccessibilityInfo.isScreenReaderEnabled().then(take);
AccessibilityInfo.addEventListener('screenReaderChanged', take);

/**
 * Whether a screen reader may be reading the view, which then shouldn't move by itself. Phones only tell that a reader
 * is on.
 */
export const isBeingRead = (_view: ViewInstance | null): boolean => hasReader;
