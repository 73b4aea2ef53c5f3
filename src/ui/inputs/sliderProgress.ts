/** Whole percents: an amount of exactly a half or a quarter can be reached by a thumb of any size. */
const STEPS = 100;

export const progressOf = (fraction: number): number => Math.round(Math.min(Math.max(fraction, 0), 1) * STEPS) / STEPS;

const BY_KEY: Readonly<Record<string, number>> = {
  ArrowRight: 0.01,
  ArrowUp: 0.01,
  ArrowLeft: -0.01,
  ArrowDown: -0.01,
  PageUp: 0.1,
  PageDown: -0.1,
  Home: -1,
  End: 1,
};

/** Where a key moves the thumb to; nothing for keys that don't move it. */
export function progressByKey(key: string, progress: number): number | undefined {
  const change = BY_KEY[key];
  return change === undefined ? undefined : progressOf(progress + change);
}
