import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturePositionSide } from '@/lib/futures/wireFutures';
import { GridFuturesTrend } from '@/lib/trade/wireBotSettings';
import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { ContractGrid, ContractPlan, MarketTrade } from '../contractGrid/ContractGrid';
import type { StopReason } from '../contractGrid/contractStops';
import type { HedgeGrid } from './HedgeGrid';

export type HalfTrend = typeof GridFuturesTrend.long | typeof GridFuturesTrend.short;

const NOTHING = new SafeDecimal(0);

/** One direction of a hedge grid, with a life of its own. Only its margin is that of the whole bot. */
export class HedgeHalf {
  readonly grid: ContractGrid;
  readonly createdAt: number;
  /** Profit that its owner has taken out. */
  withdrawn = NOTHING;
  status: OrderExternalStatus = OrderExternalStatus.open;
  reason = '';
  /** Its money isn't in the bot any more: the other half goes on alone. */
  hasLeft = false;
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
    return this.investment.add(gains).add(fees).add(funding).add(liquidation).sub(this.withdrawn);
  }

  worth(price: SafeDecimal): SafeDecimal {
    const { amount, cost } = this.grid;
    return this.money.add(amount.mul(price)).sub(cost);
  }

  undrawn(): SafeDecimal {
    return this.ending ? NOTHING : SafeDecimal.max(0, this.grid.work.profit.sub(this.withdrawn));
  }
}
