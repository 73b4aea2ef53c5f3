import type { OrderFeedAction, WireCopyBot } from './wireCopyTrade';
import type { WireAmount, WireTime } from './wireRecords';

/** Addresses of what people write about bots, after the host `kolFApi`. */
export const FEED_PATHS = {
  /** One post: read, written, deleted. */
  post: '/order_feed',
  /** What was done with a bot and its copies. */
  deeds: '/order_feed/list',
  /** What people say about it. */
  discussion: '/order_feed/discuss_list',
  byUser: '/order_feed/user_list',
  /** What its user has done with copies and could still tell about. */
  waiting: '/order_feed/wait_list',
  like: '/order_feed_like',
  /** To other lists, and back. */
  push: '/order_feed/push',
  /** To the top of its bot's discussion, and back. */
  top: '/order_feed/top',
} as const;

/** After the host `kolCApi`. */
export const COMMENT_PATHS = { list: '/comment_list', comment: '/comment', like: '/comment_like' } as const;

/** After the host `kolPApi`. */
export const PERMISSIONS_PATH = '/permission_list';
export const TRANSLATION_PATH = '/translation';

/** After the host `kolTApi`: lifts a bot to the top of the lists, hides it, and back. */
export const BOT_SETTING_PATH = '/trading_bot/setting';

/** After the host `kolApiHost`: where the bytes of a picture go. */
export const UPLOAD_PATH = '/upload_url';

/** What comments hang on. */
export const FlowContentType = {
  KOL_CONTENT: 'KOL_CONTENT',
  ORDER_FEED: 'ORDER_FEED',
  COMMUNITY_CONTENT: 'COMMUNITY_CONTENT',
  SYMBOL_DISCUSS_CONTENT: 'SYMBOL_DISCUSS_CONTENT',
} as const;
export type FlowContentType = (typeof FlowContentType)[keyof typeof FlowContentType];

export const CommentPermission = { enable: 0, disable: 1 } as const;
export type CommentPermission = (typeof CommentPermission)[keyof typeof CommentPermission];

/** Lists beside its bot's discussion that a moderator can put a post on. Without a type it is the list of posts. */
export const PostPushHomeType = {
  feed_push_hot: 'feed_push_hot',
  feed_push_hot_comment: 'feed_push_hot_comment',
  new_home_kol_feed_push: 'new_home_kol_feed_push',
} as const;
export type PostPushHomeType = (typeof PostPushHomeType)[keyof typeof PostPushHomeType];

/** What a moderator does with a bot. */
export const SettingTopActions = {
  pushTop: 'bot_push_top',
  unPushTop: 'un_bot_push_top',
  pushHide: 'bot_push_hide',
  unPushHide: 'un_bot_push_hide',
  new_home_kol_trading_bot_push: 'new_home_kol_trading_bot_push',
  un_new_home_kol_trading_bot_push: 'un_new_home_kol_trading_bot_push',
} as const;
export type SettingTopActions = (typeof SettingTopActions)[keyof typeof SettingTopActions];

/** The rights of moderators. */
export const PERMISSIONS = [
  'feed_home_page',
  'feed_delete',
  'feed_push_hot',
  'feed_push_hot_comment',
  'bot_push_top',
  'push_comment_to_top',
  'bot_push_hide',
  'feed_delete_for_ban_user',
  'new_home_kol_feed_push',
  'new_home_kol_trading_bot_push',
  'community_push_top',
  'symbol_discuss_push_top',
] as const;
export type Permission = (typeof PERMISSIONS)[number];
export type PermissionInfo = Readonly<Record<Permission, boolean>>;

/** The longest that the exchange takes, in characters. */
export const LONGEST_TEXT = { title: 60, content: 500, comment: 280 } as const;
export const MOST_PICTURES = 3;

/** Why the exchange refuses what somebody writes. */
export const FeedRefusal = {
  tooManyThisMinute: 40300920,
  noMoney: 40300921,
  barred: 40300922,
  closed: 40300923,
  tooLong: 40300924,
  tooManyToday: 40300925,
  unfitContent: 40300926,
  unfitLink: 40300927,
  /** There is a post about this already. */
  toldAlready: 40300930,
  noRight: 40300940,
  gone: 40400000,
  /** It was so already. */
  unchanged: 50001300,
} as const;

/** Whoever wrote something. What names them is the exchange's own record. */
export interface WireWriter {
  user_id: string;
  nick_name: string;
  /** A file at the avatar host; empty without a picture. */
  avatar: string;
  is_kol: boolean;
  /** Empty for people who have no page of their own. */
  kol_user_id: string;
}

/** What somebody did with a bot, or says about it. Amounts and returns come from the exchange's books. */
export interface WireFeedPost extends WireWriter {
  feed_id: string;
  action: OrderFeedAction;
  title: string;
  content: string;
  /** Names at the host of posted pictures. */
  images: string[];
  create_time: WireTime;
  investment_amount?: WireAmount;
  investment_token?: string;
  /** More than this is a lot for such a bot. */
  large_amount_threshold?: WireAmount;
  /** What the bot had returned by then, as a fraction. */
  rota?: WireAmount;
  bot_name: string;
  /** The bot that people can copy. */
  trading_bot_data?: Pick<WireCopyBot, 'qv_order_id' | 'qv_order_type' | 'bot_name' | 'is_copy_trade' | 'order_status'>;
  comment_status: CommentPermission;
  comment_count: number;
  like_count: number;
  is_like: boolean;
  /** The signed-in user wrote it. */
  is_owner: boolean;
  is_deleted: boolean;
  is_top: boolean;
  is_push_hot: boolean;
  is_push_homepage: boolean;
  is_push_hot_comment: boolean;
  is_push_point: boolean;
  /** Of the own ones: what it was sent under. */
  request_id?: string;
}

export interface WireFeedPage {
  list: WireFeedPost[];
  total: number;
  next_page_token?: string | null;
}

export interface WireComment extends WireWriter {
  comment_id: string;
  content: string;
  create_time: WireTime;
  is_owner: boolean;
  is_like: boolean;
  like_count: number;
  /** Whom it answers. */
  replied_user_id?: string;
  replied_nick_name?: string;
  request_id?: string;
}

/** Something that its user did with a copy, and has not told about yet. */
export interface WireWaitingDeed {
  action: OrderFeedAction;
  action_id: string;
  /** The user's own bot. */
  qv_order_id: string;
  amount: WireAmount;
  investment_token: string;
  create_time: WireTime;
}

/** What is published. `request_id` names the attempt: sent twice, it is still one post. */
export interface WireNewPost {
  request_id: string;
  action: OrderFeedAction;
  /** Absent in a discussion. */
  action_id?: string;
  /** The user's own bot; in a discussion the one that is talked about. */
  qv_order_id: string;
  qv_order_type: string;
  title: string;
  content: string;
  /** Joined by ",". */
  images: string;
}

export interface WireNewComment {
  request_id: string;
  obj_id: string;
  obj_type: FlowContentType;
  content: string;
  replied_user_id?: string;
}

/** Where to put a picture, and the name under which posts have it. */
export interface WireUploadPlace {
  upload_url: string;
  visit_url: string;
}
