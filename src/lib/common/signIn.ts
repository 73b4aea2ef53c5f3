let current = 0;

/**
 * Counts the sign-ins and sign-outs on this device. What began under another number, an answer on its way as well as a
 * token, belongs to somebody else, or to a sign-in that has ended.
 */
export const signInNumber = (): number => current;

export function signInChanged(): void {
  current += 1;
}
