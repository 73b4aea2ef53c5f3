import { isRecord } from '@/lib/common/isRecord';
import { anything, type ReadBy, recordOf, text } from '@/lib/common/readers';

const readAdvertisement = recordOf({
  /** Addresses of the pictures for the light and the dark theme. */
  image: text,
  imageDark: text,
  /** Place that a tap leads to, as `openAppRoute` takes it. */
  route: anything,
  displayRules: anything,
  boxStyle: anything,
  imageStyle: anything,
});
export type Advertisement = ReadBy<typeof readAdvertisement>;

/**
 * Lays `over` on `base`: records are merged field by field, lists place by place. Values missing in `over` keep those
 * of `base`.
 */
function merged(base: unknown, over: unknown): unknown {
  if (over === undefined) return base;
  if (Array.isArray(base) && Array.isArray(over)) {
    return Array.from({ length: Math.max(base.length, over.length) }, (_, at) => merged(base[at], over[at]));
  }
  if (!isRecord(base) || !isRecord(over) || Array.isArray(base) || Array.isArray(over)) return over;
  const names = new Set([...Object.keys(base), ...Object.keys(over)]);
  return Object.fromEntries([...names].map((name) => [name, merged(base[name], over[name])]));
}

/**
 * The advertisement of a place in the app. With `extends`, its entry takes over another entry and holds only the
 * differences.
 */
export function advertisementOf(advertisements: unknown, key: string): Advertisement | undefined {
  const entry = isRecord(advertisements) ? advertisements[key] : undefined;
  if (!isRecord(advertisements) || !isRecord(entry)) return undefined;
  const { extends: from, ...own } = entry;
  const base = typeof from === 'string' ? advertisements[from] : undefined;
  if (!isRecord(base) && Object.keys(own).length === 0) return undefined;
  return readAdvertisement(merged(base, own));
}
