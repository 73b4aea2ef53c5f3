import type { WireAmount, WireTime } from './wireRecords';

/** Paths at the copy-bot service. */
export const COPY_BOT_PATHS = {
  adjustParam: '/enhanced_aip/adjust_param',
  transfer: '/enhanced_aip/transfer',
  transferInfo: '/enhanced_aip/transfer_info',
  history: '/enhanced_aip/history',
  dailyProfit: '/enhanced_aip/daily_profit',
  dailyProfitDetail: '/enhanced_aip/daily_profit_detail',
} as const;

/** Progress of the payment for a one-off buy. */
export const OrdersEnhancedAipTransferInfoStatus = {
  prepare: 'prepare',
  running: 'running',
  finished: 'finished',
  failed: 'failed',
} as const;
export type OrdersEnhancedAipTransferInfoStatus =
  (typeof OrdersEnhancedAipTransferInfoStatus)[keyof typeof OrdersEnhancedAipTransferInfoStatus];

/** Kinds of records in the history of a recurring buy. For the last two nothing was bought. */
export const EnhancedAipHistoryItemType = {
  plan: 'plan',
  invest: 'invest',
  overPriceLimit: 'over_price_limit',
  balanceNotEnough: 'balance_not_enough',
} as const;
export type EnhancedAipHistoryItemType = (typeof EnhancedAipHistoryItemType)[keyof typeof EnhancedAipHistoryItemType];

export interface WireRecurringBuyRecord {
  /** Amount of the base coin; "0" when the buy was skipped. */
  amount: WireAmount;
  /** Average price of the buy, or the market price at that time when the buy was skipped. */
  average_price: WireAmount;
  create_time: WireTime;
  base: string;
  type: EnhancedAipHistoryItemType;
}

export interface WireStakingProfit {
  /** Staking rewards, in the staked coin. */
  staking_profit: WireAmount;
  /** Time of the payment, or noon of the day whose payments are added up. */
  timestamp: WireTime;
}

export interface WireStakingProfits {
  records: WireStakingProfit[];
  coin: string;
  next_page_token?: string | null;
}
