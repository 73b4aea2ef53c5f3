import { useCallback, useState } from 'react';
import type { MartingaleFields } from './useMartingaleParams';

/** Fields of a tab, kept while the user looks at the other tabs. */
export function useFields<F extends MartingaleFields>(first: () => F): [fields: F, change: (part: Partial<F>) => void] {
  const [fields, setFields] = useState(first);
  const change = useCallback((part: Partial<F>) => setFields((before) => ({ ...before, ...part })), []);
  return [fields, change];
}
