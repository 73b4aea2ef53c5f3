import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireAmount } from '../wireRecords';

type Sent<T> = T | null | undefined;

/** Number in a server's field; 0 when the field is absent, empty or no number. */
export const numberOf = (value: Sent<WireAmount>): number => new SafeDecimal(value).toNumber();

/** Number in a server's field; nothing when the field is absent, which 0 would hide. */
export const optionalNumber = (value: Sent<WireAmount>): number | undefined =>
  value === null || value === undefined ? undefined : numberOf(value);

/**
 * Number of a setting. Nothing, an empty text or the number 0 mean that the setting isn't set; the text "0" is a value.
 */
export const numberWhenSet = (value: Sent<WireAmount>): number | undefined => (value ? numberOf(value) : undefined);

/** Number of a setting that counts only when it isn't 0, whether as a number or a text. */
export const nonZeroNumber = (value: Sent<WireAmount>): number | undefined => numberOf(value) || undefined;

/** Amount in a server's field as decimal text. */
export const textOf = (value: Sent<WireAmount>, fallback = ''): string =>
  value === null || value === undefined ? fallback : String(value);

export const whenSet = <T>(value: Sent<T>): T | undefined => value || undefined;

export const listOf = <T>(value: Sent<T[]>): T[] =>
  Array.isArray(value) ? value.filter((entry) => entry !== null && entry !== undefined) : [];
