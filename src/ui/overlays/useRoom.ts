import { useEffect, useState } from 'react';
import { Dimensions, type LayoutChangeEvent } from 'react-native';
import { watchKeyboard } from '@/platform/keyboard';

/**
 * Heights for a layer that fills the screen, or the rest of the screen below a header. `whole` is the layer's lower
 * end; `floor` is the upper edge of the keyboard, or the same as `whole` while the keyboard is closed.
 */
export function useRoom() {
  const [whole, setWhole] = useState(() => Dimensions.get('window').height);
  const [keyboardTop, setKeyboardTop] = useState<number | null>(null);
  useEffect(() => watchKeyboard(setKeyboardTop), []);
  return {
    whole,
    floor: Math.min(whole, keyboardTop ?? whole),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setWhole(nativeEvent.layout.y + nativeEvent.layout.height),
  };
}
