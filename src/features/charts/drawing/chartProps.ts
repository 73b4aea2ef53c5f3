import type { ChartStyleEnum, Indicator } from '@/core/settings/chartVocabulary';

/**
 * A candle as the chart takes it. All properties of the chart cross into a web view on phones, so they are plain values
 * and asynchronous functions.
 */
export type ChartCandle = {
  /** Start of the candle, in milliseconds since the epoch. */
  timestamp: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number;
};

export type CandlePage = {
  candles: ChartCandle[];
  hasOlder: boolean;
};

export type ChartColors = {
  background: string;
  text: string;
  grid: string;
  increase: string;
  decrease: string;
  accent: string;
};

export type OrderLine = {
  id: string;
  price: number;
  isBuy: boolean;
  label: string;
};

export type ChartIndicators = {
  main: Indicator;
  sub1: Indicator;
  sub2: Indicator;
  maParams: number[];
  emaParams: number[];
  bollParams: number[];
};

export interface CandleChartProps {
  /** Name of what is drawn. Another name starts the chart again, so that it loads its candles again. */
  source: string;
  /** Time between two candles (ms). */
  interval: number;
  /**
   * Loads the newest candles, or those before a time. It answers once they are there, however many tries that takes.
   */
  load: (source: string, before: number | null) => Promise<CandlePage>;
  /**
   * The newest candle, which still grows, and the one before it, whose final values may come at the same time. They
   * belong to `source`.
   */
  newest?: ChartCandle[];
  chartStyle: ChartStyleEnum;
  /** Number of candles that fill the width; all of them if there are fewer. Without it, the chart decides. */
  candlesInView?: number;
  indicators: ChartIndicators;
  precision: { price: number; amount: number };
  colors: ChartColors;
  orderLines: OrderLine[];
  locale: string;
  /** The chart is turned clockwise by 90 degrees. */
  isTurned?: boolean;
  /** Called once the candles of `source` are on the screen. */
  onDrawn?: (source: string) => Promise<void>;
}
