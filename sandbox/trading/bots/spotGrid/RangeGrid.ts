/*
 * Sizes a grid whose orders share one amount. `SpotGrid` asks `needs` which base coins to trade
 * for, and calls `layout` afterwards with the coins that the bot really holds.
 */
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TransferType } from '@/lib/trade/wireBotSettings';
import type { BotTransfer } from '../Bot';
import type { Layout } from './GridWork';
import type { GridPlan } from './gridPlan';
import { baseNeeded, ladder, leastVolume, nearest, volumeFor, volumeOf } from './ladder';
import { SpotGrid } from './SpotGrid';

/** Grid between two prices, with the same amount for each order. */
export abstract class RangeGrid extends SpotGrid<GridPlan> {
  /** Amount per order, in amount steps. */
  volume = 0;

  takeProfit(amount: SafeDecimal): BotTransfer {
    const { code } = this.market.quote;
    return this.transfer(TransferType.profit, 'out', code, amount, () => {
      this.shared = this.shared.add(this.giveProfit(code, amount));
      // `undrawn` subtracts this total, so profit that was paid out isn't offered again.
      this.withdrawn = this.withdrawn.add(amount);
      this.remember();
      this.desk.changed(this);
    });
  }

  protected needs(price: number): { base: number; spare: number } {
    const prices = ladder(this.plan.range);
    // With a volume of 5, `open` keeps a surplus of 4 steps but not one of 5.
    const volume = this.plan.volume ?? volumeFor(this.market, prices, price, this.worth());
    // A surplus of less than one order stays in the bot.
    return { base: baseNeeded(prices, price, volume), spare: volume };
  }

  protected layout(price: number): Layout | undefined {
    const { market } = this;
    const prices = ladder(this.plan.range);
    const coins = { base: this.baseAmount, quote: this.quoteAmount };
    // The planned volume is only a ceiling: if the plan says 10 and the coins allow 8, each order
    // gets 8.
    this.volume = Math.min(this.plan.volume ?? Number.POSITIVE_INFINITY, volumeOf(market, prices, price, coins));
    // Without a layout, `SpotGrid` closes the bot for lack of balance.
    if (this.volume < leastVolume(market, prices)) return undefined;
    // The last price only ends a rung: 10, 20, 30 give 10–20 and 20–30.
    const rungs = prices
      .slice(0, -1)
      .map((low, index) => ({ low, high: prices[index + 1] ?? low, amount: this.volume }));
    return { rungs, gap: nearest(prices, price) };
  }
}
