/*
 * Turns what the feed and the trading hold into the records that the app receives, without
 * changing any of it. Posts and bare deeds take the same form, so the app can show them in one
 * list; comments and deeds that wait for a text have forms of their own. Names and expert marks
 * are looked up at each call, so a changed nickname shows on old posts too. Several fields depend
 * on the viewer, so a record made for one reader doesn't suit another.
 */
import { BotOrderStatus } from '@/lib/trade/wireCopyTrade';
import {
  CommentPermission,
  type WireComment,
  type WireFeedPost,
  type WireWaitingDeed,
  type WireWriter,
} from '@/lib/trade/wireFeed';
import type { Account } from '../accounts';
import type { Exchange } from '../exchange';
import { expertsOf } from '../experts/Experts';
import type { PublishedBot } from '../trading/copies';
import { tradingOf } from '../trading/current';
import type { Deed } from './deeds';
import type { Comment, Post } from './Feed';

/**
 * Reader for whom a record is made. For `undefined`, the marks for the owner and for a copier come
 * out false, as no user id equals it.
 */
type Viewer = Account | undefined;

/**
 * A user without an account gets an empty name and picture instead of an error. Only experts carry
 * their id a second time, in `kol_user_id`.
 */
function writerRecord(exchange: Exchange, userId: string): WireWriter {
  const { nickname = '', picture = '' } = exchange.accounts.byId(userId) ?? {};
  const isExpert = expertsOf(exchange).byId(userId) !== undefined;
  return {
    user_id: userId,
    nick_name: nickname,
    avatar: picture,
    is_kol: isExpert,
    kol_user_id: isExpert ? userId : '',
  };
}

/**
 * Describes the published bot, also when the post is about somebody's copy of it. `is_copy_trade`
 * tells whether the viewer is among the owners of its copies.
 */
const botRecord = (exchange: Exchange, published: PublishedBot, viewer: Viewer): WireFeedPost['trading_bot_data'] => ({
  qv_order_id: published.bot.origin.id,
  qv_order_type: published.bot.origin.type,
  bot_name: published.name,
  order_status: published.bot.isRunning ? BotOrderStatus.open : BotOrderStatus.close,
  is_copy_trade: tradingOf(exchange)
    .copies.copiesOf(published)
    .some(({ origin }) => origin.userId === viewer?.userId),
});

/**
 * Without an amount this gives `undefined`, and spreading that adds no fields. An amount of zero
 * is still an object, so it is kept and sent as "0".
 */
const deedFields = ({ amount, coin }: Partial<Deed> = {}) =>
  amount && { investment_amount: amount.toDP(8).toString(), investment_token: coin };

/** A post as its reader sees it. A deleted post has no text, pictures or amount. */
export function postRecord(exchange: Exchange, post: Post, viewer: Viewer): WireFeedPost {
  // Deletion empties only what the author has added. The id, time, bot, comments and likes stay,
  // so that the post keeps its place and its discussion.
  const { isDeleted, marks } = post;
  const isOwner = post.author === viewer?.userId;
  return {
    ...writerRecord(exchange, post.author),
    ...(isDeleted ? undefined : deedFields(post.deed)),
    feed_id: post.id,
    action: post.action,
    title: isDeleted ? '' : post.title,
    content: isDeleted ? '' : post.content,
    images: isDeleted ? [] : [...post.images],
    create_time: post.at,
    rota: post.rota?.toDP(6).toString(),
    bot_name: post.published.name,
    trading_bot_data: botRecord(exchange, post.published, viewer),
    comment_status: post.takesComments ? CommentPermission.enable : CommentPermission.disable,
    comment_count: post.comments.length,
    like_count: post.likes.size,
    is_like: post.likes.has(viewer?.userId ?? ''),
    is_owner: isOwner,
    is_deleted: isDeleted,
    is_top: marks.has('top'),
    is_push_hot: marks.has('feed_push_hot'),
    is_push_homepage: marks.has('home'),
    is_push_hot_comment: marks.has('feed_push_hot_comment'),
    is_push_point: marks.has('new_home_kol_feed_push'),
  };
}

/** An action with a bot in the form of a post, whether or not anybody has written about it. */
export const deedRecord = (exchange: Exchange, deed: Deed, viewer: Viewer): WireFeedPost => ({
  ...writerRecord(exchange, deed.bot.origin.userId),
  ...deedFields(deed),
  feed_id: deed.id,
  action: deed.action,
  title: '',
  content: '',
  images: [],
  create_time: deed.at,
  bot_name: deed.published.name,
  trading_bot_data: botRecord(exchange, deed.published, viewer),
  comment_status: CommentPermission.disable,
  comment_count: 0,
  like_count: 0,
  is_like: false,
  is_owner: deed.bot.origin.userId === viewer?.userId,
  is_deleted: false,
  is_top: false,
  is_push_hot: false,
  is_push_homepage: false,
  is_push_hot_comment: false,
  is_push_point: false,
});

/**
 * Here the order id is that of the bot which acted, not of the published one. A deed without an
 * amount is sent as "0" with an empty coin.
 */
export const waitingRecord = ({ id, action, bot, amount, coin = '', at }: Deed): WireWaitingDeed => ({
  action,
  action_id: id,
  qv_order_id: bot.origin.id,
  amount: amount?.toDP(8).toString() ?? '0',
  investment_token: coin,
  create_time: at,
});

/**
 * `answers` holds the id of the user who is answered. When it is absent, no account is looked up
 * and both `replied` fields stay without a value.
 */
export function commentRecord(exchange: Exchange, comment: Comment, viewer: Viewer): WireComment {
  const isOwner = comment.author === viewer?.userId;
  return {
    ...writerRecord(exchange, comment.author),
    comment_id: comment.id,
    content: comment.content,
    create_time: comment.at,
    is_owner: isOwner,
    is_like: comment.likes.has(viewer?.userId ?? ''),
    like_count: comment.likes.size,
    replied_user_id: comment.answers,
    replied_nick_name: comment.answers && exchange.accounts.byId(comment.answers)?.nickname,
  };
}
