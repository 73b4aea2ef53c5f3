import { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  CustomOrderType,
  OrderSourceType,
  OrderStatus,
  TriggerCallBackType,
  TriggerOrderState,
  TriggerOrderStatus,
  TriggerPriceType,
  TriggerType,
} from '@/lib/futures/wireFutures';
import { Refusal } from '../../service';
import type { Market } from '../markets';
import type { ContractOrder } from './ContractOrders';
import type { FuturesAccount, FuturesDesk } from './FuturesAccount';
import { BAD_AMOUNT, BAD_POSITION, BAD_PRICE, type ContractOrderRequest, onlyCloses } from './orderRules';
import type { Position } from './Position';

/** Order that a trigger places. The stop of another order needs no amount: it closes what that order has opened. */
type TriggeredOrder = Omit<ContractOrderRequest, 'source' | 'closesOnly' | 'inPieces'>;

/** Position, order or other trigger that a trigger belongs to, and ends with. An independent trigger has none. */
export interface Belonging {
  position?: Position;
  order?: ContractOrder;
  trigger?: Trigger;
}

export interface TriggerRequest {
  readonly order: TriggeredOrder;
  readonly type: TriggerType;
  readonly priceType: TriggerPriceType;
  readonly price?: SafeDecimal;
  readonly belongsTo: Belonging;
  /** Text that two triggers share if one of them ends the other. They only do so if both close the same amount. */
  readonly pair?: string;
  /** How far the price must turn before a trailing trigger fires: a fraction, or a distance. */
  readonly turn?: { readonly type: TriggerCallBackType; readonly value: SafeDecimal };
  /** Price at which a trailing trigger begins to follow the market. */
  readonly activation?: SafeDecimal;
}

export interface Trigger extends TriggerRequest {
  readonly id: string;
  readonly createdAt: number;
  order: TriggeredOrder;
  type: TriggerType;
  priceType: TriggerPriceType;
  price?: SafeDecimal;
  belongsTo: Belonging;
  pair?: string;
  turn?: TriggerRequest['turn'];
  /** Best price since the trigger began to follow the market, in price steps. */
  peak?: number;
  status: TriggerOrderStatus;
  state: TriggerOrderState;
  placed?: ContractOrder;
  callOff?: () => void;
}

export type TriggerChange = Partial<Pick<TriggerRequest, 'price' | 'priceType' | 'turn'>> & {
  readonly order?: Partial<TriggeredOrder>;
};

const UNKNOWN_TRIGGER = 40_020_305;
const FOLLOWING: readonly string[] = [TriggerType.TRAILING_UP_BACK, TriggerType.TRAILING_DOWN_REV];

export const followsPrice = ({ type }: Pick<Trigger, 'type'>): boolean => FOLLOWING.includes(type);

/** Orders that are placed when a price is reached. Each trigger fires once, and ends with what it belongs to. */
export class Triggers {
  /** Triggers of the account, oldest first. */
  readonly all: Trigger[] = [];

  constructor(
    private readonly desk: FuturesDesk,
    private readonly account: FuturesAccount,
  ) {}

  get open(): Trigger[] {
    return this.all.filter(({ status }) => status === TriggerOrderStatus.OPEN);
  }

  /** Open triggers that belong to no position, order or other trigger. */
  get alone(): Trigger[] {
    return this.open.filter(({ belongsTo }) => Object.values(belongsTo).every((owner) => !owner));
  }

  find(id: unknown): Trigger {
    const trigger = this.all.find((each) => each.id === id);
    if (!trigger) throw new Refusal(UNKNOWN_TRIGGER, `There is no trigger ${id}`);
    return trigger;
  }

  place(request: TriggerRequest): Trigger {
    const trigger: Trigger = {
      ...request,
      id: this.desk.nextId(),
      createdAt: this.desk.clock.now(),
      status: TriggerOrderStatus.OPEN,
      state: TriggerOrderState.WAITING,
    };
    this.refuseOfClosing(trigger);
    this.check(trigger);
    this.all.push(trigger);
    this.tell(trigger);
    this.account.changed();
    return trigger;
  }

  edit(trigger: Trigger, { order, ...change }: TriggerChange): void {
    this.refuseDone(trigger);
    const { price } = change;
    const changed = { ...trigger, ...change, order: { ...trigger.order, ...order } };
    // The new price decides whether the trigger waits for a higher or a lower price.
    if (price && !followsPrice(trigger)) {
      changed.type = price.gte(this.referenceOf(changed)) ? TriggerType.GREATER_EQUAL : TriggerType.LESS_EQUAL;
    }
    this.check(changed);
    trigger.callOff?.();
    Object.assign(trigger, changed, { callOff: undefined });
    this.tell(trigger);
    this.account.changed();
  }

  cancel(trigger: Trigger): void {
    this.refuseDone(trigger);
    this.end(trigger, TriggerOrderStatus.CANCELED, TriggerOrderState.CANCELED);
    this.account.changed();
  }

  /**
   * Passes triggers of filled orders on to the position, and cancels those whose position, order or trigger has ended.
   */
  fit(): void {
    for (const trigger of this.open) {
      if (trigger.status !== TriggerOrderStatus.OPEN) continue;
      const next = ownerNow(trigger.belongsTo);
      if (!next) this.end(trigger, TriggerOrderStatus.CANCELED, TriggerOrderState.CANCELED);
      else {
        const hasMoved = next !== trigger.belongsTo;
        if (next.position) this.takeOver(trigger, orderBehind(trigger.belongsTo));
        trigger.belongsTo = next;
        if (!trigger.callOff && !next.order && !next.trigger) this.watch(trigger);
        else if (hasMoved) this.tell(trigger);
      }
    }
  }

  /** Makes the stop of a filled order one of the position's. It closes the amount that the order has opened. */
  private takeOver(trigger: Trigger, from: ContractOrder | undefined): void {
    const { order, pair } = trigger;
    if (!from) return;
    trigger.pair = pair ?? from.id;
    if (order.type !== CustomOrderType.CLOSE && !order.amount) trigger.order = { ...order, amount: from.opened };
  }

  private watch(trigger: Trigger): void {
    const { type, price, activation } = trigger;
    const { tick } = this.marketOf(trigger);
    if (followsPrice(trigger)) {
      const isFromAbove = type === TriggerType.TRAILING_UP_BACK;
      if (activation && trigger.peak === undefined) {
        const steps = activation.div(tick).toNumber();
        this.await(trigger, isFromAbove ? { high: steps } : { low: steps }, () => this.follow(trigger));
      } else this.follow(trigger);
      return;
    }
    this.submit(trigger);
    const steps = new SafeDecimal(price).div(tick);
    const isAbove = type === TriggerType.GREATER_EQUAL;
    const edges = isAbove ? { high: steps.ceil().toNumber() } : { low: steps.floor().toNumber() };
    this.await(trigger, edges, () => this.fire(trigger));
  }

  /** Calls `run` when the price is reached: at once if it is there already. */
  private await(trigger: Trigger, edges: { low?: number; high?: number }, run: () => void): void {
    const market = this.marketOf(trigger);
    const now = this.desk.matching.price(market);
    const { low = Number.NEGATIVE_INFINITY, high = Number.POSITIVE_INFINITY } = edges;
    if (now <= low || now >= high) run();
    else trigger.callOff = this.desk.matching.watch(market, edges, run);
  }

  private follow(trigger: Trigger): void {
    const { type, turn, peak: before } = trigger;
    const market = this.marketOf(trigger);
    const now = this.desk.matching.price(market);
    const isFromAbove = type === TriggerType.TRAILING_UP_BACK;
    const peak = isFromAbove ? Math.max(before ?? now, now) : Math.min(before ?? now, now);
    trigger.peak = peak;
    const isRate = turn?.type === TriggerCallBackType.CALLBACK_RATE;
    const away = (isRate ? turn.value.mul(peak) : new SafeDecimal(turn?.value).div(market.tick)).ceil().toNumber();
    if (before === undefined) this.submit(trigger);
    if (Math.abs(now - peak) >= away) this.fire(trigger);
    else {
      const edges = isFromAbove ? { low: peak - away, high: peak + 1 } : { low: peak - 1, high: peak + away };
      trigger.callOff = this.desk.matching.watch(market, edges, () => this.follow(trigger));
      if (before !== peak) this.tell(trigger);
    }
  }

  private fire(trigger: Trigger): void {
    const { order, belongsTo } = trigger;
    // The trigger ends before its order is placed: what the order changes must not fire it again.
    this.end(trigger, TriggerOrderStatus.CLOSED, TriggerOrderState.TRIGGERED);
    try {
      const closesOnly = belongsTo.position !== undefined;
      const onDone = ({ status }: ContractOrder) => status === OrderStatus.CLOSE && this.endPair(trigger);
      trigger.placed = this.account.orders.place({ ...order, closesOnly, source: OrderSourceType.TRIGGER, onDone });
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      trigger.state = TriggerOrderState.REJECTED;
      this.tell(trigger);
    }
    this.account.changed();
  }

  private submit(trigger: Trigger): void {
    if (trigger.state === TriggerOrderState.SUBMITTED) return;
    trigger.state = TriggerOrderState.SUBMITTED;
    this.tell(trigger);
  }

  private end(trigger: Trigger, status: TriggerOrderStatus, state: TriggerOrderState): void {
    trigger.callOff?.();
    trigger.status = status;
    trigger.state = state;
    this.tell(trigger);
  }

  /**
   * Ends the other trigger of a pair once the order of the first one is filled. Until then the other one still
   * protects, for example while a limit price isn't reached.
   */
  private endPair(trigger: Trigger): void {
    const { pair } = trigger;
    const others = this.all.filter((each) => pair && each !== trigger && each.pair === pair);
    for (const other of others.filter((each) => closesTheSame(each, trigger))) {
      if (other.status === TriggerOrderStatus.OPEN) {
        this.end(other, TriggerOrderStatus.CANCELED, TriggerOrderState.CANCELED);
      } else if (other.placed?.status === OrderStatus.OPEN) this.account.orders.cancel(other.placed);
    }
  }

  private tell(trigger: Trigger): void {
    this.desk.tell.trigger(this.account.owner, trigger);
  }

  private marketOf({ order: { contract }, priceType }: Pick<Trigger, 'order' | 'priceType'>): Market {
    return priceType === TriggerPriceType.MARK_PRICE ? contract.mark : contract.market;
  }

  /** Price to compare the trigger's with: that of the order that must be filled first, or the present one. */
  private referenceOf(trigger: Trigger): SafeDecimal {
    const { order, trigger: parent } = trigger.belongsTo;
    return order?.price ?? parent?.order.price ?? parent?.price ?? this.account.priceOf(this.marketOf(trigger));
  }

  private check(trigger: Trigger): void {
    const { order, price, turn, belongsTo } = trigger;
    if (followsPrice(trigger) ? !turn?.value.gt(0) : !price?.gt(0)) {
      throw new Refusal(BAD_PRICE, 'A trigger needs a price, or by how much it must turn');
    }
    const isOfOrder = belongsTo.order !== undefined || belongsTo.trigger !== undefined;
    if (!isOfOrder && order.type !== CustomOrderType.CLOSE && !order.amount?.gt(0) && !order.spending?.gt(0)) {
      throw new Refusal(BAD_AMOUNT, 'Invalid quantity');
    }
    if (!ownerNow(belongsTo)) throw new Refusal(UNKNOWN_TRIGGER, 'What the trigger belongs to has ended');
  }

  /** Refuses a stop for an order that only closes. A stop closes what its order opens: here that is nothing. */
  private refuseOfClosing({ belongsTo }: Trigger): void {
    const { trigger } = belongsTo;
    const placed = orderBehind(belongsTo);
    const order = placed ?? trigger?.order;
    if (!order) return;
    const isFilled = placed?.status === OrderStatus.CLOSE;
    const opensNothing = isFilled ? placed.opened.isZero() : onlyCloses(this.account, order);
    if (opensNothing || trigger?.belongsTo.position) {
      throw new Refusal(BAD_POSITION, 'An order that only closes a position has no stops');
    }
  }

  private refuseDone({ status }: Trigger): void {
    if (status !== TriggerOrderStatus.OPEN) throw new Refusal(UNKNOWN_TRIGGER, 'The trigger is through already');
  }
}

const orderBehind = ({ order, trigger }: Belonging): ContractOrder | undefined => order ?? trigger?.placed;

const closesTheSame = ({ order: one }: Trigger, { order: other }: Trigger): boolean =>
  one.amount && other.amount ? one.amount.eq(other.amount) : one.amount === other.amount;

/**
 * The thing that a trigger belongs to now. After another trigger has fired, that is the order which it has placed;
 * after an order is filled, that is its position. Nothing once the thing has ended.
 */
function ownerNow(belongsTo: Belonging): Belonging | undefined {
  const { position, order, trigger } = belongsTo;
  if (trigger && trigger.status !== TriggerOrderStatus.OPEN) {
    if (trigger.placed) return ownerNow({ order: trigger.placed });
    // The other trigger fires just now: its order is about to exist.
    return trigger.state === TriggerOrderState.TRIGGERED ? belongsTo : undefined;
  }
  if (order && order.status !== OrderStatus.OPEN) {
    const hasOpened = order.status === OrderStatus.CLOSE && order.opened.gt(0);
    return hasOpened ? ownerNow({ position: order.position }) : undefined;
  }
  return position?.end ? undefined : belongsTo;
}
