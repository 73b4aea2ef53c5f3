import { named } from '@/lib/common/named';
import type { BotName } from '@/lib/trade/api/botCalls';
import type { MarginGrid } from '../pairGrid';

/** The tabs of a grid's page. */
export const GridProDetailRouterName = named('placed', 'transaction', 'parameter');

declare module '@/core/navigation/routes' {
  interface RouteParams {
    BotStrategyDetail: {
      /** Type of the bots to choose from. "grid" offers every kind of grid. */
      type: string;
      title: string;
      /** "BTC/USD" */
      pair: string;
      /** Part of the forecasts for the pair that are bearish, in percent. */
      gridBearishRate?: number;
      onStrategySelected?: (strategy: string, extra?: { prediction: 'bullish' | 'bearish' }) => void;
    };
    GridPositionChangeRecordPage: BotName & { base: string; baseDisplay: string; quote: string };
    gridLoanInterestPage: { orderId: string };
    MarginSetting: { orderId: string; orderInfo?: MarginGrid };
  }
}
