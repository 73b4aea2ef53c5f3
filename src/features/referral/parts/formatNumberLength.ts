import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/** Figure as text of a fixed length: "-" fills free places at its start, and a longer figure loses its last digits. */
export const formatNumberLength = (value: DecimalInput, decimals: number, length: number): string =>
  new SafeDecimal(value).toFixed(decimals, SafeDecimal.ROUND_DOWN).padStart(length, '-').slice(0, length);
