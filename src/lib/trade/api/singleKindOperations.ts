import type { Observable } from 'rxjs';
import type { WirePage } from '../wireBotAnswers';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireAmount, WireTime } from '../wireRecords';
import { changeBot, readBot } from './botCalls';

/** A change of a recurring buy: its interval in seconds, its amount or its highest price. */
export interface AipAdjustment {
  create_time: WireTime;
  interval?: number;
  per_volume?: WireAmount;
  price_limit?: WireAmount;
}

/** New settings of a recurring buy. An absent one stays as it is. */
export interface AipChange extends Omit<AipAdjustment, 'create_time'> {
  qv_order_id: string;
  base: string;
  [setting: string]: unknown;
}

/** Operations that only one type of bot has. */
export const singleKindOperations = {
  /** Ends the running round of a martingale bot and starts the next one. */
  renewMartingale: (orderId: string): Observable<unknown> =>
    changeBot({ orderType: ExchangeOrderType.martingale, orderId }, 'renew'),

  queryEnhancedAipAdjustRecord: ({ qv_order_id, page_token }: { qv_order_id: string; page_token?: string }) =>
    readBot<WirePage<AipAdjustment> | undefined>(
      { orderId: qv_order_id, orderType: ExchangeOrderType.enhanced_aip },
      'adjust_record_list',
      { page_token: page_token || undefined },
    ),

  adjustEnhancedAipParams({ qv_order_id, ...change }: AipChange): Observable<unknown> {
    const { base, interval, per_volume, price_limit } = change;
    if (!base || !(interval || per_volume || price_limit)) throw new Error('At least one params must be provided.');
    return changeBot({ orderId: qv_order_id, orderType: ExchangeOrderType.enhanced_aip }, 'adjust_param', change);
  },
};
