import { lazyScreenWith } from '@/ui/lazyScreen';

export { useTickSize } from './book/useTickSize';
export type { CandlePage, ChartCandle } from './drawing/chartProps';
export type { PlacedOrderLine } from './hooks/usePlacedOrders';
export { usePlacedOrders } from './hooks/usePlacedOrders';
export { chartColors } from './parts/chartColors';

const lazyView = lazyScreenWith('charts', 'markets');

/** Chart of a market with its live price, drawn by the user's settings. `style` has to set its height. */
export const TradingView = lazyView(() => import('./parts/TradingViewComponent'));

/** The drawn chart alone, without a feed. It fills its parent. */
export const CandleChart = lazyScreenWith()(() => import('./drawing/CandleChart'));

/** Order book with the best five prices of both sides. It follows the market by itself. */
export const TradeOrderBook = lazyView(() => import('./book/TradeOrderBook'));

/** Order book with the share of its two sides, for pages that follow the book themselves. */
export const SymbolOrderBookView = lazyView(() => import('./book/SymbolOrderBookView'));

/** Head of a page where users trade. The page has to pass its figures. */
export const TradeTickerTitleBar = lazyView(() => import('./parts/TradeTickerTitleBar'));

/** Tools on the MARKET tab. */
export const ToolsPage = lazyScreenWith('combinedCharts')(() => import('./combined/ToolsPage'));
