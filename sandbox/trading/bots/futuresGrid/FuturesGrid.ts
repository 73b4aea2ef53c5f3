import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturePositionSide } from '@/lib/futures/wireFutures';
import { type BotOrderCloseModel, TransferType } from '@/lib/trade/wireBotSettings';
import { AdjustParamsType } from '@/lib/trade/wireFuturesGrid';
import { OrderClosedReason, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { counted } from '../../futures/Position';
import type { BotCalls, BotDesk, BotOrigin, BotTransfer } from '../Bot';
import { ContractBot } from '../contractGrid/ContractBot';
import { ContractGrid, type ContractPlan, type MarketTrade } from '../contractGrid/ContractGrid';
import type { Body } from '../request';
import { type CloseModels, readCloseModels } from '../spotGrid/spotPlan';
import { futuresGridCalls } from './futuresGridCalls';
import { futuresGridData } from './futuresGridData';

/** Change of a grid that its user finds in the bot's records. Amounts are in the quote coin. */
export interface GridChange {
  readonly type: AdjustParamsType;
  readonly at: number;
  readonly plan: ContractPlan;
  /** Money added to the investment; below 0 for money that the user has got back. */
  readonly investment: SafeDecimal;
  readonly extraMargin: SafeDecimal;
  /** Market order that the change has needed. */
  readonly trade?: MarketTrade;
  readonly leverageBefore?: SafeDecimal;
  /** True where the transfer of the money has failed, so nothing was changed. */
  readonly hasFailed?: boolean;
  /** True where the transfer to the user has failed, so the money has stayed in the bot. */
  readonly staysInBot?: boolean;
}

/** Money that a change of a grid takes. */
export interface Addition {
  readonly investment: SafeDecimal;
  readonly extraMargin: SafeDecimal;
  /** Profit in the bot that becomes part of its investment. */
  readonly reinvested: SafeDecimal;
}

/** Reduction of a bot: the volume that each order keeps, and the money that goes back to the user. */
export interface Release {
  readonly volume: number;
  readonly amount: SafeDecimal;
  readonly investment: SafeDecimal;
  readonly gridProfit: SafeDecimal;
  readonly otherProfit: SafeDecimal;
}

/** Money that the user pays for a new grid, in the coin `coin`. */
export interface Payment {
  readonly coin: string;
  readonly investment: SafeDecimal;
  readonly extraMargin: SafeDecimal;
}

const NOTHING = new SafeDecimal(0);
const USDT = 'USDT';

/** Futures grid: a bot that holds a position in a contract, and whose grid orders make it larger and smaller. */
export class FuturesGrid extends ContractBot {
  readonly calls: BotCalls = futuresGridCalls(this);
  readonly grid: ContractGrid;
  readonly changes: GridChange[] = [];
  /** Investment in the quote coin, and its value in USDT at the time it was paid in. */
  investment = NOTHING;
  usdtInvestment = NOTHING;
  readonly openQuotePrice: SafeDecimal;
  readonly first: { readonly quote: SafeDecimal; readonly usdt: SafeDecimal };
  /** Profit that has become part of the investment. */
  reinvested = NOTHING;
  /** Gains and losses that were paid out with parts of the position, without the profit of the grid. */
  released = NOTHING;
  pausePrice = NOTHING;
  /** Tells what becomes of the quote coin when the bot ends, where the user has chosen that. */
  closeModels: Partial<CloseModels> = {};

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    plan: ContractPlan,
    payment: Payment,
    public slippage: { opening: string; closing: string },
  ) {
    super(desk, origin, plan.contract, payment.coin);
    const watcher = {
      changed: () => this.noteStep(),
      stop: (reason: 'profit_stop' | 'loss_stop') => this.close({ reason }),
      opened: (trade: MarketTrade) => {
        const { investment, extraMargin } = this;
        this.noteChange({ type: AdjustParamsType.open, investment, extraMargin, trade });
      },
      profit: () => this.worth().sub(this.cost()),
      invested: () => this.investment,
    };
    this.grid = new ContractGrid(desk, origin, this.account, FuturePositionSide.BOTH, plan, watcher, this.nextOrderId);
    const { coin, investment, extraMargin } = payment;
    const sum = investment.add(extraMargin);
    const paid = this.takeIn(coin, sum);
    this.extraMargin = counted(paid.mul(extraMargin).div(sum));
    this.investment = paid.sub(this.extraMargin);
    this.openQuotePrice = this.inCoin(new SafeDecimal(1), USDT);
    this.usdtInvestment = coin === USDT ? investment : this.investment.mul(this.openQuotePrice);
    this.first = { quote: this.investment, usdt: this.usdtInvestment };
    this.grid.begin();
  }

  get grids(): readonly ContractGrid[] {
    return [this.grid];
  }

  /** Money that the grid's orders are made with. */
  get stake(): SafeDecimal {
    return this.investment.add(this.reinvested);
  }

  cost(): SafeDecimal {
    return this.investment.add(this.extraMargin);
  }

  override profit(): SafeDecimal {
    return super.profit().add(this.released);
  }

  /** Profit of the grid that is still in the bot and that its position doesn't need as margin. */
  undrawn(): SafeDecimal {
    const earned = this.grid.work.profit.sub(this.withdrawn).sub(this.reinvested);
    return SafeDecimal.max(0, SafeDecimal.min(earned, this.spare())).toDP(8, SafeDecimal.ROUND_DOWN);
  }

  override extractable(): SafeDecimal {
    return this.undrawn();
  }

  takeProfit(amount: SafeDecimal): BotTransfer {
    return this.transfer(TransferType.profit, 'out', this.market.quote.code, amount, () => {
      this.payOut(amount);
      this.withdrawn = this.withdrawn.add(amount);
      this.moneyMoved();
    });
  }

  /**
   * Makes the grid's orders larger, or changes its prices. Where the transfer of the money fails, nothing is changed.
   */
  adjust(type: AdjustParamsType, plan: ContractPlan, addition: Addition): void {
    const { investment, extraMargin, reinvested } = addition;
    const isDone = this.payIn(investment.add(extraMargin), () => {
      this.extraMargin = this.extraMargin.add(extraMargin);
      this.reinvested = this.reinvested.add(reinvested);
      this.noteInvestment(investment);
      this.noteChange({ type, investment, extraMargin, trade: this.grid.renew(plan, OrderInnerStatus.adjustParams) });
    });
    if (!isDone) this.noteChange({ type, investment, extraMargin, hasFailed: true });
  }

  /** Gives up a part of the position, and pays the money behind it back to the user. */
  reduce({ volume, amount, investment, gridProfit, otherProfit }: Release): void {
    const trade = this.grid.renew({ ...this.grid.plan, volume }, OrderInnerStatus.adjustParams);
    const isPaid = this.payBack(amount, () => {
      this.noteInvestment(NOTHING.sub(investment));
      this.withdrawn = this.withdrawn.add(gridProfit);
      this.released = this.released.add(otherProfit);
    });
    const change = { type: AdjustParamsType.invest_out, investment: NOTHING.sub(amount), extraMargin: NOTHING };
    this.noteChange({ ...change, trade, staysInBot: !isPaid });
  }

  setStops(stops: Partial<Pick<ContractPlan, 'profitStop' | 'lossStop' | 'condition'>>): void {
    this.grid.setStops(stops);
    this.desk.changed(this);
  }

  setCloseModels(request: Body): void {
    const { profitStop, lossStop, userCancel } = OrderClosedReason;
    this.closeModels = readCloseModels(request, {
      close_sell_model: this.modelFor(userCancel),
      close_sell_model_profit_stop: this.modelFor(profitStop),
      close_sell_model_loss_stop: this.modelFor(lossStop),
    });
    this.desk.changed(this);
  }

  setSlippage(slippage: FuturesGrid['slippage']): void {
    this.slippage = slippage;
    this.desk.changed(this);
  }

  /** Pauses the grid when the price reaches one of these prices; 0 stands for no price. */
  pauseAt({ low, high }: Record<'low' | 'high', SafeDecimal>): void {
    const { tick } = this.market;
    const steps = { low: low.div(tick).toNumber(), high: high.div(tick).toNumber() || Number.POSITIVE_INFINITY };
    this.waitFor(this.market, steps, () => {
      if (this.step === OrderInnerStatus.running) this.pause();
    });
  }

  pause(): void {
    this.pausePrice = this.price;
    this.grid.pause();
    this.noteChange({ type: AdjustParamsType.pause, investment: NOTHING, extraMargin: NOTHING });
  }

  resume(): void {
    const trade = this.grid.renew(this.grid.plan, OrderInnerStatus.resuming);
    this.noteChange({ type: AdjustParamsType.resume, investment: NOTHING, extraMargin: NOTHING, trade });
  }

  /**
   * Changes the leverage; the position stays as it is. `investment` is the money that this takes from the user, or
   * below 0 the money that goes back.
   */
  changeLeverage(leverage: SafeDecimal, investment: SafeDecimal): void {
    const leverageBefore = this.grid.plan.leverage;
    const change = { type: AdjustParamsType.update_leverage, investment, extraMargin: NOTHING, leverageBefore };
    const set = () => {
      this.grid.plan = { ...this.grid.plan, leverage };
    };
    const run = () => this.noteInvestment(investment);
    if (investment.gt(0)) {
      const isDone = this.payIn(investment, () => {
        set();
        run();
      });
      this.noteChange({ ...change, hasFailed: !isDone });
    } else {
      set();
      const isPaid = investment.isZero() || this.payBack(investment.abs(), run);
      this.noteChange({ ...change, investment: isPaid ? investment : NOTHING });
    }
  }

  protected data(): object {
    return futuresGridData(this);
  }

  protected noteClosing(model: BotOrderCloseModel): void {
    this.closeModels = { ...this.closeModels, close_sell_model: model };
  }

  protected override modelFor(reason: OrderClosedReason): BotOrderCloseModel {
    const { close_sell_model, close_sell_model_profit_stop, close_sell_model_loss_stop } = this.closeModels;
    const wanted = {
      [OrderClosedReason.profitStop]: close_sell_model_profit_stop,
      [OrderClosedReason.lossStop]: close_sell_model_loss_stop,
      [OrderClosedReason.userCancel]: close_sell_model,
    };
    return (reason in wanted && wanted[reason as keyof typeof wanted]) || super.modelFor(reason);
  }

  protected closed(_grid: ContractGrid, trade: MarketTrade): void {
    const { investment, extraMargin } = this;
    this.noteChange({ type: AdjustParamsType.close, investment, extraMargin, trade });
  }

  protected dollarCost(price: SafeDecimal): SafeDecimal {
    const invested = this.investCoin === USDT ? this.usdtInvestment : this.investment.mul(price);
    return this.extraMargin.mul(price).add(invested);
  }

  private noteStep(): void {
    this.step = this.grid.step;
    this.remember();
    this.desk.changed(this);
  }

  private noteChange(change: Omit<GridChange, 'at' | 'plan'>): void {
    this.changes.push({ at: this.now(), plan: this.grid.plan, ...change });
    this.moneyMoved();
  }

  private noteInvestment(quote: SafeDecimal): void {
    // Money that goes back lowers the value in USDT by the same part.
    const dollars = quote.lt(0) ? this.usdtInvestment.mul(quote).div(this.investment) : this.inCoin(quote, 'USDT');
    this.investment = this.investment.add(quote);
    this.usdtInvestment = this.usdtInvestment.add(dollars);
  }
}
