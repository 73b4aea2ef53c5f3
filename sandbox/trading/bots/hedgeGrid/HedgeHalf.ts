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
/** Of the margin that its leverage asks for. A position that keeps so much is far from its liquidation. */
const CLEAR_PART = '0.5';

/** One direction of a hedge grid, with a life of its own. Only its margin is that of the whole bot. */
export class HedgeHalf {
  readonly grid: ContractGrid;
  readonly createdAt: number;
  /** Profit that its owner has taken out. */
  withdrawn = NOTHING;
  status: OrderExternalStatus = OrderExternalStatus.open;
  reason = '';
  /** It has ended, and the other half goes on alone. */
  hasLeft = false;
  /** What of its money has stayed as margin then. Below zero, its losses have taken so much of the margin. */
  kept = NOTHING;
  /** Losses of the other half that neither its own money nor the margin could bear. */
  private borne = NOTHING;
  /** What it ended with. */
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

  /** Its part of what lies in the account. */
  get money(): SafeDecimal {
    const { gains, fees, funding, liquidation } = this.grid.results;
    const earned = gains.add(fees).add(funding).add(liquidation);
    return this.investment.add(earned).sub(this.withdrawn).sub(this.borne);
  }

  /** What its owner gets at its end. */
  get paid(): SafeDecimal {
    return (this.ending?.money ?? NOTHING).sub(this.kept);
  }

  /** What it adds to the figures of the whole bot. */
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
   * It has ended, and leaves the other half alone with the margin of both. Its money is its owner's, but for what the other
   * one is short of to stay clear of its liquidation. Answers what the margin has gained, or lost.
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

  /** Somebody else has paid a part of its losses. Answers what it ended with then. */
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
