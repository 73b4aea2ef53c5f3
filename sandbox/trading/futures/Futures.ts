import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Instruments } from '../instruments';
import { Contracts } from './Contract';
import { FuturesAccount, type FuturesDesk, type FuturesListener } from './FuturesAccount';

const FIRST_ID = 800_000_000;

/** Perpetual contracts, and the accounts that hold some: any account of the ledger can. */
export class Futures {
  readonly contracts: Contracts;
  readonly listeners = new Set<FuturesListener>();
  private readonly accounts = new Map<string, FuturesAccount>();
  private readonly desk: FuturesDesk;
  private ids = FIRST_ID;

  constructor(desk: Omit<FuturesDesk, 'nextId' | 'tell'>, instruments: Instruments) {
    this.contracts = new Contracts(instruments);
    this.desk = {
      ...desk,
      nextId: () => String(++this.ids),
      tell: {
        order: (...news) => this.tell((listener) => listener.order(...news)),
        trigger: (...news) => this.tell((listener) => listener.trigger(...news)),
        drawn: (...news) => this.tell((listener) => listener.drawn(...news)),
        settings: (...news) => this.tell((listener) => listener.settings(...news)),
      },
    };
  }

  /** Futures account of a ledger account, whose coins are the margin of its positions. */
  accountOf(owner: string): FuturesAccount {
    const known = this.accounts.get(owner) ?? new FuturesAccount(this.desk, owner);
    this.accounts.set(owner, known);
    return known;
  }

  /** By coin: what an account would gain beside its coins if all its positions were closed now. */
  unsettled(owner: string): [coin: string, gain: SafeDecimal][] {
    const account = this.accounts.get(owner);
    return (account?.purse.coins ?? []).map((coin) => [coin, account?.unsettled(coin) ?? new SafeDecimal(0)]);
  }

  /** Amount that an account of the ledger can give away: not what its positions need. */
  spendable(owner: string, coin: string): SafeDecimal {
    return this.accounts.get(owner)?.transferable(coin) ?? this.desk.ledger.free(owner, coin);
  }

  /** Must be called when a ledger account's balance of a coin has changed. */
  notice(owner: string, coin: string): void {
    const account = this.accounts.get(owner);
    if (account?.purse.notice(coin)) account.changed();
  }

  private tell(run: (listener: FuturesListener) => void): void {
    for (const listener of this.listeners) run(listener);
  }
}
