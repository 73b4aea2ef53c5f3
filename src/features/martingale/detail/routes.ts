import { named } from '@/lib/common/named';
import type { Martingale } from '../martingaleBot';

/** The tabs of a martingale's page. */
export const MartingaleTab = named('MTGOpenOrders', 'MTGRecords', 'MTGParameters');

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `orderInfo`: the bot as the caller knows it, shown until it has been read. */
    MTGDetail: { orderId: string; orderType: Martingale['orderType']; orderInfo?: Martingale };
    MTGAddAndWithdrawHistory: { orderId: string };
  }
}
