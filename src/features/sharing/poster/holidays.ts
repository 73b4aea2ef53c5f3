/** Start of the holidays: from 22 to 28 December 2023 (UTC), pictures had snow and a wish on them. */
const BEGIN = Date.UTC(2023, 11, 22);
const END = Date.UTC(2023, 11, 28);

export const isHoliday = (now = Date.now()): boolean => now > BEGIN && now < END;
