import { useCallback, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';

interface Size {
  width: number;
  height: number;
}

/**
 * The size of a view, and the function that the view needs as `onLayout`. The size is zero until the view is laid out.
 */
export function useComponentSize(): [Size, (event: LayoutChangeEvent) => void] {
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  const onLayout = useCallback(({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const { width, height } = layout;
    setSize((known) => (known.width === width && known.height === height ? known : { width, height }));
  }, []);
  return [size, onLayout];
}
