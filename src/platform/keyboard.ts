import { Keyboard, Platform } from 'react-native';

const isIos = Platform.OS === 'ios';

/**
 * Calls back with the height of the keyboard's upper edge, measured from the top of the screen; with null once the
 * keyboard has gone.
 */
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
