import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TransferType } from '@/lib/trade/wireBotSettings';
import type { WireGridData } from '@/lib/trade/wireGridData';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import type { Market } from '../../markets';
import { HOUSE } from '../../matching';
import type { BotCalls, BotDesk, BotOrigin, BotTransfer } from '../Bot';
import { gridData, written } from '../spotGrid/gridData';
import type { GridPlan } from '../spotGrid/gridPlan';
import type { GridStop } from '../spotGrid/gridStops';
import { RangeGrid } from '../spotGrid/RangeGrid';
import { spotGridCalls } from '../spotGrid/spotGridCalls';
import { type Loan, liquidationPrice, loanRecords } from './loan';
import { moveMargin } from './moveMargin';

const PAGE = 20;
const NOTHING = new SafeDecimal(0);

/** A grid that also trades with coins of the exchange. It pays interest for them, and gives them back at its end. */
export class BorrowingGrid extends RangeGrid {
  readonly calls: BotCalls = {
    ...spotGridCalls(this),
    'POST transfer': moveMargin(this),
    'GET loans': ({ query }) => loanRecords(this.loan, Number(query.page) || 1, Number(query.page_size) || PAGE),
  };
  /**
   * Margin that keeps the exchange from closing the bot, in the coin that the bot earns. The bot doesn't trade with it.
   */
  margin = NOTHING;
  private readonly callOffInterest: () => void;

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    plan: GridPlan,
    readonly loan: Loan,
  ) {
    super(desk, origin, market, plan);
    desk.ledger.move(HOUSE, origin.id, loan.coin, loan.principal);
    const borrowed = loan.coin === market.base.code ? 'base' : 'quote';
    this.initial = { ...this.initial, [borrowed]: this.initial[borrowed].add(loan.principal) };
    if (borrowed === 'base') this.held.add(loan.principal, this.initial.price.mul(loan.principal));
    this.callOffInterest = desk.clock.every(HOUR, () => loan.charge(this.now()));
  }

  override get earnsBase(): boolean {
    return this.plan.earnCoin === this.market.base.code;
  }

  /** Money that was put in, without what was borrowed, at the price of that time. */
  override cost(): SafeDecimal {
    const { coin, principal } = this.loan;
    const { price } = this.initial;
    if (coin === this.plan.earnCoin) return super.cost().sub(principal);
    return super.cost().sub(this.earnsBase ? principal.div(price) : principal.mul(price));
  }

  protected override own(): Record<'base' | 'quote', SafeDecimal> {
    const { base, quote } = super.own();
    const { coin, principal } = this.loan;
    return coin === this.market.base.code
      ? { base: base.sub(principal), quote }
      : { base, quote: quote.sub(principal) };
  }

  override get baseAmount(): SafeDecimal {
    return this.earnsBase && !this.closing ? super.baseAmount.sub(this.margin) : super.baseAmount;
  }

  override get quoteAmount(): SafeDecimal {
    return this.earnsBase || this.closing ? super.quoteAmount : super.quoteAmount.sub(this.margin);
  }

  /** Whether the bot can run again after its end: no, since its loan has gone back. */
  override get canRetry(): boolean {
    return false;
  }

  override debts(): Readonly<Record<string, SafeDecimal>> {
    return { [this.loan.coin]: this.loan.owed() };
  }

  override paidIn(): SafeDecimal {
    return this.invested().add(this.earnsBase ? this.margin.mul(this.price) : this.margin);
  }

  /**
   * Profit of the bot. The bot loses no more than the user has put in: the part of the loan that its coins don't cover
   * is the exchange's loss.
   */
  override profit(): SafeDecimal {
    return SafeDecimal.max(super.profit(), this.paidIn().mul(-1));
  }

  changeMargin(direction: BotTransfer['direction'], amount: SafeDecimal): BotTransfer {
    const { earnCoin } = this.plan;
    return this.transfer(TransferType.margin, direction, earnCoin, amount, () => {
      if (direction === 'in') this.bringIn({ [earnCoin]: amount });
      else this.giveBack(earnCoin, amount);
      this.margin = direction === 'in' ? this.margin.add(amount) : this.margin.sub(amount);
      this.watchStops();
      this.desk.changed(this);
    });
  }

  protected data(): WireGridData {
    const { loan, plan } = this;
    return {
      ...gridData(this),
      leverage: loan.leverage.toString(),
      loan_coin: loan.coin,
      earn_coin: plan.earnCoin,
      locked_margin: written(this.margin),
      liquidation_price: written(liquidationPrice(this)),
      liquidation_direction: loan.coin === this.market.base.code ? 1 : -1,
    };
  }

  protected override moreStops(): GridStop[] {
    const price = liquidationPrice(this);
    if (!price) return [];
    const upwards = this.loan.coin === this.market.base.code;
    return [{ price, upwards, delay: 0, reason: OrderClosedReason.forceLiquidation, model: 'TO_QUOTE' }];
  }

  /**
   * Money that a buy may spend. At its end the bot keeps back the quote coins that it owes, so that it doesn't buy base
   * coins with them and sell these again.
   */
  protected override spendable(tag: string): SafeDecimal {
    const isOwed = tag === 'close_position' && this.loan.coin === this.market.quote.code;
    return isOwed ? SafeDecimal.max(0, super.spendable(tag).sub(this.loan.owed())) : super.spendable(tag);
  }

  protected override endClosing(): void {
    const { ledger } = this.desk;
    const { loan, origin } = this;
    this.callOffInterest();
    this.buyBack();
    const paid = SafeDecimal.min(loan.owed(), this.has(loan.coin));
    ledger.move(origin.id, HOUSE, loan.coin, paid);
    loan.repaidAt = this.now();
    super.endClosing();
  }

  /**
   * Trades for the coins that are missing to repay the loan. The order book's price can be worse than the bot's: then
   * another trade brings the rest.
   */
  private buyBack(): void {
    const { loan, market } = this;
    const { lot, base } = market;
    const missing = loan.owed().sub(this.has(loan.coin));
    if (missing.lte(0)) return;
    const isBase = loan.coin === base.code;
    const amount = (isBase ? missing : missing.div(this.price)).divToInt(lot).toNumber() + 1;
    // After a large price fall, even the sale of all base coins may not repay the loan.
    const most = isBase ? amount : this.has(base.code).divToInt(lot).toNumber();
    if (most > 0 && this.trade(isBase ? 'buy' : 'sell', Math.min(amount, most), 'repay').filled > 0) this.buyBack();
  }
}
