import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { BotOrderCloseModel, TransferType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason, OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { Refusal } from '../../../service';
import type { Contract } from '../../futures/Contract';
import type { FuturesAccount } from '../../futures/FuturesAccount';
import { counted, type Position } from '../../futures/Position';
import { HOUSE } from '../../matching';
import { type Order, TAKER_FEE } from '../../orders';
import { BAD_AMOUNT, type BotDesk, type BotOrigin, type BotTransfer, type CloseWish } from '../Bot';
import type { Pair } from '../fills';
import { PairBot } from '../PairBot';
import type { ContractGrid, ContractPlan, MarketTrade } from './ContractGrid';
import { type LiquidationPrices, liquidationPrices, type Outlook, tradedAtMarket } from './outlook';
import { outlookOf } from './prospects';

/** Coins and prices at a bot's end. */
export interface Settlement {
  readonly price: SafeDecimal;
  readonly base: SafeDecimal;
  /** Money that the bot has given back after its positions were closed, in the quote coin. */
  readonly quote: SafeDecimal;
  /** Price of the quote coin, in USDT. */
  readonly quotePrice: SafeDecimal;
  /** Sum in USDT for which the quote coins were sold; undefined where they were kept. */
  readonly usdt?: SafeDecimal;
}

const NOTHING = new SafeDecimal(0);
const NOT_HELD = { amount: NOTHING, value: NOTHING };
const USDT = 'USDT';
const PLACES = 8;
const ORDERS_OF_A_BOT = 1_000_000;

/**
 * Bot that holds contracts in an account of its own. All money that the user has paid in is margin of these contracts.
 */
export abstract class ContractBot extends PairBot {
  readonly account: FuturesAccount;
  readonly initial = { base: NOTHING, quote: NOTHING };
  closing?: Settlement;
  /** Margin that was paid in to keep the exchange from closing the position; no orders are made with it. */
  extraMargin = NOTHING;
  private orderCount = 0;
  private known?: { at: string; prices: LiquidationPrices };

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    readonly contract: Contract,
    /** Coin that the user pays with, and gets back. */
    readonly investCoin: string,
  ) {
    super(desk, origin, [contract.market]);
    this.account = desk.futures.accountOf(origin.id);
    this.account.onFunded = () => this.moneyMoved();
    this.account.onTakenOver = (positions) => this.takenOver(positions);
  }

  abstract readonly grids: readonly ContractGrid[];

  /** Money in the bot's account, without the open gain of its position. */
  get money(): SafeDecimal {
    const { code } = this.market.quote;
    return this.account.purse.total(code).sub(this.account.purse.debt(code));
  }

  get priceInSteps(): number {
    return this.desk.matching.price(this.market);
  }

  /** Price at which the exchange values the position. */
  get markPrice(): SafeDecimal {
    return this.account.priceOf(this.contract.mark);
  }

  override get baseAmount(): SafeDecimal {
    return this.closing?.base ?? SafeDecimal.sum(this.grids.map(({ amount }) => amount));
  }

  /**
   * Money of the bot without the cost of its position. With the position's value at a price, it gives the bot's value
   * at that price.
   */
  override get quoteAmount(): SafeDecimal {
    return this.closing?.quote ?? this.grids.reduce((sum, { cost }) => sum.sub(cost), this.money);
  }

  get placed(): number {
    return this.grids.reduce((sum, { work, positionOrders }) => sum + work.placed + positionOrders.length, 0);
  }

  override waiting(): Order[] {
    return this.grids.flatMap(({ work }) => work.waiting());
  }

  override pairs(withHalves: boolean): Pair[] {
    return this.grids.flatMap(({ work }) => work.latest(withHalves));
  }

  override unsettled(): Readonly<Record<string, SafeDecimal>> {
    const { code } = this.market.quote;
    return { [code]: this.account.unsettled(code) };
  }

  outlook(): Outlook {
    return { contract: this.contract, money: this.money, legs: this.grids.map((grid) => grid.outlook()) };
  }

  /** Prices at which the exchange will take over the bot's position. */
  liquidationPrices(): LiquidationPrices {
    if (this.closing) return {};
    const { money } = this;
    if (this.grids.every(({ opening }) => !opening)) return this.pricesFromStart();
    // The liquidation prices only change when something was traded or paid.
    const at = [
      money,
      ...this.grids.flatMap(({ amount, cost, work }) => [amount, cost, work.placed, work.waiting().length]),
    ];
    const mark = at.join();
    if (this.known?.at !== mark) {
      this.known = { at: mark, prices: liquidationPrices(this.outlook(), this.markPrice) };
    }
    return this.known.prices;
  }

  /** Liquidation prices of a bot that still waits for its start. */
  private pricesFromStart(): LiquidationPrices {
    const plans = this.grids.map(({ plan }) => ({ ...plan, start: plan.condition?.price ?? this.priceInSteps }));
    const price = this.market.tick.mul(plans[0]?.start ?? 0);
    return liquidationPrices(outlookOf(this.contract, plans, this.money), price);
  }

  /** Outlook of the bot after one of its grids has got another plan, with `added` money behind it. */
  outlookAfter(index: number, plan: ContractPlan, added = NOTHING): Outlook {
    const now = this.outlook();
    const { change, orders } = this.grids[index]?.prospect(plan) ?? { change: NOTHING, orders: [] };
    const after = tradedAtMarket({ ...now, money: now.money.add(added) }, index, change, this.price);
    return { ...after, legs: after.legs.map((leg, place) => (place === index ? { ...leg, orders } : leg)) };
  }

  /** Amount of a coin that the user would pay or get for an amount of the quote coin. */
  inCoin(amount: SafeDecimal, coin: string): SafeDecimal {
    const { code } = this.market.quote;
    return coin === code ? amount : amount.mul(this.desk.dollarPrice(code)).div(this.desk.dollarPrice(coin));
  }

  /** Takes coins of the user and turns them into the quote coin. Answers the amount of the quote coin. */
  protected takeIn(coin: string, amount: SafeDecimal): SafeDecimal {
    this.bringIn({ [coin]: amount });
    return this.convert(coin, this.market.quote.code, amount);
  }

  protected payOut(amount: SafeDecimal, coin = this.market.quote.code): void {
    this.giveBack(coin, this.convert(this.market.quote.code, coin, amount));
  }

  /**
   * Takes an amount of the quote coin from the user, in the coin that the user pays with. Answers whether the money has
   * come.
   */
  protected payIn(amount: SafeDecimal, run: () => void): boolean {
    if (!amount.gt(0)) {
      run();
      return true;
    }
    const paid = this.inCoin(amount, this.investCoin).toDP(PLACES, SafeDecimal.ROUND_UP);
    return this.moved('in', paid, () => {
      this.takeIn(this.investCoin, paid);
      run();
    });
  }

  /** Pays the user an amount of the quote coin. Answers whether the money has gone. */
  protected payBack(amount: SafeDecimal, run: () => void): boolean {
    return this.moved('out', counted(this.inCoin(amount, this.investCoin)), () => {
      this.payOut(amount, this.investCoin);
      run();
    });
  }

  private moved(direction: BotTransfer['direction'], amount: SafeDecimal, run: () => void): boolean {
    let hasMoved = false;
    this.transfer(TransferType.investment, direction, this.investCoin, amount, () => {
      run();
      hasMoved = true;
    });
    return hasMoved;
  }

  changeMargin(direction: BotTransfer['direction'], amount: SafeDecimal, coin: string): BotTransfer {
    return this.transfer(TransferType.margin, direction, coin, amount, () => {
      const { code } = this.market.quote;
      if (direction === 'in') this.extraMargin = this.extraMargin.add(this.takeIn(coin, amount));
      else {
        const inQuote = SafeDecimal.min(
          this.extraMargin,
          coin === code ? amount : counted(amount.div(this.inCoin(new SafeDecimal(1), coin))),
        );
        this.payOut(inQuote, coin);
        this.extraMargin = this.extraMargin.sub(inQuote);
      }
      this.moneyMoved();
    });
  }

  /** Money that the bot's positions can do without, with their own leverage or another one. */
  spare(leverage?: SafeDecimal): SafeDecimal {
    const { price, money } = this;
    const needed = SafeDecimal.sum(
      this.grids.map(({ amount, plan }) =>
        amount
          .abs()
          .mul(price)
          .div(leverage ?? plan.leverage),
      ),
    );
    const gain = SafeDecimal.min(0, this.worth().sub(money));
    return counted(SafeDecimal.max(0, money.add(gain).sub(needed)));
  }

  spareMargin(): SafeDecimal {
    return SafeDecimal.min(this.extraMargin, this.spare());
  }

  /** Money that the user could pay in, in the quote coin. */
  ownerHas(): SafeDecimal {
    const free = this.desk.ledger.free(this.origin.userId, this.investCoin);
    return counted(free.div(this.inCoin(new SafeDecimal(1), this.investCoin)));
  }

  close(wish: CloseWish): void {
    this.startClosing(wish);
    const model = wish.model ?? this.modelFor(wish.reason);
    const grids = this.grids.filter(({ isOver }) => !isOver);
    let open = grids.length;
    this.noteClosing(model);
    for (const grid of grids) {
      grid.close((trade) => {
        this.closed(grid, trade);
        open -= 1;
        if (open === 0) this.settle(model);
      });
    }
  }

  /** Tells what becomes of the quote coins at the end: a user who has paid with USDT gets USDT back. */
  protected modelFor(_reason: OrderClosedReason): BotOrderCloseModel {
    return this.investCoin === this.market.quote.code ? BotOrderCloseModel.NOT_SELL : BotOrderCloseModel.TO_USDT;
  }

  /** Grid profit in the bot that its positions can do without. */
  abstract undrawn(): SafeDecimal;
  abstract takeProfit(amount: SafeDecimal): BotTransfer;
  protected abstract noteClosing(model: BotOrderCloseModel): void;
  /** Called when one of the grids has given up its position. */
  protected abstract closed(grid: ContractGrid, trade: MarketTrade): void;
  /** Money that the user has paid in, in USDT at this price of the quote coin. */
  protected abstract dollarCost(price: SafeDecimal): SafeDecimal;

  /** Money that the user got before the bot's end, for a part of the bot that ended alone. */
  protected paidBefore(): SafeDecimal {
    return NOTHING;
  }

  /**
   * Pays the user who runs the copied bot a part of the copy's whole profit since its start, with the profit that was
   * taken out before.
   */
  protected override shareGain(): void {
    if (!this.closing) return;
    const { usdt, quote, quotePrice } = this.closing;
    const [coin, price] = usdt ? [USDT, quotePrice] : [this.market.quote.code, new SafeDecimal(1)];
    const cost = usdt ? this.dollarCost(price) : this.invested();
    const gain = (usdt ?? quote).add(this.withdrawn.mul(price)).sub(cost);
    this.shared = this.payLeader(coin, gain).div(price);
  }

  /**
   * Called when the money in the account has changed: then the profit and the prices of the stops have changed, too.
   */
  protected moneyMoved(): void {
    for (const grid of this.grids) grid.watchStops();
    this.remember();
    this.desk.changed(this);
  }

  protected remember(): void {
    const sum = (read: (grid: ContractGrid) => SafeDecimal) => SafeDecimal.sum(this.grids.map(read));
    this.noteMoment(
      sum(({ work }) => work.profit),
      this.grids.reduce((count, { work }) => count + work.pairs.length, 0),
    );
  }

  protected readonly nextOrderId = (): number => Number(this.origin.id) * ORDERS_OF_A_BOT + ++this.orderCount;

  private convert(from: string, to: string, amount: SafeDecimal): SafeDecimal {
    if (from === to) return amount;
    const { ledger, dollarPrice } = this.desk;
    const price = dollarPrice(to);
    if (price.isZero()) throw new Refusal(BAD_AMOUNT, `${from} can't become ${to}`);
    const converted = counted(amount.mul(dollarPrice(from)).div(price));
    ledger.move(this.origin.id, HOUSE, from, amount);
    ledger.move(HOUSE, this.origin.id, to, converted);
    return converted;
  }

  private takenOver(positions: readonly Position[]): void {
    // A bot that is already closing isn't closed a second time.
    if (this.status !== OrderExternalStatus.open) return;
    const grids = this.grids.filter(({ isOver }) => !isOver);
    for (const grid of grids) grid.stop();
    this.startClosing({ reason: OrderClosedReason.forceLiquidation });
    const model = this.modelFor(OrderClosedReason.forceLiquidation);
    this.noteClosing(model);
    for (const grid of grids) {
      const { amount, value } = positions.find(({ side }) => side === grid.leg)?.takenOver ?? NOT_HELD;
      grid.step = OrderInnerStatus.liquidating;
      this.closed(grid, { amount: NOTHING.sub(amount), cost: value, gain: NOTHING });
    }
    this.go(OrderInnerStatus.liquidating);
    this.next(0, () => this.settle(model));
  }

  private settle(model: BotOrderCloseModel): void {
    const { price, money: quote, market } = this;
    const quotePrice = this.desk.dollarPrice(market.quote.code);
    const isSold = model === BotOrderCloseModel.TO_USDT && market.quote.code !== USDT && quote.gt(0);
    const usdt = isSold ? this.sellQuote(quote) : undefined;
    this.closing = { price, base: NOTHING, quote: quote.add(this.paidBefore()), quotePrice, usdt };
    this.remember();
    this.go(OrderInnerStatus.unlockCurrency);
    this.next(0, () => this.endClosing());
  }

  private sellQuote(amount: SafeDecimal): SafeDecimal {
    const usdt = this.convert(this.market.quote.code, USDT, amount);
    const fee = counted(usdt.mul(TAKER_FEE));
    this.desk.ledger.takeFee(this.origin.id, USDT, fee);
    return usdt.sub(fee);
  }
}
