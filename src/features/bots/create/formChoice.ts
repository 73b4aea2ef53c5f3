import { createContext, useContext, useEffect, useState } from 'react';

/** A choice that the page of a form remembers when the user changes the pair. */
export const FormChoice = createContext<{ made?: unknown } | undefined>(undefined);

/**
 * Choice of what a form is for, such as to buy or to sell. Another pair empties the form's amounts and prices, but
 * never turns a sale into a purchase.
 */
export function useFormChoice<T>(first: T): [choice: T, choose: (choice: T) => void] {
  const remembered = useContext(FormChoice);
  const [choice, choose] = useState(() => (remembered?.made as T | undefined) ?? first);
  useEffect(() => {
    if (remembered) remembered.made = choice;
  }, [remembered, choice]);
  return [choice, choose];
}
