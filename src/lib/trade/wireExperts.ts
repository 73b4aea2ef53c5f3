import type { WireAmount, WireTime } from './wireRecords';

/** Paths for experts' posts and their followers, at the host `kolApiHost`. */
export const EXPERT_PATHS = {
  /** Posts of experts, with news of bots that they started or stopped. */
  list: '/content_list',
  /** Reads, publishes or deletes one post. */
  content: '/content',
  like: '/content_like',
  /** Numbers of an expert's followers and likes. */
  counts: '/kol_info',
  /** Notifications that a follower gets. */
  notifications: '/push_follow',
} as const;

/** Paths for the results of an expert's bots, at the host `contestHost`. Answers have `result` in place of `data`. */
export const RECORD_PATHS = {
  figures: '/get_expert_game_data',
  balances: '/get_expert_game_balance_usdt_value_list',
} as const;

/** Paths for following experts, at the host `tradeServiceHost`. */
export const FOLLOW_PATHS = { publishers: '/follow/publishers/', subscriptions: '/follow/subscriptions/' } as const;

/** Code of a refusal: the user's balance is lower than the expert requires of followers. */
export const LOW_BALANCE = -60_001;

/** Lists of posts: of experts that the user follows, announcements, and recommendations. */
export const getFeedContentListDataType = { follow: 'follow', notice: 'notice', find: 'find' } as const;
export type getFeedContentListDataType = (typeof getFeedContentListDataType)[keyof typeof getFeedContentListDataType];

/** Kinds of entries: a post, or news that an expert's bot has started or stopped. */
export const getFeedContentListContentType = {
  kol_content_info: 'kol_content_info',
  follow_signal_info: 'follow_signal_info',
} as const;
export type getFeedContentListContentType =
  (typeof getFeedContentListContentType)[keyof typeof getFeedContentListContentType];

export const publishTypeEnum = {
  official: 'official',
  postAndShowOrder: 'postAndShowOrder',
  postAndNotShowOrder: 'postAndNotShowOrder',
} as const;
export type publishTypeEnum = (typeof publishTypeEnum)[keyof typeof publishTypeEnum];

export const TradePublisherRequirementType = { balance: 'balance' } as const;

/** Kinds of news about an expert's bot. */
export const SignalStatus = { open: 'open', closed: 'closed' } as const;
export type SignalStatus = (typeof SignalStatus)[keyof typeof SignalStatus];

/** Things that can be attached to a post, apart from bots. */
export const AttachedType = { activity: 'activity', structured: 'structured' } as const;

/** A bot that is attached to a post. The bot's settings aren't copied: they are read from the bot itself. */
export interface PostOrderParams {
  pairs: { base: string; quote: string }[];
  /** Type of the bot, or an `AttachedType`. */
  order_type: string;
  order_id: string;
  sub_type?: string;
  /** The attached activity, as JSON. */
  extra_params?: string;
}

/** An expert, as posts name them. */
export interface WireExpert {
  user_id: string;
  display_name: string;
  /** Picture of the expert: a file at the avatar host. */
  display_image?: string;
  publish_type?: string;
}

export interface WireIdea {
  content_id: string;
  kol_user_id: string;
  kol_data: WireExpert;
  create_time: WireTime;
  title?: string | null;
  content: string;
  /** Name of a picture at the host of posted pictures. */
  image?: string | null;
  /** More data as JSON: `shareUrlInf` is a link with its title. */
  extra?: string | null;
  order_params?: PostOrderParams | null;
  is_like: boolean;
  like_number: number;
}

export interface WireSignal {
  signal_id: string;
  user_id: string;
  qv_order_id: string;
  qv_order_type: string;
  sub_type?: string | null;
  base: string;
  quote: string;
  invest: WireAmount;
  invest_coin?: string | null;
  /** Return of the bot, as a fraction. */
  profit_rate?: WireAmount;
  action: SignalStatus;
  /** Current status of the bot: "open" while it runs. */
  status: string;
  signal_time: WireTime;
  create_time: WireTime;
  close_time?: WireTime;
  note?: string | null;
  close_note?: string | null;
  /** Trigger price of the bot, whether reached or not. */
  condition?: WireAmount;
  top?: WireAmount;
  bottom?: WireAmount;
  open_price?: WireAmount;
  qv_order_data?: { portfolio?: WireSignalCoin[] | null } | null;
}

export interface WireSignalCoin {
  base: string;
  /** Allocation of the coin, as a fraction. */
  percent?: WireAmount;
  is_deleted?: boolean;
  condition?: WireAmount;
  price_scale_param?: WireAmount;
  price_scale_type?: string;
  take_profit_ratio?: WireAmount;
}

export interface WireContent {
  type: getFeedContentListContentType;
  result: WireIdea | WireSignal;
  timestamp: number;
}

export interface WireContentPage {
  results: WireContent[];
  /** Time from which the next page is read; 0 after the last page. */
  next_page_timestamp: number;
}

export interface WireNewIdea {
  content: string;
  title?: string;
  image?: string;
  order_params?: PostOrderParams;
}

/** Ways to notify a follower: 1 is on, 0 is off. */
export interface WireNotifications {
  app: number;
  sms: number;
}

/** Results of an expert's bots, in USDT. Times are in seconds. */
export interface WireExpertRecord {
  user_id: string;
  start_timestamp: number;
  can_show_detail: boolean;
  invest_usdt_value: number;
  current_usdt_value: number;
  total_deposit_value: number;
  total_withdraw_value: number;
  total_move_in_value: number;
  total_move_out_value: number;
  total_commission_in_value: number;
  total_trading_bot: number;
  running_trading_bot: number;
  gain_trading_bot: number;
  update_timestamp: number;
}

export interface WireExpertBalance {
  timestamp: number;
  balance_usdt: number;
  debt_usdt: number;
  /** Return, as a fraction. */
  profit_rate: number;
}
