/**
 * Number of steps by default. Whole percents let the user reach exactly a half or a quarter, however wide the thumb is.
 */
const STEPS = 100;

export const progressOf = (fraction: number, steps = STEPS): number =>
  Math.round(Math.min(Math.max(fraction, 0), 1) * steps) / steps;

/** Steps that each key moves the thumb: one, a tenth of the way, or to the end. */
const BY_KEY: Readonly<Record<string, (steps: number) => number>> = {
  ArrowRight: () => 1,
  ArrowUp: () => 1,
  ArrowLeft: () => -1,
  ArrowDown: () => -1,
  PageUp: (steps) => Math.max(1, steps / 10),
  PageDown: (steps) => -Math.max(1, steps / 10),
  Home: (steps) => -steps,
  End: (steps) => steps,
};

/** Position of the thumb after a key; nothing for keys that don't move it. */
export function progressByKey(key: string, progress: number, steps = STEPS): number | undefined {
  const change = BY_KEY[key]?.(steps);
  return change === undefined ? undefined : progressOf(progress + change / steps, steps);
}
