/** Error in a form, with the field that shows it. */
export interface FieldError<Field extends string> {
  field: Field;
  text: string;
}

/** First error of a list of checks. Each check is only run when those before it have found nothing. */
export function firstError<Field extends string>(
  checks: readonly (readonly [field: Field, check: () => string | false | undefined])[],
): FieldError<Field> | undefined {
  for (const [field, check] of checks) {
    const text = check();
    if (text) return { field, text };
  }
  return undefined;
}

/** Text that a parser throws, like those of `SimpleTrading`; undefined when it accepts the input. */
export function thrownText(parse: () => unknown): string | undefined {
  try {
    parse();
    return undefined;
  } catch (text) {
    if (typeof text === 'string') return text;
    throw text;
  }
}
