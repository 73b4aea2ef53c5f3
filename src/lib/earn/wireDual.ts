/** Paths of dual investments, after the host of the finance service. */
export const DUAL_PATHS = {
  products: '/dual/products/',
  /** Terms of a product at this moment, and how much of it is left. */
  prices: '/dual/products/price/',
  groups: '/dual/show_group/',
  takeProfit: '/dual/static/group/',
  /** POST invests; GET reads one investment. */
  invest: '/dual/invest/',
  revoke: '/dual/invest/revoke/',
  collect: '/dual/invest/collect/',
  records: '/dual/invest/records/',
  history: '/dual/invest/history/',
  activity: '/dual/activity/',
  endActivity: '/dual/activity/end/',
  activityHistory: '/dual/activity/history/',
  /** Money in investments, and their profits. */
  wallet: '/dual/wallet/',
  profitLine: '/dual/profit_line/',
} as const;

/** Coin that is put in: the one whose price counts, or the `currency` of the pair. */
export const DualCoinType = { base: 'DUAL_BASE', currency: 'DUAL_CURRENCY' } as const;
export type DualCoinType = (typeof DualCoinType)[keyof typeof DualCoinType];

/** Family of a product. The automatic ones invest again by themselves. */
export enum DualInvestTag {
  takeProfit = 1,
  dualCoin = 2,
  buyTheDip = 3,
  takeProfitAuto = 101,
  dualCoinAuto = 102,
  autoManualTakeProfit = 201,
  autoManualBuytheDip = 203,
}

const BASE_AMOUNT_TAGS: readonly DualInvestTag[] = [
  DualInvestTag.takeProfit,
  DualInvestTag.takeProfitAuto,
  DualInvestTag.autoManualTakeProfit,
];

/** Name of the amount in a request for an investment. It goes by the product's family, whichever coin is put in. */
export const amountField = (tag: DualInvestTag): 'base_amount' | 'currency_amount' =>
  BASE_AMOUNT_TAGS.includes(tag) ? 'base_amount' : 'currency_amount';

/** State of an investment's opening. It is still opening while SUBMITTED, CONFIRMED or PARTIAL_FILLED. */
export const DualInvestmentStatus = {
  SUBMITTED: 'SUBMITTED',
  CONFIRMED: 'CONFIRMED',
  PARTIAL_FILLED: 'PARTIAL_FILLED',
  FILLED: 'FILLED',
  CANCELED: 'CANCELED',
  REJECTED: 'REJECTED',
} as const;
export type DualInvestmentStatus = (typeof DualInvestmentStatus)[keyof typeof DualInvestmentStatus];

/**
 * State of an investment's end. SETTLED waits to be collected. A trial investment whose profit the user didn't claim in
 * time is ABANDONED.
 */
export const DualSettlementStatus = {
  UNSETTLED: 'UNSETTLED',
  SETTLING: 'SETTLING',
  SETTLED: 'SETTLED',
  PAID: 'PAID',
  APPLIED: 'APPLIED',
  ABANDONED: 'ABANDONED',
} as const;
export type DualSettlementStatus = (typeof DualSettlementStatus)[keyof typeof DualSettlementStatus];

/** Filter for lists of investments. OPEN has each investment until it is collected. */
export const DualOrderFilterType = { OPEN: 'OPEN', CLOSE: 'CLOSE', ALL: 'ALL' } as const;
export type DualOrderFilterType = (typeof DualOrderFilterType)[keyof typeof DualOrderFilterType];

/** Type of a campaign. `user_adv` is the trial fund, `user_first` raises the rate of a first investment. */
export const DCMActivityType = {
  user_adv: 'user_adv',
  bonus_invest: 'bonus_invest',
  user_first: 'user_first',
} as const;
export type DCMActivityType = (typeof DCMActivityType)[keyof typeof DCMActivityType];

export const DCMActivityName = {
  user_adv: 'user_adv',
  bonus_invest: 'bonus_invest',
  user_adv_lrc: 'user_adv_lrc',
  user_adv_xrp: 'user_adv_xrp',
} as const;
export type DCMActivityName = (typeof DCMActivityName)[keyof typeof DCMActivityName];

export const DCMActivityDisableDetails = {
  DualInternalErrorMsg: 'DualInternalErrorMsg',
  DualAlreadyJoinMsg: 'DualAlreadyJoinMsg',
  DualAlreadyHasOrderMsg: 'DualAlreadyHasOrderMsg',
  DualKycForbiddenMsg: 'DualKycForbiddenMsg',
} as const;
export type DCMActivityDisableDetails = (typeof DCMActivityDisableDetails)[keyof typeof DCMActivityDisableDetails];

export enum DCMActivityDisableCode {
  enabled = 0,
  database_error = 50001300,
  already_use = 40900600,
  key_disable = 40300930,
  adv_not_start = 40600600,
  adv_expired = 40600601,
}

/** Codes of refusals that the app acts on. */
export const DUAL_REFUSALS = {
  maintenance: 50321498,
  noProduct: 40021107,
  /** The terms of the product have changed by now. */
  termsMoved: 40600100,
  quota: 40300100,
  ended: 40400500,
  balance: 50020299,
  unverified: 40300930,
} as const;

export interface WireDualExtra {
  activity_type?: DCMActivityType;
  activity_id?: string;
  /** Factor on the rate of a first investment. */
  extra_profit_mul?: string;
  /** Milliseconds after its last day in which the profit of a trial investment can be claimed. */
  expire_span_time?: number;
}

/** Terms of an investment: its profit over the whole time is its amount × `base_profit` × `profit_cos_ratio`. */
interface WireDualTerms {
  base_profit: string;
  profit_cos_ratio: string;
}

interface WireDualPair {
  /** Coin whose price counts. */
  base: string;
  /** Coin that the price is in. */
  quote: string;
  /** Coin that users can put in or get back besides `base`. */
  currency: string;
  dual_type: DualCoinType;
}

export interface WireDualProduct extends WireDualPair, WireDualTerms {
  product_id: string;
  invest_tag: DualInvestTag;
  strike: string;
  /** End of the product in milliseconds: 08:00 UTC of the last day. */
  expire_time: number;
  base_min: string;
  base_max: string;
  currency_min: string;
  currency_max: string;
  base_precision: number;
  currency_precision: number;
  is_risk: boolean;
  extra?: WireDualExtra;
}

/** Terms of a product at this moment. */
export interface WireDualPrice extends WireDualTerms {
  product_id: string;
  can_invest: boolean;
  /** Amount that can still be invested, counted in the base coin. */
  base_qty: string;
}

/** Group of products in a list: their pair, and the coin that users put in. */
export interface WireDualGroup extends WireDualPair {
  title: string;
  description: string;
  sort: number;
}

/** A product of the first generation, which needs a permission and runs until support ends it. */
export interface WireDualPreProduct extends Omit<WireDualPair, 'quote'> {
  product_id: string;
  title: string;
  description: string;
  enabled: boolean;
  base_min: string;
  currency_min: string;
}

/** An entry of a list that opens a page of products where `optional` is set, else a product of the first generation. */
export interface WireTakeProfitEntry extends WireDualPreProduct {
  quote: string;
  optional: boolean;
}

export interface WireTakeProfitGroup<Product = WireDualProduct> {
  base: string;
  smart_list?: Product[];
  list?: WireTakeProfitEntry[];
}

/** An investment. Amounts that have no meaning for its coin are "0". */
export interface WireDualOrder extends WireDualPair, WireDualTerms {
  client_dual_id: string;
  product_id: string;
  invest_tag: DualInvestTag;
  investment_state: DualInvestmentStatus;
  settlement_state: DualSettlementStatus;
  create_time: number;
  expire_time: number;
  strike: string;
  /** Price at the settlement; "0" until then. */
  delivery_price: string;
  base_amount: string;
  currency_amount: string;
  /** Part of `base_amount` that is invested already. */
  base_filled: string;
  currency_filled: string;
  /** Part that is invested already, counted in the base coin. */
  dual_filled: string;
  /** Sum that comes back in the base coin, or in `currency`: only one of the two. */
  base_settlement: string;
  currency_settlement: string;
  base_precision: number;
  currency_precision: number;
  base_settle_ratio: string;
  currency_settle_ratio: string;
  extra?: WireDualExtra;
}

export interface WireDualOrderPage {
  records: WireDualOrder[];
  has_more: boolean;
  next_token: string;
}

/** Request for an investment. Only one amount is given; a trial names its activity. */
export interface WireDualInvest extends WireDualTerms {
  invest_tag: DualInvestTag;
  base: string;
  product_id: string;
  base_amount?: string;
  currency_amount?: string;
  server_ver?: string;
  activity_id?: string;
}

export type WireDualId = Pick<WireDualOrder, 'base' | 'product_id' | 'client_dual_id'>;

/** Trial money that users may invest once, and whose profit they keep. */
export interface WireDualActivity extends Omit<WireDualPair, 'currency'> {
  currency?: string;
  activity_id: string;
  activity_type: DCMActivityType;
  disable_code: DCMActivityDisableCode;
  extra?: { disable_detail?: DCMActivityDisableDetails };
  invest_amount: string;
}

export interface WireDualWallet {
  balance: { coin: string; free: string; frozen: string }[];
  /** Profits of the day. `delivery` is the price in US dollars at which the investment was settled. */
  day_profit_list: { coin: string; amount: string; delivery: string }[];
  all_profit_list: { coin: string; amount: string }[];
}

/** Profits over time, by coin, with times in seconds. */
export type WireDualProfitLine = Record<string, { timestamp: number; amount: string }[]>;
