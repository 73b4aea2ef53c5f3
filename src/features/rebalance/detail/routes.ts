import { named } from '@/lib/common/named';
import type { Rebalance } from '../rebalanceBot';

/** The tabs of a portfolio's page. */
export const RebalanceTab = named('SROrderIncome', 'SROrderBalance', 'SROrderParams');

declare module '@/core/navigation/routes' {
  interface RouteParams {
    SmartRebalanceDetail: { orderId: string; orderType: Rebalance['orderType'] };
  }
}
