/**
 * Sorts a copy; even counts give the upper middle value, empty lists NaN.
 */
export const median = (numbers: readonly number[]): number =>
  numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? NaN;
