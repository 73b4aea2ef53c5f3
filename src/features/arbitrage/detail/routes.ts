import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import type { ArbitrageBot } from '../arbitrageBot';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `orderInfo`: the bot as the caller knows it, shown until it has been read. */
    FSAOrderDetail: { orderId: string; orderType: ArbitrageOrderType; orderInfo?: ArbitrageBot };
  }
}
