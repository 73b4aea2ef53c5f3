import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Tier } from '../contractTerms';

/** Contracts whose worth depends on one price. */
export interface Stake {
  /** Amount of contracts; negative if they were sold. */
  readonly amount: SafeDecimal;
  /** Value for which the contracts were taken, with the sign of the amount. */
  readonly cost: SafeDecimal;
  readonly tiers: readonly Tier[];
}

const NOTHING = new SafeDecimal(0);

function tierOf({ tiers }: Stake, value: SafeDecimal): Tier | undefined {
  return tiers.find(({ limit }) => value.lte(limit)) ?? tiers.at(-1);
}

/** Margin that a position must keep at a price. */
export function maintenanceOf(stake: Stake, price: SafeDecimal): SafeDecimal {
  const value = stake.amount.abs().mul(price);
  const tier = tierOf(stake, value);
  return tier ? value.mul(tier.ratio).sub(tier.deduction) : NOTHING;
}

/** Money that is left at a price above the margin that must be kept. `money` is what there is beside the gains. */
function reserveAt(money: SafeDecimal, stakes: readonly Stake[], price: SafeDecimal): SafeDecimal {
  return stakes.reduce((sum, stake) => {
    return sum.add(stake.amount.mul(price)).sub(stake.cost).sub(maintenanceOf(stake, price));
  }, money);
}

/**
 * First price, on the way down or up, at which nothing is left above the margin that must be kept. Within a tier this
 * money changes along a straight line, so the search goes from tier to tier.
 */
export function edgeOf(
  money: SafeDecimal,
  stakes: readonly Stake[],
  price: SafeDecimal,
  way: 'down' | 'up',
): SafeDecimal | undefined {
  const isDown = way === 'down';
  const isAhead = (other: SafeDecimal, than: SafeDecimal) => (isDown ? other.lt(than) : other.gt(than));
  const turns = stakes
    .flatMap(({ amount, tiers }) => tiers.map(({ limit }) => limit.div(amount.abs())))
    .filter((turn) => isAhead(turn, price))
    .sort((one, other) => (isAhead(other, one) ? -1 : 1));
  let at = price;
  for (const end of [...turns, isDown ? NOTHING : undefined]) {
    const left = reserveAt(money, stakes, at);
    if (left.lte(0)) return at;
    const between = end ? at.add(end).div(2) : at.mul(2);
    const slope = stakes.reduce((sum, stake) => {
      const size = stake.amount.abs();
      return sum.add(stake.amount).sub(size.mul(tierOf(stake, size.mul(between))?.ratio ?? 0));
    }, NOTHING);
    const isFalling = isDown ? slope.gt(0) : slope.lt(0);
    const zero = isFalling ? at.sub(left.div(slope)) : undefined;
    if (zero?.gt(0) && (!end || !isAhead(zero, end))) return zero;
    if (!end) return undefined;
    at = end;
  }
  return undefined;
}
