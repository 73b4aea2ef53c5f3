import type { OrderFeedAction, WireCopyBot } from './wireCopyTrade';
import type { WireAmount, WireTime } from './wireRecords';

/** Paths for posts about bots, at the host `kolFApi`. */
export const FEED_PATHS = {
  /** Reads, publishes or deletes one post. */
  post: '/order_feed',
  /** News of a bot and its copies. */
  deeds: '/order_feed/list',
  /** Discussion of a bot. */
  discussion: '/order_feed/discuss_list',
  byUser: '/order_feed/user_list',
  /** Things that the user has done with copies and could still post about. */
  waiting: '/order_feed/wait_list',
  like: '/order_feed_like',
  /** Puts a post on recommended lists, or takes it off. */
  push: '/order_feed/push',
  /** Pins a post in the discussion of its bot, or unpins it. */
  top: '/order_feed/top',
} as const;

/** Paths for comments, at the host `kolCApi`. */
export const COMMENT_PATHS = { list: '/comment_list', comment: '/comment', like: '/comment_like' } as const;

/** Path for a moderator's rights, at the host `kolPApi`, which also has `TRANSLATION_PATH`. */
export const PERMISSIONS_PATH = '/permission_list';
export const TRANSLATION_PATH = '/translation';

/** Path at the host `kolTApi` with which moderators pin or hide a bot, and undo that. */
export const BOT_SETTING_PATH = '/trading_bot/setting';

/** Path at the host `kolApiHost` that tells where to upload a picture. */
export const UPLOAD_PATH = '/upload_url';

/** Kinds of content that can have comments. */
export const FlowContentType = {
  KOL_CONTENT: 'KOL_CONTENT',
  ORDER_FEED: 'ORDER_FEED',
  COMMUNITY_CONTENT: 'COMMUNITY_CONTENT',
  SYMBOL_DISCUSS_CONTENT: 'SYMBOL_DISCUSS_CONTENT',
} as const;
export type FlowContentType = (typeof FlowContentType)[keyof typeof FlowContentType];

export const CommentPermission = { enable: 0, disable: 1 } as const;
export type CommentPermission = (typeof CommentPermission)[keyof typeof CommentPermission];

/** Recommended lists on which a moderator can put a post. Without a type this is the list of posts. */
export const PostPushHomeType = {
  feed_push_hot: 'feed_push_hot',
  feed_push_hot_comment: 'feed_push_hot_comment',
  new_home_kol_feed_push: 'new_home_kol_feed_push',
} as const;
export type PostPushHomeType = (typeof PostPushHomeType)[keyof typeof PostPushHomeType];

/** Things that a moderator can do with a bot. */
export const SettingTopActions = {
  pushTop: 'bot_push_top',
  unPushTop: 'un_bot_push_top',
  pushHide: 'bot_push_hide',
  unPushHide: 'un_bot_push_hide',
  new_home_kol_trading_bot_push: 'new_home_kol_trading_bot_push',
  un_new_home_kol_trading_bot_push: 'un_new_home_kol_trading_bot_push',
} as const;
export type SettingTopActions = (typeof SettingTopActions)[keyof typeof SettingTopActions];

/** Rights that a moderator can have. */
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

/** Longest texts that the exchange accepts, in characters. */
export const LONGEST_TEXT = { title: 60, content: 500, comment: 280 } as const;
export const MOST_PICTURES = 3;

/** Codes for refused posts and comments. */
export const FeedRefusal = {
  tooManyThisMinute: 40300920,
  noMoney: 40300921,
  barred: 40300922,
  closed: 40300923,
  tooLong: 40300924,
  tooManyToday: 40300925,
  unfitContent: 40300926,
  unfitLink: 40300927,
  /** A post about the same event exists already. */
  toldAlready: 40300930,
  noRight: 40300940,
  gone: 40400000,
  /** The change was made already, such as a like that exists. */
  unchanged: 50001300,
} as const;

/** Author of a post or comment. The name comes from the exchange's own records. */
export interface WireWriter {
  user_id: string;
  nick_name: string;
  /** Picture of the author: a file at the avatar host; empty without a picture. */
  avatar: string;
  is_kol: boolean;
  /** Id of the author's own page; empty for users without one. */
  kol_user_id: string;
}

/**
 * A post about a bot, or about something that a user did with it. Amounts and returns come from the exchange's records.
 */
export interface WireFeedPost extends WireWriter {
  feed_id: string;
  action: OrderFeedAction;
  title?: string;
  content?: string;
  /** Names of pictures at the host of posted pictures. */
  images?: string[];
  create_time: WireTime;
  investment_amount?: WireAmount;
  investment_token?: string;
  /** Investment above which the post is marked as a large one. */
  large_amount_threshold?: WireAmount;
  /** Return of the bot at the time of the post, as a fraction. */
  rota?: WireAmount;
  bot_name: string;
  /** The original bot, which other users can copy. */
  trading_bot_data?: Pick<WireCopyBot, 'qv_order_id' | 'qv_order_type' | 'bot_name' | 'is_copy_trade' | 'order_status'>;
  comment_status: CommentPermission;
  comment_count?: number;
  like_count?: number;
  is_like?: boolean;
  /** Whether the signed-in user wrote the post. */
  is_owner: boolean;
  is_deleted: boolean;
  is_top: boolean;
  is_push_hot: boolean;
  is_push_homepage: boolean;
  is_push_hot_comment: boolean;
  is_push_point: boolean;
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
  is_like?: boolean;
  like_count?: number;
  /** Id of the user whose comment this one answers. */
  replied_user_id?: string;
  replied_nick_name?: string;
}

/** Something that the user did with a copy and hasn't posted about yet. */
export interface WireWaitingDeed {
  action: OrderFeedAction;
  action_id: string;
  /** Id of the user's own bot. */
  qv_order_id: string;
  amount: WireAmount;
  investment_token: string;
  create_time: WireTime;
}

export interface WireNewPost {
  action: OrderFeedAction;
  /** Id of the event that the post is about; absent in a discussion. */
  action_id?: string;
  /** Id of the user's own bot; in a discussion, of the discussed bot. */
  qv_order_id: string;
  qv_order_type: string;
  /** Amount of the event that the post is about. */
  amount?: WireAmount;
  investment_token?: string;
  title: string;
  content: string;
  /** Names of pictures, joined by ",". */
  images: string;
}

export interface WireNewComment {
  obj_id: string;
  obj_type: FlowContentType;
  content: string;
  replied_user_id?: string;
}

/** Address for the upload of a picture, and the name that posts use for it. */
export interface WireUploadPlace {
  upload_url: string;
  visit_url: string;
}
