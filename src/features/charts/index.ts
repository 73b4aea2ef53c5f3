import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

export { useTickSize } from './book/useTickSize';
export type { CandlePage, ChartCandle } from './drawing/chartProps';
export type { PlacedOrderLine } from './hooks/usePlacedOrders';
export { usePlacedOrders } from './hooks/usePlacedOrders';
export { chartColors } from './parts/chartColors';

const lazyView = lazyScreenWith('charts', 'markets');

/** A market's chart with its live price, drawn as the user's settings say. Its `style` tells its height. */
export const TradingView = lazyView(() => import('./parts/TradingViewComponent'));

/** The drawn chart by itself. It fills its parent. */
export const CandleChart = lazyScreenWith()(() => import('./drawing/CandleChart'));

/** The best five prices of both sides, which follow the market by themselves. */
export const TradeOrderBook = lazyView(() => import('./book/TradeOrderBook'));

/** An order book with the balance of its sides, for whoever follows it already. */
export const SymbolOrderBookView = lazyView(() => import('./book/SymbolOrderBookView'));

/** The head of a page where people trade, for whoever has its figures. */
export const TradeTickerTitleBar = lazyView(() => import('./parts/TradeTickerTitleBar'));

/** The tools of the MARKET tab. */
export const ToolsPage = lazyScreenWith('combinedCharts')(() => import('./combined/ToolsPage'));
