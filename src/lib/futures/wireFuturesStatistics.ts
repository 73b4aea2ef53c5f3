/* Figures of the balance service about the account for contracts. Amounts are decimal texts, in US dollars. */

export interface WireBalancesStat {
  /** Money put in today, less what was taken out. */
  withdraw_deposit: string;
  /** Money in the account when the day began. */
  midnight_access: string;
}

interface WireDayAmount {
  amount: string;
}

/** One entry for each day. The time of an entry is the end of its day, in milliseconds. */
export interface WireBalancesHistory {
  yield_items?: { timestamp: number; daily_pnl_yield: string; total_pnl_yield: string }[];
  pnl_items?: WireDayAmount[];
  assets_items?: WireDayAmount[];
}

/** Paths of the balance service, second version, after its host. */
export const TRADER_STATISTICS_PATHS = {
  today: '/trader_account/balances_stat',
  days: '/trader_account/balances_history',
  applyForPlayMoney: '/trader_account/vujzxy/apply',
  hasPlayMoney: '/trader_account/vujzxy/is_applied',
} as const;
