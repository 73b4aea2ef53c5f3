/*
 * Keeps posts about published bots, with their comments, in the order of writing. `write` and
 * `answer` both take id, time and likes from `begin`, whose single counter numbers posts and
 * comments together, so `delete` needs only an id to find either. A deleted post is merely
 * flagged, while a deleted comment is taken out. Rights and limits on writing are asked
 * separately, through `may` and `writers`.
 */
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import { FeedRefusal, PERMISSIONS, type Permission, type PostPushHomeType } from '@/lib/trade/wireFeed';
import type { Account } from '../accounts';
import type { Exchange } from '../exchange';
import { perExchange } from '../perExchange';
import { Refusal } from '../service';
import type { PublishedBot } from '../trading/copies';
import type { Deed } from './deeds';
import { Pictures } from './Pictures';
import { Writers } from './Writers';

/** Lists that a post can stand on beside its bot's discussion. */
export type Mark = PostPushHomeType | 'home' | 'top';

interface Written {
  readonly id: string;
  readonly author: string;
  readonly at: number;
  readonly content: string;
  /**
   * A set, so liking twice with the same id counts once.
   */
  readonly likes: Set<string>;
}

export interface Comment extends Written {
  /** Id of the user whom the comment answers; absent if it answers the post. */
  readonly answers?: string;
}

export interface Post extends Written {
  readonly published: PublishedBot;
  /**
   * Taken from the deed, or `discuss` for a post without one.
   */
  readonly action: OrderFeedAction;
  readonly title: string;
  readonly images: readonly string[];
  /** Action that the post tells about. `rota` is the bot's profit by then, as a fraction of its investment. */
  readonly deed?: Deed;
  /**
   * Fixed when the post is written, so later gains or losses don't change it. Absent without a
   * deed or an investment.
   */
  readonly rota?: SafeDecimal;
  readonly marks: Set<Mark>;
  readonly comments: Comment[];
  takesComments: boolean;
  /**
   * A flag instead of a removal, so that the comments below the post stay readable in `about`.
   */
  isDeleted: boolean;
}

export type NewPost = Pick<Post, 'author' | 'published' | 'content'> &
  Partial<Pick<Post, 'title' | 'images' | 'deed' | 'at'>>;

type NewComment = Pick<Comment, 'author' | 'content' | 'answers'> & Partial<Pick<Comment, 'at'>>;

const gone = () => new Refusal(FeedRefusal.gone, 'This is no longer there');

/** All posts and comments about bots since the exchange was last reset. */
export class Feed {
  readonly pictures = new Pictures();
  readonly writers: Writers;
  private readonly posts: Post[] = [];
  private readonly rights = new Map<string, ReadonlySet<Permission>>();
  /**
   * Never goes down, so the id of a deleted entry isn't given out again.
   */
  private written = 0;

  constructor(private readonly exchange: Exchange) {
    this.writers = new Writers(exchange);
  }

  /** Posts about a bot, newest first, with the deleted ones that others have answered. */
  about({ bot }: PublishedBot): readonly Post[] {
    // `filter` makes a new array, so reversing it leaves the stored order alone.
    return this.posts
      .filter((post) => post.published.bot === bot && (!post.isDeleted || post.comments.length > 0))
      .reverse();
  }

  by(userId: string): readonly Post[] {
    return this.posts.filter(({ author, isDeleted }) => author === userId && !isDeleted).reverse();
  }

  post(id: string | undefined): Post {
    const found = this.posts.find((post) => post.id === id && !post.isDeleted);
    if (!found) throw gone();
    return found;
  }

  comment(id: string | undefined): { post: Post; comment: Comment } {
    for (const post of this.posts) {
      const comment = post.comments.find((each) => each.id === id);
      // A comment below a deleted post counts as gone, even though `about` still lists it.
      if (comment && !post.isDeleted) return { post, comment };
    }
    throw gone();
  }

  /** Post about an action with a bot. */
  toldOf(deed: Deed): Post | undefined {
    // Compares ids because `deedsOf` builds new objects on each call.
    return this.posts.find((post) => post.deed?.id === deed.id && !post.isDeleted);
  }

  write({ deed, title = '', images = [], at, ...wish }: NewPost): Post {
    // Only one undeleted post may tell about a deed; deleting it makes room for another.
    if (deed && this.toldOf(deed)) throw new Refusal(FeedRefusal.toldAlready, 'There is a post about this already');
    const { bot } = deed ?? {};
    // `begin` is spread after the wish, so its id, time and likes win. For `rota`, a profit of 5
    // on an investment of 200 gives 0.025; the check for more than zero prevents a division by
    // zero.
    const post: Post = {
      ...wish,
      ...this.begin(at),
      action: deed?.action ?? OrderFeedAction.discuss,
      title,
      images,
      deed,
      rota: bot?.invested().gt(0) ? bot.profit().div(bot.invested()) : undefined,
      marks: new Set(),
      comments: [],
      takesComments: true,
      isDeleted: false,
    };
    this.posts.push(post);
    return post;
  }

  answer(post: Post, comment: NewComment): Comment {
    const added: Comment = { ...comment, ...this.begin(comment.at) };
    post.comments.push(added);
    return added;
  }

  delete(id: string): void {
    const post = this.posts.find((each) => each.id === id && !each.isDeleted);
    if (post) {
      post.isDeleted = true;
      return;
    }
    // Reached for comments, but also for unknown ids and posts deleted before; `comment` throws
    // the refusal for those.
    const { post: answered, comment } = this.comment(id);
    answered.comments.splice(answered.comments.indexOf(comment), 1);
  }

  /**
   * Replaces earlier rights instead of adding to them: an empty list takes all away, and leaving
   * it out grants all of `PERMISSIONS`.
   */
  appoint({ userId }: Account, rights: readonly Permission[] = PERMISSIONS): void {
    this.rights.set(userId, new Set(rights));
  }

  may({ userId }: Account, right: Permission): boolean {
    return this.rights.get(userId)?.has(right) ?? false;
  }

  /**
   * The default also applies to an explicit undefined, so callers can pass on an optional time
   * unchecked. The first id is 500001.
   */
  private begin(at = this.exchange.clock.now()): Pick<Written, 'id' | 'at' | 'likes'> {
    this.written += 1;
    return { id: String(500_000 + this.written), at, likes: new Set() };
  }
}

/** The exchange's feed. */
export const feedOf = perExchange((exchange) => new Feed(exchange));
