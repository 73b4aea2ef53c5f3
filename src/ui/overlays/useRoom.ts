import { useEffect, useState } from 'react';
import { Dimensions, type LayoutChangeEvent } from 'react-native';
import { watchKeyboard } from '@/platform/keyboard';

/**
 * Where a layer ends that fills the screen, or what fills the rest of it below a header; and its `floor`: the upper edge of
 * the keyboard, or that end.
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
