import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/** A price, amount or leverage to calculate with; undefined for 0, which records say where there is none. */
export const above0 = (value: DecimalInput): SafeDecimal | undefined => {
  const decimal = SafeDecimal.known(value);
  return decimal?.gt(0) ? decimal : undefined;
};
