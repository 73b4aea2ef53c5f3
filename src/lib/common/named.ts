/** A record in which every value is the text of its own name. */
export const named = <const N extends string>(...names: N[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { [K in N]: K };
