import type { OlderRecurringBuy, RecurringBuy } from './recurringBot';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    EnhancedAipOrderDetail: {
      qv_order_id: string;
      qv_order_type: RecurringBuy['orderType'];
      /** The tab to open, counted from 0 among those that the bot has. */
      defaultIndex?: number;
      /** The bot as the caller knows it: shown until it has been read. */
      orderInfo?: RecurringBuy;
    };
    /** One day of interest: `timestamp` is that of the record in the list of days. */
    EnhancedAipStakingDetailPage: { timestamp: number; qv_order_id: string; coin?: string };
    EnhancedAipAdjustParamsList: { orderId: string; quote: string };
    dcaOrderDetail: { exchangeOrder: OlderRecurringBuy };
  }
}
