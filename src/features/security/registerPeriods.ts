const MONTHS = 3;
const QUARTERS = 4;
/** Quarters to choose from. Two years are enough: nobody remembers more. */
const SHOWN = 8;

export interface RegisterPeriod {
  /** In whole seconds; 0 for the first period, which has no beginning. */
  startTimestamp: number;
  endTimestamp: number;
}

/** The quarters in which an account can have been opened, oldest first, up to the current one. */
export function registerPeriods(today: Date): RegisterPeriod[] {
  const current = today.getFullYear() * QUARTERS + Math.floor(today.getMonth() / MONTHS);
  const startOf = (quarter: number) =>
    new Date(Math.floor(quarter / QUARTERS), (quarter % QUARTERS) * MONTHS, 1).getTime() / 1000;
  return Array.from({ length: SHOWN }, (_, position) => {
    const quarter = current - SHOWN + 1 + position;
    return { startTimestamp: position === 0 ? 0 : startOf(quarter), endTimestamp: startOf(quarter + 1) - 1 };
  });
}
