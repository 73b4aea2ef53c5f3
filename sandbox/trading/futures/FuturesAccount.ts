import { HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  FuturePositionFlag,
  type FuturePositionSide,
  FuturesCashflowSubType,
  FuturesCashflowType,
  type OrderPositionMode,
} from '@/lib/futures/wireFutures';
import type { Clock } from '../../clock';
import { Refusal } from '../../service';
import { LIQUIDATION_FEE } from '../contractTerms';
import { isFundingTime, lastFundingRate } from '../funding';
import type { Ledger } from '../ledger';
import type { Market } from '../markets';
import type { Matching } from '../matching';
import type { Side } from '../quotes';
import type { Contract } from './Contract';
import { type ContractOrder, ContractOrders } from './ContractOrders';
import { DayBook } from './DayBook';
import { type DrawnOrder, DrawnOrders } from './DrawnOrders';
import { Guard } from './Guard';
import { NOT_ENOUGH_MARGIN } from './orderRules';
import { counted, Position } from './Position';
import { Purse } from './Purse';
import { Settings } from './Settings';
import { type Trigger, Triggers } from './Triggers';

/** Hears of changes in ledger accounts that hold positions. */
export interface FuturesListener {
  order(owner: string, order: ContractOrder): void;
  trigger(owner: string, trigger: Trigger): void;
  drawn(owner: string, order: DrawnOrder): void;
  settings(owner: string, change: SettingsChange): void;
}

/** A changed setting: `leverage` or `hasOwnMargin` of a contract, or `mode` of the account. */
export interface SettingsChange {
  readonly contract?: Contract;
  readonly leverage?: SafeDecimal;
  readonly hasOwnMargin?: boolean;
  readonly mode?: OrderPositionMode;
}

export interface FuturesDesk {
  readonly clock: Clock;
  readonly ledger: Ledger;
  readonly matching: Matching;
  readonly dollarPrice: (coin: string) => SafeDecimal;
  /** Returns a new id: no two orders, positions or triggers have the same. */
  readonly nextId: () => string;
  readonly tell: FuturesListener;
}

export interface ContractTrade {
  readonly contract: Contract;
  readonly side: Side;
  /** Position that the trade is for: the long one, the short one, or the only one of the contract. */
  readonly leg: FuturePositionSide;
  readonly amount: SafeDecimal;
  readonly price: SafeDecimal;
  readonly feeRate: string;
}

const NOTHING = new SafeDecimal(0);
const { POSITION_SETTLEMENT, TRADING_FEE } = FuturesCashflowType;
const { TRADING, ISO_MANUAL_IN, ISO_MANUAL_OUT } = FuturesCashflowSubType;

const sumOf = <T>(list: readonly T[], read: (item: T) => SafeDecimal): SafeDecimal => SafeDecimal.sum(list.map(read));

/** Positions and orders of a ledger account, which may belong to a user or a bot. The house is the other side. */
export class FuturesAccount {
  readonly dayBook = new DayBook();
  readonly purse: Purse;
  readonly orders: ContractOrders;
  readonly triggers: Triggers;
  readonly drawn: DrawnOrders;
  readonly settings: Settings;
  positions: Position[] = [];
  /** Called when the exchange has taken positions over. Bots need to know. */
  onTakenOver: (positions: readonly Position[]) => void = () => {};
  /** Called when funding was paid for the positions, or to them. */
  onFunded: () => void = () => {};
  /** Positions that have ended, oldest first. */
  readonly past: Position[] = [];
  private readonly guard: Guard;
  private isWaiting = false;

  constructor(
    private readonly desk: FuturesDesk,
    readonly owner: string,
  ) {
    this.purse = new Purse(desk.clock, desk.ledger, owner, (coin, amount) =>
      this.dayBook.notePayment(desk.clock.now(), amount.mul(desk.dollarPrice(coin))),
    );
    this.orders = new ContractOrders(desk, this);
    this.triggers = new Triggers(desk, this);
    this.drawn = new DrawnOrders(desk, this);
    this.settings = new Settings(desk, this);
    this.guard = new Guard(desk.matching, this, (positions) => this.liquidate(positions));
    this.waitForHour();
  }

  priceOf(market: Market): SafeDecimal {
    return market.tick.mul(this.desk.matching.price(market));
  }

  gainOf(position: Position): SafeDecimal {
    return position.gainAt(this.priceOf(position.contract.mark));
  }

  valueOf(position: Position): SafeDecimal {
    return position.size.mul(this.priceOf(position.contract.mark));
  }

  /** Price at which the exchange closes the position; 0 where no price does. */
  liquidationPriceOf(position: Position): SafeDecimal {
    return this.guard.priceOf(position);
  }

  positionOf(contract: Contract, side: FuturePositionSide): Position | undefined {
    return this.positions.find((position) => position.contract === contract && position.side === side);
  }

  /** The positions that share the margin in a coin. */
  sharing(coin: string): Position[] {
    return this.positions.filter(({ contract, hasOwnMargin }) => contract.quote === coin && !hasOwnMargin);
  }

  /** Gain of the positions that share the margin in a coin; nobody has paid it yet. */
  openGain(coin: string): SafeDecimal {
    return sumOf(this.sharing(coin), (position) => this.gainOf(position));
  }

  /** What the account would gain beside its coins if all positions were closed now, less what it owes. */
  unsettled(coin: string): SafeDecimal {
    const held = this.positions.filter(({ contract }) => contract.quote === coin);
    return sumOf(held, (position) => this.gainOf(position)).sub(this.purse.debt(coin));
  }

  /** Worth of the account in dollars, with the gains of open positions. */
  worth(): SafeDecimal {
    return sumOf(this.purse.coins, (coin) =>
      this.purse.total(coin).add(this.unsettled(coin)).mul(this.desk.dollarPrice(coin)),
    );
  }

  /** Margin of a position: its own, or what its present value needs of the shared margin. */
  marginOf(position: Position): SafeDecimal {
    if (position.hasOwnMargin) return position.margin;
    return this.valueOf(position).div(this.settings.of(position.contract).leverage);
  }

  /** Amount that can be taken out of a position's own margin. */
  spareMargin(position: Position): SafeDecimal {
    const needed = this.valueOf(position).div(this.settings.of(position.contract).leverage);
    const spare = position.margin.add(SafeDecimal.min(0, this.gainOf(position))).sub(needed);
    return SafeDecimal.max(0, counted(spare));
  }

  /** Part of the shared margin that positions and open orders take. */
  usedMargin(coin: string): SafeDecimal {
    return sumOf(this.sharing(coin), (position) => this.marginOf(position)).add(this.orders.margin(coin));
  }

  /** Margin in a coin that is left for new orders. */
  available(coin: string): SafeDecimal {
    const { purse } = this;
    return purse.free(coin).sub(purse.debt(coin)).add(this.openGain(coin)).sub(this.usedMargin(coin));
  }

  /**
   * Amount that can leave the account: neither gains that nobody has paid yet nor money that was given to trade with.
   */
  transferable(coin: string): SafeDecimal {
    return SafeDecimal.max(0, this.spareMoney(coin).sub(this.purse.granted(coin)));
  }

  private spareMoney(coin: string): SafeDecimal {
    const spare = counted(this.available(coin).sub(SafeDecimal.max(0, this.openGain(coin))));
    return SafeDecimal.max(0, SafeDecimal.min(this.purse.free(coin), spare));
  }

  /**
   * Closes positions of the opposite direction first, and opens a position with the rest of the trade. Returns the
   * position that was changed last.
   */
  trade(trade: ContractTrade): Position {
    const { contract, side, leg, amount, price, feeRate } = trade;
    const held = this.positionOf(contract, leg);
    const closed = held && side === held.closingSide ? SafeDecimal.min(amount, held.size) : NOTHING;
    if (held && closed.gt(0)) this.close(held, closed, price, feeRate);
    const opened = amount.sub(closed);
    return held && opened.isZero() ? held : this.open(trade, opened);
  }

  /** Moves money of the account into a position's own margin; a negative amount comes back. */
  moveMargin(position: Position, amount: SafeDecimal): void {
    const most = amount.gt(0) ? this.spareMoney(position.contract.quote) : this.spareMargin(position);
    if (!position.hasOwnMargin || amount.abs().gt(most)) {
      throw new Refusal(NOT_ENOUGH_MARGIN, `At most ${most} ${position.contract.quote} can be moved`);
    }
    this.purse.moveMargin(position, amount, { in: ISO_MANUAL_IN, out: ISO_MANUAL_OUT });
    this.changed();
  }

  /** Whether a position could go on with `margin` as its own margin. */
  isEnough(position: Position, margin: SafeDecimal): boolean {
    return margin.add(this.gainOf(position)).gt(position.maintenanceAt(this.priceOf(position.contract.mark)));
  }

  /** With more leverage, a position keeps only a part of its own margin: the rest is free again. */
  keepMargin(position: Position, part: SafeDecimal): void {
    const freed = position.margin.sub(counted(position.margin.mul(part)));
    if (freed.gt(0)) this.purse.moveMargin(position, NOTHING.sub(freed));
    this.changed();
  }

  /** Gives the account money of the house to trade with. A negative amount takes back what is left of it. */
  grant(coin: string, amount: SafeDecimal): void {
    const back = SafeDecimal.min(this.purse.granted(coin), SafeDecimal.max(0, this.available(coin)));
    this.purse.grant(coin, SafeDecimal.max(amount, NOTHING.sub(counted(back))));
    this.changed();
  }

  /** Must be called when the account's money, positions or orders have changed. */
  changed(): void {
    for (const coin of this.purse.coins) {
      if (this.sharing(coin).length === 0) this.purse.remedy(coin);
      this.purse.fitGrant(coin);
    }
    this.waitForHour();
    this.triggers.fit();
    this.orders.fitToPositions();
    this.guard.watch();
    this.orders.settle();
  }

  /**
   * Records the account's worth each hour, and pays the funding every eighth hour, as long as the account has
   * something.
   */
  private waitForHour(): void {
    const hasSomething = this.positions.length > 0 || this.purse.coins.some((coin) => this.purse.total(coin).gt(0));
    if (this.isWaiting || !hasSomething) return;
    const { clock } = this.desk;
    this.isWaiting = true;
    clock.after(HOUR - (clock.now() % HOUR), () => {
      this.isWaiting = false;
      if (isFundingTime(clock.now() / 1000)) this.fund();
      this.dayBook.mark(clock.now(), this.worth());
      this.waitForHour();
    });
  }

  private fund(): void {
    for (const position of this.positions) {
      const { contract, amount } = position;
      const rate = lastFundingRate(contract.mark, this.desk.clock.now() / 1000);
      const paid = counted(amount.mul(this.priceOf(contract.mark)).mul(rate));
      const reason = { type: FuturesCashflowType.FUNDING_FEE, position, rate };
      this.purse.settle(contract.quote, NOTHING.sub(paid), reason);
    }
    if (this.positions.length === 0) return;
    this.changed();
    this.onFunded();
  }

  private open({ contract, side, leg, price, feeRate }: ContractTrade, amount: SafeDecimal): Position {
    const { clock, nextId } = this.desk;
    const { leverage, hasOwnMargin } = this.settings.of(contract);
    const held = this.positionOf(contract, leg);
    const position = held ?? new Position(nextId(), contract, leg, hasOwnMargin, clock.now());
    if (!held) this.positions.push(position);
    const value = amount.mul(price);
    if (position.hasOwnMargin) this.purse.moveMargin(position, counted(value.div(leverage)));
    position.trade(side, amount, price, clock.now());
    this.payFee(position, value, feeRate);
    return position;
  }

  private close(position: Position, amount: SafeDecimal, price: SafeDecimal, feeRate: string): void {
    const { margin, size } = position;
    const gain = this.settle(position, amount, price);
    const fee = this.payFee(position, amount.mul(price), feeRate);
    if (position.size.isZero()) {
      this.end(position, FuturePositionFlag.CLOSED);
    } else if (position.hasOwnMargin) {
      const part = counted(margin.mul(amount).div(size)).add(gain).sub(fee);
      const back = SafeDecimal.max(0, SafeDecimal.min(part, position.margin));
      this.purse.moveMargin(position, NOTHING.sub(back));
    }
  }

  private settle(position: Position, amount: SafeDecimal, price: SafeDecimal): SafeDecimal {
    const gain = position.trade(position.closingSide, amount, price, this.desk.clock.now());
    this.purse.settle(position.contract.quote, gain, { type: POSITION_SETTLEMENT, subType: TRADING, position });
    return gain;
  }

  private payFee(position: Position, value: SafeDecimal, rate: string): SafeDecimal {
    const reason = { type: TRADING_FEE, subType: TRADING, position };
    return this.purse.takeFee(position.contract.quote, counted(value.mul(rate)), reason);
  }

  private end(position: Position, flag: FuturePositionFlag): void {
    position.end = flag;
    position.leverage = this.settings.of(position.contract).leverage;
    this.positions = this.positions.filter((other) => other !== position);
    this.past.push(position);
    if (position.margin.gt(0)) this.purse.moveMargin(position, NOTHING.sub(position.margin));
  }

  /** Closes positions whose margin is used up: the exchange takes them over at the mark price. */
  private liquidate(positions: readonly Position[]): void {
    const { purse } = this;
    this.orders.cancelFor(positions);
    const taken = positions.map((position) => {
      const price = this.priceOf(position.contract.mark);
      const [size, side] = [position.size, position.closingSide];
      position.takenOver = { amount: position.amount, value: size.mul(price) };
      this.settle(position, size, price);
      return { position, size, side, price };
    });
    for (const { position, size, side, price } of taken) {
      const coin = position.contract.quote;
      const left = position.hasOwnMargin ? position.margin : purse.free(coin).sub(purse.debt(coin));
      const fee = SafeDecimal.min(counted(size.mul(price).mul(LIQUIDATION_FEE)), SafeDecimal.max(0, left));
      purse.takeFee(coin, fee, { type: FuturesCashflowType.LIQUIDATION_FEE, position });
      this.end(position, FuturePositionFlag.TAKEOVER);
      this.orders.noteLiquidation(position, side, size, price);
    }
    this.changed();
    this.onTakenOver(positions);
  }
}
