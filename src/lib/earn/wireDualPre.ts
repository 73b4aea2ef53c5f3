import type { WireDualPreProduct } from './wireDual';

/** Addresses of the first generation of dual investments, after the host of the finance service. */
export const DUAL_PRE_PATHS = {
  products: '/dual_pre/products/',
  /** GET tells whether somebody may invest, POST applies for it. */
  application: '/dual_pre/application/',
  invest: '/dual_pre/invest/',
  records: '/dual_pre/invest/records/',
  /** Money that people entrust to the exchange, by the same rules. */
  entrustApplication: '/entrust/application/',
  entrustProducts: '/entrust/products/',
  entrustInvest: '/entrust/invest/',
  entrustRecords: '/entrust/invest/records/',
} as const;

/** Only ACCEPTED lets people invest. */
export const DualCoinMgrPermission = { REVIEWING: 'REVIEWING', ACCEPTED: 'ACCEPTED', REJECTED: 'REJECTED' } as const;
export type DualCoinMgrPermission = (typeof DualCoinMgrPermission)[keyof typeof DualCoinMgrPermission];

/** Absent while somebody has never applied. */
export interface DualPermissionInfo {
  status?: DualCoinMgrPermission;
}

export const EXAM_VERSION = 2;

export interface WireDualApplication {
  exam_version: typeof EXAM_VERSION;
  /** The chosen answers, one digit each, in the order of the questions. */
  exam_answer: string;
}

/** What was put into a product: in one of both coins, the other amount is "0". */
export interface WireDualPreRecord {
  /** Milliseconds. */
  timestamp: number;
  base_amount: string;
  currency_amount: string;
}

export type WireDualPreInvest = Pick<WireDualPreProduct, 'product_id'> & {
  base_amount?: string;
  currency_amount?: string;
};
