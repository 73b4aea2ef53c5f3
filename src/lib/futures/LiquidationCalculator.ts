import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';
import type { WireRiskRow } from './wireFuturesRecords';

/**
 * Margin that a position must keep once its value passes `from`: `ratio` of the value, less `deduction`, which makes up
 * for the lower ratios of the smaller tiers.
 */
export interface MarginTier {
  from: DecimalInput;
  ratio: DecimalInput;
  deduction: DecimalInput;
}

interface Held {
  /** Below 0 for a short position. */
  quantity: DecimalInput;
  avgPrice: DecimalInput;
}

interface Backed {
  /** Positions of one contract that share one margin. */
  positions: readonly Held[];
  /** Margin behind the positions at their average price, after fees and after what other contracts need. */
  margin: DecimalInput;
  tiers: readonly MarginTier[];
}

const NOTHING = new SafeDecimal(0);

const sorted = (tiers: readonly MarginTier[]): MarginTier[] =>
  [...tiers].sort((one, other) => new SafeDecimal(one.from).sub(other.from).toNumber());

/** Tiers with the value at which each begins. The service's rows name the value at which each ends. */
export function marginTiers(rows: readonly WireRiskRow[]): MarginTier[] {
  const upwards = [...rows].sort((one, other) => one.row_num - other.row_num);
  return upwards.map(({ maint_margin_ratio: ratio, quick_deduction: deduction }, index) => ({
    from: upwards[index - 1]?.notional_limit ?? 0,
    ratio,
    deduction,
  }));
}

/** Tier of a position's value. A value at the very end of a tier still belongs to that tier. */
const tierOf = (value: SafeDecimal, upwards: readonly MarginTier[]): MarginTier | undefined =>
  upwards.findLast(({ from }) => value.gt(from)) ?? upwards[0];

/** The margin that a position of this value must keep. */
function calcuMaintenanceMargin(tiers: readonly MarginTier[], value: DecimalInput): SafeDecimal {
  const tier = tierOf(new SafeDecimal(value), sorted(tiers));
  return tier ? SafeDecimal.mul(value, tier.ratio).sub(tier.deduction) : NOTHING;
}

/**
 * Price at which a position's remaining margin falls to the margin that it must keep; none where no price does that.
 *
 * Both margins change evenly between two prices at which a position changes its tier, so the price is worked out for
 * each of these stretches.
 */
function calcuLiquidationPrice({ positions, margin, tiers }: Backed): SafeDecimal | undefined {
  const held = positions.filter(({ quantity }) => !new SafeDecimal(quantity).isZero());
  const upwards = sorted(tiers);
  if (!held.length || !upwards.length || !new SafeDecimal(margin).gt(0)) return undefined;
  const turns = held
    .flatMap(({ quantity }) => upwards.slice(1).map(({ from }) => new SafeDecimal(from).div(quantity).abs()))
    .sort((one, other) => one.sub(other).toNumber());
  const found = [NOTHING, ...turns].flatMap((low, index) => {
    const high = turns[index];
    const between = high ? low.add(high).div(2) : low.mul(2).add(1);
    let spare = new SafeDecimal(margin);
    let perPrice = NOTHING;
    for (const { quantity, avgPrice } of held) {
      const size = SafeDecimal.abs(quantity);
      const tier = tierOf(size.mul(between), upwards);
      spare = spare.sub(SafeDecimal.mul(quantity, avgPrice)).add(tier?.deduction);
      perPrice = perPrice.add(quantity).sub(size.mul(tier?.ratio));
    }
    const price = NOTHING.sub(spare).div(perPrice);
    return price.isFinite() && price.gt(low) && !(high && price.gt(high)) ? [price] : [];
  });
  const isLong = SafeDecimal.sum(held.map(({ quantity }) => quantity)).gt(0);
  return isLong ? found[0] : found.at(-1);
}

/** Works out the price at which the exchange closes perpetual contracts by force. */
export const LiquidationCalculator = { calcuLiquidationPrice, calcuMaintenanceMargin };
