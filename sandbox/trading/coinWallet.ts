import { createHash } from 'node:crypto';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { DepositRecordStatus, WITHDRAW_REJECT_REASON, WithdrawRecordStatus } from '@/lib/trade/wireFunds';
import type { WireTransaction } from '@/lib/trade/wireWallet';
import type { Clock } from '../clock';
import { addressOf, CHAINS, type Chain, type ChainAddress } from './chains';
import type { Ledger } from './ledger';

/** Ledger account for everything beyond the exchange: deposits come out of it, withdrawals go into it. */
export const OUTSIDE = 'outside';

const REVIEW_MS = 30_000;
const SENDING_MS = 20_000;
const NONE = new SafeDecimal(0);

/** A deposit or withdrawal of a coin. */
export interface CoinMove {
  readonly id: string;
  readonly userId: string;
  readonly chain: Chain;
  readonly type: WireTransaction['type'];
  /** Amount that leaves the balance, with the fee, or arrives there. */
  readonly amount: SafeDecimal;
  readonly fee: SafeDecimal;
  readonly to: ChainAddress;
  readonly at: number;
  txid: string;
  isInternal: boolean;
  confirmations: number;
  status: WireTransaction['status'];
  reason?: string;
}

interface Books {
  readonly clock: Clock;
  readonly ledger: Ledger;
  /** Records what a user has paid in, or with a negative amount taken out. */
  notePayment: (userId: string, coin: string, amount: SafeDecimal) => void;
}

/** Deposits and withdrawals of coins, with every step on the exchange's clock. */
export class CoinWallet {
  /** Chains as they are now: fees change, and networks close. */
  chains = CHAINS;
  /** Deposits and withdrawals of all users, newest first. */
  private readonly moves: CoinMove[] = [];
  /** Called at every change of a deposit or withdrawal. */
  readonly listeners = new Set<(move: CoinMove) => void>();
  /** Whether withdrawals wait until `review` is called; otherwise they are approved after a while. */
  reviewsWait = false;
  private made = 0;
  private readonly owners = new Map<string, { userId: string; chain: Chain }>();

  constructor(private readonly books: Books) {}

  movesOf(userId: string): readonly CoinMove[] {
    return this.moves.filter((move) => move.userId === userId);
  }

  /** Address of a user on a chain. Deposits reach the address only after this function was called for it once. */
  addressOf(userId: string, chain: Chain): ChainAddress {
    const to = addressOf(userId, chain);
    this.owners.set(nameOf(chain, to), { userId, chain });
    return to;
  }

  /** User to whom an address belongs; none for an address outside the exchange. */
  ownerOf(chain: Chain, to: ChainAddress): string | undefined {
    return this.owners.get(nameOf(chain, to))?.userId;
  }

  /** Sends coins from outside to an address. Only a user's address makes a deposit of them. */
  send(chain: Chain, to: ChainAddress, amount: SafeDecimal): CoinMove | undefined {
    const userId = this.ownerOf(chain, to);
    if (!userId) return undefined;
    const deposit = this.add({ userId, chain, type: 'deposit', amount, fee: NONE, to }, DepositRecordStatus.NOTIFIED);
    deposit.txid = this.newTxid(chain);
    this.confirm(deposit, () => {
      this.books.ledger.move(OUTSIDE, userId, chain.coin, amount);
      this.books.notePayment(userId, chain.coin, amount);
      this.change(deposit, { status: DepositRecordStatus.CONFIRMED });
    });
    return deposit;
  }

  /** Begins a withdrawal. The amount is held until it has left, or comes back. */
  withdraw(userId: string, chain: Chain, to: ChainAddress, amount: SafeDecimal): CoinMove {
    this.books.ledger.hold(userId, chain.coin, amount);
    const fee = new SafeDecimal(chain.fee);
    const move = this.add({ userId, chain, type: 'withdraw', amount, fee, to }, WithdrawRecordStatus.APPLIED);
    this.books.clock.after(REVIEW_MS, () => {
      if (!this.reviewsWait) this.approve(move);
    });
    return move;
  }

  /** Ends the review of a withdrawal: with a reason it is refused. */
  review(move: CoinMove, reason?: string): void {
    if (reason === undefined) this.approve(move);
    else this.giveBack(move, { status: WithdrawRecordStatus.REJECTED, reason });
  }

  /** Cancels a withdrawal that is still under review. Returns whether that was possible. */
  cancel(move: CoinMove): boolean {
    return this.giveBack(move, { status: WithdrawRecordStatus.CANCELED });
  }

  private approve(move: CoinMove): void {
    if (move.status !== WithdrawRecordStatus.APPLIED) return;
    this.change(move, { status: WithdrawRecordStatus.APPROVED });
    this.books.clock.after(SENDING_MS, () => {
      const receiver = this.ownerOf(move.chain, move.to);
      if (receiver) this.handOver(move, receiver);
      else this.remit(move);
    });
  }

  /** Pays a withdrawal to another user: nothing goes over the coin's network. */
  private handOver(move: CoinMove, receiver: string): void {
    const { chain, amount, fee, to } = move;
    const arriving = amount.sub(fee);
    const txid = `zorvik${this.newTxid(chain)}`;
    this.leave(move, receiver);
    this.books.notePayment(receiver, chain.coin, arriving);
    this.change(move, { status: WithdrawRecordStatus.FINISHED, isInternal: true, txid });
    const deposit = this.add(
      { userId: receiver, chain, type: 'deposit', amount: arriving, fee: NONE, to },
      DepositRecordStatus.CHECKING,
    );
    this.change(deposit, { status: DepositRecordStatus.CONFIRMED, isInternal: true, txid });
  }

  private remit(move: CoinMove): void {
    this.change(move, { status: WithdrawRecordStatus.REMITTED, txid: this.newTxid(move.chain) });
    this.confirm(move, () => {
      this.leave(move, OUTSIDE);
      this.change(move, { status: WithdrawRecordStatus.FINISHED });
    });
  }

  private leave({ userId, chain: { coin }, amount, fee }: CoinMove, receiver: string): void {
    const { ledger } = this.books;
    ledger.release(userId, coin, amount);
    ledger.takeFee(userId, coin, fee);
    ledger.move(userId, receiver, coin, amount.sub(fee));
    this.books.notePayment(userId, coin, NONE.sub(amount));
  }

  private giveBack(move: CoinMove, change: Partial<CoinMove>): boolean {
    if (move.status !== WithdrawRecordStatus.APPLIED) return false;
    this.books.ledger.release(move.userId, move.chain.coin, move.amount);
    this.change(move, change);
    return true;
  }

  /** Counts the confirmations of a transfer block by block, then calls `done`. */
  private confirm(move: CoinMove, done: () => void): void {
    const { blockSeconds, confirmations } = move.chain.network;
    this.books.clock.after(blockSeconds * 1000, () => {
      this.change(move, { confirmations: move.confirmations + 1 });
      if (move.confirmations < confirmations) this.confirm(move, done);
      else done();
    });
  }

  private add(
    move: Pick<CoinMove, 'userId' | 'chain' | 'type' | 'amount' | 'fee' | 'to'>,
    status: CoinMove['status'],
  ): CoinMove {
    const added: CoinMove = {
      ...move,
      status,
      id: `w${++this.made}`,
      at: this.books.clock.now(),
      txid: '',
      isInternal: false,
      confirmations: 0,
    };
    this.moves.unshift(added);
    this.change(added, {});
    return added;
  }

  private change(move: CoinMove, change: Partial<CoinMove>): void {
    Object.assign(move, change);
    for (const tell of this.listeners) tell(move);
  }

  private newTxid({ code }: Chain): string {
    return createHash('sha256')
      .update(`${code} ${++this.made}`)
      .digest('hex');
  }
}

const nameOf = ({ code }: Chain, { address, tag }: ChainAddress) => `${code}/${address.toLowerCase()}/${tag}`;

export const REJECT_REASONS: readonly string[] = Object.values(WITHDRAW_REJECT_REASON);
