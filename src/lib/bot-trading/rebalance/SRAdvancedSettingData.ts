import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';

/** A choice in a settings sheet. */
export interface SRSettingItem {
  title: string;
  /** Number of seconds, or a fraction, as a decimal text. */
  value: string;
  /** True for the choice that is set. */
  isHighlight: boolean;
}

type Interval = readonly [seconds: string, count: number, unit: MessageKey];

/** An interval that the form of a new bot doesn't offer, but a running bot can have. */
const FIVE_MINUTES: Interval = ['300', 5, 'strateg_Min'];

const INTERVALS: readonly Interval[] = [
  ['900', 15, 'strateg_Min'],
  ['3600', 1, 'strateg_Hour'],
  ['14400', 4, 'strateg_Hour'],
  ['21600', 6, 'strateg_Hour'],
  ['28800', 8, 'strateg_Hour'],
  ['43200', 12, 'strateg_Hour'],
  ['86400', 1, 'strateg_Day'],
  ['604800', 7, 'strateg_Day'],
];

/** Choices for how far an allocation may drift, in percent. */
const DRIFTS = ['0.25', '0.5', '0.75', '1', '2', '3', '4', '5'];
const RETURNS = ['1', '3', '5', '10', '15', '20', '25', '30'];

/** Interval in seconds with which a rule begins when it is chosen; `USUAL_DRIFT` is the drift for the other rule. */
export const USUAL_INTERVAL = '900';
export const USUAL_DRIFT = '0.0025';

const intervalItem = ([value, count, unit]: Interval, $st: TextLookup): SRSettingItem => ({
  title: `${count}${$st(unit, { count })}`,
  value,
  isHighlight: false,
});

const percentItem = (percent: string): SRSettingItem => ({
  title: `${percent}%`,
  value: new SafeDecimal(percent).div(100).toString(),
  isHighlight: false,
});

const getThresholdRatioItems = (): SRSettingItem[] => DRIFTS.map(percentItem);
const getMomentumThresholdRorItems = (): SRSettingItem[] => RETURNS.map(percentItem);
const getMomentumPeriodItems = ($st: TextLookup): SRSettingItem[] => INTERVALS.map((each) => intervalItem(each, $st));
const getMomentumPeriodDisplayItems = ($st: TextLookup): SRSettingItem[] =>
  [FIVE_MINUTES, ...INTERVALS].map((each) => intervalItem(each, $st));

/** Whether a value is that of a choice: "0.010" equals "0.01", but an empty value isn't 0. */
const isSame = (value: DecimalInput, item: SRSettingItem): boolean => SafeDecimal.known(value)?.eq(item.value) ?? false;

const getSRAdvancedSettingSheetItemDisplay = (value: DecimalInput, items: readonly SRSettingItem[]) =>
  items.find((item) => isSame(value, item));

const generateHighlightItems = (value: DecimalInput, items: readonly SRSettingItem[]): SRSettingItem[] =>
  items.map((item) => ({ ...item, isHighlight: isSame(value, item) }));

/** Choice to show for a fraction, also for one that isn't offered. */
function displayPercent(value: DecimalInput, items: readonly SRSettingItem[]): SRSettingItem | undefined {
  const fraction = SafeDecimal.known(value);
  if (!fraction) return undefined;
  return (
    getSRAdvancedSettingSheetItemDisplay(fraction, items) ?? {
      title: `${NumberCommonUtils.getFormatValueString(fraction.mul(100), 2)}%`,
      value: fraction.toString(),
      isHighlight: false,
    }
  );
}

/** An interval as users read it. An interval that is never offered stays a number of seconds. */
const formatTimeNumber = (seconds: DecimalInput, $st: TextLookup): string =>
  getSRAdvancedSettingSheetItemDisplay(seconds, getMomentumPeriodDisplayItems($st))?.title ?? String(seconds);

/** Choices for the rules of a rebalance bot, and texts for the chosen values. */
export const SRAdvancedSettingData = {
  /** Choices for how far an allocation may drift. */
  getThresholdRatioItems,
  getSheetThresholdRatioDisplay: (value: DecimalInput) => displayPercent(value, getThresholdRatioItems()),
  generateHighlightThresholdRatioItems: (value: DecimalInput) =>
    generateHighlightItems(value, getThresholdRatioItems()),

  /** Choices for the time between two checks of the portfolio. */
  getMomentumPeriodItems,
  getMomentumPeriodDisplayItems,
  getSheetMomentumPeriodDisplay: (value: DecimalInput, $st: TextLookup) =>
    getSRAdvancedSettingSheetItemDisplay(value, getMomentumPeriodDisplayItems($st)),
  generateHighlightMomentumPeriodItems: (value: DecimalInput, $st: TextLookup) =>
    generateHighlightItems(value, getMomentumPeriodItems($st)),

  formatTimeNumber,

  getMomentumThresholdRorItems,
  getSheetMomentumThresholdRorDisplay: (value: DecimalInput) => displayPercent(value, getMomentumThresholdRorItems()),
  generateHighlightMomentumThresholdRorItems: (value: DecimalInput) =>
    generateHighlightItems(value, getMomentumThresholdRorItems()),

  getSRAdvancedSettingSheetItemDisplay,
  generateHighlightItems,
};
