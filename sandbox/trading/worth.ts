import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Clock } from '../clock';
import type { Trading } from './trading';

const DAY_MS = 86_400_000;
const NOTHING = new SafeDecimal(0);

/** What a user has, in US dollars. */
export function worthOf(trading: Trading, userId: string): SafeDecimal {
  return trading
    .balances(userId)
    .reduce((sum, { coin, free, frozen }) => sum.add(trading.dollarPrice(coin).mul(free.add(frozen))), NOTHING);
}

/** What each user had when the day began, or when they came in the course of it. */
export class DayStarts {
  private readonly worth = new Map<string, SafeDecimal>();

  constructor(
    private readonly clock: Clock,
    private readonly worthNow: (userId: string) => SafeDecimal,
  ) {}

  open(userId: string): void {
    if (this.worth.size === 0) this.waitForMidnight();
    this.worth.set(userId, this.worthNow(userId));
  }

  of(userId: string): SafeDecimal {
    return this.worth.get(userId) ?? NOTHING;
  }

  private waitForMidnight(): void {
    const now = this.clock.now();
    this.clock.after(DAY_MS - (now % DAY_MS), () => {
      for (const userId of this.worth.keys()) this.worth.set(userId, this.worthNow(userId));
      this.waitForMidnight();
    });
  }
}
