type Body = Readonly<Record<string, unknown>>;

const AMOUNT = /^\d+(\.\d+)?$/;

/** A field of a request that is missing or can't be used. */
export class UnfitField extends Error {
  constructor(name: string, wanted: string) {
    super(`"${name}" must be ${wanted}`);
  }
}

export function textField(body: Body, name: string): string {
  const value = body[name];
  if (typeof value !== 'string' || value === '') throw new UnfitField(name, 'a text');
  return value;
}

/** Text of a field, or an empty one when the field is absent. */
export function optionalText(body: Body, name: string): string {
  const value = body[name] ?? '';
  if (typeof value !== 'string') throw new UnfitField(name, 'a text');
  return value;
}

export function wholeNumber(body: Body, name: string, least = 0): number {
  const value = body[name];
  if (typeof value !== 'number' || !Number.isSafeInteger(value) || value < least) {
    throw new UnfitField(name, `a whole number from ${least} on`);
  }
  return value;
}

export function recordField(body: Body, name: string): Body {
  const value = body[name];
  if (!isRecord(value)) throw new UnfitField(name, 'a record');
  return value;
}

/** Reads amounts by coin, which must be decimal texts. */
export function amountsField(body: Body, name: string): Record<string, string> {
  const amounts: Record<string, string> = {};
  for (const [coin, amount] of Object.entries(recordField(body, name))) {
    if (typeof amount !== 'string' || !AMOUNT.test(amount)) throw new UnfitField(`${name}.${coin}`, 'a decimal text');
    amounts[coin.toUpperCase()] = amount;
  }
  return amounts;
}

export function isRecord(value: unknown): value is Readonly<Record<string, unknown>> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
