/** Options whose label begins with the text, whether in capitals or not. */
export const filterOptions = <O extends { label: string }>(options: readonly O[], text: string): readonly O[] =>
  text ? options.filter(({ label }) => label.toLowerCase().startsWith(text.toLowerCase())) : options;
