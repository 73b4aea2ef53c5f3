/** A balance of one coin. Amounts are decimal texts. */
export interface WireCoinBalance {
  /** Absent, like `used`, for what is lent out, invested or owed. */
  free?: string;
  /** Amount that is in use by orders or bots. */
  used?: string;
  total: string;
  /** Profit of open contracts. */
  unrealized_profit?: string;
}

export interface WireBalanceGroup {
  currencies: Record<string, WireCoinBalance>;
}

export interface WireCoinPrice {
  full_name: string;
  price_in_usd: string;
  /** Price change of the last 24 hours. `change_24h_in_btc` is that of the price in BTC. Both are fractions. */
  change_24h_in_usd: string;
  price_in_btc: string;
  change_24h_in_btc: string;
}

export interface WireBalanceTotals {
  total_in_usd: string;
  total_in_btc: string;
  trade_total_in_usd: string;
  trade_total_in_btc: string;
  finance_total_in_usd: string;
  finance_total_in_btc: string;
  manual_total_in_usd: string;
  manual_total_in_btc: string;
}

/**
 * All balances of a user by account and product, in the answer of GET "/full_balance/" at the host `balanceApiHost`.
 */
export interface WireFullBalance {
  trade: WireBalanceGroup;
  debt: WireBalanceGroup;
  swap: WireBalanceGroup;
  cm_swap: WireBalanceGroup;
  arbitrage_strategy: WireBalanceGroup;
  deposit: WireBalanceGroup;
  dual: WireBalanceGroup;
  dual_auto: WireBalanceGroup;
  module_finance: WireBalanceGroup;
  trader_account: WireBalanceGroup;
  /** Balances outside bots. */
  asset_exclude_bot: WireBalanceGroup;
  /** Prices by coin. */
  prices: Record<string, WireCoinPrice>;
  total: WireBalanceTotals;
}

/**
 * Deposits and withdrawals of today, and balances at the start of the day, in the answer of GET "/balance_stat/" at the
 * host `balanceApiHost`.
 */
export interface WireBalanceStat {
  today_deposit_withdraw: { deposit_in_usd: string; withdraw_in_usd: string };
  today_init_balances: { total_in_usd: string; trade_total_in_usd: string; finance_total_in_usd: string };
}

/** Total worth of a user's balances at one time. */
export interface WireBalancePoint {
  /** Seconds since the epoch. */
  timestamp: number;
  total_in_usd: string;
  trade_total_in_usd: string;
  finance_total_in_usd: string;
}

/** Withdrawal limit for users of an identity level. */
export interface WireQuotaRule {
  currency: string;
  kyc_level: number;
  quota: string;
  /** "year" for a yearly limit; all others are daily. */
  period: number | string;
}

/** A withdrawal address that the user has saved. */
export interface WireSavedAddress {
  address_id: string;
  coin: string;
  chain?: string;
  address: string;
  memo?: string;
  /** The user's own name for the address. */
  tag: string;
  whitelist: boolean;
}
