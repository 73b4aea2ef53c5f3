import { useEffect, useState } from 'react';
import { Dimensions, type LayoutChangeEvent } from 'react-native';
import { watchKeyboard } from '@/platform/keyboard';

/** The height of a layer that fills the screen, and its `floor`: the upper edge of the keyboard, or the layer's end. */
export function useRoom() {
  const [whole, setWhole] = useState(() => Dimensions.get('window').height);
  const [keyboardTop, setKeyboardTop] = useState<number | null>(null);
  useEffect(() => watchKeyboard(setKeyboardTop), []);
  return {
    whole,
    floor: Math.min(whole, keyboardTop ?? whole),
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setWhole(nativeEvent.layout.height),
  };
}
