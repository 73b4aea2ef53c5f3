import type { Chart, IndicatorCreate, IndicatorTemplate, KLineData } from 'klinecharts';
import { Indicator } from '@/core/settings/chartVocabulary';
import type { ChartIndicators } from './chartProps';

const STOCH_RSI = 'StochRsi';

/** Names of the indicators in the chart's library. */
const NAMES: Partial<Record<Indicator, string>> = {
  [Indicator.ma]: 'MA',
  [Indicator.ema]: 'EMA',
  [Indicator.boll]: 'BOLL',
  [Indicator.sar]: 'SAR',
  [Indicator.vol]: 'VOL',
  [Indicator.macd]: 'MACD',
  [Indicator.kdj]: 'KDJ',
  [Indicator.rsi]: 'RSI',
  [Indicator.stochRsi]: STOCH_RSI,
  [Indicator.trix]: 'TRIX',
  [Indicator.obv]: 'OBV',
  [Indicator.wr]: 'WR',
  [Indicator.cci]: 'CCI',
  [Indicator.roc]: 'ROC',
  [Indicator.dmi]: 'DMI',
  [Indicator.vr]: 'VR',
  [Indicator.psy]: 'PSY',
  [Indicator.bias]: 'BIAS',
  [Indicator.arbr]: 'BRAR',
  [Indicator.cr]: 'CR',
  [Indicator.dma]: 'DMA',
  [Indicator.emv]: 'EMV',
};

const average = (values: readonly (number | undefined)[], end: number, span: number): number | undefined => {
  const part = values.slice(Math.max(0, end - span + 1), end + 1);
  if (part.length < span) return undefined;
  let sum = 0;
  for (const value of part) {
    if (value === undefined) return undefined;
    sum += value;
  }
  return sum / span;
};

/** Relative strength index with Wilder's smoothing. */
function relativeStrength(candles: readonly KLineData[], span: number): (number | undefined)[] {
  let [gain, loss] = [0, 0];
  return candles.map(({ close }, index) => {
    const change = index === 0 ? 0 : close - (candles[index - 1]?.close ?? close);
    const [up, down] = [Math.max(change, 0), Math.max(-change, 0)];
    if (index <= span) {
      gain += up / span;
      loss += down / span;
      if (index < span) return undefined;
    } else {
      gain = (gain * (span - 1) + up) / span;
      loss = (loss * (span - 1) + down) / span;
    }
    return gain + loss === 0 ? 50 : (100 * gain) / (gain + loss);
  });
}

interface StochPoint {
  k?: number;
  d?: number;
}

/**
 * Position of the relative strength index within its own recent range. The chart's library has all other indicators
 * built in.
 */
export const stochRsi: IndicatorTemplate<StochPoint, number> = {
  name: STOCH_RSI,
  shortName: STOCH_RSI,
  precision: 2,
  calcParams: [14, 14, 3, 3],
  figures: [
    { key: 'k', title: 'K: ', type: 'line' },
    { key: 'd', title: 'D: ', type: 'line' },
  ],
  calc: (candles, { calcParams: [strengthSpan = 14, span = 14, smoothK = 3, smoothD = 3] }) => {
    const strength = relativeStrength(candles, strengthSpan);
    const raw = strength.map((value, index) => {
      const part = strength.slice(Math.max(0, index - span + 1), index + 1).filter((each) => each !== undefined);
      if (value === undefined || part.length < span) return undefined;
      const [low, high] = [Math.min(...part), Math.max(...part)];
      return high === low ? 0 : (100 * (value - low)) / (high - low);
    });
    const k = raw.map((_, index) => average(raw, index, smoothK));
    return k.map((value, index) => ({ k: value, d: average(k, index, smoothD) }));
  },
};

export const MAIN_PANE = 'candle_pane';

/** Indicators whose figures are differences of prices, and so have as many decimals as a price. */
const LIKE_PRICES: readonly Indicator[] = [Indicator.macd, Indicator.dma];

interface Look {
  isLine: boolean;
  /** Decimals of a price. */
  precision: number;
}

function wanted({ main, sub1, sub2, maParams, emaParams, bollParams }: ChartIndicators, { isLine, precision }: Look) {
  const params: Partial<Record<Indicator, number[]>> = {
    [Indicator.ma]: maParams,
    [Indicator.ema]: emaParams,
    [Indicator.boll]: bollParams,
    // Two averages are enough: with a third, the figures don't fit into one line.
    [Indicator.vol]: [5, 10],
  };
  const places: [pane: string, indicator: Indicator][] = [
    [MAIN_PANE, isLine ? Indicator.none : main],
    ['sub1', sub1],
    ['sub2', sub2],
  ];
  return places.flatMap(([paneId, indicator]): IndicatorCreate[] => {
    const name = NAMES[indicator];
    if (!name) return [];
    const decimals = LIKE_PRICES.includes(indicator) && { precision };
    return [{ name, paneId, id: `${paneId}-${name}`, calcParams: params[indicator], ...decimals }];
  });
}

const SUB_PANES = ['sub1', 'sub2'];

/**
 * Gives each indicator below the candles a fifth of the height. The candles keep most of the room, also on a turned
 * screen.
 */
export function shareHeight(chart: Chart): void {
  const height = 0.2 * (chart.getDom()?.clientHeight ?? 0);
  for (const id of SUB_PANES) if (height > 0) chart.setPaneOptions({ id, height, minHeight: 30, dragEnabled: false });
}

/** Makes the chart show exactly the chosen indicators. Those that stay keep their place. */
export function showIndicators(chart: Chart, setting: ChartIndicators, look: Look): void {
  const next = wanted(setting, look);
  const ids = new Set(next.map(({ id }) => id));
  for (const { id } of chart.getIndicators()) if (!ids.has(id)) chart.removeIndicator({ id });
  for (const indicator of next) {
    const { calcParams, ...of } = indicator;
    const create = calcParams ? indicator : of;
    if (chart.getIndicators({ id: indicator.id }).length > 0) chart.overrideIndicator(create);
    else chart.createIndicator(create, true);
  }
  shareHeight(chart);
}
