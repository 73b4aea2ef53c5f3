import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';

/** Whether there is a figure to reckon with. An empty field isn't one, and neither is a typed "0". */
export function isSet(value: DecimalInput): boolean {
  const decimal = new SafeDecimal(value);
  return decimal.isFinite() && !decimal.isZero();
}
