import type { Interval } from '@/core/settings/chartVocabulary';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `enableIndexPrice`: also the price that dual investments settle at. */
    CoinMarket: { symbol: SymbolRecord; enableIndexPrice?: boolean };
    FullTradingViewPage: { symbol: SymbolRecord };
    /** The interval that the chart shows. */
    DefaultAreaSetting: { interval: Interval } | undefined;
  }
}
