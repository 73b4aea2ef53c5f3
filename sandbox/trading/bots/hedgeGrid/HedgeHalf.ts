import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturePositionSide } from '@/lib/futures/wireFutures';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { ContractGrid, ContractPlan, MarketTrade } from '../contractGrid/ContractGrid';
import type { StopReason } from '../contractGrid/contractStops';
import type { HedgeGrid } from './HedgeGrid';
import type { HalfFigures } from './hedgeMoments';

export type HalfTrend = typeof GridFuturesTrend.long | typeof GridFuturesTrend.short;

const NOTHING = new SafeDecimal(0);
/** Part of the position's margin that keeps it far from its liquidation. */
const CLEAR_PART = '0.5';

/**
 * One half of a hedge grid: its long or its short grid. A half starts and ends by itself, but shares the margin of the
 * whole bot.
 */
export class HedgeHalf {
  readonly grid: ContractGrid;
  readonly createdAt: number;
  /** Profit that the user has taken out. */
  withdrawn = NOTHING;
  status: OrderExternalStatus = OrderExternalStatus.open;
  reason = '';
  /** True after this half has ended while the other one goes on. */
  hasLeft = false;
  /**
   * Money of this half that has stayed in the bot as margin after its end; below 0 where its losses have used up
   * margin.
   */
  kept = NOTHING;
  /** Losses of the other half that were larger than its own money and the margin together. */
  private borne = NOTHING;
  /** Time, price and money at the end of this half. */
  ending?: { readonly at: number; readonly price: SafeDecimal; readonly money: SafeDecimal };

  constructor(
    bot: HedgeGrid,
    readonly trend: HalfTrend,
    plan: ContractPlan,
    readonly investment: SafeDecimal,
  ) {
    this.createdAt = bot.now();
    const leg = trend === GridFuturesTrend.long ? FuturePositionSide.LONG : FuturePositionSide.SHORT;
    this.grid = bot.gridOf(leg, plan, {
      changed: () => bot.noteStep(),
      opened: (trade: MarketTrade) => bot.noteTrade('open', this, trade),
      stop: (reason: StopReason) => bot.endHalf(this, reason),
      profit: () => this.worth(bot.price).sub(investment),
      invested: () => investment,
    });
  }

  /** Part of the bot's money that belongs to this half. */
  get money(): SafeDecimal {
    const { gains, fees, funding, liquidation } = this.grid.results;
    const earned = gains.add(fees).add(funding).add(liquidation);
    return this.investment.add(earned).sub(this.withdrawn).sub(this.borne);
  }

  /** Money that the user gets when this half ends. */
  get paid(): SafeDecimal {
    return (this.ending?.money ?? NOTHING).sub(this.kept);
  }

  /** Figures of this half, for the sums of the whole bot. */
  get figures(): HalfFigures {
    const { grid, ending, investment, kept, withdrawn } = this;
    const { profit: earned, pairs } = grid.work;
    return {
      base: ending ? NOTHING : grid.amount,
      quote: ending ? this.paid : this.money.sub(grid.cost),
      invested: investment.sub(kept),
      earned,
      withdrawn,
      pairs: pairs.length,
    };
  }

  /**
   * Ends the shared margin: from now on the other half has it alone. The user gets the money of this half, less what
   * the other one needs to stay far from its liquidation. Answers by how much the margin has grown, or below 0, shrunk.
   */
  leave(other: HedgeHalf, extraMargin: SafeDecimal, price: SafeDecimal): SafeDecimal {
    const { ending } = this;
    if (!ending) return NOTHING;
    const { amount, plan } = other.grid;
    const needed = amount.abs().mul(price).div(plan.leverage).mul(CLEAR_PART);
    const missing = SafeDecimal.max(0, needed.sub(extraMargin).sub(other.worth(price)));
    const debt = SafeDecimal.max(0, NOTHING.sub(ending.money).sub(extraMargin));
    other.borne = other.borne.add(debt);
    this.kept = SafeDecimal.min(this.relieve(debt), missing.toDP(8, SafeDecimal.ROUND_UP));
    this.hasLeft = true;
    return this.kept;
  }

  /** Takes a part of the losses off this half, and answers its money at the end after that. */
  relieve(loss: SafeDecimal): SafeDecimal {
    if (!this.ending) return NOTHING;
    const money = this.ending.money.add(loss);
    this.ending = { ...this.ending, money };
    return money;
  }

  worth(price: SafeDecimal): SafeDecimal {
    const { amount, cost } = this.grid;
    return this.money.add(amount.mul(price)).sub(cost);
  }

  undrawn(): SafeDecimal {
    return this.ending ? NOTHING : SafeDecimal.max(0, this.grid.work.profit.sub(this.withdrawn));
  }
}
