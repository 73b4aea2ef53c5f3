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

/** The order that a trigger places. The stop of an order needs no amount: it closes what that has opened. */
type TriggeredOrder = Omit<ContractOrderRequest, 'source' | 'closesOnly' | 'inPieces'>;

/** What a trigger belongs to: it ends with it. One that stands alone has none. */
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
  /** Of two triggers that end together, if both close the same amount. */
  readonly pair?: string;
  /** By how much the price must turn: a fraction, or a distance. */
  readonly turn?: { readonly type: TriggerCallBackType; readonly value: SafeDecimal };
  /** From here on the price is followed. */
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
  /** The best price since it follows, in price steps. */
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

/** Orders that are placed when a price is reached. Each fires once, and none outlives what it belongs to. */
export class Triggers {
  /** Oldest first. */
  readonly all: Trigger[] = [];

  constructor(
    private readonly desk: FuturesDesk,
    private readonly account: FuturesAccount,
  ) {}

  get open(): Trigger[] {
    return this.all.filter(({ status }) => status === TriggerOrderStatus.OPEN);
  }

  /** Open ones that belong to nothing. */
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
    // Whether it waits above or below follows from the new price.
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

  /** Those of filled orders go on with the position; what else they belonged to takes them with it. */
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

  /** The stops of an order are the position's from now on. What of it the order has opened is theirs. */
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

  /** Runs at once when the price is there already. */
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
    // It is over before its order is placed: what that changes must not make it fire again.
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

  /** One of a pair has closed. Until then the other one protects, also while a limit price isn't reached. */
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

  /** The price from which the trigger's is seen: that of the order that must be filled first, or the one of now. */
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

  /** A stop closes what its order opens: one that only closes leaves it nothing. */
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

/** A trigger leads to an order, and an order to a position. Nothing once that has ended. */
function ownerNow(belongsTo: Belonging): Belonging | undefined {
  const { position, order, trigger } = belongsTo;
  if (trigger && trigger.status !== TriggerOrderStatus.OPEN) {
    if (trigger.placed) return ownerNow({ order: trigger.placed });
    // It fires just now: its order is about to be there.
    return trigger.state === TriggerOrderState.TRIGGERED ? belongsTo : undefined;
  }
  if (order && order.status !== OrderStatus.OPEN) {
    const hasOpened = order.status === OrderStatus.CLOSE && order.opened.gt(0);
    return hasOpened ? ownerNow({ position: order.position }) : undefined;
  }
  return position?.end ? undefined : belongsTo;
}
