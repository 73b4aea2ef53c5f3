import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import { MartingalePriceScaleType } from '../../trade/wireBotSettings';
import { MartingaleVolumeScaleDefault } from './limits';

/** Distances and sizes of the buys in a round, in the exchange's terms: steps are fractions. */
export type RoundScale =
  | {
      type: typeof MartingalePriceScaleType.percentage | typeof MartingalePriceScaleType.fixed_num;
      /** Distance from the price before: a fraction of it, or an amount of the quote coin. */
      step: DecimalInput;
      safetyOrders: DecimalInput;
      volumeScale?: DecimalInput;
      /** For tracking bots: part by which the price may rise again before they buy. */
      trailing?: DecimalInput;
    }
  | {
      type: typeof MartingalePriceScaleType.custom;
      rows: readonly { price_scale: DecimalInput; shares: DecimalInput }[];
    };

/** A buy; its amount and cost are multiples of the first buy's. */
interface Rung {
  price: SafeDecimal;
  amount: SafeDecimal;
  /** Highest possible cost. */
  cost: SafeDecimal;
}

export interface RoundOrder {
  price: SafeDecimal;
  amount: SafeDecimal;
  cost: SafeDecimal;
}

const ONE = new SafeDecimal(1);
const MOST_ORDERS = 100;

function customRungs(rows: readonly { price_scale: DecimalInput; shares: DecimalInput }[], first: SafeDecimal): Rung[] {
  let price = first;
  return rows.map(({ price_scale, shares }) => {
    price = price.mul(ONE.sub(price_scale));
    const cost = new SafeDecimal(shares).div(rows[0]?.shares);
    return { price, amount: cost.mul(first).div(price), cost };
  });
}

/** The first buy and the safety orders below it; empty when they would reach a price of 0. */
function rungs(scale: RoundScale, start: DecimalInput): Rung[] {
  const first = new SafeDecimal(start);
  if (scale.type === MartingalePriceScaleType.custom) return customRungs(scale.rows, first);
  const { step, safetyOrders, volumeScale, trailing } = scale;
  const fall = (price: SafeDecimal) =>
    scale.type === MartingalePriceScaleType.fixed_num ? price.sub(step) : price.mul(ONE.sub(step));
  const list: Rung[] = [{ price: first, amount: ONE, cost: ONE }];
  let price = first;
  let dearest = first;
  let amount = ONE;
  for (let left = Math.min(MOST_ORDERS, new SafeDecimal(safetyOrders).toNumber()); left > 0; left -= 1) {
    price = fall(price);
    // A tracking bot buys after a rise. In the worst case, that rise begins right at the planned price.
    dearest = fall(dearest).mul(ONE.add(trailing));
    if (price.lte(0)) return [];
    list.push({ price, amount, cost: amount.mul(dearest).div(first) });
    amount = amount.mul(volumeScale || MartingaleVolumeScaleDefault);
  }
  return list;
}

const costOf = (list: readonly Rung[]): SafeDecimal => SafeDecimal.sum(list.map(({ cost }) => cost));

/**
 * Buys of a whole round, as the exchange plans them when the round begins at this price. With their fees they never
 * cost more than the investment.
 */
export function roundOrders(
  scale: RoundScale,
  start: { symbol: Pick<SymbolRecord, 'amount'>; price: DecimalInput; invest: DecimalInput; fee: DecimalInput },
): RoundOrder[] {
  const list = rungs(scale, start.price);
  const cut = (amount: SafeDecimal) => amount.toDP(start.symbol.amount, SafeDecimal.ROUND_DOWN);
  const first = cut(new SafeDecimal(start.invest).div(ONE.add(start.fee)).div(costOf(list)).div(start.price));
  return list.map((rung) => {
    const amount = cut(first.mul(rung.amount));
    return { price: rung.price, amount, cost: amount.mul(rung.price) };
  });
}

/** Investment with which even the smallest order of a round is worth `leastOrder`. */
export function investFor(scale: RoundScale, price: DecimalInput, leastOrder: DecimalInput): SafeDecimal {
  const list = rungs(scale, price);
  if (list.length === 0) return new SafeDecimal(0);
  return costOf(list)
    .mul(leastOrder)
    .div(SafeDecimal.min(...list.map(({ cost }) => cost)));
}
