import { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  CustomOrderType,
  FutureOrderMode,
  type FuturePositionSide,
  OrderSourceType,
  OrderState,
  OrderStatus,
} from '@/lib/futures/wireFutures';
import { attempt } from '../../attempt';
import { Refusal } from '../../service';
import { CONTRACT_FEE, CONTRACT_MAKER_FEE } from '../contractTerms';
import type { Side } from '../quotes';
import type { Contract } from './Contract';
import type { FuturesAccount, FuturesDesk } from './FuturesAccount';
import { type ContractOrderRequest, checkedOrder, MARKET_IMPACT, NOT_ENOUGH_MARGIN } from './orderRules';
import { counted, type Position } from './Position';

export interface ContractOrder {
  readonly id: string;
  readonly contract: Contract;
  readonly source: OrderSourceType;
  readonly mode: FutureOrderMode;
  readonly createdAt: number;
  type: CustomOrderType;
  side: Side;
  /** Position that the order is for: the long one, the short one, or the only one of the contract. */
  leg: FuturePositionSide;
  /** Position as the request named it. */
  positionSide: FuturePositionSide;
  /** Whether the order never opens a position. */
  closesOnly: boolean;
  /** Amount that was asked for. `size` can be smaller: an order that only closes can't exceed the position. */
  amount: SafeDecimal;
  size: SafeDecimal;
  /** Limit price; a market order has none. */
  price?: SafeDecimal;
  /** Price at which the order was filled. */
  average?: SafeDecimal;
  /** Amount that didn't close anything: the order's own stops apply to it. */
  opened: SafeDecimal;
  fee: SafeDecimal;
  status: OrderStatus;
  state: OrderState;
  updatedAt: number;
  /** Position that the order has opened, added to or closed. */
  position?: Position;
  callOff: () => void;
  /** Called once, when the order is filled or canceled and all that follows from that has happened. */
  readonly onDone?: (order: ContractOrder) => void;
}

const NOTHING = new SafeDecimal(0);
/** Part of its margin that a waiting order may lack when it is filled: fees may have taken a little meanwhile. */
const MISSING = 0.1;
const UNKNOWN_ORDER = 40_020_302;

/** Orders for contracts. Each is filled whole: at once, or when the contract's price is reached. */
export class ContractOrders {
  /** Orders of the account, oldest first. */
  readonly all: ContractOrder[] = [];
  private readonly waiting = new Set<ContractOrder>();
  private readonly through: ContractOrder[] = [];
  private isTelling = false;

  constructor(
    private readonly desk: FuturesDesk,
    private readonly account: FuturesAccount,
  ) {}

  get open(): ContractOrder[] {
    return [...this.waiting];
  }

  find(id: string): ContractOrder {
    const order = this.all.find((each) => each.id === id);
    if (!order) throw new Refusal(UNKNOWN_ORDER, `There is no order ${id}`);
    return order;
  }

  place(request: ContractOrderRequest): ContractOrder {
    const wanted = checkedOrder(this.account, request);
    this.checkMargin(wanted);
    const now = this.desk.clock.now();
    const order: ContractOrder = {
      ...wanted,
      id: this.desk.nextId(),
      source: request.source ?? OrderSourceType.MANUAL,
      mode: FutureOrderMode.NORMAL,
      createdAt: now,
      updatedAt: now,
      opened: NOTHING,
      fee: NOTHING,
      status: OrderStatus.OPEN,
      state: OrderState.SUBMITTED,
      callOff: () => {},
      onDone: request.onDone,
    };
    this.all.push(order);
    this.waiting.add(order);
    this.tell(order);
    this.meet(order);
    this.account.changed();
    return order;
  }

  /** Changes an open order, which keeps its place in the lists. If the change is refused, the order stays as it is. */
  edit(order: ContractOrder, request: ContractOrderRequest): void {
    this.refuseDone(order);
    const wanted = checkedOrder(this.account, request);
    this.checkMargin(wanted, order);
    order.callOff();
    Object.assign(order, wanted, { updatedAt: this.desk.clock.now(), state: OrderState.SUBMITTED });
    this.tell(order);
    this.meet(order);
    this.account.changed();
  }

  cancel(order: ContractOrder): void {
    this.refuseDone(order);
    this.finish(order, OrderStatus.CANCELED, OrderState.CANCELED);
    this.account.changed();
  }

  /** Margin in a coin that open orders need. */
  margin(coin: string, except?: ContractOrder): SafeDecimal {
    return SafeDecimal.sum(
      this.open.filter((order) => order !== except && order.contract.quote === coin).map((order) => this.needOf(order)),
    );
  }

  /** Reduces or cancels orders that would close more than there is. */
  fitToPositions(): void {
    for (const order of this.open.filter(({ closesOnly }) => closesOnly)) {
      const held = this.closedBy(order);
      if (held.isZero()) this.finish(order, OrderStatus.CANCELED, OrderState.CANCELED);
      else if (held.lt(order.size)) {
        order.size = held;
        order.state = OrderState.CONFIRMED;
        this.tell(order);
      }
    }
  }

  /** Calls `onDone` of finished orders, one after the other: what a callback does may finish other orders. */
  settle(): void {
    if (this.isTelling) return;
    this.isTelling = true;
    try {
      for (let order = this.through.shift(); order; order = this.through.shift()) {
        const done = order;
        attempt(`Going on after order ${done.id}`, () => done.onDone?.(done));
      }
    } finally {
      this.isTelling = false;
    }
  }

  /**
   * Cancels open orders when positions are taken over: those for the same contract, or with shared margin all in the
   * same coin.
   */
  cancelFor(positions: readonly Position[]): void {
    const isAbout = ({ contract }: ContractOrder) =>
      positions.some((position) =>
        position.hasOwnMargin ? position.contract === contract : position.contract.quote === contract.quote,
      );
    for (const order of this.open.filter(isAbout)) this.finish(order, OrderStatus.CANCELED, OrderState.CANCELED);
  }

  noteLiquidation(position: Position, side: Side, size: SafeDecimal, price: SafeDecimal): void {
    const now = this.desk.clock.now();
    const order: ContractOrder = {
      id: this.desk.nextId(),
      contract: position.contract,
      source: OrderSourceType.SYSTEM,
      mode: FutureOrderMode.LIQUIDATION,
      createdAt: now,
      updatedAt: now,
      type: CustomOrderType.CLOSE,
      side,
      leg: position.side,
      positionSide: position.side,
      closesOnly: true,
      amount: size,
      size,
      average: price,
      opened: NOTHING,
      fee: NOTHING,
      status: OrderStatus.CLOSE,
      state: OrderState.FILLED,
      position,
      callOff: () => {},
    };
    this.all.push(order);
    this.tell(order);
  }

  /** Fills the order if its price is reached, and lets it wait otherwise. */
  private meet(order: ContractOrder): void {
    const { contract, price, side, type } = order;
    const last = this.account.priceOf(contract.market);
    if (!price) {
      this.fill(order, last, CONTRACT_FEE);
      return;
    }
    if (side === 'buy' ? last.lte(price) : last.gte(price)) {
      this.fill(order, last, type === CustomOrderType.POST ? CONTRACT_MAKER_FEE : CONTRACT_FEE);
    } else if (type === CustomOrderType.IOC || type === CustomOrderType.FOK) {
      this.finish(order, OrderStatus.CANCELED, OrderState.CANCELED);
    } else {
      const steps = price.div(contract.market.tick).toNumber();
      order.callOff = this.desk.matching.watch(
        contract.market,
        side === 'buy' ? { low: steps } : { high: steps },
        () => {
          if (this.isStillCovered(order)) this.fill(order, price, CONTRACT_MAKER_FEE);
          else this.finish(order, OrderStatus.CANCELED, OrderState.CANCELED);
          this.account.changed();
        },
      );
    }
  }

  private fill(order: ContractOrder, price: SafeDecimal, feeRate: string): void {
    const { contract, side, leg, size } = order;
    order.opened = size.sub(this.closedBy(order));
    order.position = this.account.trade({ contract, side, leg, amount: size, price, feeRate });
    order.average = price;
    order.fee = counted(size.mul(price).mul(feeRate));
    this.finish(order, OrderStatus.CLOSE, OrderState.FILLED);
  }

  private finish(order: ContractOrder, status: OrderStatus, state: OrderState): void {
    order.callOff();
    order.updatedAt = this.desk.clock.now();
    order.status = status;
    order.state = state;
    this.waiting.delete(order);
    this.tell(order);
    if (order.onDone) this.through.push(order);
  }

  private tell(order: ContractOrder): void {
    this.desk.tell.order(this.account.owner, order);
  }

  private refuseDone({ status }: ContractOrder): void {
    if (status !== OrderStatus.OPEN) throw new Refusal(UNKNOWN_ORDER, 'The order is through already');
  }

  /** Amount that the order would close of the position that it is for. */
  private closedBy({ contract, leg, side, size }: OrderShape): SafeDecimal {
    const held = this.account.positionOf(contract, leg);
    return held && held.closingSide === side ? SafeDecimal.min(held.size, size) : NOTHING;
  }

  /** Margin that an order needs: only the part that opens a position counts. */
  private needOf(order: OrderShape): SafeDecimal {
    if (order.closesOnly) return NOTHING;
    const price = order.price ?? this.account.priceOf(order.contract.market).mul(1 - MARKET_IMPACT);
    const opened = order.size.sub(this.closedBy(order));
    return opened.mul(price).div(this.account.settings.of(order.contract).leverage);
  }

  /**
   * Refuses an order without enough margin. What it closes sets margin free for what it opens, and so does an order
   * that it replaces.
   */
  private checkMargin(order: OrderShape, replaced?: ContractOrder): void {
    const { account } = this;
    const { quote } = order.contract;
    const need = this.needOf(order);
    if (need.isZero()) return;
    const held = account.positionOf(order.contract, order.leg);
    const freed = held && this.closedBy(order).gt(0) ? account.marginOf(held) : NOTHING;
    const released = this.margin(quote).sub(this.margin(quote, replaced));
    if (need.gt(account.available(quote).add(freed).add(released))) {
      throw new Refusal(NOT_ENOUGH_MARGIN, `Not enough margin: ${quote}`);
    }
  }

  private isStillCovered(order: ContractOrder): boolean {
    const missing = NOTHING.sub(this.account.available(order.contract.quote));
    return order.closesOnly || missing.lte(this.needOf(order).mul(MISSING));
  }
}

export type OrderShape = Pick<
  ContractOrder,
  'contract' | 'type' | 'side' | 'leg' | 'positionSide' | 'closesOnly' | 'amount' | 'size' | 'price'
>;
