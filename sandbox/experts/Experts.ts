import { HOUR } from '@/lib/common/durations';
import type { PostOrderParams, publishTypeEnum, WireNotifications } from '@/lib/trade/wireExperts';
import type { Account } from '../accounts';
import type { Exchange } from '../exchange';
import { perExchange } from '../perExchange';
import type { Bot } from '../trading/bots/Bot';
import { EXPERTS, type Expert, expert, WRITTEN } from './usual';

const SILENCE: WireNotifications = { app: 0, sms: 0 };

export interface Idea {
  readonly id: string;
  readonly author: string;
  readonly isNotice: boolean;
  readonly at: number;
  readonly title: string;
  readonly content: string;
  readonly image: string;
  /** Further data of the post, as JSON. */
  readonly extra: string;
  readonly order?: PostOrderParams;
  readonly likes: Set<string>;
}

export type NewIdea = Pick<Idea, 'author' | 'content'> &
  Partial<Pick<Idea, 'isNotice' | 'title' | 'image' | 'extra' | 'order' | 'at'>>;

/** People who write for others, their posts and their followers, since the exchange was last reset. */
export class Experts {
  private readonly people: Expert[] = [...EXPERTS];
  /** Posts of all experts, oldest first. */
  private readonly ideas: Idea[] = [];
  private readonly followers = new Map<string, Set<string>>();
  private readonly notifications = new Map<string, WireNotifications>();
  private written = 0;

  constructor(private readonly exchange: Exchange) {
    const now = exchange.clock.now();
    for (const { hoursAgo, link, ...idea } of WRITTEN.toReversed()) {
      const extra = link && JSON.stringify({ shareUrlInf: { url: link[0], urlTitle: link[1] } });
      this.write({ ...idea, extra, at: now - hoursAgo * HOUR });
    }
  }

  all(): readonly Expert[] {
    return this.people;
  }

  byId(userId: string | undefined): Expert | undefined {
    return this.people.find(({ user_id }) => user_id === userId);
  }

  appoint({ userId, nickname }: Account, type: publishTypeEnum, leastBalance: string): Expert {
    const joined = this.exchange.clock.now();
    const added = expert(userId, nickname || `Expert ${userId}`, type, leastBalance, joined);
    const known = this.people.findIndex(({ user_id }) => user_id === userId);
    this.people.splice(known < 0 ? this.people.length : known, 1, added);
    return added;
  }

  /** Removes an expert. Their posts stay. */
  dismiss(userId: string): void {
    const known = this.people.findIndex(({ user_id }) => user_id === userId);
    if (known >= 0) this.people.splice(known, 1);
  }

  followersOf(expertId: string): Set<string> {
    const known = this.followers.get(expertId) ?? new Set();
    this.followers.set(expertId, known);
    return known;
  }

  followedBy(userId: string): string[] {
    return this.people.map(({ user_id }) => user_id).filter((id) => this.followersOf(id).has(userId));
  }

  told(userId: string, expertId: string): WireNotifications {
    return this.notifications.get(`${userId} ${expertId}`) ?? SILENCE;
  }

  tell(userId: string, expertId: string, change: Partial<WireNotifications>): void {
    this.notifications.set(`${userId} ${expertId}`, { ...this.told(userId, expertId), ...change });
  }

  /** Posts of all experts, newest first. */
  latest(): readonly Idea[] {
    return this.ideas.toReversed();
  }

  idea(id: string | undefined): Idea | undefined {
    return this.ideas.find((each) => each.id === id);
  }

  write({ at = this.nextMoment(), ...wish }: NewIdea): Idea {
    this.written += 1;
    const id = String(800_000 + this.written);
    const nothing = { isNotice: false, title: '', image: '', extra: '' };
    const idea: Idea = { ...nothing, ...wish, id, at, likes: new Set() };
    this.ideas.push(idea);
    return idea;
  }

  delete({ id }: Idea): void {
    this.ideas.splice(
      this.ideas.findIndex((each) => each.id === id),
      1,
    );
  }

  /** Time for a new post. Lists of posts are divided into pages by time, so no two posts may have the same. */
  private nextMoment(): number {
    return Math.max(this.exchange.clock.now(), (this.ideas.at(-1)?.at ?? 0) + 1);
  }

  /** Whether the owner of a bot shows it to everybody: on their page, or in a post. */
  shows({ origin }: Bot): boolean {
    return (
      this.byId(origin.userId)?.show_statistics === true ||
      this.ideas.some(({ author, order }) => author === origin.userId && order?.order_id === origin.id)
    );
  }
}

/** The experts of an exchange. */
export const expertsOf = perExchange((exchange) => new Experts(exchange));
