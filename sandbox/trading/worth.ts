import { DAY, HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Clock } from '../clock';
import type { Bot } from './bots/Bot';
import type { BalanceRow, Trading } from './trading';

const NOTHING = new SafeDecimal(0);

/** Worth of all that a user has, in US dollars. */
export interface Worth {
  readonly total: SafeDecimal;
  /** Worth of the spot account, with what works in orders and bots. */
  readonly trade: SafeDecimal;
  /** Worth of products that earn interest. */
  readonly finance: SafeDecimal;
}

const UNKNOWN: Worth = { total: NOTHING, trade: NOTHING, finance: NOTHING };

/** Worth of balances in US dollars, at the prices of a second since the epoch or at the present ones. */
function sumOf(trading: Trading, rows: readonly BalanceRow[], second?: number): SafeDecimal {
  return SafeDecimal.sum(rows.map(({ coin, free, frozen }) => trading.dollarPrice(coin, second).mul(free.add(frozen))));
}

export function worthOf(trading: Trading, userId: string): Worth {
  const trade = sumOf(trading, trading.balances(userId))
    .add(sumOf(trading, trading.unsettled(userId)))
    .sub(sumOf(trading, trading.debts(userId)));
  const earning = (['deposit', 'dual', 'staking'] as const).flatMap((pocket) => trading.pocket(userId, pocket));
  const finance = sumOf(trading, earning);
  const futures = sumOf(trading, [...trading.pocket(userId, 'futures'), ...trading.openGains(userId)]);
  return { total: trade.add(finance).add(futures), trade, finance };
}

/** Worth of a bot's coins in US dollars, with the gains of its open contracts and without its debts. */
export function botWorth(trading: Trading, bot: Bot): SafeDecimal {
  const dollars = (amounts: Readonly<Record<string, SafeDecimal>>) =>
    SafeDecimal.sum(Object.entries(amounts).map(([coin, amount]) => trading.dollarPrice(coin).mul(amount)));
  const coins = Object.fromEntries(trading.ledger.coins(bot.origin.id).map((coin) => [coin, bot.has(coin)]));
  return dollars(coins).add(dollars(bot.unsettled())).sub(dollars(bot.debts()));
}

interface Owner {
  /** Balances that the user came with. */
  readonly opening: readonly BalanceRow[];
  readonly openingWorth: Worth;
  /** Worth by time (ms): at each full hour of the last day, and before that at the start of each day. */
  readonly marks: Map<number, Worth>;
  /** Dollars that came in; negative if they went out. */
  readonly payments: { readonly at: number; readonly dollars: SafeDecimal }[];
}

/** Worth of each user's account when an hour or a day began, or when the user came in the course of it. */
export class WorthHistory {
  private readonly owners = new Map<string, Owner>();

  constructor(
    private readonly clock: Clock,
    private readonly trading: Trading,
  ) {}

  open(userId: string): void {
    if (this.owners.size === 0) this.markEachHour(() => this.owners.keys());
    const [opening, openingWorth] = [this.trading.balances(userId), worthOf(this.trading, userId)];
    this.owners.set(userId, { opening, openingWorth, marks: new Map(), payments: [] });
  }

  notePayment(userId: string, dollars: SafeDecimal): void {
    this.owners.get(userId)?.payments.push({ at: this.clock.now(), dollars });
  }

  /** Records a user's worth anew, for a past time that `relive` goes through once more. */
  rewrite(userId: string, until: number): void {
    this.markEachHour(() => [userId], until);
  }

  /** Worth of a user's account at a full hour of the last day. */
  worthAt(userId: string, hour: number): Worth {
    const owner = this.owners.get(userId);
    return owner?.marks.get(hour) ?? owner?.openingWorth ?? UNKNOWN;
  }

  /** US dollars that came in and went out since a time (ms). */
  paidSince(userId: string, since: number): Record<'in' | 'out', SafeDecimal> {
    const sums = { in: NOTHING, out: NOTHING };
    for (const { at, dollars } of this.owners.get(userId)?.payments ?? []) {
      if (at < since) continue;
      if (dollars.lt(0)) sums.out = sums.out.sub(dollars);
      else sums.in = sums.in.add(dollars);
    }
    return sums;
  }

  /**
   * Worth up to now, oldest first: one entry a day, or for the last day one an hour. Before a user came, it is what
   * their first coins were worth.
   */
  history(userId: string, days: number): { at: number; worth: Worth }[] {
    const now = this.clock.now();
    const [step, count, last] = days === 1 ? [HOUR, 24, now - (now % HOUR)] : [DAY, days, now - (now % DAY)];
    const { opening = [], marks } = this.owners.get(userId) ?? {};
    const earlier = Array.from({ length: count }, (_, index) => {
      const at = last - (count - 1 - index) * step;
      const first = () => sumOf(this.trading, opening, at / 1000);
      return { at, worth: marks?.get(at) ?? { ...UNKNOWN, total: first(), trade: first() } };
    });
    return [...earlier, { at: now, worth: worthOf(this.trading, userId) }];
  }

  private markEachHour(users: () => Iterable<string>, until = Number.POSITIVE_INFINITY): void {
    const now = this.clock.now();
    const next = HOUR - (now % HOUR);
    if (now + next > until) return;
    this.clock.after(next, () => {
      for (const userId of users()) this.mark(userId);
      this.markEachHour(users, until);
    });
  }

  private mark(userId: string): void {
    const now = this.clock.now();
    const marks = this.owners.get(userId)?.marks;
    marks?.set(now, worthOf(this.trading, userId));
    // Only the start of each earlier day is kept.
    const old = now - DAY;
    if (old % DAY !== 0) marks?.delete(old);
  }
}
