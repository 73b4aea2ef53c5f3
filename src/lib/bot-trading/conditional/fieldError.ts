/** What is wrong with a form, and at which of its fields it is told. */
export interface FieldError<Field extends string> {
  field: Field;
  text: string;
}

/** The first check that has something to say. Each is only asked when those before it are content. */
export function firstError<Field extends string>(
  checks: readonly (readonly [field: Field, check: () => string | false | undefined])[],
): FieldError<Field> | undefined {
  for (const [field, check] of checks) {
    const text = check();
    if (text) return { field, text };
  }
  return undefined;
}

/** For the parsers of `SimpleTrading`, which throw the text of what is wrong. */
export function thrownText(parse: () => unknown): string | undefined {
  try {
    parse();
    return undefined;
  } catch (text) {
    if (typeof text === 'string') return text;
    throw text;
  }
}
