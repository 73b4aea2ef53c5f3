/** Whole percents: an amount of exactly a half or a quarter can be reached by a thumb of any size. */
const STEPS = 100;

export const progressOf = (fraction: number, steps = STEPS): number =>
  Math.round(Math.min(Math.max(fraction, 0), 1) * steps) / steps;

/** In steps: one, or a tenth of the way. */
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

/** Where a key moves the thumb to; nothing for keys that don't move it. */
export function progressByKey(key: string, progress: number, steps = STEPS): number | undefined {
  const change = BY_KEY[key]?.(steps);
  return change === undefined ? undefined : progressOf(progress + change / steps, steps);
}
