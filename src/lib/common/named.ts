/** A record of texts that equal their names. */
export const named = <const N extends string>(...names: N[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { [K in N]: K };
