export const sheetIds = {
  /** Of the sheet that asks for a day: "month", "day" or "year", and its number. */
  date: (part: string, value: number) => `sheet-${part}-${value}`,
};
