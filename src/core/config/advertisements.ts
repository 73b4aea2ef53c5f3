import { isRecord } from '@/lib/common/isRecord';
import { anything, type ReadBy, recordOf, text } from '@/lib/common/readers';

const readAdvertisement = recordOf({
  /** Addresses of the pictures for the light and the dark theme. */
  image: text,
  imageDark: text,
  /** What `openAppRoute` opens. */
  route: anything,
  displayRules: anything,
  boxStyle: anything,
  imageStyle: anything,
});
export type Advertisement = ReadBy<typeof readAdvertisement>;

/** Records are merged field by field and lists place by place; what `over` doesn't say stays. */
function merged(base: unknown, over: unknown): unknown {
  if (over === undefined) return base;
  if (Array.isArray(base) && Array.isArray(over)) {
    return Array.from({ length: Math.max(base.length, over.length) }, (_, at) => merged(base[at], over[at]));
  }
  if (!isRecord(base) || !isRecord(over) || Array.isArray(base) || Array.isArray(over)) return over;
  const names = new Set([...Object.keys(base), ...Object.keys(over)]);
  return Object.fromEntries([...names].map((name) => [name, merged(base[name], over[name])]));
}

/** The advertisement of a place in the app. It may take over what another one says and tell only the difference. */
export function advertisementOf(advertisements: unknown, key: string): Advertisement | undefined {
  const entry = isRecord(advertisements) ? advertisements[key] : undefined;
  if (!isRecord(advertisements) || !isRecord(entry)) return undefined;
  const { extends: from, ...own } = entry;
  const base = typeof from === 'string' ? advertisements[from] : undefined;
  if (!isRecord(base) && Object.keys(own).length === 0) return undefined;
  return readAdvertisement(merged(base, own));
}
