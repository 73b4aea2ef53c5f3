/** Paths of the staking service, after its host. */
export const STAKING_PATHS = {
  /** Open to signed-in users and visitors. */
  products: '/products',
  product: '/product',
  balance: '/balance',
  active: '/active_staking',
  /**
   * A POST without an id makes a stake. "/stake/ID" tells the penalty of a stake, and takes a change of its renewal.
   */
  stake: '/stake',
  redeem: '/unstake',
  unclaimed: '/profit_unclaimed',
  predicted: '/predicted_profit',
  claim: '/claim_profits',
  profits: '/profit_history',
  /** Sum of all rewards in a time span. */
  profitSum: '/profit_sum',
  nextProfit: '/next_profit_issue',
  quota: '/rules/user_quota',
  transactions: '/transactions',
} as const;

/** Number of the account that all stakes of a user belong to. */
export const STAKING_ACCOUNT = 1;

export const StakingOpType = {
  ISSUE_PROFIT: 'issue_profit',
  CLAIM_PROFIT: 'claim_profit',
  NEXT_PROFIT: 'next_profit',
  UNCLAIM_PROFIT: 'unclaim_profit',
  STAKE: 'stake',
  UNSTAKE: 'un-stake',
  RESTAKE: 'recur-stake',
  /** Redeemed coins that aren't in the balance yet. */
  UNDER_REDEEM: 'under-redeem',
} as const;
export type StakingOpType = (typeof StakingOpType)[keyof typeof StakingOpType];

export const STAKING_REFUSALS = {
  balance: 647,
  /** The renewal of the stake can't be changed any more. */
  renewal: 648,
  region: 660,
  regionToo: 661,
  /** The amount is more than an account of this identity level may move in a certain time. */
  limit: 40300911,
  limitUntilVerified: 40300912,
} as const;

export const DONE = 'success';

/** A staking product: a coin, its term and its rates. Rates are fractions a year, times are milliseconds. */
export interface WireStakingProduct {
  product_id: number;
  coin: string;
  /** Term in days; 0 for a product that can be redeemed at any time. */
  lock_days: number;
  apr: string;
  extra_apr?: string;
  /** Time in which the extra rate is paid; without it, the rate is always paid. */
  promoted_duration?: { from_ts: number; to_ts: number };
}

interface WireProfitInfo {
  /** Time from which on a new stake earns; `profit_estimate_issue_time` tells when its rewards are first paid. */
  profit_effective_time: number;
  profit_estimate_issue_time: number;
}

export interface WireStakingProductDetail extends WireStakingProduct {
  min_amount: string;
  /** Most that the user can still put in. */
  max_amount: string;
  user_quota: string;
  product_quota: string;
  /** Smallest cost of redeeming early, in the coin. */
  min_penalty: string;
  /** End of a stake that is made at this moment. */
  estimated_end_time?: number;
  profit_info?: WireProfitInfo;
}

export interface WireStakingBalance {
  /** Amounts by product, only for products that the user has or had something in. */
  rows: (WireStakingAmount & { profit_24h: string; profit: string })[];
  /** Rewards of the last 24 hours from all products, in USDT; `profit` is all rewards so far. */
  profit_24h: string;
  profit: string;
}

/** Amount of a coin that a user has in a product, either staked or earned. */
export interface WireStakingAmount {
  product_id: number;
  coin: string;
  amount: string;
}

/** Amounts that can still be staked, by all users together and by this user. */
export interface WireStakingQuota {
  product_id: number;
  product_quota_available: string;
  user_quota_available: string;
}

interface WirePagination {
  cur_page: number;
  page_size: number;
  total_pages: number;
}

/** Page of a list. Without a `pagination` it is the last one. */
export interface WireStakingPage<T, P = WirePagination> {
  rows: T[];
  pagination?: P;
}

/** Page of stakes, which tells only how many there are in all. */
export type WireActiveStakes = WireStakingPage<WireActiveStake, { total_rows: number }>;

export interface WireActiveStake {
  txid: string;
  account_id: number;
  product_id: number;
  coin: string;
  amount: string;
  op_type: StakingOpType;
  status: string;
  timestamp: number;
  days: number;
  /** Last moment of the stake's term, as a date in UTC. */
  maturity?: string;
  /** Whether a new term follows the current one. */
  repeat: boolean;
  /** 0 together with a `parent_txid` means that the term is over, and that no other one follows. */
  recur_policy: number;
  /** Id of the stake that this one continues. */
  parent_txid: string;
  profit_info?: WireProfitInfo;
  accumulate_profit?: WireStakingAmount;
}

/** An operation with a stake or with its rewards. */
export interface WireStakingOperation {
  id?: string;
  txid: string;
  product_id: number;
  op_type: StakingOpType;
  coin: string;
  amount: string;
  status: string;
  timestamp: number;
}

export interface WireUnclaimedProfit {
  coin?: string;
  amount?: string;
}

export interface WirePredictedProfit {
  amount?: string;
  expected_time?: number;
}

export interface WireStake {
  coin: string;
  product_id: number;
  amount: string;
  /** Id made by the caller. A second request with the same id is the same operation. */
  unique_id: string;
  repeat: boolean;
}

export interface WireRedemption {
  coin: string;
  account_id: number;
  product_id: number;
  amount: string;
  unique_id: string;
  /** Id of the stake. */
  unstake_id: string;
}

export interface WireClaim {
  coin: string;
  product_id: number;
  amount: string;
  unique_id: string;
}
