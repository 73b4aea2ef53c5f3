import type { ExchangeOrderType } from '../trade/wireOrderTypes';
import type { WireCoinPrice } from './wire';

/** Places into which the balance service groups a user's holdings. */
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

/** An account's balance of a coin. Amounts are decimal texts; debts are negative. */
export interface WireCoinHolding {
  coin: string;
  assets: string;
  debts: string;
  /** The part of `assets` that is in use by orders and withdrawals. */
  frozen?: string;
  unrealized_pnl?: string;
}

/** Money in a bot or product. Its worth is the investment plus the profit. */
export interface WireProductHolding {
  investment_token: string;
  investment_amount: string;
  profit: string;
  /** Id of the bot. This field and the next four are absent for products. */
  qv_order_id?: string;
  qv_order_type?: ExchangeOrderType;
  customize_name?: string;
  bases?: string[];
  quote?: string;
}

export interface WireHoldingGroup {
  /** Name of the group, in the language of the request. */
  title: string;
  /** A `MainGroupTypeEnum`, or a newer word. */
  type: string;
  list: readonly (WireCoinHolding | WireProductHolding)[];
  /** Whether `list` has only the first of `count` entries. */
  has_more: boolean;
  count: number;
  total_in_usdt: string;
}

export interface WireTraderAccount {
  title: string;
  total_in_usdt: string;
  balances: readonly WireCoinHolding[];
}

/**
 * A user's holdings by place, in the answer of GET "/balances_full" at the host `balanceApiHost`. The totals of all
 * groups make `total_in_usdt`.
 */
export interface WireHoldings {
  prices: Record<string, WireCoinPrice>;
  bot_account: { detail: readonly WireHoldingGroup[] };
  trader_account: { detail: readonly WireTraderAccount[] };
  total_in_usdt: string;
  total_in_btc: string;
}

/** An account's balance of each coin, with everything in bots and orders. */
export interface WireCoinAccount {
  title: string;
  total_in_usdt: string;
  list: readonly WireCoinHolding[];
}

/**
 * A user's holdings by account and coin, in the answer of GET "/balances_coins/" at the host `balanceApiHost`. The
 * totals of all accounts make `total_in_usdt`.
 */
export interface WireCoinHoldings {
  prices: Record<string, WireCoinPrice>;
  bot_account: { detail: readonly WireCoinAccount[] };
  trader_account: { detail: readonly WireTraderAccount[] };
  total_in_usdt: string;
  total_in_btc: string;
}

/** One page of a group, in the answer of GET "/balances_full/detail/". */
export interface WireHoldingPage {
  prices: Record<string, WireCoinPrice>;
  detail: WireHoldingGroup;
  /** Token of the next page; empty on the last one. */
  next_page_token: string;
}
