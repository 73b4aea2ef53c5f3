/** Random-looking number from 0 up to 1. The same arguments always give the same number. */
export function noise(seed: number, a: number, b = 0): number {
  let hash = seed ^ Math.imul(a, 0x9e3779b1) ^ Math.imul(b + 1, 0x85ebca6b);
  hash = Math.imul(hash ^ (hash >>> 16), 0x21f0aaad);
  hash = Math.imul(hash ^ (hash >>> 15), 0x735a2d97);
  return ((hash ^ (hash >>> 15)) >>> 0) / 2 ** 32;
}

/** Random-looking number, mostly near 0, with a standard deviation of 1 and never beyond 3. */
export function swing(seed: number, a: number, b = 0): number {
  return 2 * (noise(seed, a, 3 * b) + noise(seed, a, 3 * b + 1) + noise(seed, a, 3 * b + 2) - 1.5);
}

/** Makes a separate seed for each name. */
export function seedOf(seed: number, name: string): number {
  let hash = seed;
  for (const character of name) hash = Math.imul(hash ^ character.charCodeAt(0), 0x01000193);
  return hash ^ (hash >>> 13);
}
