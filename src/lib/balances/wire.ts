/** Amounts and prices are decimal texts. */
export interface WireCoinBalance {
  free: string;
  /** Waits in orders, or works in bots. */
  used: string;
  total: string;
  /** Of contracts that are still open. */
  unrealized_profit?: string;
}

export interface WireBalanceGroup {
  currencies: Record<string, WireCoinBalance>;
}

export interface WireCoinPrice {
  full_name: string;
  price_in_usd: string;
  /** Fractions. */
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

/** GET `balanceApiHost` "/full_balance/": everything a user has, by where it is. */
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
  /** What lies outside bots. */
  asset_exclude_bot: WireBalanceGroup;
  /** By coin. */
  prices: Record<string, WireCoinPrice>;
  total: WireBalanceTotals;
}

/** GET `balanceApiHost` "/balance_stat/": what came and went today, and what the day began with. */
export interface WireBalanceStat {
  today_deposit_withdraw: { deposit_in_usd: string; withdraw_in_usd: string };
  today_init_balances: { total_in_usd: string; trade_total_in_usd: string; finance_total_in_usd: string };
}

/** What the user had at one time. */
export interface WireBalancePoint {
  /** Seconds since the epoch. */
  timestamp: number;
  total_in_usd: string;
  trade_total_in_usd: string;
  finance_total_in_usd: string;
}

/** How much may be withdrawn in a time by users of an identity level. */
export interface WireQuotaRule {
  currency: string;
  kyc_level: number;
  quota: string;
  /** "year" for a yearly one; all others are daily. */
  period: number | string;
}

/** An address that the user withdraws to. */
export interface WireSavedAddress {
  address_id: string;
  coin: string;
  chain?: string;
  address: string;
  memo?: string;
  /** The user's own name for it. */
  tag: string;
  whitelist: boolean;
}
