import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { type DualProduct, filterProduct, periodRate } from '@/lib/earn/dualFigures';
import type { DayItem, StrikeItem } from '../routes';

/** Products that end at the same time. */
export interface EndGroup {
  end: number;
  products: readonly DualProduct[];
}

export function groupByEnd(products: readonly DualProduct[]): EndGroup[] {
  const groups = new Map<number, DualProduct[]>();
  for (const product of products) {
    const group = groups.get(product.expire_time);
    if (group) group.push(product);
    else groups.set(product.expire_time, [product]);
  }
  return [...groups].map(([end, members]) => ({ end, products: members }));
}

/** Parts products into risky ones, which lists show last, and all others. */
export const groupRiskDualCoinProducts = (
  products: readonly DualProduct[],
): [risky: DualProduct[], others: DualProduct[]] => [
  products.filter(({ is_risk }) => is_risk),
  products.filter(({ is_risk }) => !is_risk),
];

/**
 * Tabs for the products that end first, those that end next, and all later ones: most users choose one of the first two
 * days.
 */
export function endTabs(groups: readonly EndGroup[]): EndGroup[][] {
  const [first, second, ...later] = groups;
  return [first ? [first] : [], second ? [second] : [], later].filter((tab) => tab.length > 0);
}

/** Choices of the pickers: each strike and each last day once. */
export function selectStrikeAndDate(products: readonly DualProduct[]): [strikes: StrikeItem[], days: DayItem[]] {
  const strikes = [...new Set(products.map(({ strike }) => strike))].sort((a, b) => new SafeDecimal(a).comparedTo(b));
  const days = groupByEnd(products).map(({ end, products: [first] }) => ({ end, annualized: first?.annualized }));
  return [strikes.map((strike) => ({ strike })), days.sort((a, b) => a.end - b.end)];
}

/** Highest return over its whole time, as a fraction, of a product that the trial fund pays for. */
const MOST_TRIAL_RATE = '0.0015';
/**
 * Longest time of a product that the trial fund pays for: two days, and the last hour before an end, in which nobody can
 * invest any more.
 */
const MOST_TRIAL_TIME = 49 * HOUR;

/** Products that the trial fund pays for. The bonus of a first investment is for the user's own money. */
export const trialProducts = (products: readonly DualProduct[]): DualProduct[] =>
  products
    .map(({ origin_profit_cos_ratio, ...product }) =>
      filterProduct({ ...product, profit_cos_ratio: origin_profit_cos_ratio, extra: undefined }),
    )
    .filter((product) => periodRate(product).lte(MOST_TRIAL_RATE) && product.expire_time - now() <= MOST_TRIAL_TIME);

const nearest = (products: readonly DualProduct[], away: (product: DualProduct) => SafeDecimal) =>
  products.reduce<DualProduct | undefined>(
    (best, product) => (!best || away(product).lt(away(best)) ? product : best),
    undefined,
  );

/**
 * The product to show after the user chose another day: the one of that day whose strike is nearest to the earlier
 * strike.
 */
export const onDay = (products: readonly DualProduct[], end: number, { strike }: StrikeItem) =>
  nearest(
    products.filter(({ expire_time }) => expire_time === end),
    (product) => new SafeDecimal(product.strike).sub(strike).abs(),
  );

/**
 * The product to show after the user chose another strike: the one with that strike whose last day is nearest to the
 * earlier day.
 */
export const atStrike = (products: readonly DualProduct[], strike: string, end: number) =>
  nearest(
    products.filter((product) => product.strike === strike),
    (product) => new SafeDecimal(product.expire_time).sub(end).abs(),
  );
