/** Addresses of dual investments, after the host of the finance service. */
export const DUAL_PATHS = {
  products: '/dual/products/',
  /** What a product pays at this moment, and how much of it is left. */
  prices: '/dual/products/price/',
  groups: '/dual/show_group/',
  takeProfit: '/dual/static/group/',
  /** POST invests; GET tells one investment. */
  invest: '/dual/invest/',
  revoke: '/dual/invest/revoke/',
  collect: '/dual/invest/collect/',
  records: '/dual/invest/records/',
  history: '/dual/invest/history/',
  activity: '/dual/activity/',
  endActivity: '/dual/activity/end/',
  activityHistory: '/dual/activity/history/',
  /** What investments hold, and what they earned. */
  wallet: '/dual/wallet/',
  profitLine: '/dual/profit_line/',
} as const;

/** Which coin is put in: the one whose price counts, or the one that it is priced in. */
export const DualCoinType = { base: 'DUAL_BASE', currency: 'DUAL_CURRENCY' } as const;
export type DualCoinType = (typeof DualCoinType)[keyof typeof DualCoinType];

/** The family of a product. The automatic ones invest again by themselves. */
export enum DualInvestTag {
  takeProfit = 1,
  dualCoin = 2,
  buyTheDip = 3,
  takeProfitAuto = 101,
  dualCoinAuto = 102,
  autoManualTakeProfit = 201,
  autoManualBuytheDip = 203,
}

/** While it is SUBMITTED, CONFIRMED or PARTIAL_FILLED an investment is still opening. */
export const DualInvestmentStatus = {
  SUBMITTED: 'SUBMITTED',
  CONFIRMED: 'CONFIRMED',
  PARTIAL_FILLED: 'PARTIAL_FILLED',
  FILLED: 'FILLED',
  CANCELED: 'CANCELED',
  REJECTED: 'REJECTED',
} as const;
export type DualInvestmentStatus = (typeof DualInvestmentStatus)[keyof typeof DualInvestmentStatus];

/** SETTLED waits to be collected. A trial investment whose profit nobody claimed is ABANDONED. */
export const DualSettlementStatus = {
  UNSETTLED: 'UNSETTLED',
  SETTLING: 'SETTLING',
  SETTLED: 'SETTLED',
  PAID: 'PAID',
  APPLIED: 'APPLIED',
  ABANDONED: 'ABANDONED',
} as const;
export type DualSettlementStatus = (typeof DualSettlementStatus)[keyof typeof DualSettlementStatus];

/** OPEN keeps each investment until it is collected. */
export const DualOrderFilterType = { OPEN: 'OPEN', CLOSE: 'CLOSE', ALL: 'ALL' } as const;
export type DualOrderFilterType = (typeof DualOrderFilterType)[keyof typeof DualOrderFilterType];

/** `user_adv` is the trial fund, `user_first` raises the rate of a first investment. */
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

/** Refusals that the app acts on. */
export const DUAL_REFUSALS = {
  maintenance: 50321498,
  noProduct: 40021107,
  /** The product pays something else by now. */
  termsMoved: 40600100,
  quota: 40300100,
  ended: 40400500,
  balance: 50020299,
  unverified: 40300930,
} as const;

export interface WireDualExtra {
  activity_type?: DCMActivityType;
  activity_id?: string;
  /** What the rate of a first investment is multiplied by. */
  extra_profit_mul?: string;
  /** How long (ms) after its last day the profit of a trial investment can be claimed. */
  expire_span_time?: number;
}

/** Terms: over the whole time an investment earns the part `base_profit` × `profit_cos_ratio` of itself. */
interface WireDualTerms {
  base_profit: string;
  profit_cos_ratio: string;
}

interface WireDualPair {
  /** The coin whose price counts. */
  base: string;
  /** What that price is in. */
  quote: string;
  /** The other coin that people put in or get back. */
  currency: string;
  dual_type: DualCoinType;
}

export interface WireDualProduct extends WireDualPair, WireDualTerms {
  product_id: string;
  invest_tag: DualInvestTag;
  strike: string;
  /** Milliseconds: 08:00 UTC of the last day. */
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

/** A product as it stands at this moment. */
export interface WireDualPrice extends WireDualTerms {
  product_id: string;
  can_invest: boolean;
  /** What can still be invested, counted in the base coin. */
  base_qty: string;
  extra?: WireDualExtra;
}

/** A pair on one side, as lists offer it. */
export interface WireDualGroup extends WireDualPair {
  title: string;
  description: string;
  sort: number;
}

/** A product of the first generation: it needs a permission, and runs until support ends it. */
export interface WireDualPreProduct extends Omit<WireDualPair, 'quote'> {
  product_id: string;
  title: string;
  description: string;
  enabled: boolean;
  base_min: string;
  currency_min: string;
}

/** An entry that leads on: to a page of products where `optional` is set, else to a product of the first generation. */
export interface WireTakeProfitEntry extends WireDualPreProduct {
  quote: string;
  optional: boolean;
}

export interface WireTakeProfitGroup<Product = WireDualProduct> {
  base: string;
  smart_list?: Product[];
  list?: WireTakeProfitEntry[];
}

/** An investment. Amounts that have no meaning on its side are "0". */
export interface WireDualOrder extends WireDualPair, WireDualTerms {
  client_dual_id: string;
  product_id: string;
  invest_tag: DualInvestTag;
  investment_state: DualInvestmentStatus;
  settlement_state: DualSettlementStatus;
  create_time: number;
  expire_time: number;
  strike: string;
  /** "0" until it is settled. */
  delivery_price: string;
  base_amount: string;
  currency_amount: string;
  /** The part that is invested already. */
  base_filled: string;
  currency_filled: string;
  /** The same, counted in the base coin. */
  dual_filled: string;
  /** What it brings: one of both. */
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

/** What investing takes. One amount is given, a trial names its activity. */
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

/** Money that people may invest once and whose profit they keep. */
export interface WireDualActivity extends WireDualPair {
  activity_id: string;
  activity_type: DCMActivityType;
  disable_code: DCMActivityDisableCode;
  extra: { disable_detail?: DCMActivityDisableDetails };
  invest_amount: string;
}

export interface WireDualWallet {
  balance: { coin: string; free: string; frozen: string }[];
  /** `delivery`: the price in US dollars that it was settled at. */
  day_profit_list: { coin: string; amount: string; delivery: string }[];
  all_profit_list: { coin: string; amount: string }[];
}

/** By coin; seconds. */
export type WireDualProfitLine = Record<string, { timestamp: number; amount: string }[]>;
