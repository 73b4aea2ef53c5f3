import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { MartingalePriceScaleType } from '../../trade/wireBotSettings';
import { totalShares } from './customScale';
import { MartingaleVolumeScaleDefault } from './limits';

/** How the buys of a round follow each other, in the exchange's terms: steps are fractions. */
export type RoundScale =
  | {
      type: typeof MartingalePriceScaleType.percentage | typeof MartingalePriceScaleType.fixed_num;
      /** A fraction of the price before, or a distance in the quote coin. */
      step: DecimalInput;
      safetyOrders: DecimalInput;
      volumeScale?: DecimalInput;
      /** Tracking bots: how far the price may rise again before they buy. */
      trailing?: DecimalInput;
    }
  | {
      type: typeof MartingalePriceScaleType.custom;
      rows: readonly { price_scale: DecimalInput; shares: DecimalInput }[];
    };

interface Rung {
  price: SafeDecimal;
  /** What it may cost, as a multiple of the first order's cost. */
  weight: SafeDecimal;
  /** Its amount, as a multiple of the first order's; nothing where the cost decides. */
  growth?: SafeDecimal;
}

export interface RoundOrder {
  price: SafeDecimal;
  amount: SafeDecimal;
  cost: SafeDecimal;
}

const ONE = new SafeDecimal(1);
const MOST_ORDERS = 100;

/** The first buy and the safety buys below it; nothing when they would reach a price of 0. */
function rungs(scale: RoundScale, price: DecimalInput): Rung[] {
  const first = new SafeDecimal(price);
  if (scale.type === MartingalePriceScaleType.custom) {
    let last = first;
    return scale.rows.map(({ price_scale, shares }) => {
      last = last.mul(ONE.sub(price_scale));
      return { price: last, weight: new SafeDecimal(shares).div(scale.rows[0]?.shares) };
    });
  }
  const count = Math.min(MOST_ORDERS, new SafeDecimal(scale.safetyOrders).toNumber());
  const isFixed = scale.type === MartingalePriceScaleType.fixed_num;
  const list: Rung[] = [{ price: first, weight: ONE, growth: ONE }];
  let last = first;
  let dearest = first;
  let growth = ONE;
  for (let index = 1; index <= count; index += 1) {
    last = isFixed ? last.sub(scale.step) : last.mul(ONE.sub(scale.step));
    // A tracking bot buys after a rise from the lowest price, at worst that much above the planned one.
    dearest = isFixed ? last : dearest.mul(ONE.sub(scale.step)).mul(ONE.add(scale.trailing));
    if (last.lte(0)) return [];
    list.push({ price: last, weight: growth.mul(dearest).div(first), growth });
    growth = growth.mul(scale.volumeScale || MartingaleVolumeScaleDefault);
  }
  return list;
}

const sumOf = (list: readonly Rung[]): SafeDecimal =>
  list.reduce((sum, { weight }) => sum.add(weight), new SafeDecimal(0));

/**
 * The buys of a whole round as the exchange plans them when it begins at this price. With their fees they never cost more
 * than the investment.
 */
export function roundOrders(
  scale: RoundScale,
  start: { symbol: Pick<SymbolRecord, 'amount'>; price: DecimalInput; invest: DecimalInput; fee: DecimalInput },
): RoundOrder[] {
  const list = rungs(scale, start.price);
  const { ROUND_DOWN } = SafeDecimal;
  const firstCost = new SafeDecimal(start.invest).div(ONE.add(start.fee)).div(sumOf(list));
  const first = firstCost.div(start.price).toDP(start.symbol.amount, ROUND_DOWN);
  return list.map(({ price, weight, growth }) => {
    const amount = (growth ? first.mul(growth) : firstCost.mul(weight).div(price)).toDP(
      start.symbol.amount,
      ROUND_DOWN,
    );
    return { price, amount, cost: amount.mul(price) };
  });
}

/** The investment with which also the smallest order of a round is worth so much. */
export function investFor(scale: RoundScale, price: DecimalInput, leastOrder: DecimalInput): SafeDecimal {
  if (scale.type === MartingalePriceScaleType.custom) {
    const least = SafeDecimal.min(...scale.rows.map(({ shares }) => shares));
    return totalShares(scale.rows).mul(leastOrder).div(least);
  }
  const list = rungs(scale, price);
  if (list.length === 0) return new SafeDecimal(0);
  return sumOf(list)
    .mul(leastOrder)
    .div(SafeDecimal.min(...list.map(({ weight }) => weight)));
}
