import type { Interval } from '@/core/settings/chartVocabulary';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Page of a market. `enableIndexPrice` also shows the price at which dual investments are settled. */
    CoinMarket: { symbol: SymbolRecord; enableIndexPrice?: boolean };
    FullTradingViewPage: { symbol: SymbolRecord };
    /** Chart of one coin in another. `from` is for the reports. */
    CombinedMarket: { symbol: PairName; from: 'create' | 'my_history' };
    /** List of the user's charts of one coin in another. `onCreateKLine` opens the sheet that makes a new one. */
    MyCombineKlinePage: { onCreateKLine: () => void };
    /** Page that sets the default intervals. `interval` is the one that the chart shows now. */
    DefaultAreaSetting: { interval: Interval } | undefined;
  }
}
