import { isRecord } from './isRecord';

type Target = Record<string, unknown>;

/** Names that are never merged: with them a server's record could change what every object of the app inherits. */
const FORBIDDEN: readonly string[] = ['__proto__', 'constructor', 'prototype'];

const isPlain = (value: unknown): value is Target => isRecord(value) && !Array.isArray(value);

const into = (known: unknown, value: Target): Target => merge(isPlain(known) ? known : {}, value);

function mergeList(known: unknown, list: readonly unknown[]): unknown[] {
  const before: readonly unknown[] = Array.isArray(known) ? known : [];
  return list.map((entry, index) => (isPlain(entry) ? into(before[index], entry) : entry));
}

/**
 * Merges server records into `target`, which is changed and returned. Fields that a source doesn't have stay. A list
 * gets the source's length, and its records are merged by their place.
 */
export function merge<T extends object>(target: T, ...sources: readonly object[]): T {
  const merged = target as Target;
  for (const source of sources) {
    for (const [key, value] of Object.entries(source)) {
      if (FORBIDDEN.includes(key)) continue;
      if (Array.isArray(value)) merged[key] = mergeList(merged[key], value);
      else merged[key] = isPlain(value) ? into(merged[key], value) : value;
    }
  }
  return target;
}

/** A new record: `known` with a change merged into it. */
export const withChange = <T extends object>(known: T, change: object): T => merge({} as T, known, change);
