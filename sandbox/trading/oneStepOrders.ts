import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { LEAST_PART, type PaymentMethodChannel, type TBuyCryptoOrderStatus } from '@/lib/trade/wireOneStep';
import type { Clock } from '../clock';
import type { Ledger } from './ledger';
import type { Market } from './markets';
import { HOUSE, type Matching } from './matching';
import type { Side } from './quotes';

/** File of the spreads. The app reads the same one to tell users what they will get. */
const SPREADS = join(__dirname, '..', 'files', 'statics', 'common', 'trade', 'swap_config_v3.json');

interface Spreads {
  readonly askSpreadPer: number;
  readonly bidSpreadPer: number;
}

/** How an order ends: after `afterMs`, and with a reason if it fails. */
export interface OrderEnd {
  readonly afterMs: number;
  readonly reason?: string;
}

const AT_ONCE: OrderEnd = { afterMs: 0 };

/** Reason for a failure that the app knows, like `TOO_POOR`. */
const NO_FILL = 'CreateTradeOrder err';
const TOO_POOR = 'balance not enough';
export const BOUNCED = 'The payment was returned';

const CENTS = 2;

export interface OneStepRequest {
  readonly userId: string;
  /** Page that the order comes from: each has a history of its own. */
  readonly mode: 'buy' | 'sell' | 'convert';
  readonly market: Market;
  readonly side: Side;
  /** Amount that leaves the account, less what a bank keeps of it. */
  given: SafeDecimal;
  /** Amount that the user was told to get, before it is cut to the coin's decimals. Without it any price will do. */
  readonly expected?: SafeDecimal;
  readonly channel?: PaymentMethodChannel;
}

export interface OneStepOrder extends OneStepRequest {
  readonly id: string;
  /** Part of `given` that the house keeps. */
  readonly feeRate: number;
  readonly createdAt: number;
  updatedAt: number;
  received?: SafeDecimal;
  status: TBuyCryptoOrderStatus;
  /** Why the order failed; empty otherwise. */
  reason: string;
}

interface Books {
  readonly clock: Clock;
  readonly ledger: Ledger;
  readonly matching: Matching;
}

/** Cuts what an order brings to the decimals that can arrive. Banks know no parts of a cent. */
function cutAmount({ quote, amountDecimals, priceDecimals }: Market, side: Side, received: SafeDecimal): SafeDecimal {
  const money = quote.code === 'USD' ? CENTS : priceDecimals;
  return received.toDP(side === 'buy' ? amountDecimals : money, SafeDecimal.ROUND_DOWN);
}

/** Orders that the house fills at once at the prices of its books, less a spread. */
export class OneStepOrders {
  /** Ends of a user's next orders, by user id. All other orders succeed at once. */
  readonly ends = new Map<string, OrderEnd[]>();
  /** Orders of all users, newest first. */
  private readonly orders: OneStepOrder[] = [];
  private readonly spreads: Spreads & { abLimitsV2: (Spreads & { symbol: string })[] } = JSON.parse(
    readFileSync(SPREADS, 'utf8'),
  );

  constructor(private readonly books: Books) {}

  of(userId: string, mode: OneStepOrder['mode']): readonly OneStepOrder[] {
    return this.orders.filter((order) => order.userId === userId && order.mode === mode);
  }

  /** Amount that an order would bring at the present prices, less the spread. */
  worth(market: Market, side: Side, given: SafeDecimal): SafeDecimal {
    const levels = this.books.matching.levels(market, side === 'buy' ? 'sell' : 'buy');
    let left = given.mul(new SafeDecimal(1).sub(this.spreadOf(market, side)));
    let received = new SafeDecimal(0);
    for (const [index, level] of levels.entries()) {
      const price = market.tick.mul(level.price);
      const amount = market.lot.mul(level.amount);
      // The last price counts for all that the book has no offers for.
      const room = index === levels.length - 1 ? left : side === 'buy' ? price.mul(amount) : amount;
      const part = SafeDecimal.min(left, room);
      received = received.add(side === 'buy' ? part.div(price) : part.mul(price));
      left = left.sub(part);
      if (!left.gt(0)) break;
    }
    return cutAmount(market, side, received);
  }

  /** Adds an order whose payment is still to come. */
  announce(request: OneStepRequest): OneStepOrder {
    const now = this.books.clock.now();
    const id = `${request.mode}${this.orders.length + 1}`;
    const feeRate = this.spreadOf(request.market, request.side);
    const times = { createdAt: now, updatedAt: now };
    const order: OneStepOrder = { ...request, id, feeRate, ...times, status: 'pending', reason: '' };
    this.orders.unshift(order);
    return order;
  }

  /** Places an order. What it gives is held until it ends; without enough balance it fails. */
  place(request: OneStepRequest): OneStepOrder {
    const order = this.announce(request);
    this.carryOut(order);
    return order;
  }

  carryOut(order: OneStepOrder): void {
    const { userId, given } = order;
    const { ledger } = this.books;
    // The user may have spent the dollars of a payment before the purchase is registered.
    if (given.gt(ledger.free(userId, givenCoin(order)))) {
      this.end(order, TOO_POOR);
      return;
    }
    ledger.hold(userId, givenCoin(order), given);
    const { afterMs, reason } = this.ends.get(userId)?.shift() ?? AT_ONCE;
    if (afterMs > 0) this.books.clock.after(afterMs, () => this.fill(order, reason));
    else this.fill(order, reason);
  }

  end(order: OneStepOrder, reason = ''): void {
    Object.assign(order, { status: reason ? 'fail' : 'success', reason, updatedAt: this.books.clock.now() });
  }

  private fill(order: OneStepOrder, reason?: string): void {
    const { ledger } = this.books;
    const { userId, market, side, given, expected } = order;
    const received = this.worth(market, side, given);
    // The promised amount is cut, too: of small sums the cut alone can be more than the price may move.
    const shown = expected && cutAmount(market, side, expected);
    const isPoor = !received.gt(0) || (shown && received.lt(shown.mul(LEAST_PART)));
    ledger.release(userId, givenCoin(order), given);
    if (reason || isPoor) {
      this.end(order, reason || NO_FILL);
      return;
    }
    ledger.move(userId, HOUSE, givenCoin(order), given);
    ledger.move(HOUSE, userId, (side === 'buy' ? market.base : market.quote).code, received);
    order.received = received;
    this.end(order);
  }

  /** Spread of the pair, or the general one if the pair has none. */
  private spreadOf({ base, quote }: Market, side: Side): number {
    const own = this.spreads.abLimitsV2.find(({ symbol }) => symbol === `${base.code}_${quote.code}`);
    const { askSpreadPer, bidSpreadPer } = { ...this.spreads, ...own };
    return side === 'buy' ? askSpreadPer : bidSpreadPer;
  }
}

export const givenCoin = ({ side, market }: OneStepRequest): string =>
  (side === 'buy' ? market.quote : market.base).code;
