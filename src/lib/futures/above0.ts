import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';

/** Reads a price, amount or leverage of a record; undefined for 0, which means that there is none. */
export const above0 = (value: DecimalInput): SafeDecimal | undefined => {
  const decimal = SafeDecimal.known(value);
  return decimal?.gt(0) ? decimal : undefined;
};
