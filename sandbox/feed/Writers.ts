import { DAY, MINUTE } from '@/lib/common/durations';
import { FeedRefusal } from '@/lib/trade/wireFeed';
import type { Account } from '../accounts';
import type { Exchange } from '../exchange';
import { Refusal } from '../service';
import { tradingOf } from '../trading/current';

const MOST_A_MINUTE = 10;
const MOST_A_DAY = 200;
/** Matches promises that nobody can keep. `LURES` matches ways to draw people to other places. */
const UNFIT = /guaranteed (profit|return)|double your (money|coins)/i;
const LURES = /(t\.me|wa\.me|telegram|whatsapp)\b/i;

/** Decides who may write for others, and what. */
export class Writers {
  /** Ids of users whom moderators have forbidden to write. */
  readonly barred = new Set<string>();
  private readonly times = new Map<string, number[]>();

  constructor(private readonly exchange: Exchange) {}

  /** Counts a text that a user writes, or refuses it. */
  admit({ userId }: Account, text: string, longest: number): void {
    const now = this.exchange.clock.now();
    const today = (this.times.get(userId) ?? []).filter((at) => now - at < DAY);
    const trading = tradingOf(this.exchange);
    if (this.barred.has(userId)) throw new Refusal(FeedRefusal.barred, 'This account may not write');
    if (!trading.balances(userId).some(({ free, frozen }) => free.gt(0) || frozen.gt(0))) {
      throw new Refusal(FeedRefusal.noMoney, 'The account is empty');
    }
    if ([...text].length > longest) throw new Refusal(FeedRefusal.tooLong, `The most are ${longest} characters`);
    if (LURES.test(text)) throw new Refusal(FeedRefusal.unfitLink, 'This leads people away');
    if (UNFIT.test(text)) throw new Refusal(FeedRefusal.unfitContent, 'This promises too much');
    if (today.length >= MOST_A_DAY) throw new Refusal(FeedRefusal.tooManyToday, 'Enough for today');
    if (today.filter((at) => now - at < MINUTE).length >= MOST_A_MINUTE) {
      throw new Refusal(FeedRefusal.tooManyThisMinute, 'Too many at once');
    }
    this.times.set(userId, [...today, now]);
  }
}
