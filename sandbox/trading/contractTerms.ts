import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Coin } from './coins';

/** Fee for buying or selling contracts, a fraction of their value. */
export const CONTRACT_FEE = '0.0006';
/** Fee for orders of contracts that have waited for their price, a fraction of the value. */
export const CONTRACT_MAKER_FEE = '0.0002';
/** Fee for a position that the exchange closes, a fraction of its value: less than the margin that was left. */
export const LIQUIDATION_FEE = '0.004';

/** The larger a position, the lower the leverage that it may have. Amounts are in US dollars. */
export const CONTRACT_LEVELS = {
  max_leverage: 20,
  max_position_levels: [
    { leverage: 20, value: 50_000 },
    { leverage: 10, value: 250_000 },
    { leverage: 5, value: 1_000_000 },
    { leverage: 2, value: 5_000_000 },
  ],
  /** From `value` on, a position must keep `ratio` of its worth as margin, less `calc_n`. */
  maintenance_margin_levels: [
    { value: 0, ratio: 0.005, calc_n: 0 },
    { value: 50_000, ratio: 0.01, calc_n: 250 },
    { value: 250_000, ratio: 0.025, calc_n: 4000 },
    { value: 1_000_000, ratio: 0.05, calc_n: 29_000 },
  ],
};

/** Price at which contracts that were sold for `value` have no more than the margin that they must keep. */
export function shortLiquidationPrice(amount: SafeDecimal, value: SafeDecimal, margin: SafeDecimal): SafeDecimal {
  const { ratio = 0, calc_n = 0 } =
    CONTRACT_LEVELS.maintenance_margin_levels.findLast((level) => value.gte(level.value)) ?? {};
  return margin.add(value).add(calc_n).div(new SafeDecimal(1).add(ratio).mul(amount));
}

export interface Tier {
  readonly maxLeverage: number;
  /** Highest value of a position in this tier, in the quote coin. */
  readonly limit: SafeDecimal;
  readonly ratio: SafeDecimal;
  readonly deduction: SafeDecimal;
}

/** Price, in US dollars, at which `CONTRACT_LEVELS` are converted into the coin that a contract is settled in. */
const DOLLARS_OF_A_COIN = 50_000;

/** Levels of leverage and margin for users who trade contracts by hand, the smallest positions first. */
export function tiersIn(quote: Coin): readonly Tier[] {
  const { max_position_levels, maintenance_margin_levels } = CONTRACT_LEVELS;
  const inQuote = (dollars: number) => new SafeDecimal(dollars).div(quote.price === 1 ? 1 : DOLLARS_OF_A_COIN);
  return max_position_levels.map(({ leverage, value }, index) => {
    const { ratio, calc_n } = maintenance_margin_levels[index] ?? { ratio: 1, calc_n: 0 };
    return {
      maxLeverage: leverage,
      limit: inQuote(value),
      ratio: new SafeDecimal(ratio),
      deduction: inQuote(calc_n),
    };
  });
}
