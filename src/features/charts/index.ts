import { lazyScreenWith } from '@/ui/lazyScreen';

export type { CandleChartProps, CandlePage, ChartCandle } from './drawing/chartProps';

/** The drawn chart by itself. It fills its parent. */
export const CandleChart = lazyScreenWith()(() => import('./drawing/CandleChart'));
