import { SafeDecimal } from '@/lib/common/SafeDecimal';

interface Holding {
  free: SafeDecimal;
  /** Amount that is set aside, for example for open orders. */
  held: SafeDecimal;
}

const PLACES = 8;
const NOTHING = new SafeDecimal(0);

/**
 * Balances of all accounts. Coins come in through `handOut` alone. Everything else moves them, so that the sum over all
 * accounts and the fees taken stays the same; only `merge` makes fewer coins of many.
 */
export class Ledger {
  private readonly accounts = new Map<string, Map<string, Holding>>();
  private readonly fees = new Map<string, SafeDecimal>();

  constructor(private readonly onChange: (account: string, coin: string) => void = () => {}) {}

  free(account: string, coin: string): SafeDecimal {
    return this.accounts.get(account)?.get(coin)?.free ?? NOTHING;
  }

  held(account: string, coin: string): SafeDecimal {
    return this.accounts.get(account)?.get(coin)?.held ?? NOTHING;
  }

  coins(account: string): string[] {
    return [...(this.accounts.get(account)?.keys() ?? [])];
  }

  handOut(account: string, coin: string, amount: SafeDecimal): void {
    this.change(account, coin, amount, NOTHING);
  }

  hold(account: string, coin: string, amount: SafeDecimal): void {
    this.change(account, coin, NOTHING.sub(amount), amount);
  }

  release(account: string, coin: string, amount: SafeDecimal): void {
    this.change(account, coin, amount, NOTHING.sub(amount));
  }

  move(from: string, to: string, coin: string, amount: SafeDecimal): void {
    this.change(from, coin, NOTHING.sub(amount), NOTHING);
    this.change(to, coin, amount, NOTHING);
  }

  moveHeld(from: string, to: string, coin: string, amount: SafeDecimal): void {
    this.change(from, coin, NOTHING, NOTHING.sub(amount));
    this.change(to, coin, amount, NOTHING);
  }

  takeFee(account: string, coin: string, amount: SafeDecimal): void {
    this.change(account, coin, NOTHING.sub(amount), NOTHING);
    this.fees.set(coin, (this.fees.get(coin) ?? NOTHING).add(amount));
  }

  /** Merges `multiplier` coins into one, in all accounts. A rest that can't be divided to the last digit is gone. */
  merge(coin: string, multiplier: number): void {
    const part = (amount: SafeDecimal) => amount.div(multiplier).toDP(PLACES, SafeDecimal.ROUND_DOWN);
    this.fees.set(coin, part(this.fees.get(coin) ?? NOTHING));
    for (const [account, holdings] of this.accounts) {
      const { free, held } = holdings.get(coin) ?? {};
      if (free && held) this.change(account, coin, part(free).sub(free), part(held).sub(held));
    }
  }

  /** By coin: the sum over all accounts and the fees taken. */
  totals(): Record<string, string> {
    const sums = new Map(this.fees);
    for (const holdings of this.accounts.values()) {
      for (const [coin, { free, held }] of holdings) {
        sums.set(coin, (sums.get(coin) ?? NOTHING).add(free).add(held));
      }
    }
    return Object.fromEntries([...sums].sort(([a], [b]) => (a < b ? -1 : 1)).map(([coin, sum]) => [coin, String(sum)]));
  }

  private change(account: string, coin: string, free: SafeDecimal, held: SafeDecimal): void {
    let holdings = this.accounts.get(account);
    if (!holdings) this.accounts.set(account, (holdings = new Map()));
    const { free: wasFree, held: wasHeld } = holdings.get(coin) ?? { free: NOTHING, held: NOTHING };
    const next = { free: wasFree.add(free), held: wasHeld.add(held) };
    if (next.free.lt(0) || next.held.lt(0)) {
      throw new Error(`${account} has ${wasFree} ${coin} free and ${wasHeld} held: can't add ${free} and ${held}`);
    }
    holdings.set(coin, next);
    this.onChange(account, coin);
  }
}
