import type { WireFeedPost } from './wireFeed';
import type { ExchangeOrderType } from './wireOrderTypes';
import type { WireAmount, WireTime } from './wireRecords';

/** Paths at the copy-bot service for other users' bots and for copies. */
export const COPY_TRADE_PATHS = {
  /** Prepares the order that starts or stops a copy. */
  action: '/copy_trade/order_action',
  presets: '/copy_trade/grid_v4/preset_create_params',
  discover: '/order_feed/discover_list',
  bot: '/trading_bot/order',
  /** Settings of a bot, in the form that creation forms take. */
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

/** Things that a user can do with a bot and post about. */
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

/** Periods of the ranking of bots. */
export const RobotProfitFilterTimeType = { '24H': 'ROTA_RANK_24H', '7D': 'ROTA_RANK_7D' } as const;
export type RobotProfitFilterTimeType = (typeof RobotProfitFilterTimeType)[keyof typeof RobotProfitFilterTimeType];

export interface WireBotTag {
  title: string;
  content: string;
  is_main: boolean;
}

/** A bot that its owner shows to other users. */
export interface WireCopyBot {
  qv_order_id: string;
  qv_order_type: ExchangeOrderType;
  /** Category of the bot among those of its type. */
  cate_type?: string;
  bot_name: string;
  order_status: BotOrderStatus;
  /** Whether the signed-in user has a copy of this bot. */
  is_copy_trade: boolean;
  user_id: string;
  nick_name: string;
  avatar: string;
  /** Coin that is invested in a copy. */
  investment_token: string;
  invest_min: WireAmount;
  /** Number of decimals that an investment may have. */
  precision: number;
  /** Whether the user can set a highest price for the buys of a copy. */
  price_limit: boolean;
  /** Share of a copy's profit that goes to the owner of the original, as a fraction. */
  shared_ration: WireAmount;
  /** Whether the owner hides the bot's settings. */
  parameter_hidden: boolean;
  bot_tag: WireBotTag[];
  /** Coins that the bot trades, each against `investment_token`. */
  base_list?: readonly string[];
  /** Whether moderators have put the bot on top of the lists. */
  is_top?: boolean;
  is_hidden?: boolean;
  is_push_homepage?: boolean;
  order_create_time: WireTime;
  order_end_time: WireTime;
  /** Reason for the bot's end. */
  end_feed_content: string;
  /** Number of copies. `invest_num_amount` is their total investment. */
  invest_num: number;
  invest_num_amount: WireAmount;
  /** Settings of the bot; absent in records where the owner hides them. */
  params?: WireCopyParams;
  /** Picture of the exchange on the bot's page, with the page that it leads to. */
  banner_info?: { banner_path?: string; banner_uri?: Partial<WireFeedFooter['uri']> };
  /** Number of posts about the bot. Only lists have this field and all that follow. */
  discuss_count?: number;
  /** News of the bot and its copies, newest last. */
  feed_list?: readonly WireFeedPost[];
  /** Comments of the exchange's staff on the bot. The first one is shown. */
  guides?: readonly string[];
  footer?: WireFeedFooter;
}

/** A recommendation that is shown under a bot. */
export interface WireFeedFooter {
  /** Kind of the recommendation: "default" is a post, "custom_footer" an offer of the exchange. */
  type: 'default' | 'custom_footer';
  title?: string;
  content?: string;
  uri: { page: string; page_type: 'web' | 'app'; params?: Readonly<Record<string, unknown>> };
}

/** Settings of a bot that can be copied. The pair is always there. */
export interface WireCopyParams {
  base: string;
  quote: string;
  top?: WireAmount;
  bottom?: WireAmount;
  row?: number;
  grid_type?: string;
  /** Coin in which investment and profit are counted. */
  earn_coin?: string;
  trend?: string;
  /** Price at which the bot began. */
  open_price?: WireAmount;
  /** Take-profit price. `loss_stop` is the stop-loss price. 0 or an empty text where the bot has none. */
  profit_stop?: WireAmount;
  loss_stop?: WireAmount;
  /** Seconds between two buys. */
  interval?: number;
  /** Whether bought coins are staked. */
  enable_staking?: boolean;
}

/** Returns of a bot, as fractions. A return over a period that the bot hasn't run yet is absent. */
export interface WireBotOverview {
  /** Return since the start. */
  rota: WireAmount;
  /** Return since the start, annualized. */
  apr?: WireAmount;
  /** Profit of completed pairs, annualized. */
  paired_apr?: WireAmount;
  seven_day_ror?: WireAmount;
  thirty_day_ror?: WireAmount;
  paired_count?: number;
  average_price?: WireAmount;
  /** Highest price of the coin while the bot ran. */
  ath?: WireAmount;
}

export interface WireCopyBotPage {
  list: { type: string; data: WireCopyBot }[];
  overview: { qv_order_id: string; overview: WireBotOverview }[];
  next_page_token: string | null;
}

/** A bot in the ranking. `rota` is its return over the ranking's period. */
export type WireRankedBot = WireCopyBot & { rota: WireAmount };

export interface WireStatisticPoint {
  timestamp: WireTime;
  invest_num: number;
  balance: WireAmount;
  investment: WireAmount;
}

/** Ranking of copiers by profit. Without a type they are ranked by investment. */
export const CopyTradeInvestmentRankingType = { profit_rank: 'profit_rank' } as const;
export type CopyTradeInvestmentRankingType =
  (typeof CopyTradeInvestmentRankingType)[keyof typeof CopyTradeInvestmentRankingType];

export interface WireCopier {
  avatar: string;
  nick_name: string;
  is_kol: boolean;
  /** Investment of the copier, or profit in a ranking by profit. */
  total: WireAmount;
  investment_token: string;
}

/** Profit of a grid on one day, or of one pair of orders. */
export interface WireGridProfit {
  /** Noon of the day, or the time at which the pair was completed. */
  timestamp: WireTime;
  profit: WireAmount;
  coin: string;
  /** Number of completed pairs, which only the answer for a single day has. */
  count?: number;
  /** Annualized return, as a fraction. */
  api?: WireAmount;
}

/** Profit of one buy and its sale. The fee is that of both, in the quote coin. */
export interface WireGridPair extends WireGridProfit {
  buy_price?: WireAmount;
  sell_price?: WireAmount;
  fee_in_quote?: WireAmount;
}

/** A number of prices, with the investment that a grid with so many needs. */
export interface WireGridPreset {
  row: number;
  min_quote_total_investment: WireAmount;
  /** Expected number of completed pairs a day. */
  daily_paired_count?: number | null;
}

export interface WireOrderAction {
  qv_order_type: ExchangeOrderType;
  /** Id of the original bot to start a copy, or of the copy to stop it. */
  copy_qv_order_id: string;
  action: OrderFeedAction;
  key_id: string;
  swap_key_id: 'swap_key_id';
  amount: string;
  convert_into_earn_coin?: boolean;
  row?: number;
}

/** A request that the copy-bot service has prepared, to be sent with the user's own key. */
export interface WirePreparedOrder {
  method: string;
  path: string;
  payload: Record<string, unknown>;
}
