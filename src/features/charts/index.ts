import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

export type { TickSizeInfo } from './book/useTickSize';
export { useTickSize } from './book/useTickSize';
export type { CandleChartProps, CandlePage, ChartCandle } from './drawing/chartProps';
export type { PlacedOrderLine } from './hooks/usePlacedOrders';
export { usePlacedOrders } from './hooks/usePlacedOrders';
export { chartColors } from './parts/chartColors';

/** The drawn chart by itself. It fills its parent. */
export const CandleChart = lazyScreenWith()(() => import('./drawing/CandleChart'));
