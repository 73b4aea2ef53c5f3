import { Keyboard, Platform } from 'react-native';

const isIos = Platform.OS === 'ios';

/** Whether people type on keys of a computer. Number keys of phones may have a comma and no point. */
export const hasComputerKeys = (): boolean => false;

/** Tells where the keyboard's upper edge stands, from the top of the screen; null once it has gone. */
export function watchKeyboard(onMove: (top: number | null) => void): () => void {
  const open = Keyboard.metrics();
  if (open) onMove(open.screenY);
  const subscriptions = [
    Keyboard.addListener(isIos ? 'keyboardWillShow' : 'keyboardDidShow', (event) =>
      onMove(event.endCoordinates.screenY),
    ),
    Keyboard.addListener(isIos ? 'keyboardWillHide' : 'keyboardDidHide', () => onMove(null)),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}
