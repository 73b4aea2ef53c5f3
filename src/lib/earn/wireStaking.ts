/** Behind `stakingHost`. */
export const STAKING_PATHS = {
  /** With tokens or without. */
  products: '/products',
  product: '/product',
  balance: '/balance',
  active: '/active_staking',
  /** One stake: "/stake/ID" tells its penalty and takes its renewal. Without an id it makes one. */
  stake: '/stake',
  redeem: '/unstake',
  unclaimed: '/profit_unclaimed',
  predicted: '/predicted_profit',
  claim: '/claim_profits',
  profits: '/profit_history',
  /** All rewards of a time. */
  profitSum: '/profit_sum',
  nextProfit: '/next_profit_issue',
  quota: '/rules/user_quota',
  transactions: '/transactions',
} as const;

/** Every stake belongs to this account of a user. */
export const STAKING_ACCOUNT = 1;

export const StakingOpType = {
  ISSUE_PROFIT: 'issue_profit',
  CLAIM_PROFIT: 'claim_profit',
  NEXT_PROFIT: 'next_profit',
  UNCLAIM_PROFIT: 'unclaim_profit',
  STAKE: 'stake',
  UNSTAKE: 'un-stake',
  RESTAKE: 'recur-stake',
  /** Redeemed, and not in the balance yet. */
  UNDER_REDEEM: 'under-redeem',
} as const;
export type StakingOpType = (typeof StakingOpType)[keyof typeof StakingOpType];

export const STAKING_REFUSALS = {
  balance: 647,
  /** The renewal of a stake can't be changed any more. */
  renewal: 648,
  region: 660,
  regionToo: 661,
  /** More than an account of this identity level may move in a time. */
  limit: 40300911,
  limitUntilVerified: 40300912,
} as const;

export const DONE = 'success';

/** What a coin earns when it is staked for a time. Rates are fractions a year, times milliseconds. */
export interface WireStakingProduct {
  product_id: number;
  coin: string;
  /** 0: it can be redeemed at any time. */
  lock_days: number;
  apr: string;
  extra_apr?: string;
  /** When the extra rate is paid; without it, always. */
  promoted_duration?: { from_ts: number; to_ts: number };
}

interface WireProfitInfo {
  /** From when on a new stake earns, and when that is first paid. */
  profit_effective_time: number;
  profit_estimate_issue_time: number;
}

export interface WireStakingProductDetail extends WireStakingProduct {
  min_amount: string;
  /** What the user can still put in. */
  max_amount: string;
  user_quota: string;
  product_quota: string;
  /** The least that it costs to redeem early, in the coin. */
  min_penalty: string;
  /** When a stake of this moment would end. */
  estimated_end_time?: number;
  profit_info?: WireProfitInfo;
}

export interface WireStakingBalance {
  /** Only products that the user has or had something in. */
  rows: (WireStakingAmount & { profit_24h: string; profit: string })[];
  /** Of all of them, in USDT. */
  profit_24h: string;
  profit: string;
}

/** What somebody has of a coin in a product: staked, or earned. */
export interface WireStakingAmount {
  product_id: number;
  coin: string;
  amount: string;
}

/** How much more can be staked, by anybody and by the user. */
export interface WireStakingQuota {
  product_id: number;
  product_quota_available: string;
  user_quota_available: string;
}

interface WirePagination {
  cur_page: number;
  page_size: number;
  total_pages: number;
  total_rows: number;
}

export interface WireStakingPage<T> {
  rows: T[];
  pagination: WirePagination;
}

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
  /** The last moment of its term, as a date in UTC. */
  maturity?: string;
  /** Whether a new term follows. */
  repeat: boolean;
  /** 0 with a `parent_txid`: its term is over, and no other one follows. */
  recur_policy: number;
  /** The stake that it continues. */
  parent_txid: string;
  profit_info?: WireProfitInfo;
  accumulate_profit?: WireStakingAmount;
}

/** Something that happened to a stake, or to what it earned. */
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
  /** Made by the caller: the same one again is the same operation. */
  unique_id: string;
  repeat: boolean;
}

export interface WireRedemption {
  coin: string;
  account_id: number;
  product_id: number;
  amount: string;
  unique_id: string;
  /** The stake. */
  unstake_id: string;
}

export interface WireClaim {
  coin: string;
  product_id: number;
  amount: string;
  unique_id: string;
}
