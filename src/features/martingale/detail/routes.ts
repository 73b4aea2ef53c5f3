import { named } from '@/lib/common/named';

/** The tabs of a martingale's page. */
export const MartingaleTab = named('MTGOpenOrders', 'MTGRecords', 'MTGParameters');

declare module '@/core/navigation/routes' {
  interface RouteParams {
    MTGAddAndWithdrawHistory: { orderId: string };
  }
}
