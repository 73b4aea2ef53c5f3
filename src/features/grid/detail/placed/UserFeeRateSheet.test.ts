/*
 * Checks how feeRateOf turns a typed percentage into a fraction or rejects it.
 */
import { feeRateOf } from './UserFeeRateSheet';

it.each([
  ['0.075', '0.00075'],
  ['0', '0'],
  ['', undefined],
  ['.', undefined],
  ['-0.1', undefined],
])('a fee of "%s" percent is sent as %s', (percent, rate) => expect(feeRateOf(percent)).toBe(rate));
