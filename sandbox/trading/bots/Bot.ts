import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { type BotOrderCloseModel, TransferType } from '@/lib/trade/wireBotSettings';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type OrderClosedReason, OrderExternalStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { WireBotRecord, WireHistoryPoint } from '@/lib/trade/wireRecords';
import type { Clock } from '../../clock';
import { type Call, Refusal } from '../../service';
import type { Futures } from '../futures/Futures';
import type { Ledger } from '../ledger';
import { baseNameOf, type Market } from '../markets';
import type { Matching } from '../matching';
import type { Order } from '../orders';
import type { Pair } from './fills';

/** Everything of the exchange that a bot works with. */
export interface BotDesk {
  readonly clock: Clock;
  readonly ledger: Ledger;
  readonly matching: Matching;
  /** Market of perpetual contracts: a bot can hold some in its own account. */
  readonly futures: Futures;
  readonly market: (symbol: string) => Market | undefined;
  /** Market that a request names; a request without a known market is refused. */
  readonly marketOf: (pair: Readonly<Record<string, unknown>>) => Market;
  readonly dollarPrice: (coin: string) => SafeDecimal;
  /** Market of a perpetual contract; an unknown contract is refused. */
  readonly contractOf: (base: string, quote: string) => Market;
  readonly botsOf: (userId: string) => readonly Bot[];
  /** Outcome of the next transfer into or out of one of the user's bots. */
  readonly nextTransferEnd: (userId: string) => TransferEnd;
  /** The bot that another one copies; undefined for a bot that isn't a copy. */
  readonly leaderOf: (origin: BotOrigin) => Leader | undefined;
  /** To be called after every change of a bot that the user should see. */
  readonly changed: (bot: Bot) => void;
}

interface Leader {
  /** User who runs the copied bot. */
  readonly userId: string;
  /** Part of the copy's profit that goes to the user who runs the copied bot. */
  readonly ratio: SafeDecimal;
  /** Name of the copied bot. */
  readonly name: string;
  /** Number of this copy among the copies of the same user, from 1. */
  readonly copyNumber: number;
}

export interface BotOrigin {
  readonly id: string;
  readonly userId: string;
  /** Id of the user's trading key. */
  readonly keyId: string;
  readonly type: ExchangeOrderType;
  readonly note: string;
  readonly copyType: string;
  readonly copyFrom: string;
}

export interface CloseWish {
  readonly reason: OrderClosedReason;
  /** Tells what becomes of the base coins; without a model they are kept. */
  readonly model?: BotOrderCloseModel;
  /** Whether everything is turned into the coin that the bot earns. */
  readonly intoEarnCoin?: boolean;
  readonly note?: string;
  /** For a bot with two grids: direction of the grid that ends alone. */
  readonly part?: string;
}

/**
 * Outcomes of a transfer. A failed transfer has moved nothing. A pending one has moved its coins, but never gets the
 * status of a finished one.
 */
export const TRANSFER_ENDS = ['success', 'error', 'pending'] as const;
export type TransferEnd = (typeof TRANSFER_ENDS)[number];

export interface BotTransfer {
  readonly id: string;
  readonly type: TransferType;
  readonly direction: 'in' | 'out';
  readonly amount: SafeDecimal;
  readonly coin: string;
  readonly at: number;
  status: TransferEnd;
}

/** Requests about one bot, by method and the end of the address: "POST pause". */
export type BotCalls = Readonly<Record<string, (call: Call) => unknown>>;

export const ALREADY_CLOSED = -8;
export const UNKNOWN_BOT = -1;
export const NOT_ENOUGH_BALANCE = -20_002;
export const BAD_AMOUNT = -30_004;

const TRANSFER_MS = 1500;
const PLACES = 8;

/**
 * A trading bot. It has an account of its own in the ledger, which holds the user's coins while the bot works with
 * them.
 */
export abstract class Bot {
  readonly createdAt: number;
  readonly transfers: BotTransfer[] = [];
  status: OrderExternalStatus = OrderExternalStatus.open;
  step: OrderInnerStatus = OrderInnerStatus.prepare;
  closedAt = 0;
  closeReason = '';
  note: string;
  closeNote = '';
  customName = '';
  private callOff = () => {};
  private highest = new SafeDecimal(0);

  constructor(
    protected readonly desk: BotDesk,
    readonly origin: BotOrigin,
    /** Markets on which the bot trades. The first one is the market that its record names. */
    public markets: readonly [Market, ...Market[]],
  ) {
    this.createdAt = desk.clock.now();
    this.note = origin.note;
  }

  abstract close(wish: CloseWish): void;
  /** The part of the record that belongs to the bot's type. */
  protected abstract data(): object;
  /** Requests that this type of bot answers, beside those that all bots answer. */
  abstract readonly calls: BotCalls;
  /** Number of orders that the bot has ever placed. */
  abstract readonly placed: number;
  /** Profit and value of the bot from its start on. */
  abstract history(): WireHistoryPoint[];
  /** Value of the whole bot now, in its quote coin. */
  abstract worth(): SafeDecimal;
  abstract invested(): SafeDecimal;
  /** Profit of the bot, with the part that the user has taken out. */
  abstract profit(): SafeDecimal;
  /** Profit at an earlier time, given in milliseconds; 0 before the bot began. */
  abstract profitAt(at: number): SafeDecimal;

  /** Money that the user has put in. A part of the investment may be borrowed. */
  paidIn(): SafeDecimal {
    return this.invested();
  }

  /** Open orders of the bot; none for a bot that only trades at the market price. */
  waiting(): Order[] {
    return [];
  }

  /**
   * Buys with their sales, the latest first; `withHalves` adds buys that aren't sold yet. Only types of bots whose buys
   * have sales of their own know such pairs.
   */
  pairs(_withHalves: boolean): Pair[] {
    return [];
  }

  /** Profit that the user can take out; undefined where this type of bot doesn't know it. */
  extractable(): SafeDecimal | undefined {
    return undefined;
  }

  /** Coins in the bot that it has to give back to the exchange. */
  debts(): Readonly<Record<string, SafeDecimal>> {
    return {};
  }

  /** Gains and losses of open contracts, which aren't paid yet. */
  unsettled(): Readonly<Record<string, SafeDecimal>> {
    return {};
  }

  get market(): Market {
    return this.markets[0];
  }

  /** Part of a copy's profit that goes to the user who runs the copied bot. */
  get shareRatio(): string | undefined {
    return this.desk.leaderOf(this.origin)?.ratio.toString();
  }

  get isRunning(): boolean {
    return this.status !== OrderExternalStatus.canceled && this.status !== OrderExternalStatus.closed;
  }

  /** Highest investment that the bot has had at any time. */
  get highestInvestment(): SafeDecimal {
    return SafeDecimal.max(this.highest, this.invested());
  }

  now(): number {
    return this.desk.clock.now();
  }

  /** Amount of a coin that the bot has, with the part that is reserved for open orders. */
  has(coin: string): SafeDecimal {
    const { ledger } = this.desk;
    return ledger.free(this.origin.id, coin).add(ledger.held(this.origin.id, coin));
  }

  rename(names: { note?: string; customName?: string }): void {
    Object.assign(this, names);
    this.desk.changed(this);
  }

  record(): WireBotRecord {
    const { id, type, userId, keyId, copyType, copyFrom } = this.origin;
    const original = this.desk.leaderOf(this.origin);
    return {
      qv_order_id: id,
      qv_order_type: type,
      user_id: userId,
      key_id: keyId,
      base: baseNameOf(this.market),
      quote: this.market.quote.code,
      exchange: ExchangeID.VURUDUZ2,
      status: this.status,
      create_time: this.createdAt,
      close_time: this.closedAt,
      note: this.note,
      close_note: this.closeNote,
      customize_name: this.customName,
      copy_type: copyType,
      copy_from: copyFrom,
      bot_name: original?.name,
      copy_num: original?.copyNumber,
      qv_order_data: { status: this.step, reason_by: this.closeReason, ...this.data() },
    };
  }

  protected go(step: OrderInnerStatus): void {
    this.step = step;
    this.desk.changed(this);
  }

  /** Plans the bot's next step. A bot does one thing at a time, so the step that was planned before is canceled. */
  protected next(ms: number, run: () => void): void {
    this.callOff();
    this.callOff = this.desk.clock.after(ms, run);
  }

  protected waitFor(market: Market, prices: { low?: number; high?: number }, run: () => void): void {
    this.callOff();
    this.callOff = this.desk.matching.watch(market, prices, run);
  }

  /** Moves coins of the user into the bot: all of them, or none. */
  protected bringIn(amounts: Readonly<Record<string, SafeDecimal>>): void {
    const { ledger } = this.desk;
    const { id, userId } = this.origin;
    const coins = Object.entries(amounts).filter(([, amount]) => amount.gt(0));
    const missing = coins.find(([coin, amount]) => ledger.free(userId, coin).lt(amount));
    if (missing) throw new Refusal(NOT_ENOUGH_BALANCE, `Not enough balance: ${missing[0]}`);
    for (const [coin, amount] of coins) ledger.move(userId, id, coin, amount);
  }

  protected giveBack(coin: string, amount: SafeDecimal): void {
    if (amount.gt(0)) this.desk.ledger.move(this.origin.id, this.origin.userId, coin, amount);
  }

  /** Pays out what the bot has earned, less the part of the user who runs the copied bot. Answers that part. */
  protected giveProfit(coin: string, amount: SafeDecimal): SafeDecimal {
    const part = this.payLeader(coin, amount);
    this.giveBack(coin, amount.sub(part));
    return part;
  }

  /** Pays the user who runs the copied bot a part of a gain, and answers that part. */
  protected payLeader(coin: string, gain: SafeDecimal): SafeDecimal {
    const leader = this.desk.leaderOf(this.origin);
    const due = SafeDecimal.max(0, gain.mul(leader?.ratio ?? 0)).toDP(PLACES, SafeDecimal.ROUND_DOWN);
    const part = SafeDecimal.min(due, this.has(coin));
    if (leader && part.gt(0)) this.desk.ledger.move(this.origin.id, leader.userId, coin, part);
    return part;
  }

  /** Remembers the highest investment. To be called before a part of the investment leaves the bot. */
  protected rememberHighest(): void {
    this.highest = this.highestInvestment;
  }

  /**
   * Moves coins into or out of the bot. The coins move at once, but the transfer gets its final status a little later.
   */
  protected transfer(
    type: TransferType,
    direction: BotTransfer['direction'],
    coin: string,
    amount: SafeDecimal,
    move: () => void,
  ): BotTransfer {
    const { clock, nextTransferEnd } = this.desk;
    const end = nextTransferEnd(this.origin.userId);
    if (direction === 'out' && type !== TransferType.profit) this.rememberHighest();
    if (end !== 'error') move();
    const id = `${this.origin.id}-${this.transfers.length + 1}`;
    const transfer: BotTransfer = { id, type, direction, amount, coin, at: clock.now(), status: 'pending' };
    this.transfers.push(transfer);
    clock.after(TRANSFER_MS, () => {
      transfer.status = end;
    });
    return transfer;
  }

  protected reopen(): void {
    this.status = OrderExternalStatus.open;
    this.closedAt = 0;
    this.closeReason = '';
    this.go(OrderInnerStatus.prepare);
  }

  protected startClosing({ reason, note = '' }: CloseWish): void {
    if (this.status !== OrderExternalStatus.open) throw new Refusal(ALREADY_CLOSED, 'The bot is closed already');
    this.callOff();
    this.closeReason = reason;
    this.closeNote = note;
    this.status = OrderExternalStatus.canceling;
  }

  protected endClosing(): void {
    for (const coin of this.desk.ledger.coins(this.origin.id)) this.giveBack(coin, this.has(coin));
    this.status = OrderExternalStatus.canceled;
    this.closedAt = this.desk.clock.now();
    this.go(OrderInnerStatus.canceled);
  }
}
