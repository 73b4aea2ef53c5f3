import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Clock } from '../clock';
import type { BalanceRow, Trading } from './trading';

const DAY_MS = 86_400_000;
const NOTHING = new SafeDecimal(0);

/** What a user has, in US dollars. */
export interface Worth {
  readonly total: SafeDecimal;
  /** In the spot account, with what works in orders and bots. */
  readonly trade: SafeDecimal;
  /** In products that earn interest. */
  readonly finance: SafeDecimal;
}

const UNKNOWN: Worth = { total: NOTHING, trade: NOTHING, finance: NOTHING };

/** At the prices of a second since the epoch, or at those of the moment. */
function sumOf(trading: Trading, rows: readonly BalanceRow[], second?: number): SafeDecimal {
  return rows.reduce((sum, { coin, free, frozen }) => {
    return sum.add(trading.dollarPrice(coin, second).mul(free.add(frozen)));
  }, NOTHING);
}

export function worthOf(trading: Trading, userId: string): Worth {
  const trade = sumOf(trading, trading.balances(userId));
  const finance = sumOf(trading, trading.pocket(userId, 'deposit'));
  const futures = sumOf(trading, trading.pocket(userId, 'futures'));
  return { total: trade.add(finance).add(futures), trade, finance };
}

interface Owner {
  /** What the user came with, and when. */
  readonly opening: readonly BalanceRow[];
  /** The worth at the start of each day since, oldest first. */
  readonly days: Worth[];
}

/** What each user had when a day began, or when they came in the course of it. */
export class DayStarts {
  private readonly owners = new Map<string, Owner>();

  constructor(
    private readonly clock: Clock,
    private readonly trading: Trading,
  ) {}

  open(userId: string): void {
    if (this.owners.size === 0) this.waitForMidnight();
    this.owners.set(userId, { opening: this.trading.balances(userId), days: [worthOf(this.trading, userId)] });
  }

  of(userId: string): Worth {
    return this.owners.get(userId)?.days.at(-1) ?? UNKNOWN;
  }

  /** One entry a day up to now, oldest first. Before a user came, it tells what their first coins were worth. */
  history(userId: string, days: number): { at: number; worth: Worth }[] {
    const now = this.clock.now();
    const today = now - (now % DAY_MS);
    const { opening, days: known } = this.owners.get(userId) ?? { opening: [], days: [] };
    const earlier = Array.from({ length: days }, (_, index) => {
      const ago = days - 1 - index;
      const at = today - ago * DAY_MS;
      const trade = () => sumOf(this.trading, opening, at / 1000);
      const recorded = known.at(-1 - ago);
      return { at, worth: recorded ?? { ...UNKNOWN, total: trade(), trade: trade() } };
    });
    return [...earlier, { at: now, worth: worthOf(this.trading, userId) }];
  }

  private waitForMidnight(): void {
    const now = this.clock.now();
    this.clock.after(DAY_MS - (now % DAY_MS), () => {
      for (const [userId, { days }] of this.owners) days.push(worthOf(this.trading, userId));
      this.waitForMidnight();
    });
  }
}
