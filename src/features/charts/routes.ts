import type { Interval } from '@/core/settings/chartVocabulary';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `enableIndexPrice`: also the price that dual investments settle at. */
    CoinMarket: { symbol: SymbolRecord; enableIndexPrice?: boolean };
    FullTradingViewPage: { symbol: SymbolRecord };
    /** One coin in another; `from` is for the reports. */
    CombinedMarket: { symbol: PairName; from: 'create' | 'my_history' };
    /** `onCreateKLine` opens the sheet in which the two coins are chosen. */
    MyCombineKlinePage: { onCreateKLine: () => void };
    /** The interval that the chart shows. */
    DefaultAreaSetting: { interval: Interval } | undefined;
  }
}
