import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireFirstGridData } from '@/lib/trade/wireGridData';
import { MAKER_FEE, type Order } from '../../orders';
import { firstGridData } from '../spotGrid/firstGridData';
import type { FinishedPair, Layout, Rung } from '../spotGrid/GridWork';
import { written } from '../spotGrid/gridData';
import { SpotGrid } from '../spotGrid/SpotGrid';
import { spotGridCalls } from '../spotGrid/spotGridCalls';
import type { SpotPlan } from '../spotGrid/spotPlan';
import { leastKept, shareOf } from './infinityPlan';

export interface InfinityPlan extends SpotPlan {
  /** Lowest price of the grid, in price steps. */
  readonly bottom: number;
  /** Profit per grid, as a fraction. */
  readonly rate: SafeDecimal;
}

/** Number of sales that wait above the price. More are added as the price rises. */
const STEPS_UP = 30;
/** Part of the investment that is kept for the fees and the price change of the first order. */
const RESERVE = '0.004';
/**
 * Factor on the smallest grid: the first order may have bought at a high price, and the grid must still be possible.
 */
const SLACK = '0.98';

/**
 * Infinity grid: a grid without a highest price. It keeps the value of its base coins constant, however far the price
 * rises.
 */
export class InfinityGrid extends SpotGrid<InfinityPlan> {
  readonly calls = spotGridCalls(this);
  /** Value that the base coins are kept at, in the quote coin. */
  private kept = new SafeDecimal(0);

  protected needs(price: number): { base: number; spare: number } {
    const kept = this.worth().mul(new SafeDecimal(1).sub(RESERVE)).div(this.share(price));
    const each = this.market.tick.mul(price).mul(this.market.lot);
    const base = kept.divToInt(each).toNumber();
    return { base, spare: base * this.plan.rate.toNumber() };
  }

  protected layout(price: number): Layout | undefined {
    const { market, plan } = this;
    const each = market.tick.mul(price);
    const forBuys = this.share(price).sub(1).mul(new SafeDecimal(MAKER_FEE).add(1));
    const byQuote = forBuys.isZero() ? this.worth() : this.quoteAmount.div(forBuys);
    this.kept = SafeDecimal.min(this.baseAmount.mul(each), byQuote);
    if (this.kept.lt(leastKept(market, plan.rate).mul(SLACK))) return undefined;
    const rungs: Rung[] = [];
    for (
      let high = price, low = this.nextPrice(high, -1);
      low >= plan.bottom;
      high = low, low = this.nextPrice(low, -1)
    ) {
      rungs.unshift(this.rung(low, high));
    }
    const gap = rungs.length;
    for (let low = price; rungs.length < gap + STEPS_UP; low = this.nextPrice(low, 1)) {
      rungs.push(this.rung(low, this.nextPrice(low, 1)));
    }
    return { rungs, gap };
  }

  protected override openedAt(): undefined {
    return undefined;
  }

  protected override onFilled(order: Order, pair?: FinishedPair): void {
    const end = this.desk.matching.price(this.market) * (1 + this.plan.rate.toNumber()) ** STEPS_UP;
    for (let top = this.work.highest?.high; top && top < end; top = this.work.highest?.high) {
      this.work.add(this.rung(top, this.nextPrice(top, 1)), this.now());
    }
    super.onFilled(order, pair);
  }

  protected data(): WireFirstGridData {
    const { market, plan, work } = this;
    return {
      ...firstGridData(this),
      bottom: market.tick.mul(plan.bottom).toString(),
      rate: plan.rate.toString(),
      invest_allocate: written(this.cost()),
      profit: written(work.profit.add(work.fees)),
    };
  }

  private share(price: number): SafeDecimal {
    const { tick } = this.market;
    const bottom = Math.min(price, this.plan.bottom);
    return shareOf(tick.mul(price), tick.mul(bottom), this.plan.rate);
  }

  /** Next price up or down, at least one price step away. */
  private nextPrice(price: number, direction: 1 | -1): number {
    const next = Math.round(price * (1 + this.plan.rate.toNumber()) ** direction);
    return next === price ? price + direction : next;
  }

  private rung(low: number, high: number): Rung {
    const { tick, lot } = this.market;
    const gained = this.kept.div(tick.mul(low)).sub(this.kept.div(tick.mul(high)));
    return { low, high, amount: gained.divToInt(lot).toNumber() };
  }
}
