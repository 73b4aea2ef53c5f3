import { useState } from 'react';

/**
 * A value that belongs to a component, and doesn't draw it again when it changes: [holder of the value, function that
 * changes it].
 */
export function useVariable<T>(initial: T): [{ current: T }, (value: T) => void] {
  const [pair] = useState<[{ current: T }, (value: T) => void]>(() => {
    const holder = { current: initial };
    return [
      holder,
      (value) => {
        holder.current = value;
      },
    ];
  });
  return pair;
}
