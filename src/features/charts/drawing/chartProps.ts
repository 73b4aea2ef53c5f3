import type { ChartStyleEnum, Indicator } from '@/core/settings/chartVocabulary';

/** Everything here crosses into a web view on phones: plain values and asynchronous functions. */
export type ChartCandle = {
  /** Start, in milliseconds since the epoch. */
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
  /** Names what is drawn. Another text starts the chart anew, and so loads its candles again. */
  source: string;
  /** Milliseconds between two candles. */
  interval: number;
  /** The newest candles, or those before a time. Answers when they are there, however often that takes a try. */
  load: (source: string, before: number | null) => Promise<CandlePage>;
  /** The candle that grows, and the one before it, whose end may come with it. They belong to `source`. */
  newest?: ChartCandle[];
  chartStyle: ChartStyleEnum;
  /** How many candles fill the width, or all where there are fewer; the chart's own choice when absent. */
  candlesInView?: number;
  indicators: ChartIndicators;
  precision: { price: number; amount: number };
  colors: ChartColors;
  orderLines: OrderLine[];
  locale: string;
  /** It lies on its side, turned clockwise by a quarter. */
  isTurned?: boolean;
  /** The candles of `source` are on the screen. */
  onDrawn?: (source: string) => Promise<void>;
}
