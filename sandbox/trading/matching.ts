import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { attempt } from '../attempt';
import type { Clock } from '../clock';
import { steer } from './course';
import type { Ledger } from './ledger';
import type { Market } from './markets';
import { feeCoinOf, MAKER_FEE, type Order, type OrderRequest, paidCoinOf, TAKER_FEE, type Trade } from './orders';
import { HouseQuotes, type Level, type Side } from './quotes';

/** Account behind the order books: it buys and sells at any time, as long as it has the coins. */
export const HOUSE = 'house';

const FEE_DECIMALS = 8;
/** Seconds ahead in which a price is looked for. */
const HORIZON = 6 * 3600;
const KEPT_TRADES = 100;
const NOTHING = new SafeDecimal(0);

interface Watch {
  readonly low: number;
  readonly high: number;
  readonly run: () => void;
}

interface Book {
  readonly market: Market;
  readonly quotes: HouseQuotes;
  /** Waiting orders, the one to fill first in front. */
  readonly waiting: Record<Side, Order[]>;
  readonly trades: Trade[];
  watches: Watch[];
  alarm?: { readonly low: number; readonly high: number; readonly cancel: () => void };
}

/** What an incoming order can take next: coins of a waiting order, or of the house. */
interface Offer {
  readonly price: number;
  readonly amount: number;
  readonly maker?: Order;
  readonly level?: Level;
}

/**
 * Fills orders against each other and against the house. It costs nothing while no price that matters is reached:
 * prices are known ahead, so each book sets an alarm for the very second at which the price comes to an order.
 */
export class Matching {
  private books: ReadonlyMap<Market, Book>;
  private ids = 1_000_000;
  private through: Order[] = [];
  private telling = false;

  constructor(
    private readonly clock: Clock,
    private readonly ledger: Ledger,
    private readonly markets: readonly Market[],
    /** Markets of contracts: they have prices and books, but nobody's orders. */
    private readonly contracts: readonly Market[],
    private readonly onChange: (order: Order) => void = () => {},
    private readonly onFee: (userId: string, coin: string, fee: SafeDecimal) => void = () => {},
  ) {
    this.books = this.emptyBooks();
  }

  /**
   * Runs work that belongs to an earlier time. Its orders trade with the house alone, and those that are still open at
   * the end join the present orders.
   */
  apart(run: () => void): void {
    const present = this.books;
    this.books = this.emptyBooks();
    try {
      run();
    } finally {
      const past = this.books;
      this.books = present;
      for (const { market, waiting, watches, alarm } of past.values()) {
        alarm?.cancel();
        const book = this.bookOf(market);
        book.watches.push(...watches);
        for (const order of [...waiting.buy, ...waiting.sell]) this.queue(book, order);
        this.setAlarm(book);
      }
    }
  }

  price(market: Market): number {
    return market.feed.price(this.second());
  }

  /** Whether the account has what the order needs. */
  covers(request: OrderRequest): boolean {
    return this.ledger.free(request.account, paidCoinOf(request)).gte(this.need(request));
  }

  /** Highest amount that an order gives away, in the coin that it pays with. */
  need(order: OrderRequest): SafeDecimal {
    const { market, side, price = 0, amount = 0, spending } = order;
    if (side === 'sell') return market.lot.mul(amount);
    if (spending) return spending;
    const cost = costOf(market, price, amount);
    return feeCoinOf(order) === paidCoinOf(order) ? cost.add(feeFor(cost, MAKER_FEE)) : cost;
  }

  /**
   * Fills an order with what the book offers at its price or better. What is left of a limit order waits, what is left
   * of a market order is canceled. The account must have what the order needs.
   */
  place(request: OrderRequest): Order {
    const order: Order = {
      ...request,
      id: ++this.ids,
      createdAt: this.clock.now(),
      amount: request.amount ?? Number.POSITIVE_INFINITY,
      filled: 0,
      cost: NOTHING,
      fee: NOTHING,
      feeRate: request.price === undefined ? TAKER_FEE : MAKER_FEE,
      reserved: NOTHING,
      status: 'open',
      lastTradeAt: 0,
    };
    const book = this.bookOf(order.market);
    this.take(book, order);
    if (order.status === 'open' && order.price !== undefined) this.wait(book, order, order.price);
    else if (order.status === 'open') this.finish(order, 'canceled');
    this.onChange(order);
    this.settle(book);
    return order;
  }

  cancel(order: Order): void {
    if (order.status !== 'open') return;
    const book = this.bookOf(order.market);
    this.finish(order, 'canceled');
    this.onChange(order);
    this.settle(book);
  }

  /** Cancels the orders of all users on a market. */
  cancelAll(market: Market): void {
    const { waiting } = this.bookOf(market);
    for (const order of [...waiting.buy, ...waiting.sell]) this.cancel(order);
  }

  /** Must be called when a market's future prices are no longer those that were known before. */
  reprice(market: Market): void {
    this.changeCourse(market);
  }

  /**
   * Calls `run` once, when the price is at or below `low`, or at or above `high`. Returns a function that cancels this.
   */
  watch(market: Market, { low = Number.NEGATIVE_INFINITY, high = Number.POSITIVE_INFINITY }, run: () => void) {
    const watch = { low, high, run };
    this.bookOf(market).watches.push(watch);
    this.setAlarm(this.bookOf(market));
    return () => {
      const book = this.bookOf(market);
      book.watches = book.watches.filter((other) => other !== watch);
    };
  }

  /** Moves a market to a price, filling what it crosses, and holds it there. The other pairs of its coins follow. */
  hold(market: Market, price: number): void {
    if (market.follows) market.feed.hold(this.second(), price);
    this.changeCourses(market.follows ? [market] : steer(this.markets, market, this.second(), price));
  }

  walkOn(market: Market): void {
    if (market.follows) market.feed.follow(this.second());
    this.changeCourses(market.follows ? [market] : steer(this.markets, market, this.second()));
  }

  /** Levels on one side of the book, best price first: the house's together with the users' orders. */
  levels(market: Market, side: Side): Level[] {
    const { waiting } = this.bookOf(market);
    const direction = side === 'buy' ? -1 : 1;
    const best = waiting[side === 'buy' ? 'sell' : 'buy'][0]?.price;
    const amounts = new Map<number, number>();
    for (const { price, amount } of this.houseLevels(market, side)) {
      // An offer that a waiting order would take at once isn't shown.
      if (amount > 0 && (best === undefined || direction * (price - best) > 0)) amounts.set(price, amount);
    }
    for (const { price = 0, amount, filled } of waiting[side]) {
      amounts.set(price, (amounts.get(price) ?? 0) + amount - filled);
    }
    return [...amounts]
      .map(([price, amount]) => ({ price, amount }))
      .sort((one, other) => direction * (one.price - other.price));
  }

  /** Price of the best offer on one side, in price steps: cheaper to know than all levels. */
  best(market: Market, side: Side): number {
    const { quotes, waiting } = this.bookOf(market);
    const house = quotes.first(side, this.price(market));
    const user = waiting[side][0]?.price ?? house;
    return side === 'buy' ? Math.max(house, user) : Math.min(house, user);
  }

  /** Trades of users on a market, oldest first. */
  trades(market: Market): readonly Trade[] {
    return this.bookOf(market).trades;
  }

  private emptyBooks(): ReadonlyMap<Market, Book> {
    return new Map(
      [...this.markets, ...this.contracts].map((market) => [
        market,
        { market, quotes: new HouseQuotes(market), waiting: { buy: [], sell: [] }, trades: [], watches: [] },
      ]),
    );
  }

  private second(): number {
    return Math.floor(this.clock.now() / 1000);
  }

  private bookOf(market: Market): Book {
    const book = this.books.get(market);
    if (!book) throw new Error(`${market.symbol} isn't traded here`);
    return book;
  }

  private houseLevels(market: Market, side: Side): Level[] {
    return this.bookOf(market).quotes.at(side, this.price(market), this.second());
  }

  private take(book: Book, order: Order): void {
    for (let offer = this.bestOffer(book, order); offer; offer = this.bestOffer(book, order)) {
      const amount = Math.min(offer.amount, wanted(order, offer.price));
      if (amount <= 0) {
        // What is left to spend doesn't buy another amount step.
        this.finish(order, order.filled > 0 && order.amount === Number.POSITIVE_INFINITY ? 'closed' : 'canceled');
        return;
      }
      if (offer.level) offer.level.amount -= amount;
      this.trade(book, order.side, offer.price, amount, order, offer.maker);
      if (order.status !== 'open') return;
    }
  }

  private bestOffer(book: Book, order: Order): Offer | undefined {
    const other = order.side === 'buy' ? 'sell' : 'buy';
    const direction = order.side === 'buy' ? 1 : -1;
    const offers: Offer[] = [];
    const maker = book.waiting[other][0];
    if (maker?.price !== undefined) offers.push({ price: maker.price, amount: maker.amount - maker.filled, maker });
    const level = this.houseLevels(book.market, other).find(({ amount }) => amount > 0);
    if (level) {
      const amount = Math.min(level.amount, this.houseCan(order, level.price));
      if (amount > 0) offers.push({ price: level.price, amount, level });
    }
    const best = offers.sort((one, two) => direction * (one.price - two.price))[0];
    const tooDear = best && order.price !== undefined && direction * (best.price - order.price) > 0;
    return tooDear ? undefined : best;
  }

  /** Amount that the house has the coins for, in amount steps. */
  private houseCan({ market, side }: Order, price: number): number {
    const has = this.ledger.free(HOUSE, side === 'buy' ? market.base.code : market.quote.code);
    const each = side === 'buy' ? market.lot : costOf(market, price, 1);
    return has.divToInt(each).toNumber();
  }

  private wait(book: Book, order: Order, price: number): void {
    order.reserved = this.need({ ...order, price, amount: order.amount - order.filled });
    this.ledger.hold(order.account, paidCoinOf(order), order.reserved);
    this.queue(book, order);
  }

  /** Adds an order to the waiting ones, behind those of the same price. */
  private queue(book: Book, order: Order): void {
    const queue = book.waiting[order.side];
    const direction = order.side === 'buy' ? -1 : 1;
    const place = queue.findIndex((other) => direction * ((other.price ?? 0) - (order.price ?? 0)) > 0);
    queue.splice(place < 0 ? queue.length : place, 0, order);
  }

  /** Trades between two orders, or with the house when only one is given. */
  private trade(book: Book, taker: Side, price: number, amount: number, one: Order, other?: Order): void {
    const { market } = book;
    const buyer = one.side === 'buy' ? one : other;
    const seller = one.side === 'sell' ? one : other;
    const cost = costOf(market, price, amount);
    const base = market.lot.mul(amount);
    this.pay(buyer, seller, market.quote.code, cost);
    this.pay(seller, buyer, market.base.code, base);
    for (const order of [buyer, seller]) {
      if (!order) continue;
      order.feeRate = order.side === taker && (!order.bot || order.bot.paysTaker) ? TAKER_FEE : MAKER_FEE;
      const feeCoin = feeCoinOf(order);
      const fee = feeFor(feeCoin === market.quote.code ? cost : base, order.feeRate);
      if (order.reserved.gt(0) && feeCoin === paidCoinOf(order)) this.release(order, fee);
      this.ledger.takeFee(order.account, feeCoin, fee);
      this.onFee(order.userId, feeCoin, fee);
      order.filled += amount;
      order.cost = order.cost.add(cost);
      order.fee = order.fee.add(fee);
      order.lastTradeAt = this.clock.now();
      if (order.filled === order.amount) this.finish(order, 'closed');
      if (order !== one) this.onChange(order);
    }
    book.trades.push({ at: this.clock.now(), price, amount, side: taker });
    if (book.trades.length > KEPT_TRADES) book.trades.shift();
  }

  private pay(from: Order | undefined, to: Order | undefined, coin: string, amount: SafeDecimal): void {
    const account = to?.account ?? HOUSE;
    if (from?.reserved.gt(0)) {
      from.reserved = from.reserved.sub(amount);
      this.ledger.moveHeld(from.account, account, coin, amount);
    } else {
      this.ledger.move(from?.account ?? HOUSE, account, coin, amount);
    }
  }

  private release(order: Order, amount: SafeDecimal): void {
    order.reserved = order.reserved.sub(amount);
    this.ledger.release(order.account, paidCoinOf(order), amount);
  }

  private finish(order: Order, status: 'closed' | 'canceled'): void {
    const queue = this.bookOf(order.market).waiting[order.side];
    const place = queue.indexOf(order);
    if (place >= 0) queue.splice(place, 1);
    if (order.reserved.gt(0)) this.release(order, order.reserved);
    if (order.amount === Number.POSITIVE_INFINITY) order.amount = order.filled;
    order.status = status;
    if (order.bot?.onDone) this.through.push(order);
  }

  /**
   * Tells bots of their finished orders, one after the other: what a bot does about one must not change the book while
   * others are told.
   */
  private settle(book: Book): void {
    this.setAlarm(book);
    if (this.telling) return;
    this.telling = true;
    try {
      for (let order = this.through.shift(); order; order = this.through.shift()) {
        const done = order;
        attempt(`Going on after order ${done.id}`, () => done.bot?.onDone?.(done));
      }
    } finally {
      this.telling = false;
    }
  }

  private changeCourses(moved: readonly Market[]): void {
    const followers = [...this.contracts, ...this.markets].filter(({ follows }) => follows && moved.includes(follows));
    for (const market of [...moved, ...followers]) this.changeCourse(market);
  }

  /** Sets the alarm anew: the old one was for a price path that no longer holds. */
  private changeCourse(market: Market): void {
    const book = this.bookOf(market);
    book.alarm?.cancel();
    book.alarm = undefined;
    this.arrive(book);
  }

  private arrive(book: Book): void {
    attempt(`Filling orders of ${book.market.symbol}`, () => this.sweep(book));
    this.settle(book);
    const price = this.price(book.market);
    for (const watch of book.watches.filter(({ low, high }) => price <= low || price >= high)) {
      // A callback before this one may have canceled the watch.
      if (!book.watches.includes(watch)) continue;
      book.watches = book.watches.filter((other) => other !== watch);
      attempt(`What waited for a price of ${book.market.symbol}`, watch.run);
    }
    this.setAlarm(book);
  }

  /**
   * Fills the waiting orders that the price has come to. The house trades with them, up to the amount that changes
   * hands in a second.
   */
  private sweep(book: Book): void {
    const price = this.price(book.market);
    for (const side of ['buy', 'sell'] as const) {
      let left = book.quotes.flow;
      for (let order = book.waiting[side][0]; order && left > 0; order = book.waiting[side][0]) {
        const limit = order.price ?? 0;
        const amount = Math.min(left, order.amount - order.filled, this.houseCan(order, limit));
        if (amount <= 0 || (side === 'buy' ? limit < price : limit > price)) break;
        left -= amount;
        this.trade(book, side === 'buy' ? 'sell' : 'buy', limit, amount, order);
        this.onChange(order);
      }
    }
  }

  private setAlarm(book: Book): void {
    const { market, waiting, watches, alarm } = book;
    const low = Math.max(waiting.buy[0]?.price ?? 0, ...watches.map((watch) => watch.low));
    const high = Math.min(waiting.sell[0]?.price ?? Number.POSITIVE_INFINITY, ...watches.map((watch) => watch.high));
    // An alarm that is set for nearer prices only wakes the book too early.
    if (alarm && alarm.low >= low && alarm.high <= high) return;
    alarm?.cancel();
    book.alarm = undefined;
    if (low <= 0 && high === Number.POSITIVE_INFINITY) return;
    const next = this.second() + 1;
    const at = market.feed.firstReach(next, next + HORIZON, low, high) ?? next + HORIZON;
    const cancel = this.clock.after(at * 1000 - this.clock.now(), () => {
      book.alarm = undefined;
      this.arrive(book);
    });
    book.alarm = { low, high, cancel };
  }
}

/** Amount that the order would still take at this price, in amount steps. */
function wanted({ market, amount, filled, spending, cost, fee, bot }: Order, price: number): number {
  if (!spending) return amount - filled;
  const left = spending.sub(cost).sub(bot ? fee : 0);
  const each = costOf(market, price, 1).mul(bot ? new SafeDecimal(MAKER_FEE).add(1) : 1);
  return Math.min(amount - filled, left.divToInt(each).toNumber());
}

function costOf(market: Market, price: number, amount: number): SafeDecimal {
  return market.tick.mul(price).mul(market.lot).mul(amount);
}

/** Fee for an amount, rounded down, so that what was held for an order always covers its parts. */
function feeFor(amount: SafeDecimal, rate: string): SafeDecimal {
  return amount.mul(rate).toDP(FEE_DECIMALS, SafeDecimal.ROUND_DOWN);
}
