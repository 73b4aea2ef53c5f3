import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/** A figure for so many places: "-" stands for those that it leaves empty, and a longer one loses its last digits. */
export const formatNumberLength = (value: DecimalInput, decimals: number, length: number): string =>
  new SafeDecimal(value).toFixed(decimals, SafeDecimal.ROUND_DOWN).padStart(length, '-').slice(0, length);
