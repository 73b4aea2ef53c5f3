'use dom';

import { type Chart, type DataLoader, dispose, init, registerIndicator, registerOverlay, utils } from 'klinecharts';
import { useEffect, useRef, useState } from 'react';
import { ChartStyleEnum } from '@/core/settings/chartVocabulary';
import type { CandleChartProps, ChartCandle } from './chartProps';
import { chartStyles } from './chartStyles';
import { showIndicators, stochRsi } from './indicators';
import { ORDER_LINE, orderLine } from './orderLine';

registerIndicator(stochRsi);
registerOverlay(orderLine);

const DAY = 86_400_000;
const MINUTE = 60_000;

/** Only for the axis: candles come with their own times. */
const periodOf = (interval: number) =>
  interval >= DAY
    ? { type: 'day' as const, span: Math.round(interval / DAY) }
    : { type: 'minute' as const, span: Math.max(1, Math.round(interval / MINUTE)) };

/** Prices stand inside the chart, right of the newest candle. */
const PRICES_WIDTH = 68;

const fill = { width: '100%', height: '100%' };

/** Asks the app for its candles, and takes answers only while they are still wanted. */
function createLoader(props: () => CandleChartProps, onNewest: (push?: (candle: ChartCandle) => void) => void) {
  let push: ((candle: ChartCandle) => void) | undefined;
  const loader: DataLoader = {
    getBars: async ({ type, timestamp, callback }) => {
      const { source, load } = props();
      if (type === 'backward') return callback([], false);
      const page = await load(source, type === 'forward' ? timestamp : null);
      if (props().source !== source) return;
      callback(page.candles, { forward: page.hasOlder, backward: false });
      if (type === 'init') onNewest(push);
    },
    subscribeBar: ({ callback }) => {
      push = callback;
    },
    unsubscribeBar: () => {
      push = undefined;
    },
  };
  return loader;
}

/**
 * Candles or a line with indicators, the user's orders and a cross that follows the finger. It draws in the page in a
 * browser and in a web view on phones.
 */
export default function CandleChart(props: CandleChartProps & { dom?: import('expo/dom').DOMProps }) {
  const { source, interval, last, chartStyle, candlesInView, indicators, precision, colors, orderLines, locale } =
    props;
  const box = useRef<HTMLDivElement>(null);
  const latest = useRef(props);
  latest.current = props;
  const [chart, setChart] = useState<Chart | null>(null);
  const push = useRef<((candle: ChartCandle) => void) | undefined>(undefined);
  const isLine = chartStyle === ChartStyleEnum.line;

  useEffect(() => {
    const element = box.current;
    if (!element) return;
    const made = init(element, { layout: { yAxis: { inside: true } }, hotkey: { enabled: false } });
    made?.setOffsetRightDistance(PRICES_WIDTH);
    setChart(made);
    const sizes = new ResizeObserver(() => made?.resize());
    sizes.observe(element);
    return () => {
      sizes.disconnect();
      dispose(element);
    };
  }, []);

  useEffect(() => chart?.setStyles(chartStyles(colors, isLine)), [chart, colors, isLine]);
  useEffect(() => chart?.setLocale(locale === 'zh' ? 'zh-CN' : 'en-US'), [chart, locale]);
  useEffect(() => {
    if (chart) showIndicators(chart, indicators, isLine);
  }, [chart, indicators, isLine]);

  const { price, amount } = precision;
  useEffect(() => {
    if (!chart) return;
    push.current = undefined;
    chart.setSymbol({ ticker: source, pricePrecision: price, volumePrecision: amount });
    chart.setPeriod(periodOf(interval));
    const width = chart.getSize('candle_pane', 'main')?.width;
    if (candlesInView && width) chart.setBarSpace(width / candlesInView);
    chart.setDataLoader(
      createLoader(
        () => latest.current,
        (next) => {
          push.current = next;
          if (latest.current.last) next?.(latest.current.last);
          void latest.current.onDrawn?.(latest.current.source);
        },
      ),
    );
  }, [chart, source, interval, candlesInView, price, amount]);

  useEffect(() => {
    if (last) push.current?.(last);
  }, [last]);

  useEffect(() => {
    if (!chart) return;
    chart.removeOverlay({ name: ORDER_LINE });
    chart.createOverlay(
      orderLines.map((line) => ({
        name: ORDER_LINE,
        id: line.id,
        points: [{ value: line.price }],
        extendData: {
          color: line.isBuy ? colors.increase : colors.decrease,
          label: line.label,
          price: utils.formatThousands(line.price.toFixed(price), ','),
        },
      })),
    );
  }, [chart, orderLines, colors, price]);

  return <div ref={box} style={{ ...fill, backgroundColor: colors.background }} />;
}
