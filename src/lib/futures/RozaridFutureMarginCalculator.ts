import { isNumber } from '../bot-trading/isNumber';
import { listOf, number, type ReadBy, recordOf } from '../common/readers';
import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';

/** From a position value on, the share of it that must be left as margin. `calc_n` makes up for the smaller shares below. */
export const readTiers = listOf(recordOf({ value: number, ratio: number, calc_n: number }, 'value', 'ratio'));
export type MaintenanceTier = ReadBy<typeof readTiers>[number];

interface LeveredPosition {
  side: 'long' | 'short';
  avgPrice: DecimalInput;
  /** In the base coin, without a sign. */
  position: DecimalInput;
  /** 1 divided by the leverage. */
  inverseLeverage: DecimalInput;
  fee?: DecimalInput;
}

/** The price at which what is left of the margin is what the tier asks for. */
function getLiquidationPrice(held: LeveredPosition, { ratio, calc_n = 0 }: MaintenanceTier): SafeDecimal {
  const { side, avgPrice, position, inverseLeverage, fee = 0 } = held;
  const one = new SafeDecimal(1);
  const value = SafeDecimal.mul(avgPrice, position);
  return side === 'long'
    ? one.sub(inverseLeverage).mul(value).add(fee).sub(calc_n).div(one.sub(ratio).mul(position))
    : one.add(inverseLeverage).mul(value).add(fee).add(calc_n).div(one.add(ratio).mul(position));
}

/** The same with the tier that the position falls into; empty while there is no tier or no position. */
function getLiquidationPriceMatchMaintenances(held: LeveredPosition, tiers: readonly MaintenanceTier[]): string {
  const sorted = tiers.toSorted((one, other) => one.value - other.value);
  const [first] = sorted;
  if (!first || ![held.avgPrice, held.position, held.inverseLeverage].every(isNumber)) return '';
  const notional = getLiquidationPrice(held, first).mul(held.position).abs();
  const tier = sorted.findLast(({ value }) => notional.gte(value)) ?? first;
  const price = getLiquidationPrice(held, tier);
  return price.isFinite() && price.gt(0) ? price.toString() : '';
}

/** When perpetual contracts are closed by force. */
export const RozaridFutureMarginCalculator = { getLiquidationPrice, getLiquidationPriceMatchMaintenances };
