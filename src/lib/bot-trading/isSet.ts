import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';

/** Whether a value is a figure to calculate with. An empty field isn't one, and neither is a typed "0". */
export function isSet(value: DecimalInput): boolean {
  const decimal = new SafeDecimal(value);
  return decimal.isFinite() && !decimal.isZero();
}
