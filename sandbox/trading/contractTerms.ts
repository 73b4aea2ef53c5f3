import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** Of the value that is bought or sold. */
export const CONTRACT_FEE = '0.0006';

/** The larger a position, the less it may be levered. Amounts are in US dollars. */
export const CONTRACT_LEVELS = {
  max_leverage: 20,
  max_position_levels: [
    { leverage: 20, value: 50_000 },
    { leverage: 10, value: 250_000 },
    { leverage: 5, value: 1_000_000 },
    { leverage: 2, value: 5_000_000 },
  ],
  /** From its value on, a position must keep this part of it as margin, less `calc_n`. */
  maintenance_margin_levels: [
    { value: 0, ratio: 0.005, calc_n: 0 },
    { value: 50_000, ratio: 0.01, calc_n: 250 },
    { value: 250_000, ratio: 0.025, calc_n: 4000 },
    { value: 1_000_000, ratio: 0.05, calc_n: 29_000 },
  ],
};

/** The price at which contracts that were sold for `value` have no more than the margin that they must keep. */
export function shortLiquidationPrice(amount: SafeDecimal, value: SafeDecimal, margin: SafeDecimal): SafeDecimal {
  const { ratio = 0, calc_n = 0 } =
    CONTRACT_LEVELS.maintenance_margin_levels.findLast((level) => value.gte(level.value)) ?? {};
  return margin.add(value).add(calc_n).div(new SafeDecimal(1).add(ratio).mul(amount));
}
