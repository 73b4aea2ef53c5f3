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
