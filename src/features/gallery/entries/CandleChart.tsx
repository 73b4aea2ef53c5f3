/*
 * Gallery page that draws the candle chart twice, as candles and as a line, from made-up prices.
 * The chart asks load for a page of candles, load builds them with candleAt, and candleAt takes
 * its prices from priceAt. Nothing is random, so the same hour gives the same candle whenever it
 * is loaded.
 */
import { StyleSheet, View } from 'react-native';
import { ChartStyleEnum, Indicator } from '@/core/settings/chartVocabulary';
import { useTheme } from '@/core/theme/useTheme';
import { CandleChart, type CandlePage, type ChartCandle, chartColors } from '@/features/charts';
import { HOUR } from '@/lib/common/durations';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ chart: { height: 420 } });

const START = 1_767_225_600_000;
/**
 * Number of candles in the whole history: they have the hours 0 to 599.
 */
const MOST = 600;

/** Makes up a realistic price, which is the same at every visit. */
const priceAt = (hour: number) => 90_000 + 4000 * Math.sin(hour / 40) + 900 * Math.sin(hour / 7) + 300 * Math.sin(hour);

/**
 * The close is the price of the next hour, so the next candle opens where this one closed. The
 * wick is between 50 and 250, which keeps high above and low below both prices.
 */
function candleAt(hour: number): ChartCandle {
  const [open, close] = [priceAt(hour), priceAt(hour + 1)];
  const wick = 150 + 100 * Math.sin(hour * 3);
  return {
    timestamp: START + hour * HOUR,
    open,
    close,
    high: Math.max(open, close) + wick,
    low: Math.min(open, close) - wick,
    volume: 40 + 30 * Math.sin(hour / 5),
  };
}

/**
 * Gives up to 200 candles that end just before the given time, oldest first. With null, end is 600
 * and start 400, so hours 400 to 599 come back and hasOlder is true. With the time of hour 200,
 * hours 0 to 199 come back and hasOlder is false.
 */
async function load(_source: string, before: number | null): Promise<CandlePage> {
  const end = before === null ? MOST : (before - START) / HOUR;
  const start = Math.max(0, end - 200);
  return { candles: Array.from({ length: end - start }, (_, index) => candleAt(start + index)), hasOlder: start > 0 };
}

const indicators = {
  main: Indicator.ma,
  sub1: Indicator.vol,
  sub2: Indicator.macd,
  maParams: [5, 10, 20],
  emaParams: [5, 10, 20],
  bollParams: [21, 2],
};

/**
 * Both prices lie between 84,800 and 95,200, the bounds that priceAt can't leave.
 */
const orderLines = [
  { id: '1', price: 88_000, isBuy: true, label: 'Buy 0.1' },
  { id: '2', price: 93_500, isBuy: false, label: 'Sell 0.2' },
];

function Example({ chartStyle, source }: { chartStyle: ChartStyleEnum; source: string }) {
  const theme = useTheme();
  return (
    <View style={styles.chart}>
      <CandleChart
        source={source}
        interval={HOUR}
        load={load}
        chartStyle={chartStyle}
        indicators={indicators}
        precision={{ price: 2, amount: 4 }}
        colors={chartColors(theme)}
        orderLines={orderLines}
        locale="en"
      />
    </View>
  );
}

export const entry: GalleryEntry = {
  name: 'CandleChart',
  from: '@/features/charts',
  use: 'Candles or a line with indicators and the user’s orders. Dragging to the right loads older candles.',
  states: [
    { title: 'candles', render: () => <Example source="candles" chartStyle={ChartStyleEnum.candle} /> },
    { title: 'line', render: () => <Example source="line" chartStyle={ChartStyleEnum.line} /> },
  ],
};
