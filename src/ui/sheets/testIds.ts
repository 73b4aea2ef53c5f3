export const sheetIds = {
  /** A value in the sheet that asks for a day. `part` is "month", "day" or "year". */
  date: (part: string, value: number) => `sheet-${part}-${value}`,
};
