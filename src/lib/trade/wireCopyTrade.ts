import type { WireFeedPost } from './wireFeed';
import type { ExchangeOrderType } from './wireOrderTypes';
import type { WireAmount, WireTime } from './wireRecords';

/** Addresses at the copy-bot service for what is shown of other people's bots and done with copies, after its host. */
export const COPY_TRADE_PATHS = {
  /** Prepares the order that opens or closes a copy. */
  action: '/copy_trade/order_action',
  presets: '/copy_trade/grid_v4/preset_create_params',
  discover: '/order_feed/discover_list',
  bot: '/trading_bot/order',
  /** The bot's settings, as a form takes them. */
  order: '/trading_bot/order_data',
  ranking: '/ranking/homepage_rota_list',
  copiers: '/copy_trade/investment_ranking',
  overview: '/statistic/overview',
  history: '/statistic/history',
  botDays: '/trading_bot/grid_v4/daily_profit',
  botDay: '/trading_bot/grid_v4/daily_profit_detail',
  copyDays: '/orders/grid_v4/daily_profit',
  copyDay: '/orders/grid_v4/daily_profit_detail',
} as const;

export const BotOrderStatus = { open: 'open', close: 'close' } as const;
export type BotOrderStatus = (typeof BotOrderStatus)[keyof typeof BotOrderStatus];

/** What people do with a bot, and tell of it. */
export const OrderFeedAction = {
  create: 'create',
  terminate: 'terminate',
  open: 'open',
  close: 'close',
  invest_in: 'invest_in',
  invest_out: 'invest_out',
  discuss: 'discuss',
  profit_out: 'profit_out',
} as const;
export type OrderFeedAction = (typeof OrderFeedAction)[keyof typeof OrderFeedAction];

/** Periods of the ranking. */
export const RobotProfitFilterTimeType = { '24H': 'ROTA_RANK_24H', '7D': 'ROTA_RANK_7D' } as const;
export type RobotProfitFilterTimeType = (typeof RobotProfitFilterTimeType)[keyof typeof RobotProfitFilterTimeType];

export interface WireBotTag {
  title: string;
  content: string;
  is_main: boolean;
}

/** A bot of somebody who shows it to others. */
export interface WireCopyBot {
  qv_order_id: string;
  qv_order_type: ExchangeOrderType;
  bot_name: string;
  order_status: BotOrderStatus;
  /** The signed-in user has a copy of it. */
  is_copy_trade: boolean;
  user_id: string;
  nick_name: string;
  avatar: string;
  /** What a copy is paid for with. */
  investment_token: string;
  invest_min: WireAmount;
  /** Decimals of an investment. */
  precision: number;
  /** People can set a highest price for its buys. */
  price_limit: boolean;
  /** The part of a copy's profit that goes to whoever runs the original, as a fraction. */
  shared_ration: WireAmount;
  /** Nobody is told how it is set up. */
  parameter_hidden: boolean;
  bot_tag: WireBotTag[];
  /** What moderators have made of it. */
  is_top?: boolean;
  is_hidden?: boolean;
  is_push_homepage?: boolean;
  order_create_time: WireTime;
  order_end_time: WireTime;
  /** Why it ended. */
  end_feed_content: string;
  /** How many copies there are, and what they hold together. */
  invest_num: number;
  invest_num_amount: WireAmount;
  /** Absent when they are hidden. */
  params?: WireCopyParams;
  /** Only lists tell what follows. What people say about the bot: */
  discuss_count?: number;
  /** What they have done with it lately, the newest last. */
  feed_list?: readonly WireFeedPost[];
  /** What the exchange's own people say of it. The first counts. */
  guides?: readonly string[];
  footer?: WireFeedFooter;
}

/** Under a bot: something else that people may want to see. */
export interface WireFeedFooter {
  /** A post, or something of the exchange's own. */
  type: 'default' | 'custom_footer';
  title?: string;
  content?: string;
  uri: { page: string; page_type: 'web' | 'app'; params?: Readonly<Record<string, unknown>> };
}

/** How a bot is set up. A pair is always told. */
export interface WireCopyParams {
  base: string;
  quote: string;
  top?: WireAmount;
  bottom?: WireAmount;
  row?: number;
  grid_type?: string;
  /** The prices at which the bot ends by itself; 0 or an empty text where it has none. */
  profit_stop?: WireAmount;
  loss_stop?: WireAmount;
  /** Seconds between two buys. */
  interval?: number;
  /** What it buys is staked. */
  enable_staking?: boolean;
}

/** All rates are fractions. A rate over a time that the bot hasn't run yet is absent. */
export interface WireBotOverview {
  /** Since the start. */
  rota: WireAmount;
  /** The same, scaled to a year. */
  apr?: WireAmount;
  /** What finished pairs have earned, scaled to a year. */
  paired_apr?: WireAmount;
  seven_day_ror?: WireAmount;
  thirty_day_ror?: WireAmount;
  paired_count?: number;
  average_price?: WireAmount;
  /** The coin's highest price while the bot ran. */
  ath?: WireAmount;
}

export interface WireCopyBotPage {
  list: { type: string; data: WireCopyBot }[];
  overview: { qv_order_id: string; overview: WireBotOverview }[];
  next_page_token: string | null;
}

/** `rota` is the return over the period of the ranking. */
export type WireRankedBot = WireCopyBot & { rota: WireAmount };

export interface WireStatisticPoint {
  timestamp: WireTime;
  invest_num: number;
  balance: WireAmount;
  investment: WireAmount;
}

/** What copiers are ranked by, if not by what they have put in. */
export const CopyTradeInvestmentRankingType = { profit_rank: 'profit_rank' } as const;
export type CopyTradeInvestmentRankingType =
  (typeof CopyTradeInvestmentRankingType)[keyof typeof CopyTradeInvestmentRankingType];

export interface WireCopier {
  avatar: string;
  nick_name: string;
  is_kol: boolean;
  /** What they have put in, or earned: what the ranking goes by. */
  total: WireAmount;
  investment_token: string;
}

/** What a grid earned on a day, or with one pair. */
export interface WireGridProfit {
  /** The noon of the day, or when the pair was finished. */
  timestamp: WireTime;
  profit: WireAmount;
  coin: string;
  count?: number;
  /** Scaled to a year, as a fraction. */
  api?: WireAmount;
}

/** What one buy and its sale earned. The fee is that of both, in the quote coin. */
export interface WireGridPair extends WireGridProfit {
  buy_price?: WireAmount;
  sell_price?: WireAmount;
  fee_in_quote?: WireAmount;
}

/** How many grids a sum is enough for. */
export interface WireGridPreset {
  row: number;
  min_quote_total_investment: WireAmount;
  /** How often a day a pair is expected to finish. */
  daily_paired_count?: number | null;
}

export interface WireOrderAction {
  qv_order_type: ExchangeOrderType;
  /** To open: the bot that is copied. To close: the copy. */
  copy_qv_order_id: string;
  action: OrderFeedAction;
  key_id: string;
  swap_key_id: 'swap_key_id';
  amount: string;
  convert_into_earn_coin?: boolean;
  row?: number;
}

/** A call that the copy-bot service has prepared, for the user's own key. */
export interface WirePreparedOrder {
  method: string;
  path: string;
  payload: Record<string, unknown>;
}
