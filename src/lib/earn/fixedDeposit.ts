import type { Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { withSpotToken } from '../trade/api/calls';

/** Events in the deposits of a product. */
export const FixedEventType = { redeeming: 'redeeming', redeem: 'redeem', invest: 'invest' } as const;
export type FixedEventType = (typeof FixedEventType)[keyof typeof FixedEventType];

/** Sources of products that come from another exchange. */
export const FixedCoinProductSource = { BITFINEX: '1' } as const;

const at = (path: string): string => `${hosts().FMHostV2}/fixed_deposit/${path}/`;
const read =
  (path: string) =>
  (query?: object): Observable<unknown> =>
    withSpotToken.get(at(path), query);
const change = (path: string, body: object): Observable<unknown> => withSpotToken.post(at(path), body);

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
