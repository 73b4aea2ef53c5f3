import { createContext, useContext, useEffect, useState } from 'react';

/** What one page of forms remembers, whichever pair is chosen on it. */
export const FormChoice = createContext<{ made?: unknown } | undefined>(undefined);

/**
 * What a form is there for, such as to buy or to sell. Another pair empties its amounts and prices, but never turns a sale
 * into a purchase.
 */
export function useFormChoice<T>(first: T): [choice: T, choose: (choice: T) => void] {
  const remembered = useContext(FormChoice);
  const [choice, choose] = useState(() => (remembered?.made as T | undefined) ?? first);
  useEffect(() => {
    if (remembered) remembered.made = choice;
  }, [remembered, choice]);
  return [choice, choose];
}
