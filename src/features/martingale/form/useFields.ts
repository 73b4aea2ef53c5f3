import { useCallback, useState } from 'react';
import type { MartingaleFields } from './useMartingaleParams';

/** The fields of a tab. They outlive a look at the other tabs. */
export function useFields<F extends MartingaleFields>(first: () => F): [fields: F, change: (part: Partial<F>) => void] {
  const [fields, setFields] = useState(first);
  const change = useCallback((part: Partial<F>) => setFields((before) => ({ ...before, ...part })), []);
  return [fields, change];
}
