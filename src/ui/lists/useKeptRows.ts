import { isValidElement, type ReactElement, useRef } from 'react';
import type { FlatListProps } from 'react-native';

const isSame = (one: ReactElement<object>, other: ReactElement<object>): boolean => {
  const [before, after] = [Object.entries(one.props), Object.entries(other.props)];
  return (
    one.type === other.type &&
    one.key === other.key &&
    before.length === after.length &&
    after.every(([name, value]) => Object.is(value, (one.props as Record<string, unknown>)[name]))
  );
};

/**
 * Draws rows with `renderItem`, which is a new function at each draw of most lists. A row that gets the same properties
 * as before isn't drawn again.
 */
export function useKeptRows<T>(renderItem: FlatListProps<T>['renderItem']): FlatListProps<T>['renderItem'] {
  const kept = useRef(new WeakMap<object, ReactElement<object>>());
  return (
    renderItem &&
    ((info) => {
      const row = renderItem(info);
      const { item } = info;
      if (typeof item !== 'object' || item === null || !isValidElement<object>(row)) return row;
      const before = kept.current.get(item);
      if (before && isSame(before, row)) return before;
      kept.current.set(item, row);
      return row;
    })
  );
}
