import type { WireDualPreProduct } from './wireDual';

/** Paths of the first generation of dual investments, after the host of the finance service. */
export const DUAL_PRE_PATHS = {
  products: '/dual_pre/products/',
  /** GET tells whether the user may invest; POST applies for the permission. */
  application: '/dual_pre/application/',
  invest: '/dual_pre/invest/',
  records: '/dual_pre/invest/records/',
  /** The paths from here on are for money that users entrust to the exchange, by the same rules. */
  entrustApplication: '/entrust/application/',
  entrustProducts: '/entrust/products/',
  entrustInvest: '/entrust/invest/',
  entrustRecords: '/entrust/invest/records/',
} as const;

/** State of a user's permission. Only ACCEPTED allows investments. */
export const DualCoinMgrPermission = { REVIEWING: 'REVIEWING', ACCEPTED: 'ACCEPTED', REJECTED: 'REJECTED' } as const;
export type DualCoinMgrPermission = (typeof DualCoinMgrPermission)[keyof typeof DualCoinMgrPermission];

/** Permission of a user. Without a `status`, the user has never applied. */
export interface DualPermissionInfo {
  status?: DualCoinMgrPermission;
}

export const EXAM_VERSION = 2;

export interface WireDualApplication {
  exam_version: typeof EXAM_VERSION;
  /** Chosen answers, one digit each, in the order of the questions. */
  exam_answer: string;
}

/** An investment in a product. It was made in one of the two coins; the other amount is "0". */
export interface WireDualPreRecord {
  /** Time in milliseconds. */
  timestamp: number;
  base_amount: string;
  currency_amount: string;
}

export type WireDualPreInvest = Pick<WireDualPreProduct, 'product_id'> & {
  base_amount?: string;
  currency_amount?: string;
};
