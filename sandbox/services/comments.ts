/*
 * Lists, writes, deletes and likes the comments on posts. All routes work on the feed that belongs
 * to the exchange, so a change shows in the next list. Writing, deleting and liking need an access
 * token; listing doesn't ask for one and finds out through viewerOf() who is looking.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { COMMENT_PATHS, FeedRefusal, LONGEST_TEXT } from '@/lib/trade/wireFeed';
import { feedOf } from '../feed/Feed';
import { commentRecord } from '../feed/records';
import { optionalText, textField } from '../fields';
import { wholeNumberOf } from '../pages';
import { type Call, Refusal, type Service } from '../service';
import { viewerOf } from '../viewer';
import { setLike } from './botFeed';

const PAGE = 20;

/** Comments on posts about bots. */
export const comments: Service = (routes, exchange) => {
  const service = servicePath('kolCApi');
  const access = { tokens: 'access' } as const;
  const feed = () => feedOf(exchange);

  /** Numbered pages, the newest comment first: whatever is written or deleted meanwhile moves the others. */
  routes.get(service + COMMENT_PATHS.list, (call) => {
    // The value is dropped: the field is read only for its check and changes neither order nor
    // choice.
    textField(call.query, 'filter_option');
    // Reverses a copy, so the post keeps its comments in the order of writing.
    const all = feed().post(call.query.obj_id).comments.toReversed();
    const size = wholeNumberOf(call.query.page_size) || PAGE;
    // Pages count from 1: page 3 with 20 a page starts at index 40. A page or size of 0 falls back
    // to the first page or to PAGE.
    const start = ((wholeNumberOf(call.query.page) || 1) - 1) * size;
    const viewer = viewerOf(exchange, call);
    return {
      list: all.slice(start, start + size).map((comment) => commentRecord(exchange, comment, viewer)),
      total: all.length,
    };
  });

  routes.post(
    service + COMMENT_PATHS.comment,
    ({ account, body }) => {
      const post = feed().post(textField(body, 'obj_id'));
      const content = textField(body, 'content');
      if (!post.takesComments) throw new Refusal(FeedRefusal.closed, 'This post takes no comments');
      // Its result isn't used, so it can refuse only by throwing. It has to run before answer(),
      // which stores the comment.
      feed().writers.admit(account, content, LONGEST_TEXT.comment);
      const answers = optionalText(body, 'replied_user_id') || undefined;
      const { id } = feed().answer(post, { author: account.userId, content, answers });
      return { comment_id: id };
    },
    access,
  );

  routes.delete(
    service + COMMENT_PATHS.comment,
    ({ account, query }) => {
      const { comment } = feed().comment(query.comment_id);
      if (comment.author !== account.userId && !feed().may(account, 'feed_delete')) {
        throw new Refusal(FeedRefusal.noRight, 'Somebody else wrote this');
      }
      feed().delete(comment.id);
      return {};
    },
    access,
  );

  const like = (isLiked: boolean) => (call: Call) => {
    // A like names its comment in the body, while taking it back is a DELETE, which names it in
    // the query.
    const id = isLiked ? textField(call.body, 'comment_id') : call.query.comment_id;
    setLike(feed().comment(id).comment.likes, call.account, isLiked);
    return {};
  };
  routes.post(service + COMMENT_PATHS.like, like(true), access);
  routes.delete(service + COMMENT_PATHS.like, like(false), access);
};
