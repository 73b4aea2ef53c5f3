import { catchError, firstValueFrom, type Observable, throwError } from 'rxjs';
import { MINUTE } from '@/lib/common/durations';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { now } from '@/lib/common/serverTime';
import type { WireTime } from '@/lib/trade/wireRecords';

/** What tells a post or comment from others. Each kind of them has some of these fields. */
export interface Entry {
  title?: string | null;
  content?: string | null;
  /** Number of pictures. */
  pictures?: number;
  /** What the user did with the bot that the post is about. */
  action?: string;
  /** Id of the bot that the post is about, or that is attached to it. */
  bot?: string;
  /** Id of the user whom a comment answers. */
  answers?: string;
}

export type PublishedEntry = Entry & { create_time: WireTime };

const nameOf = ({ title, content, pictures = 0, action = '', bot = '', answers = '' }: Entry): string =>
  JSON.stringify([title?.trim() ?? '', content?.trim() ?? '', pictures, action, bot, answers]);

/**
 * Publishes posts and comments. The service would publish a request twice that arrives twice, so each goes out once.
 * After a lost answer, and before the same entry goes out again, the user's newest entries tell whether it has arrived.
 */
export class Attempt {
  private lost?: { name: string; since: number; failure: unknown };

  /** Answers nothing when an earlier request has arrived, or this one whose answer was lost. */
  async send<T>(
    entry: Entry,
    publish: Observable<T>,
    newest: Observable<readonly PublishedEntry[]>,
  ): Promise<T | undefined> {
    const name = nameOf(entry);
    const before = this.lost?.name === name ? this.lost : undefined;
    if (before) {
      const known = await firstValueFrom(newest.pipe(catchError(() => throwError(() => before.failure))));
      if (this.isIn(known, entry)) return undefined;
    }
    const since = before?.since ?? now() - MINUTE;
    try {
      const answer = await firstValueFrom(publish);
      this.lost = undefined;
      return answer;
    } catch (failure) {
      if (!isOutcomeUnknown(failure)) throw failure;
      this.lost = { name, since, failure };
      const known = await firstValueFrom(newest.pipe(catchError(() => throwError(() => failure))));
      if (!this.isIn(known, entry)) throw failure;
      return undefined;
    }
  }

  /** Whether an entry whose answer was lost is among those that were read. If it is, the attempt has ended. */
  isIn(known: readonly PublishedEntry[], entry: Entry): boolean {
    const { name, since } = this.lost ?? {};
    if (since === undefined || name !== nameOf(entry)) return false;
    const isThere = known.some((each) => nameOf(each) === name && Number(each.create_time) >= since);
    if (isThere) this.lost = undefined;
    return isThere;
  }
}
