import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Market } from '../markets';
import type { Matching } from '../matching';
import type { FuturesAccount } from './FuturesAccount';
import { edgeOf } from './liquidation';
import type { Position } from './Position';

/** Positions with the money behind them: one with its own margin, or all that share theirs. */
interface Group {
  readonly money: SafeDecimal;
  readonly positions: readonly Position[];
}

interface Edges {
  readonly low: number;
  readonly high: number;
}

const NOTHING = new SafeDecimal(0);

/** Liquidates positions at exactly the mark price that their owner is shown. */
export class Guard {
  private alarms: (() => void)[] = [];

  constructor(
    private readonly matching: Matching,
    private readonly account: FuturesAccount,
    private readonly liquidate: (positions: readonly Position[]) => void,
  ) {}

  /**
   * Mark price at which a position is closed, while the prices of other positions stay where they are; 0 if there is
   * none.
   */
  priceOf(position: Position): SafeDecimal {
    const { mark } = position.contract;
    const { low, high } = this.edgesOf(this.groupOf(position), mark);
    const steps = position.isLong ? low : high;
    return Number.isFinite(steps) ? mark.tick.mul(steps) : NOTHING;
  }

  /** Must be called after every change, as it changes the prices to watch. */
  watch(): void {
    for (const callOff of this.alarms.splice(0)) callOff();
    const groups = new Map(this.account.positions.map((position) => [this.keyOf(position), position]));
    for (const position of groups.values()) {
      const group = this.groupOf(position);
      const marks = [...new Set(group.positions.map(({ contract }) => contract.mark))];
      if (marks.some((mark) => this.isReached(mark, this.edgesOf(group, mark)))) {
        this.liquidate(group.positions);
        return;
      }
      for (const mark of marks) this.setAlarm(group, mark, marks.length);
    }
  }

  /**
   * Watches a mark price. Where several prices move, each of them may use up only its share of the money that is left;
   * then all are checked again.
   */
  private setAlarm(group: Group, mark: Market, count: number): void {
    const price = this.matching.price(mark);
    const spare = this.reserveOf(group.money, group.positions)
      .mul(count - 1)
      .div(count);
    const { low, high } = this.edgesOf({ ...group, money: group.money.sub(spare) }, mark);
    const edges = { low: Math.min(low, price - 1), high: Math.max(high, price + 1) };
    this.alarms.push(this.matching.watch(mark, edges, () => this.account.changed()));
  }

  private isReached(mark: Market, { low, high }: Edges): boolean {
    const price = this.matching.price(mark);
    return price <= low || price >= high;
  }

  /**
   * Mark prices at which the positions are closed, in price steps. Rounded towards the present price: a position is
   * closed a little before nothing is left.
   */
  private edgesOf({ money, positions }: Group, mark: Market): Edges {
    const here = positions.filter(({ contract }) => contract.mark === mark);
    const others = positions.filter(({ contract }) => contract.mark !== mark);
    const reserve = this.reserveOf(money, others);
    const price = this.account.priceOf(mark);
    const [low, high] = (['down', 'up'] as const).map((way) => edgeOf(reserve, here, price, way)?.div(mark.tick));
    return {
      low: low?.ceil().toNumber() ?? Number.NEGATIVE_INFINITY,
      high: high?.floor().toNumber() ?? Number.POSITIVE_INFINITY,
    };
  }

  /** Money that is left above the margin that the positions must keep. */
  private reserveOf(money: SafeDecimal, positions: readonly Position[]): SafeDecimal {
    return positions.reduce((sum, position) => {
      const price = this.account.priceOf(position.contract.mark);
      return sum.add(position.gainAt(price)).sub(position.maintenanceAt(price));
    }, money);
  }

  private groupOf(position: Position): Group {
    const { purse } = this.account;
    const coin = position.contract.quote;
    if (position.hasOwnMargin) return { money: position.margin, positions: [position] };
    return { money: purse.free(coin).sub(purse.debt(coin)), positions: this.account.sharing(coin) };
  }

  private keyOf({ id, contract, hasOwnMargin }: Position): string {
    return hasOwnMargin ? id : contract.quote;
  }
}
