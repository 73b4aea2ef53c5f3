import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturesCashflowType } from '@/lib/futures/wireFutures';
import type { TransferType } from '@/lib/trade/wireBotSettings';
import type { WireFuturesTradeData } from '@/lib/trade/wireFuturesTrade';
import { OrderClosedReason, OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { WireHistoryPoint } from '@/lib/trade/wireRecords';
import { Refusal } from '../../../service';
import type { FuturesAccount } from '../../futures/FuturesAccount';
import type { Market } from '../../markets';
import { BAD_AMOUNT, Bot, type BotDesk, type BotOrigin, type BotTransfer, type CloseWish, UNKNOWN_BOT } from '../Bot';
import { futuresTradeCalls } from './futuresTradeCalls';
import { Holding, type HoldingPlan } from './Holding';
import { historyOf, type Moment, profitThen } from './moments';
import type { Stops } from './stops';

const STEP_MS = 1000;
const NOTHING = new SafeDecimal(0);

/** Reasons for the end of these bots that have another name in their records. */
const REASONS: Partial<Record<OrderClosedReason, string>> = {
  [OrderClosedReason.userCancel]: 'MANUAL',
  [OrderClosedReason.adminCancel]: 'ADMIN',
  [OrderClosedReason.forceLiquidation]: 'TAKEOVER',
};

/**
 * Bot that holds positions in contracts until a stop, the user or the exchange closes them. All of its money is their
 * margin.
 */
export class FuturesTrade extends Bot {
  readonly account: FuturesAccount;
  readonly holdings: readonly Holding[];
  readonly calls = futuresTradeCalls(this);
  readonly moments: Moment[] = [];
  /** Money that the user has put in and taken out since the start. */
  private readonly moved = { in: NOTHING, out: NOTHING };
  /** Money that was left when the last position was closed. */
  private left?: SafeDecimal;

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    plans: readonly [HoldingPlan, ...HoldingPlan[]],
    readonly investment: SafeDecimal,
  ) {
    const [first, ...others] = plans.map(({ contract }) => contract.market);
    super(desk, origin, [first as Market, ...others]);
    this.account = desk.futures.accountOf(origin.id);
    for (const { contract, leverage } of plans) this.account.settings.setLeverage(contract, leverage);
    this.bringIn({ [this.coin]: investment });
    const margin = investment.div(plans.length);
    this.holdings = plans.map(
      (plan) => new Holding(desk, this.account, plan, margin, (holding, reason) => this.stop(holding, reason)),
    );
    this.account.onTakenOver = () => this.takenOver();
    this.account.onFunded = () => this.moneyChanged();
    this.remember();
    this.next(STEP_MS, () => this.open());
  }

  get coin(): string {
    return this.market.quote.code;
  }

  /** Money of the bot, without gains and losses of open positions. */
  get money(): SafeDecimal {
    const { purse } = this.account;
    return this.left ?? purse.total(this.coin).sub(purse.debt(this.coin));
  }

  get placed(): number {
    return this.account.orders.all.length;
  }

  /** True while the bot's positions are open and none of them is being closed by the user or the exchange. */
  get isHolding(): boolean {
    return this.step === OrderInnerStatus.mainLoop;
  }

  /** Money that the user can take out now. */
  get idle(): SafeDecimal {
    return this.isHolding ? this.account.transferable(this.coin) : NOTHING;
  }

  worth(): SafeDecimal {
    return this.left ?? this.account.purse.total(this.coin).add(this.account.unsettled(this.coin));
  }

  invested(): SafeDecimal {
    return this.investment.add(this.moved.in).sub(this.moved.out);
  }

  profit(): SafeDecimal {
    return this.worth().sub(this.invested());
  }

  profitAt(at: number): SafeDecimal {
    return profitThen(this.moments, at);
  }

  history(): WireHistoryPoint[] {
    return historyOf(this);
  }

  override unsettled(): Readonly<Record<string, SafeDecimal>> {
    return { [this.coin]: this.account.unsettled(this.coin) };
  }

  close(wish: CloseWish): void {
    this.begin(wish);
    this.go(OrderInnerStatus.closePosition);
    this.next(STEP_MS, () => {
      for (const holding of this.holdings) holding.close();
      this.clear();
    });
  }

  /** Sets the stops of the position in the contract of `base`; without `base`, those of the first position. */
  setStops(stops: Stops, base = this.holdings[0]?.plan.contract.base): void {
    const holding = this.holdings.find(({ plan }) => plan.contract.base === base);
    if (!holding?.isOpen) throw new Refusal(UNKNOWN_BOT, 'There is no open position with these stops');
    holding.plan.stops = stops;
    holding.setStops();
    this.desk.changed(this);
  }

  moveMargin(type: TransferType, direction: BotTransfer['direction'], amount: SafeDecimal): BotTransfer {
    if (!this.isHolding) throw new Refusal(UNKNOWN_BOT, 'The bot has no open position');
    if (direction === 'out' && amount.gt(this.idle)) {
      throw new Refusal(BAD_AMOUNT, `At most ${this.idle} ${this.coin} can be taken out`);
    }
    return this.transfer(type, direction, this.coin, amount, () => {
      if (direction === 'in') this.bringIn({ [this.coin]: amount });
      else this.giveBack(this.coin, amount);
      this.moved[direction] = this.moved[direction].add(amount);
      this.moneyChanged();
    });
  }

  protected data(): WireFuturesTradeData {
    const paid = (type: FuturesCashflowType) =>
      SafeDecimal.sum(
        this.account.purse.cashflows.filter((cashflow) => cashflow.type === type).map(({ amount }) => amount),
      );
    const fees = paid(FuturesCashflowType.TRADING_FEE).add(paid(FuturesCashflowType.LIQUIDATION_FEE));
    const dayAgo = this.now() - DAY;
    return {
      main_loop_status: this.isHolding ? 'idle_check' : '',
      open_time: this.createdAt,
      close_time: this.closedAt,
      quote_invest: String(this.investment),
      transfer_in: String(this.moved.in),
      transfer_out: String(this.moved.out),
      quote_amount: String(this.money),
      profit: String(this.money.sub(this.invested())),
      fee: String(fees.abs()),
      funding_fee: String(paid(FuturesCashflowType.FUNDING_FEE)),
      trx_24h: this.account.orders.all.filter(({ updatedAt }) => updatedAt > dayAgo).length,
      lack_of_margin: this.isHolding && this.account.available(this.coin).lt(0),
      portfolio: this.holdings.map((holding) => holding.record()),
    };
  }

  private open(): void {
    this.go(OrderInnerStatus.openPosition);
    try {
      for (const holding of this.holdings) holding.open();
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      this.close({ reason: OrderClosedReason.adminCancel });
      return;
    }
    this.remember();
    this.go(OrderInnerStatus.mainLoop);
  }

  private stop(holding: Holding, reason: OrderClosedReason): void {
    holding.close();
    if (this.holdings.some(({ isOpen }) => isOpen)) {
      this.moneyChanged();
    } else if (this.status === OrderExternalStatus.open) {
      this.begin({ reason });
      this.clear();
    }
  }

  private takenOver(): void {
    for (const holding of this.holdings) holding.rest();
    // A bot that is already closing isn't closed a second time.
    if (this.status !== OrderExternalStatus.open) return;
    this.begin({ reason: OrderClosedReason.forceLiquidation });
    this.clear();
  }

  private begin(wish: CloseWish): void {
    this.startClosing(wish);
    this.closeReason = REASONS[wish.reason] ?? wish.reason;
  }

  /** Ends the bot after its last position was closed. */
  private clear(): void {
    for (const holding of this.holdings) holding.rest();
    this.left = this.money;
    this.remember();
    this.go(OrderInnerStatus.clearStrategy);
    this.next(STEP_MS, () => this.endClosing());
  }

  /** To be called after a funding payment or a transfer: the stops then belong to other prices. */
  private moneyChanged(): void {
    for (const holding of this.holdings) holding.setStops();
    this.remember();
    this.desk.changed(this);
  }

  private remember(): void {
    this.moments.push({
      at: this.now(),
      money: this.money,
      invested: this.invested(),
      held: this.holdings.flatMap(({ position, isOpen }) =>
        position && isOpen ? [{ market: position.contract.market, amount: position.amount, cost: position.cost }] : [],
      ),
    });
  }
}
