import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireSmartTradeData, WireTrailingStopData } from '@/lib/trade/wireBotData';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { OrderClosedReason, OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { Market } from '../../markets';
import type { Order } from '../../orders';
import type { BotDesk, BotOrigin } from '../Bot';
import { Trail } from '../Trail';
import { ConditionalBot } from './ConditionalBot';

const RETRY_MS = 1000;
/**
 * Trigger price, in price steps, of a trailing sale for which none was set. No market price is lower, so the sale
 * follows the price from the start.
 */
const FROM_NOW_ON = 1;

/** Settings of a smart trade. Prices are in price steps, absent where none was set. */
export interface SmartTradePlan {
  readonly buy?: number;
  readonly trigger?: number;
  readonly loss?: number;
  /**
   * Distance by which the price must turn before a sale, as a fraction; 0 for a sale right at the trigger. `buyTurn` is
   * the distance before a buy.
   */
  readonly turn: SafeDecimal;
  readonly buyTurn: SafeDecimal;
  /** Amount in the base coin, or for a bot that buys at the market price or only buys, in the quote coin. */
  readonly amount: SafeDecimal;
}

abstract class SmartTrade extends ConditionalBot {
  protected abstract readonly smartType: SmartTradeType;
  protected bought: Order[] = [];

  constructor(
    desk: BotDesk,
    origin: BotOrigin,
    market: Market,
    readonly plan: SmartTradePlan,
  ) {
    super(desk, origin, market);
  }

  protected data(): object {
    return this.smartData();
  }

  protected smartData(): WireSmartTradeData {
    const { plan, market, bought, closing } = this;
    const price = (steps = 0) => market.tick.mul(steps).toString();
    const sum = (part: (order: Order) => SafeDecimal) => SafeDecimal.sum(bought.map(part)).toString();
    return {
      smart_type: this.smartType,
      buy: price(plan.buy),
      trigger: price(plan.trigger),
      loss_stop: price(plan.loss),
      amount: plan.amount.toString(),
      trailing_percentage: plan.turn.toString(),
      trailing_buy_percent: plan.buyTurn.toString(),
      buy_amount_filled: sum(({ filled, fee, bot }) => market.lot.mul(filled).sub(bot?.feeFromBought ? fee : 0)),
      buy_cost: sum(({ cost, fee, bot }) => cost.add(bot?.feeFromBought ? 0 : fee)),
      sell_price: closing?.isSold && closing.baseBefore.gt(closing.base) ? closing.price.toString() : '0',
      closed_price: closing ? closing.price.toString() : null,
      total_invest: this.invests().toString(),
      trigger_time: this.triggeredAt,
    };
  }

  /** Amount that was set aside at the start, in the coin that the bot pays with. */
  protected invests(): SafeDecimal {
    return this.plan.amount;
  }

  protected follow(way: 'up' | 'down', trigger: number, turn: SafeDecimal, act: () => void): void {
    const begin = () => {
      this.step = OrderInnerStatus.stateStopPriceTest;
      this.noteTrigger();
    };
    this.trail = new Trail(this.desk, this.market, { way, trigger, turn, begin, act });
  }

  /** Spends all quote coins of the bot, in as many orders as the order book needs. */
  protected buyAll(next: () => void): void {
    const { market, quoteAmount } = this;
    const isEnough = quoteAmount.gte(market.tick.mul(this.desk.matching.price(market)).mul(market.lot).mul(2));
    const order = isEnough ? this.trade({ side: 'buy', spending: quoteAmount }, 'smart_trade') : undefined;
    if (!order) {
      next();
      return;
    }
    this.bought.push(order);
    this.next(RETRY_MS, () => this.buyAll(next));
  }
}

/** A smart trade that buys, at a price or at once, then sells with a profit or at its stop-loss. */
export class BuyThenSell extends SmartTrade {
  protected readonly smartType = SmartTradeType.smart_trade;
  private isHolding = false;

  constructor(...args: ConstructorParameters<typeof SmartTrade>) {
    super(...args);
    this.setAside(this.market.quote.code, this.invests());
    this.start();
  }

  protected override invests(): SafeDecimal {
    const { buy, amount } = this.plan;
    return buy ? this.market.tick.mul(buy).mul(amount) : amount;
  }

  protected begin(): void {
    const { market } = this;
    const { buy: price, amount } = this.plan;
    this.go(OrderInnerStatus.stateMarketBuying);
    if (!price) {
      this.buyAll(() => this.hold());
      return;
    }
    const steps = amount.divToInt(market.lot).toNumber();
    const order = this.placeLimit({ side: 'buy', price, amount: steps }, () => {
      this.returnRest();
      this.hold();
    });
    this.bought = [order];
    // A part may be bought long before the rest, and the stop-loss must hold for this part, too.
    if (order.status === 'open') this.waitFor(market, { low: price }, () => this.hold());
  }

  /** Watches the prices at which the bot sells, from the first coins on. */
  private hold(): void {
    if (this.isHolding || this.status !== OrderExternalStatus.open) return;
    this.isHolding = true;
    const { market } = this;
    const { trigger, loss, turn } = this.plan;
    const stop = (steps: number, upwards: boolean) => ({
      price: market.tick.mul(steps),
      upwards,
      delay: 0,
      act: () => {
        if (upwards) this.triggeredAt = this.now();
        this.complete(true, upwards ? OrderClosedReason.profitStop : OrderClosedReason.lossStop);
      },
    });
    const isTrailing = turn.gt(0);
    this.stops.set([...(loss ? [stop(loss, false)] : []), ...(trigger && !isTrailing ? [stop(trigger, true)] : [])]);
    this.noteMoment();
    this.go(OrderInnerStatus.stateCheckTriggerPrice);
    if (isTrailing) {
      this.follow('up', trigger ?? FROM_NOW_ON, turn, () => this.complete(true, OrderClosedReason.profitStop));
    }
  }
}

/** Follows the price down, and buys once the price has turned. */
export class TrailingBuy extends SmartTrade {
  protected readonly smartType = SmartTradeType.smart_trade_buy_only;

  constructor(...args: ConstructorParameters<typeof SmartTrade>) {
    super(...args);
    this.setAside(this.market.quote.code, this.plan.amount);
    this.start();
  }

  protected begin(): void {
    const { buy = 0, buyTurn } = this.plan;
    this.go(OrderInnerStatus.stateCheckTriggerPrice);
    this.follow('down', buy, buyTurn, () => {
      this.go(OrderInnerStatus.stateMarketBuying);
      this.buyAll(() => this.complete(false));
    });
  }
}

/** Follows the price up, and sells once the price has turned. */
export class TrailingSell extends SmartTrade {
  protected readonly smartType = SmartTradeType.smart_trade_sell_only;

  constructor(...args: ConstructorParameters<typeof SmartTrade>) {
    super(...args);
    this.setAside(this.market.base.code, this.plan.amount);
    this.start();
  }

  protected begin(): void {
    const { trigger = 0, turn } = this.plan;
    this.go(OrderInnerStatus.stateCheckTriggerPrice);
    this.follow('up', trigger, turn, () => this.complete(true));
  }
}

/** Record of a trailing stop of the first generation. */
function trailingStopData(data: WireSmartTradeData): WireTrailingStopData {
  const { buy, trigger, amount, trailing_percentage, loss_stop } = data;
  const [bought, cost] = [new SafeDecimal(data.buy_amount_filled), new SafeDecimal(data.buy_cost)];
  const had = bought.gt(0) ? bought : new SafeDecimal(amount);
  const paid = bought.gt(0) ? cost : SafeDecimal.mul(amount, trigger);
  // Coins that the bot has bought but not sold count at the price of its end. Where it has bought nothing, only coins
  // sold count.
  const price = new SafeDecimal(bought.gt(0) ? data.closed_price : data.sell_price);
  return {
    buy,
    trigger,
    amount,
    trailing_percentage,
    loss_stop,
    buy_amount: bought.toString(),
    average_buy_price: bought.gt(0) ? cost.div(bought).toString() : '0',
    trailing_stop_profit: price.gt(0) ? price.mul(had).sub(paid).toString() : '0',
  };
}

/** Buys at the trigger price, follows the price up from there, and sells once the price has turned. */
export class TrailingStopBuy extends BuyThenSell {
  protected override data(): object {
    return trailingStopData(this.smartData());
  }
}

/** A trailing stop for coins that the user has already. */
export class TrailingStopSell extends TrailingSell {
  protected override data(): object {
    return trailingStopData(this.smartData());
  }
}
