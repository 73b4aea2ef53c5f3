/*
 * Serves a feed about bots that are shown for copying: pages of posts, the deeds of these bots,
 * writing, deleting and likes. A request names a bot, a user or a post; `published` or the feed
 * looks it up, and the functions of records shape the answer for the viewer. A new post passes its
 * checks first and reaches the feed's `write` last. Posts and deeds both page by the id of the
 * last entry sent, but posts compare it as a number while deeds search for the same id.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import {
  FEED_PATHS,
  FeedRefusal,
  LONGEST_TEXT,
  MOST_PICTURES,
  type WireFeedPage,
  type WireFeedPost,
} from '@/lib/trade/wireFeed';
import type { Account } from '../accounts';
import { type Deed, deedsOf } from '../feed/deeds';
import { feedOf, type Post } from '../feed/Feed';
import { deedRecord, postRecord, waitingRecord } from '../feed/records';
import { optionalText, textField, UnfitField } from '../fields';
import { wholeNumberOf } from '../pages';
import { type Call, Refusal, type Service } from '../service';
import { UNKNOWN_BOT } from '../trading/bots/Bot';
import { tradingOf } from '../trading/current';
import { viewerOf } from '../viewer';

const PAGE = 20;

/** Posts about bots that people can copy, and what people did with these bots. */
export const botFeed: Service = (routes, exchange) => {
  const service = servicePath('kolFApi');
  const access = { tokens: 'access' } as const;
  const feed = () => feedOf(exchange);
  // Throws for an absent or unknown id, so the routes below get a bot that is there and need no
  // check of their own.
  const published = (id: string | undefined) => {
    const found = tradingOf(exchange).copies.byId(id);
    if (found) return found;
    throw new Refusal(UNKNOWN_BOT, 'Nobody shows this bot');
  };
  const deeds = (id: string | undefined) => deedsOf(published(id), tradingOf(exchange).copies);

  /**
   * A page of posts. The token names the last post that was sent, so that no post is missed when others write or
   * delete. On the first page, pinned posts come first. Later pages still have them in their own place, for lists that
   * were opened before the post was pinned.
   */
  const pageOf = (call: Call, posts: readonly Post[]): WireFeedPage => {
    const viewer = viewerOf(exchange, call);
    const token = wholeNumberOf(call.query.next_page_token);
    const size = wholeNumberOf(call.query.limit) || PAGE;
    // Compares ids instead of searching for the token's post, so paging goes on after that post
    // was deleted. With ids 45 to 1 and 20 a page, the first page ends at 26, and the token 26
    // then brings 25 to 6.
    const left = token ? posts.filter(({ id }) => Number(id) < token) : posts;
    // Kept apart from the pinned posts, because the next token must be the id of the last post in
    // the plain order.
    const page = left.slice(0, size);
    const pinned = token ? [] : posts.filter(({ marks }) => marks.has('top'));
    // Pinned posts come on top of the page's size: with 20 a page and one older pinned post, the
    // first answer has 21. A pinned post that is in the page anyway is sent once.
    const list = [...pinned, ...page.filter((post) => !pinned.includes(post))];
    return {
      list: list.map((post) => postRecord(exchange, post, viewer)),
      total: posts.length,
      next_page_token: left.length > size ? page.at(-1)?.id : null,
    };
  };
  routes.get(service + FEED_PATHS.discussion, (call) => pageOf(call, feed().about(published(call.query.qv_order_id))));
  routes.get(service + FEED_PATHS.byUser, (call) => pageOf(call, feed().by(call.query.user_id ?? '')));

  routes.get(service + FEED_PATHS.deeds, (call): WireFeedPage => {
    const all = deeds(call.query.qv_order_id).toReversed();
    // An absent or unknown token gives -1 + 1 = 0, which starts the list from its beginning.
    const after = all.findIndex(({ id }) => id === call.query.next_page_token) + 1;
    const page = all.slice(after, after + (wholeNumberOf(call.query.limit) || PAGE));
    const viewer = viewerOf(exchange, call);
    return {
      list: page.map((deed) => deedRecord(exchange, deed, viewer)),
      total: all.length,
      next_page_token: after + page.length < all.length ? page.at(-1)?.id : null,
    };
  });

  const isOwn = ({ bot }: Deed, { userId }: Account) => bot.origin.userId === userId;
  routes.get(
    service + FEED_PATHS.waiting,
    ({ account, query }) => ({
      list: deeds(query.qv_order_id)
        .filter((deed) => isOwn(deed, account) && !feed().toldOf(deed))
        .toReversed()
        .map(waitingRecord),
    }),
    access,
  );

  routes.get(service + FEED_PATHS.post, (call) =>
    postRecord(exchange, feed().post(call.query.feed_id), viewerOf(exchange, call)),
  );

  /** Adds a post. Amounts, returns and names aren't taken from the writer: the exchange's books have them. */
  routes.post(
    service + FEED_PATHS.post,
    ({ account, body }): WireFeedPost => {
      const title = optionalText(body, 'title');
      const content = optionalText(body, 'content');
      // Splitting an empty text gives one empty name; the filter drops it, so that no pictures
      // means an empty list.
      const images = optionalText(body, 'images').split(',').filter(Boolean);
      const botId = textField(body, 'qv_order_id');
      const isDiscussion = body.action === OrderFeedAction.discuss;
      if (isDiscussion && !title && !content && !images.length) throw new UnfitField('content', 'a text');
      // Spreading counts code points, so an emoji made of two UTF-16 units counts as one.
      if ([...title].length > LONGEST_TEXT.title) throw new Refusal(FeedRefusal.tooLong, 'The title is too long');
      // Only the part after the last slash is compared, so a picture may come with a path or as a
      // bare name.
      const isSent = (name: string) => feed().pictures.isOf(account.userId, name.split('/').at(-1) ?? '');
      if (images.length > MOST_PICTURES || !images.every(isSent))
        throw new UnfitField('images', 'pictures that were sent');
      const { copies } = tradingOf(exchange);
      const ownBot = isDiscussion ? undefined : tradingOf(exchange).botOf(account.userId, botId);
      // A post about a copy is filed under the bot that it was copied from. A bot that is no copy
      // must be published itself.
      const about = ownBot ? (copies.originalOf(ownBot.origin) ?? published(botId)) : published(botId);
      // In a discussion `ownBot` is undefined and matches no deed, so an `action_id` sent with it
      // has no effect.
      const own = deedsOf(about, copies).filter(({ bot }) => bot === ownBot);
      const deed = own.find(({ id }) => id === body.action_id);
      if (ownBot && !deed) throw new UnfitField('action_id', 'something that the bot has done');
      // The 1 is for the space between title and content. This comes before `write`, so that a
      // refusal here leaves no post.
      feed().writers.admit(account, `${title} ${content}`.trim(), LONGEST_TEXT.title + LONGEST_TEXT.content + 1);
      const post = feed().write({
        author: account.userId,
        published: about,
        title,
        content,
        images,
        deed,
      });
      return postRecord(exchange, post, account);
    },
    access,
  );

  routes.delete(
    service + FEED_PATHS.post,
    ({ account, query }) => {
      const post = feed().post(query.feed_id);
      if (post.author !== account.userId && !feed().may(account, 'feed_delete')) {
        throw new Refusal(FeedRefusal.noRight, 'Somebody else wrote this');
      }
      feed().delete(post.id);
      return {};
    },
    access,
  );

  // Makes both handlers. Adding a like reads the post's id from the body, removing one reads it
  // from the query.
  const like = (isLiked: boolean) => (call: Call) => {
    const { likes } = feed().post(isLiked ? textField(call.body, 'feed_id') : call.query.feed_id);
    setLike(likes, call.account, isLiked);
    return {};
  };
  routes.post(service + FEED_PATHS.like, like(true), access);
  routes.delete(service + FEED_PATHS.like, like(false), access);
};

/**
 * Changes the given set in place. A second like, or taking back one that isn't there, is refused
 * and not ignored.
 */
export function setLike(likes: Set<string>, { userId }: Account, isLiked: boolean): void {
  if (likes.has(userId) === isLiked) throw new Refusal(FeedRefusal.unchanged, 'It is so already');
  if (isLiked) likes.add(userId);
  else likes.delete(userId);
}
