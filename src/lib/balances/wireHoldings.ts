import type { ExchangeOrderType } from '../trade/wireOrderTypes';
import type { WireCoinPrice } from './wire';

/** The places in which the balance service groups what a user has. */
export const MainGroupTypeEnum = {
  copy_trade: 'copy_trade',
  trading_bot: 'trading_bot',
  spot: 'spot',
  staking: 'staking',
  lending: 'lending',
  shark_fin: 'shark_fin',
  position: 'position',
  futures_lite: 'futures_lite',
  arbitrage: 'arbitrage',
  bonus_funds: 'bonus_funds',
} as const;
export type MainGroupTypeEnum = (typeof MainGroupTypeEnum)[keyof typeof MainGroupTypeEnum];

/** A coin in an account. Amounts are decimal texts; what is owed is below zero. */
export interface WireCoinHolding {
  coin: string;
  assets: string;
  debts: string;
  /** The part of `assets` that waits in orders and withdrawals. */
  frozen?: string;
  unrealized_pnl?: string;
}

/** Money that works in a bot or a product: it is worth the investment with its profit. */
export interface WireProductHolding {
  investment_token: string;
  investment_amount: string;
  profit: string;
  /** Only bots have these. */
  qv_order_id?: string;
  qv_order_type?: ExchangeOrderType;
  customize_name?: string;
  bases?: string[];
  quote?: string;
}

export interface WireHoldingGroup {
  /** In the language of the request. */
  title: string;
  /** One of `MainGroupTypeEnum`, or a newer one. */
  type: string;
  list: readonly (WireCoinHolding | WireProductHolding)[];
  /** The list is only the beginning of `count` entries. */
  has_more: boolean;
  count: number;
  total_in_usdt: string;
}

export interface WireTraderAccount {
  title: string;
  total_in_usdt: string;
  balances: readonly WireCoinHolding[];
}

/** GET `balanceApiHost` "/balances_full/". The totals of all groups make `total_in_usdt`. */
export interface WireHoldings {
  prices: Record<string, WireCoinPrice>;
  bot_account: { detail: readonly WireHoldingGroup[] };
  trader_account: { detail: readonly WireTraderAccount[] };
  total_in_usdt: string;
  total_in_btc: string;
}

/** What an account has of each coin, whatever works in bots or waits in orders. */
export interface WireCoinAccount {
  title: string;
  total_in_usdt: string;
  list: readonly WireCoinHolding[];
}

/** GET `balanceApiHost` "/balances_coins/". The totals of all accounts make `total_in_usdt`. */
export interface WireCoinHoldings {
  prices: Record<string, WireCoinPrice>;
  bot_account: { detail: readonly WireCoinAccount[] };
  trader_account: { detail: readonly WireTraderAccount[] };
  total_in_usdt: string;
  total_in_btc: string;
}

/** One page of a group, from "/balances_full/detail/". */
export interface WireHoldingPage {
  prices: Record<string, WireCoinPrice>;
  detail: WireHoldingGroup;
  /** Empty on the last page. */
  next_page_token: string;
}
