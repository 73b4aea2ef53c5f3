export const Interval = {
  time: 'time',
  minute: '1m',
  minute_5: '5m',
  minute_15: '15m',
  minute_30: '30m',
  hour: '1h',
  hour_4: '4h',
  hour_8: '8h',
  hour_12: '12h',
  day: '1d',
  day_7: '7d',
  month: '30d',
  year: '1y',
  all: 'all',
} as const;
export type Interval = (typeof Interval)[keyof typeof Interval];

/** Indicators of the chart. Phones store them by number, so their order must not change. */
export enum Indicator {
  none,
  ma,
  ema,
  boll,
  sar,
  vol,
  macd,
  kdj,
  rsi,
  stochRsi,
  trix,
  obv,
  wr,
  cci,
  roc,
  atr,
  dmi,
  vr,
  psy,
  bias,
  arbr,
  cr,
  dma,
  emv,
}

export enum ChartStyleEnum {
  none,
  candle,
  line,
}
