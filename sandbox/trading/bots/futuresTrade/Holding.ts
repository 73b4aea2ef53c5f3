import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { CustomOrderType, FuturesCashflowType } from '@/lib/futures/wireFutures';
import type { WireFuturesHolding } from '@/lib/trade/wireFuturesTrade';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { CONTRACT_FEE } from '../../contractTerms';
import type { Contract } from '../../futures/Contract';
import type { FuturesAccount } from '../../futures/FuturesAccount';
import type { Position } from '../../futures/Position';
import type { Side } from '../../quotes';
import type { BotDesk } from '../Bot';
import { type StopOrder, StopWatch } from '../StopWatch';
import { Trail } from '../Trail';
import { type Stops, stopsText } from './stops';

export interface HoldingPlan {
  readonly contract: Contract;
  readonly side: Side;
  readonly leverage: SafeDecimal;
  stops: Stops;
}

const NOTHING = new SafeDecimal(0);
const NEVER = new SafeDecimal(Number.POSITIVE_INFINITY);

/** One position of a bot, from its opening to its end. */
export class Holding {
  position?: Position;
  private readonly watch: StopWatch;
  private reach?: Trail;

  constructor(
    private readonly desk: BotDesk,
    private readonly account: FuturesAccount,
    readonly plan: HoldingPlan,
    /** Part of the investment for this position. Its stops are fractions of this amount. */
    readonly margin: SafeDecimal,
    private readonly onStop: (holding: Holding, reason: OrderClosedReason) => void,
  ) {
    this.watch = new StopWatch(desk, plan.contract.market);
  }

  get isOpen(): boolean {
    return this.position !== undefined && !this.position.end;
  }

  /** Opens the position. Fees of positions opened before are already gone, so the last one is a little smaller. */
  open(): void {
    const { contract, side, leverage } = this.plan;
    const { market, quote } = contract;
    const value = SafeDecimal.min(this.margin, this.account.available(quote)).mul(leverage);
    const lotValue = market.lot.mul(this.account.priceOf(market));
    // Rounds the smallest possible position up: rounded down, the market would refuse it.
    const lots = SafeDecimal.max(value.divToInt(lotValue), new SafeDecimal(market.minCost).div(lotValue).ceil());
    const amount = market.lot.mul(lots);
    const order = this.account.orders.place({ contract, side, type: CustomOrderType.MARKET_QTY, amount });
    this.position = order.position;
    const way = side === 'buy' ? 'up' : 'down';
    const trigger = this.desk.matching.price(contract.market);
    this.reach = new Trail(this.desk, contract.market, { way, trigger, turn: NEVER, act: () => {} });
    this.setStops();
  }

  close(): void {
    const { position } = this;
    if (!position || !this.isOpen) return;
    const { contract, closingSide: side } = position;
    this.account.orders.place({ contract, side, type: CustomOrderType.CLOSE });
    this.rest();
  }

  /** Stops watching the price. */
  rest(): void {
    this.watch.clear();
    this.reach?.stop();
  }

  /** To be called after every payment, as it changes the prices at which the stops are reached. */
  setStops(): void {
    this.watch.clear();
    if (!this.isOpen) return;
    const { profit, loss } = this.plan.stops;
    this.watch.set([
      ...this.stopAt(profit, true, OrderClosedReason.profitStop),
      ...this.stopAt(loss, false, OrderClosedReason.lossStop),
    ]);
  }

  /** Profit of the position if it was closed at this price, after all fees. */
  resultAt(price: SafeDecimal): SafeDecimal {
    const { position } = this;
    if (!position) return NOTHING;
    return this.paid().add(position.gainAt(price)).sub(position.size.mul(price).mul(CONTRACT_FEE));
  }

  record(): WireFuturesHolding {
    const { contract, side, leverage, stops } = this.plan;
    const { position } = this;
    const sign = (amount = NOTHING) => NOTHING.sub(amount).toString();
    const best = this.reach?.best;
    const bestPrice = best === undefined ? undefined : contract.market.tick.mul(best);
    return {
      base: contract.base,
      leverage: leverage.toNumber(),
      side,
      mode: 'market',
      tp_sl: stopsText(stops),
      qty_long: String(position?.bought.amount ?? 0),
      qty_short: sign(position?.sold.amount),
      amount_long: sign(position?.bought.value),
      amount_short: String(position?.sold.value ?? 0),
      amount_settle: sign(position?.gains),
      maint_price: position && this.isOpen ? this.account.liquidationPriceOf(position).toString() : '0',
      takeover_amount: String(position?.takenOver.value ?? 0),
      takeover_qty: String(position?.takenOver.amount.abs() ?? 0),
      hl_reach_price: String(bestPrice ?? 0),
      hl_reach_ratio: bestPrice && this.isOpen ? this.resultAt(bestPrice).div(this.margin).toFixed(4) : '0',
      position_id: position?.id ?? '',
    };
  }

  /** Sum of what was paid for the position so far: fees, funding, and gains of closed parts. */
  private paid(): SafeDecimal {
    const flows = this.account.purse.cashflows.filter(({ position, type }) => {
      return position === this.position && type !== FuturesCashflowType.TRANSFER;
    });
    return SafeDecimal.sum(flows.map(({ amount }) => amount));
  }

  /**
   * Stop order at the price where `resultAt` gives this fraction of the margin; none where that price would be below 0.
   */
  private stopAt(rate: SafeDecimal | undefined, isProfit: boolean, reason: OrderClosedReason): StopOrder[] {
    const { position } = this;
    if (!rate || !position) return [];
    const perPrice = position.amount.sub(position.size.mul(CONTRACT_FEE));
    const price = this.margin.mul(rate).sub(this.paid()).add(position.cost).div(perPrice);
    if (!price.gt(0)) return [];
    const upwards = position.isLong === isProfit;
    return [{ price, upwards, delay: 0, act: () => this.onStop(this, reason) }];
  }
}
