import type { DualProduct } from '@/lib/earn/dualFigures';

/** Products that end together. */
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

/** The safer ones stand first. */
export const groupRiskDualCoinProducts = (
  products: readonly DualProduct[],
): [risky: DualProduct[], others: DualProduct[]] => [
  products.filter(({ is_risk }) => is_risk),
  products.filter(({ is_risk }) => !is_risk),
];

/** The first end, the second, and all others: the days that most people choose have a tab of their own. */
export function endTabs(groups: readonly EndGroup[]): EndGroup[][] {
  const [first, second, ...later] = groups;
  return [first ? [first] : [], second ? [second] : [], later].filter((tab) => tab.length > 0);
}

const startOfDay = (time: number): number => new Date(time).setHours(0, 0, 0, 0);

/** In the phone's own days: 0 today, 1 tomorrow. Summer time makes a day longer or shorter. */
export const calendarDays = (time: number, from: number): number =>
  Math.round((startOfDay(time) - startOfDay(from)) / 86_400_000);
