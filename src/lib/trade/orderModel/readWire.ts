import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireAmount } from '../wireRecords';

type Sent<T> = T | null | undefined;

/** The number that a server's field holds; 0 when it is absent, empty or no number. */
export const numberOf = (value: Sent<WireAmount>): number => new SafeDecimal(value).toNumber();

/** Keeps "the server names none" apart from 0. */
export const optionalNumber = (value: Sent<WireAmount>): number | undefined =>
  value === null || value === undefined ? undefined : numberOf(value);

/** The server leaves a setting unset with nothing, an empty text or the number 0. The text "0" is a setting. */
export const numberWhenSet = (value: Sent<WireAmount>): number | undefined => (value ? numberOf(value) : undefined);

/** A setting that counts only when it isn't 0, however that is written. */
export const nonZeroNumber = (value: Sent<WireAmount>): number | undefined => numberOf(value) || undefined;

/** Amounts that stay decimal texts. */
export const textOf = (value: Sent<WireAmount>, fallback = ''): string =>
  value === null || value === undefined ? fallback : String(value);

export const whenSet = <T>(value: Sent<T>): T | undefined => value || undefined;

export const listOf = <T>(value: Sent<T[]>): T[] =>
  Array.isArray(value) ? value.filter((entry) => entry !== null && entry !== undefined) : [];
