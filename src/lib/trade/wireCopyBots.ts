import type { WireAmount, WireTime } from './wireRecords';

/** Addresses at the copy-bot service, after its host. */
export const COPY_BOT_PATHS = {
  adjustParam: '/enhanced_aip/adjust_param',
  transfer: '/enhanced_aip/transfer',
  transferInfo: '/enhanced_aip/transfer_info',
  history: '/enhanced_aip/history',
  dailyProfit: '/enhanced_aip/daily_profit',
  dailyProfitDetail: '/enhanced_aip/daily_profit_detail',
} as const;

/** How far the money of a one-off buy is. */
export const OrdersEnhancedAipTransferInfoStatus = {
  prepare: 'prepare',
  running: 'running',
  finished: 'finished',
  failed: 'failed',
} as const;
export type OrdersEnhancedAipTransferInfoStatus =
  (typeof OrdersEnhancedAipTransferInfoStatus)[keyof typeof OrdersEnhancedAipTransferInfoStatus];

/** What a line in the history of a recurring buy tells. The last two have bought nothing. */
export const EnhancedAipHistoryItemType = {
  plan: 'plan',
  invest: 'invest',
  overPriceLimit: 'over_price_limit',
  balanceNotEnough: 'balance_not_enough',
} as const;
export type EnhancedAipHistoryItemType = (typeof EnhancedAipHistoryItemType)[keyof typeof EnhancedAipHistoryItemType];

export interface WireRecurringBuyRecord {
  /** In the base coin; "0" when the buy was left out. */
  amount: WireAmount;
  /** The market's price at that time when the buy was left out. */
  average_price: WireAmount;
  create_time: WireTime;
  base: string;
  type: EnhancedAipHistoryItemType;
}

export interface WireStakingProfit {
  /** In the coin that earns it. */
  staking_profit: WireAmount;
  /** The payment, or the noon of the day whose payments are summed up. */
  timestamp: WireTime;
}

export interface WireStakingProfits {
  records: WireStakingProfit[];
  coin: string;
  next_page_token?: string | null;
}
