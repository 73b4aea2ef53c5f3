import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { BotOrderCloseModel } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import type { Market } from '../../markets';
import type { Order, OrderRequest } from '../../orders';
import { ALREADY_CLOSED, type BotDesk, type BotOrigin, type CloseWish } from '../Bot';
import { PairBot } from '../PairBot';

export const STEP_MS = 300;
const RETRY_MS = 1000;
export const NOTHING = new SafeDecimal(0);

/** What the bot had when it ended. */
interface Closing {
  readonly price: SafeDecimal;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  /** What it had before it sold. */
  readonly baseBefore: SafeDecimal;
  readonly quoteBefore: SafeDecimal;
  readonly isSold: boolean;
}

/** A bot that trades whenever one of its times has come, at the market's price. */
export abstract class TimedBot extends PairBot {
  /** Its trades, oldest first. */
  readonly orders: Order[] = [];
  readonly initial = { base: NOTHING, quote: NOTHING };
  closing?: Closing;
  /** Whether the sale that ends it costs the taker's fee. */
  protected readonly endsAsTaker: boolean = false;

  constructor(desk: BotDesk, origin: BotOrigin, market: Market) {
    super(desk, origin, [market]);
  }

  /** Goes to work, for the first time or after it was stopped for want of money. */
  protected abstract begin(): void;

  /** As soon as the bot has the coins that it needs. */
  protected start(): void {
    this.next(STEP_MS, () => this.begin());
  }

  get placed(): number {
    return this.orders.length;
  }

  get canRetry(): boolean {
    return !this.isRunning && this.closeReason === OrderClosedReason.notEnoughBalanceWhenLock;
  }

  tryAgain(): void {
    if (!this.canRetry) throw new Refusal(ALREADY_CLOSED, 'Only a bot that lacked money can try again');
    this.closing = undefined;
    this.reopen();
    this.start();
  }

  close(wish: CloseWish): void {
    this.startClosing(wish);
    const isSold =
      wish.intoEarnCoin === true || (wish.model ?? BotOrderCloseModel.NOT_SELL) !== BotOrderCloseModel.NOT_SELL;
    this.end(isSold);
  }

  /** Gives everything back, after it has sold its base coins if that is wanted. */
  protected end(isSold: boolean): void {
    const before = { base: this.baseAmount, quote: this.quoteAmount };
    this.go(OrderInnerStatus.closePosition);
    this.next(STEP_MS, () => this.unlock(before, isSold));
  }

  /** What is too little to trade leaves no order. */
  protected trade(request: Pick<OrderRequest, 'side' | 'amount' | 'spending'>, tag: string): Order | undefined {
    const { id, userId } = this.origin;
    const { market } = this;
    const order = this.desk.matching.place({ market, account: id, userId, ...request, bot: { id, tag } });
    if (order.filled === 0) return undefined;
    this.orders.push(order);
    return order;
  }

  private unlock(before: Record<'base' | 'quote', SafeDecimal>, isSold: boolean): void {
    const { market } = this;
    const amount = isSold ? this.has(market.base.code).divToInt(market.lot).toNumber() : 0;
    if (amount > 0) {
      // The books may not take all of it at once.
      const { id, userId } = this.origin;
      const bot = { id, tag: OrderInnerStatus.closePosition, paysTaker: this.endsAsTaker };
      this.desk.matching.place({ market, account: id, userId, side: 'sell', amount, bot });
      this.next(RETRY_MS, () => this.unlock(before, isSold));
      return;
    }
    const { baseAmount: base, quoteAmount: quote } = this;
    const sold = before.base.sub(base);
    const price = sold.gt(0) ? quote.sub(before.quote).div(sold) : this.price;
    this.closing = { price, base, quote, baseBefore: before.base, quoteBefore: before.quote, isSold };
    this.noteMoment();
    this.endClosing();
  }
}
