/**
 * Answer of a form's check, or the text that the check throws for the user, like those of `SimpleTrading`. Anything else
 * that is thrown is a fault of the program, and is thrown on.
 */
export function answerOrText<T>(check: () => T): [answer?: T, text?: string] {
  try {
    return [check()];
  } catch (text) {
    if (typeof text === 'string') return [undefined, text];
    throw text;
  }
}

/** Text that a form's check throws for the user; undefined when it accepts the input. */
export const thrownText = (check: () => unknown): string | undefined => answerOrText(check)[1];
