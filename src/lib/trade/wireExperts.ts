import type { WireAmount, WireTime } from './wireRecords';

/** Addresses of what experts write and who follows them, after the host `kolApiHost`. */
export const EXPERT_PATHS = {
  /** Posts, with what the experts' bots have begun and ended. */
  list: '/content_list',
  /** One of them: read, written, deleted. */
  content: '/content',
  like: '/content_like',
  /** How many follow an expert and like what they write. */
  counts: '/kol_info',
  /** What a follower is told of. */
  notifications: '/push_follow',
} as const;

/** After the host `contestHost`: what an expert's bots have earned. Answers stand in `result`. */
export const RECORD_PATHS = {
  figures: '/get_expert_game_data',
  balances: '/get_expert_game_balance_usdt_value_list',
} as const;

/** After the host `tradeServiceHost`. */
export const FOLLOW_PATHS = { publishers: '/follow/publishers/', subscriptions: '/follow/subscriptions/' } as const;

/** The account has less than an expert asks of followers. */
export const LOW_BALANCE = -60_001;

/** Lists of content: of the experts that somebody follows, announcements, and what there is to discover. */
export const getFeedContentListDataType = { follow: 'follow', notice: 'notice', find: 'find' } as const;
export type getFeedContentListDataType = (typeof getFeedContentListDataType)[keyof typeof getFeedContentListDataType];

/** A post, or that an expert's bot has begun or ended. */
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

/** What a bot did that its expert tells of. */
export const SignalStatus = { open: 'open', closed: 'closed' } as const;
export type SignalStatus = (typeof SignalStatus)[keyof typeof SignalStatus];

/** What hangs on a post beside bots. */
export const AttachedType = { activity: 'activity', structured: 'structured' } as const;

/** A bot on a post. Its settings aren't copied: whoever wants them reads the bot. */
export interface PostOrderParams {
  pairs: { base: string; quote: string }[];
  /** A kind of bot, or an `AttachedType`. */
  order_type: string;
  order_id: string;
  sub_type?: string;
  /** JSON: the activity. */
  extra_params?: string;
}

/** An expert as posts name them. */
export interface WireExpert {
  user_id: string;
  display_name: string;
  /** A file of the avatar host. */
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
  /** A name at the host of posted pictures. */
  image?: string | null;
  /** JSON: `shareUrlInf` is a link with its title. */
  extra?: string | null;
  order_params?: PostOrderParams | null;
  is_like: boolean;
  like_number: number;
  /** Of the own ones: what it was sent under. */
  request_id?: string;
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
  /** A fraction. */
  profit_rate?: WireAmount;
  action: SignalStatus;
  /** The bot's own, now: "open" while it runs. */
  status: string;
  signal_time: WireTime;
  create_time: WireTime;
  close_time?: WireTime;
  note?: string | null;
  close_note?: string | null;
  /** A price that it waits or has waited for. */
  condition?: WireAmount;
  top?: WireAmount;
  bottom?: WireAmount;
  open_price?: WireAmount;
  qv_order_data?: { portfolio?: WireSignalCoin[] | null } | null;
}

export interface WireSignalCoin {
  base: string;
  /** A fraction. */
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
  /** Where the next page begins; 0 at the end. */
  next_page_timestamp: number;
}

export interface WireNewIdea {
  /** Names the attempt: sent twice, it is still one post. */
  request_id: string;
  content: string;
  title?: string;
  image?: string;
  order_params?: PostOrderParams;
}

/** 1 for what a follower is told of. */
export interface WireNotifications {
  app: number;
  sms: number;
}

/** What an expert's bots have earned, in USDT. Times are in seconds. */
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
  /** A fraction. */
  profit_rate: number;
}
