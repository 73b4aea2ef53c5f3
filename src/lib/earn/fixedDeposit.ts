import type { Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { ObservableUtils } from '@/lib/common/ObservableUtils';

/** Events in the deposits of a product. */
export const FixedEventType = { redeeming: 'redeeming', redeem: 'redeem', invest: 'invest' } as const;
export type FixedEventType = (typeof FixedEventType)[keyof typeof FixedEventType];

/** Sources of products that come from another exchange. */
export const FixedCoinProductSource = { BITFINEX: '1' } as const;

const at = (path: string): string => `${hosts().FMHostV2}/fixed_deposit/${path}/`;
const read =
  (path: string) =>
  (query?: object): Observable<unknown> =>
    ObservableUtils.getWithAccessAndSpotAuth(at(path), undefined, query);
const change = (path: string, body: object): Observable<unknown> =>
  ObservableUtils.postWithAccessAndSpotAuth(at(path), undefined, body).pipe(tellLostOutcome());

/** Calls for deposits of coins for a fixed time, which earn interest each day. */
export const FixedDepositApi = {
  getProductList: read('products'),
  getProductById: read('product'),
  getProductSummary: read('product/summary'),
  getDailyInterests: read('product/daily_interests'),
  getProductEvents: read('product/events'),
  getRunningRecords: read('invest/records'),
  createOrder: (order: object) => change('invest', order),
  /** Sets whether a deposit begins again at its end. */
  modifyReInvest: (invest_id: string, auto_reinvest: boolean) => change('invest/modify', { invest_id, auto_reinvest }),
  redeem: (invest_id: string) => change('invest/redeem', { invest_id }),
};
