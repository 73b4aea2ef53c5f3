'use dom';

import {
  type Chart,
  type DataLoader,
  dispose,
  type Formatter,
  init,
  type Period,
  registerIndicator,
  registerOverlay,
  utils,
} from 'klinecharts';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { DateFormatterType, dateFormatterOf } from '@/core/i18n/DateFormatter';
import { ChartStyleEnum } from '@/core/settings/chartVocabulary';
import { DAY, HOUR, MINUTE } from '@/lib/common/durations';
import type { CandleChartProps, ChartCandle } from './chartProps';
import { chartStyles } from './chartStyles';
import { MAIN_PANE, shareHeight, showIndicators, stochRsi } from './indicators';
import { ORDER_LINE, orderLine } from './orderLine';
import { readTurned, sharePageScroll } from './touches';

registerIndicator(stochRsi);
registerOverlay(orderLine);

/** Length of a candle, for the labels of the time axis only: candles come with their own times. */
function periodOf(interval: number): Period {
  if (interval >= DAY) return { type: 'day', span: Math.round(interval / DAY) };
  if (interval >= HOUR) return { type: 'hour', span: Math.round(interval / HOUR) };
  return { type: 'minute', span: Math.max(1, Math.round(interval / MINUTE)) };
}

/**
 * Time zone of the chart. Days of the exchange begin at 00:00 UTC. Shorter candles go by the phone's time zone, for
 * which the name is empty.
 */
const zoneOf = (interval: number): string => (interval >= DAY ? 'UTC' : '');

/** Writes dates as the rest of the app does. The chart itself would begin all of them with the year. */
const formatterOf = (locale: string): Partial<Formatter> => ({
  formatDate({ dateTimeFormat, timestamp, template }) {
    const isYearFirst = dateFormatterOf(locale).type === DateFormatterType.ymd;
    const monthFirst = template.replace(/(YYYY)-(MM(-DD)?)/, '$2-$1').replaceAll('-', '/');
    return utils.formatDate(dateTimeFormat, timestamp, isYearFirst ? template : monthFirst);
  },
});

/** Width of the price axis, which stands inside the chart, right of the newest candle. */
const PRICES_WIDTH = 68;
/** Least width of a candle. It is below one point, so that a year of days fits on a phone. */
const NARROWEST = 0.5;
const WIDEST = 50;
const USUAL = 10;

/**
 * Fills the parent. The chart's layers are kept apart, so that what the app shows over the chart takes the presses
 * there.
 */
const fill = { width: '100%', height: '100%', isolation: 'isolate' } as const;

/** Makes `wanted` candles fill the width, or all candles if there are fewer. */
function fillWidth(chart: Chart, wanted: number | undefined, all = Number.POSITIVE_INFINITY): void {
  const width = chart.getSize(MAIN_PANE, 'main')?.width;
  if (!wanted || !width) return;
  const space = (width - PRICES_WIDTH) / Math.max(Math.min(wanted, all), 1);
  chart.setBarSpace(Math.min(Math.max(space, NARROWEST), WIDEST));
}

type Push = (candle: ChartCandle) => void;

/**
 * Loads candles from the app when the chart asks for them. An answer is dropped if the chart shows something else by
 * then.
 */
function createLoader(chart: Chart, props: () => CandleChartProps, onNewest: (push?: Push) => void) {
  let push: Push | undefined;
  const loader: DataLoader = {
    getBars: async ({ type, timestamp, callback }) => {
      const { source, load, candlesInView } = props();
      if (type === 'backward') return callback([], false);
      const page = await load(source, type === 'forward' ? timestamp : null);
      if (props().source !== source) return;
      if (type === 'init') fillWidth(chart, candlesInView, page.hasOlder ? undefined : page.candles.length);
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

/** Adds the newest candles. The chart takes them one by one, and none that is older than its last one. */
function add(chart: Chart, newest: readonly ChartCandle[] = [], push?: Push): void {
  const known = chart.getDataList().at(-1)?.timestamp ?? 0;
  if (push) newest.filter(({ timestamp }) => timestamp >= known).forEach(push);
}

/**
 * Runs work once the browser has drawn the page. The chart measures itself for each candle. Earlier, that would make
 * the browser lay out everything else that a new price has changed.
 */
function behindFrame(work: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const frame = requestAnimationFrame(() => {
    timer = setTimeout(work);
  });
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}

/**
 * Chart of candles or a line, with indicators, the user's orders and a cross that follows the finger. It draws in the
 * page in a browser, and in a web view on phones.
 */
export default function CandleChart(props: CandleChartProps & { dom?: import('expo/dom').DOMProps }) {
  const { source, interval, newest, chartStyle, candlesInView, indicators, precision, colors, orderLines } = props;
  const { locale, isTurned } = props;
  const box = useRef<HTMLDivElement>(null);
  const latest = useRef(props);
  useLayoutEffect(() => {
    latest.current = props;
  });
  const [chart, setChart] = useState<Chart | null>(null);
  const push = useRef<Push>(undefined);
  const isLine = chartStyle === ChartStyleEnum.line;
  const { price, amount } = precision;

  useEffect(() => {
    if (!chart || !candlesInView) return;
    fillWidth(chart, candlesInView);
    return () => chart.setBarSpace(USUAL);
  }, [chart, candlesInView]);

  useEffect(() => {
    const element = box.current;
    if (!element) return;
    const made = init(element, {
      layout: { yAxis: { inside: true }, barSpaceLimit: { min: NARROWEST, max: WIDEST } },
      hotkey: { enabled: false },
    });
    made?.setOffsetRightDistance(PRICES_WIDTH);
    // The chart does nothing for keys. With a tab index, it would be the first stop for users who move through the page
    // by keys.
    made?.getDom()?.removeAttribute('tabindex');
    setChart(made);
    const sizes = new ResizeObserver(() => {
      if (!made) return;
      made.resize();
      shareHeight(made);
      fillWidth(made, latest.current.candlesInView);
    });
    sizes.observe(element);
    return () => {
      sizes.disconnect();
      dispose(element);
    };
  }, []);

  useEffect(() => {
    const element = chart?.getDom();
    if (element) return isTurned ? readTurned(element) : sharePageScroll(element);
  }, [chart, isTurned]);

  useEffect(() => chart?.setStyles(chartStyles(colors, isLine)), [chart, colors, isLine]);
  useEffect(() => chart?.setLocale(locale === 'zh' ? 'zh-CN' : 'en-US'), [chart, locale]);
  useEffect(() => chart?.setFormatter(formatterOf(locale)), [chart, locale]);
  useEffect(() => chart?.setTimezone(zoneOf(interval)), [chart, interval]);
  useEffect(() => {
    if (chart) showIndicators(chart, indicators, { isLine, precision: price });
  }, [chart, indicators, isLine, price]);

  useEffect(() => {
    if (!chart) return;
    push.current = undefined;
    chart.setSymbol({ ticker: source, pricePrecision: price, volumePrecision: amount });
    chart.setPeriod(periodOf(interval));
    const onNewest = (next?: Push) => {
      push.current = next;
      add(chart, latest.current.newest, next);
      void latest.current.onDrawn?.(latest.current.source);
    };
    chart.setDataLoader(createLoader(chart, () => latest.current, onNewest));
  }, [chart, source, interval, price, amount]);

  useEffect(() => {
    if (chart && newest) return behindFrame(() => add(chart, newest, push.current));
  }, [chart, newest]);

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
