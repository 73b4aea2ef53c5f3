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

/** What a bot works with. */
export interface BotDesk {
  readonly clock: Clock;
  readonly ledger: Ledger;
  readonly matching: Matching;
  /** Perpetual contracts: a bot can hold some in its own account. */
  readonly futures: Futures;
  readonly market: (symbol: string) => Market | undefined;
  /** The market that a request names; others are refused. */
  readonly marketOf: (pair: Readonly<Record<string, unknown>>) => Market;
  readonly dollarPrice: (coin: string) => SafeDecimal;
  /** The market of a perpetual contract; others are refused. */
  readonly contractOf: (base: string, quote: string) => Market;
  /** Those that a user has already. */
  readonly botsOf: (userId: string) => readonly Bot[];
  /** How the next movement of coins into or out of one of the user's bots ends. */
  readonly nextTransferEnd: (userId: string) => TransferEnd;
  /** What a bot is a copy of. */
  readonly leaderOf: (origin: BotOrigin) => Leader | undefined;
  /** To be told after every change that its owner should see. */
  readonly changed: (bot: Bot) => void;
}

interface Leader {
  /** Who runs the original. */
  readonly userId: string;
  /** Their part of what the copy earns. */
  readonly ratio: SafeDecimal;
  /** Of the original. */
  readonly name: string;
  /** Which of its owner's copies this is, from 1. */
  readonly copyNumber: number;
}

export interface BotOrigin {
  readonly id: string;
  readonly userId: string;
  /** The user's trading key. */
  readonly keyId: string;
  readonly type: ExchangeOrderType;
  readonly note: string;
  readonly copyType: string;
  readonly copyFrom: string;
}

export interface CloseWish {
  readonly reason: OrderClosedReason;
  /** What becomes of the base coins; without it they are kept. */
  readonly model?: BotOrderCloseModel;
  /** Turns everything into the coin that the bot earns. */
  readonly intoEarnCoin?: boolean;
  readonly note?: string;
  /** Of a bot with two grids, the direction of the one that ends alone. */
  readonly part?: string;
}

/** One that failed has moved nothing. One that stays pending has moved its coins, but nobody is ever told. */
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

/** What can be asked of one bot, by method and the end of the address: "POST pause". */
export type BotCalls = Readonly<Record<string, (call: Call) => unknown>>;

export const ALREADY_CLOSED = -8;
export const UNKNOWN_BOT = -1;
export const NOT_ENOUGH_BALANCE = -20_002;
export const BAD_AMOUNT = -30_004;

const TRANSFER_MS = 1500;
const PLACES = 8;

/** A bot has an account of its own in the ledger, where its owner's coins are while it works with them. */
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
    /** Where it trades. The first market is the one that its record names. */
    public markets: readonly [Market, ...Market[]],
  ) {
    this.createdAt = desk.clock.now();
    this.note = origin.note;
  }

  abstract close(wish: CloseWish): void;
  /** The part of the record that belongs to the bot's type. */
  protected abstract data(): object;
  /** What this kind can do beside what all bots can. */
  abstract readonly calls: BotCalls;
  /** All that it ever placed. */
  abstract readonly placed: number;
  /** Profit and worth from its start on. */
  abstract history(): WireHistoryPoint[];
  /** What the whole bot is worth now, in its quote coin. */
  abstract worth(): SafeDecimal;
  abstract invested(): SafeDecimal;
  /** With what its owner has taken out of it. */
  abstract profit(): SafeDecimal;
  /** What the profit was at an earlier time (ms); nothing before the bot began. */
  abstract profitAt(at: number): SafeDecimal;

  /** What its owner put in: of what it trades with, a part may be borrowed. */
  paidIn(): SafeDecimal {
    return this.invested();
  }

  /** The orders that it has in the books: none where it trades at once. */
  waiting(): Order[] {
    return [];
  }

  /**
   * Buys with their sales, the latest first; `withHalves` adds those that are not sold yet. Only kinds whose buys have
   * sales of their own know them.
   */
  pairs(_withHalves: boolean): Pair[] {
    return [];
  }

  /** Profit that its owner can take out; nothing where a kind doesn't know that. */
  extractable(): SafeDecimal | undefined {
    return undefined;
  }

  /** Coins among its own that it has to give back to the exchange. */
  debts(): Readonly<Record<string, SafeDecimal>> {
    return {};
  }

  /** What it has gained or lost with contracts that are still open: nobody has paid that yet. */
  unsettled(): Readonly<Record<string, SafeDecimal>> {
    return {};
  }

  get market(): Market {
    return this.markets[0];
  }

  /** Of what a copy earns, to whoever runs its original. */
  get shareRatio(): string | undefined {
    return this.desk.leaderOf(this.origin)?.ratio.toString();
  }

  get isRunning(): boolean {
    return this.status !== OrderExternalStatus.canceled && this.status !== OrderExternalStatus.closed;
  }

  /** The most that was invested at one time. */
  get highestInvestment(): SafeDecimal {
    return SafeDecimal.max(this.highest, this.invested());
  }

  now(): number {
    return this.desk.clock.now();
  }

  /** Everything the bot has of the coin, also what waits in its orders. */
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

  /** The bot does one thing at a time: what it was about to do is called off. */
  protected next(ms: number, run: () => void): void {
    this.callOff();
    this.callOff = this.desk.clock.after(ms, run);
  }

  protected waitFor(market: Market, prices: { low?: number; high?: number }, run: () => void): void {
    this.callOff();
    this.callOff = this.desk.matching.watch(market, prices, run);
  }

  /** Brings coins of the owner into the bot: all of them, or none. */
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

  /** Gives out what the bot has earned, less the part of whoever runs its original. */
  protected giveProfit(coin: string, amount: SafeDecimal): SafeDecimal {
    const part = this.payLeader(coin, amount);
    this.giveBack(coin, amount.sub(part));
    return part;
  }

  /** Both answer the leader's part. */
  protected payLeader(coin: string, gain: SafeDecimal): SafeDecimal {
    const leader = this.desk.leaderOf(this.origin);
    const due = SafeDecimal.max(0, gain.mul(leader?.ratio ?? 0)).toDP(PLACES, SafeDecimal.ROUND_DOWN);
    const part = SafeDecimal.min(due, this.has(coin));
    if (leader && part.gt(0)) this.desk.ledger.move(this.origin.id, leader.userId, coin, part);
    return part;
  }

  /** To be called before a part of the investment leaves. */
  protected rememberHighest(): void {
    this.highest = this.highestInvestment;
  }

  /** Moves coins into or out of the bot. That is carried out at once, and told as done a little later. */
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
