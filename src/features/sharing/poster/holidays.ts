/** Pictures had snow and a wish on them from 22 to 28 December 2023, by the clock of Greenwich. */
const BEGIN = Date.UTC(2023, 11, 22);
const END = Date.UTC(2023, 11, 28);

export const isHoliday = (now = Date.now()): boolean => now > BEGIN && now < END;
