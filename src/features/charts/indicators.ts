import { Indicator } from '@/core/settings/chartVocabulary';
import type { IndicatorSetting } from '@/core/settings/displaySettings';

export const indicatorToDisplayName = (indicator: Indicator): string =>
  indicator === Indicator.stochRsi ? 'StochRsi' : Indicator[indicator].toUpperCase();

/** Indicators that are drawn over the candles. */
export const MAIN_INDICATORS: readonly Indicator[] = [Indicator.ma, Indicator.ema, Indicator.boll, Indicator.sar];

/** Indicators that are drawn below the candles. */
export const SUB_INDICATORS: readonly Indicator[] = [
  Indicator.vol,
  Indicator.macd,
  Indicator.kdj,
  Indicator.rsi,
  Indicator.stochRsi,
  Indicator.trix,
  Indicator.obv,
  Indicator.wr,
  Indicator.cci,
  Indicator.roc,
  Indicator.dmi,
  Indicator.vr,
  Indicator.psy,
  Indicator.bias,
  Indicator.arbr,
  Indicator.cr,
  Indicator.dma,
  Indicator.emv,
];

type ParamsKey = 'maParams' | 'emaParams' | 'bollParams';

/** Setting with the numbers of each indicator. Indicators that are missing here have no numbers to change. */
export const PARAMS_OF: Partial<Record<Indicator, ParamsKey>> = {
  [Indicator.ma]: 'maParams',
  [Indicator.ema]: 'emaParams',
  [Indicator.boll]: 'bollParams',
} satisfies Partial<Record<Indicator, keyof IndicatorSetting>>;

const MOST = 999;

/** The number in a field of an indicator: a whole number from 1 to 999, or nothing. */
export function readParam(text: string): number | undefined {
  const value = Number.parseInt(text, 10);
  return value > 0 && value <= MOST ? value : undefined;
}
