import { Keyboard, Platform } from 'react-native';

const isIos = Platform.OS === 'ios';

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
