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

/** Figures of the bot at its end. */
interface Closing {
  readonly price: SafeDecimal;
  readonly base: SafeDecimal;
  readonly quote: SafeDecimal;
  /** Amount of base coins before the last sale. */
  readonly baseBefore: SafeDecimal;
  readonly quoteBefore: SafeDecimal;
  readonly isSold: boolean;
}

/** Bot that trades at fixed times, at the market price. */
export abstract class TimedBot extends PairBot {
  /** Orders of the bot, the oldest first. */
  readonly orders: Order[] = [];
  readonly initial = { base: NOTHING, quote: NOTHING };
  closing?: Closing;
  /** Whether the sale at the bot's end costs the taker fee. */
  protected readonly endsAsTaker: boolean = false;

  constructor(desk: BotDesk, origin: BotOrigin, market: Market) {
    super(desk, origin, [market]);
  }

  /** Starts trading, for the first time or again after a lack of money. */
  protected abstract begin(): void;

  /** To be called when the bot has the coins that it needs. */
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

  /** Gives all coins back to the user; with `isSold`, sells the base coins first. */
  protected end(isSold: boolean): void {
    const before = { base: this.baseAmount, quote: this.quoteAmount };
    this.go(OrderInnerStatus.closePosition);
    this.next(STEP_MS, () => this.unlock(before, isSold));
  }

  /** Trades at the market price; undefined where the amount is too small for an order. */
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
      // The order book may not take the whole amount at once.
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
