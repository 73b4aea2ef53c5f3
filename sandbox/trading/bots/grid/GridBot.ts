/*
 * Runs a spot grid that can be topped up, given another price range, paused and set to reinvest
 * its profit while it lives. Each change of money or range ends in `layAnew`, which clears the
 * waiting orders, waits `STEP_MS` and opens the grid again from what the bot holds then. Pausing
 * and resuming use the same clear and open steps, but as two separate requests.
 */
import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridAdjustPositionType, TransferType } from '@/lib/trade/wireBotSettings';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import { BAD_AMOUNT, type BotTransfer, type CloseWish } from '../Bot';
import { gridData } from '../spotGrid/gridData';
import { checkInvestment } from '../spotGrid/gridPlan';
import type { Reinvestment } from '../spotGrid/gridRecords';
import { ladder, leastAddition } from '../spotGrid/ladder';
import { RangeGrid } from '../spotGrid/RangeGrid';
import { STEP_MS } from '../spotGrid/SpotGrid';
import { gridCalls } from './gridCalls';

const NOTHING = new SafeDecimal(0);
const SLACK = '0.98';

/** Spot grid that the user can change while it runs. */
export class GridBot extends RangeGrid {
  readonly calls = gridCalls(this);
  readonly reinvestments: Reinvestment[] = [];
  private callOffReinvesting?: () => void;
  private pausePrice = NOTHING;

  invest(coin: string, amount: SafeDecimal): BotTransfer {
    // Exactly one of the two amounts is non-zero, as `adjust` takes base and quote coins
    // separately. The range is left out, so the present one stays.
    const [base, quote] = coin === this.market.base.code ? [amount, NOTHING] : [NOTHING, amount];
    return this.transfer(TransferType.investment, 'in', coin, amount, () =>
      this.adjust(GridAdjustPositionType.addPosition, base, quote),
    );
  }

  /** Adds coins, changes the price range, or both; then places all orders anew. */
  adjust(type: string, base: SafeDecimal, quote: SafeDecimal, range = this.plan.range): void {
    const { market } = this;
    const added = base.mul(this.price).add(quote);
    // Both checks throw before `putIn`, so a refused change leaves the coins, the range and the
    // waiting orders as they were.
    if (type === GridAdjustPositionType.addPosition) this.refuseTooLittle(added);
    const worth = this.worth().add(added);
    checkInvestment(market, range, this.desk.matching.price(market), worth);
    this.putIn(type, base, quote);
    this.plan.range = range;
    this.layAnew();
  }

  get reinvests(): boolean {
    return this.callOffReinvesting !== undefined;
  }

  /** Turns on or off that each day's profit becomes part of the investment. */
  reinvestDaily(isWanted: boolean): void {
    // The earlier timer goes first, or turning this on twice would reinvest twice a day.
    this.callOffReinvesting?.();
    this.callOffReinvesting = isWanted ? this.desk.clock.every(DAY, () => this.reinvest()) : undefined;
    this.desk.changed(this);
  }

  pause(): void {
    this.pausePrice = this.price;
    this.clear();
    this.go(OrderInnerStatus.pausing);
    this.next(STEP_MS, () => this.go(OrderInnerStatus.paused));
  }

  resume(): void {
    this.go(OrderInnerStatus.resuming);
    this.next(STEP_MS, () => this.open());
  }

  override close(wish: CloseWish): void {
    super.close(wish);
    this.callOffReinvesting?.();
  }

  override extractable(): SafeDecimal {
    return this.undrawn();
  }

  protected data(): object {
    return { ...gridData(this), profit_auto_reinvest: this.reinvests, pause_price: this.pausePrice.toString() };
  }

  private reinvest(): void {
    const amount = this.undrawn();
    // Outside the running step the orders must not be laid anew, so the profit is left for a later
    // day's call.
    if (this.step !== OrderInnerStatus.running || amount.isZero()) return;
    this.reinvested = this.reinvested.add(amount);
    this.reinvestments.push({ at: this.desk.clock.now(), amount });
    this.layAnew();
  }

  private refuseTooLittle(added: SafeDecimal): void {
    const { market, plan } = this;
    // With a least of 50, the slack accepts 49 and more.
    const least = leastAddition(market, ladder(plan.range), this.desk.matching.price(market));
    // The price may have moved since the user was told the smallest addition.
    if (added.lt(least.mul(SLACK))) throw new Refusal(BAD_AMOUNT, `The least is ${least} ${market.quote.code}`);
  }

  /** Places all orders anew, with all coins of the bot. */
  private layAnew(): void {
    // Without a fixed volume, the size per order is worked out again from the larger or smaller
    // investment.
    this.plan.volume = undefined;
    this.clear();
    this.go(OrderInnerStatus.adjustParams);
    this.next(STEP_MS, () => this.open());
  }
}
