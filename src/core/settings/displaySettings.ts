/*
 * Defines the chart and trading display settings, each as a slice with a change and an init
 * function made by createSetting. Each definition pairs an initial value with a storage key and a
 * read function that turns stored text into a valid value. Single values are checked by hand,
 * while records go through storedRecord with their defaults and are compared by sameMembers. The
 * default records are shared objects, so code that changes a setting must build a new object
 * instead of editing one in place.
 */
import { Log } from '../log/Log';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { createSetting, sameMembers, storedRecord } from '../store/settingSlice';
import { ChartStyleEnum, Indicator, Interval } from './chartVocabulary';

/**
 * Declaration merging adds these fields to RootState for the type checker only, so selectors such
 * as the one in useNoticeLanguage can read them with their types.
 */
declare module '../store/AppState' {
  interface RootState {
    tickerPriceType: TickerPriceType;
    klineInterval: Interval;
    indicatorSetting: IndicatorSetting;
    defaultAreaSetting: DefaultAreaSetting;
    botButtonType: BotButtonType;
    feedNoticeLang: string;
  }
}

/** Whether prices show in the display currency or in the pair's quote coin. */
export const TickerPriceType = { fiat: 'fiat', quote: 'quote' } as const;
export type TickerPriceType = (typeof TickerPriceType)[keyof typeof TickerPriceType];

export const {
  slice: tickerPriceTypeSlice,
  change: setTickerPriceType,
  init: initTickerPriceType,
} = createSetting<TickerPriceType>({
  type: 'type_ticker_price_currency_type_changed',
  initial: TickerPriceType.quote,
  storageKey: LocalStorageKey.KEY_TICKER_PRICE_TYPE,
  // Only the exact text "fiat" selects the display currency; null or an unknown text gives the
  // same value as `initial`.
  read: (stored) => (stored === TickerPriceType.fiat ? TickerPriceType.fiat : TickerPriceType.quote),
});

export const {
  slice: klineIntervalSlice,
  change: changeKlineInterval,
  init: initKlineInterval,
} = createSetting<Interval>({
  type: 'type_setting_kline_interval_changed',
  initial: Interval.minute_15,
  storageKey: LocalStorageKey.KEY_KLINE_INTERVAL,
  // Matches the stored value, not the member name: "4h" gives hour_4, while "hour_4", null or any
  // unknown text gives "1h".
  read: (stored) => Object.values(Interval).find((interval) => interval === stored) ?? Interval.hour,
});

/** The four intervals offered beside the chart. */
export interface DefaultAreaSetting {
  default1: Interval;
  default2: Interval;
  default3: Interval;
  default4: Interval;
}

const defaultAreas: DefaultAreaSetting = {
  default1: Interval.minute_15,
  default2: Interval.hour_4,
  default3: Interval.day,
  default4: Interval.day_7,
};

export const {
  slice: defaultAreaSettingSlice,
  change: changeDefaultAreaSetting,
  init: initDefaultAreaSetting,
} = createSetting<DefaultAreaSetting>({
  type: 'type_setting_default_area_changed',
  initial: defaultAreas,
  storageKey: LocalStorageKey.KEY_DEFAULT_AREA_SETTING,
  read: storedRecord(defaultAreas),
  isSame: sameMembers,
});

export const BotButtonSide = { left: 'left', right: 'right' } as const;
/** Sizes of the button that creates a bot. Phones already store "left" for the default size. */
export const BotButtonSize = { default: 'left', min: 'min' } as const;

export interface BotButtonType {
  side: (typeof BotButtonSide)[keyof typeof BotButtonSide];
  size: (typeof BotButtonSize)[keyof typeof BotButtonSize];
}

/**
 * As a record this is side "right" with size "left", because the default size shares its text with
 * a side. Compare each member with its own constants.
 */
export const defaultBotButtonType: BotButtonType = { side: BotButtonSide.right, size: BotButtonSize.default };

export const {
  slice: botBtnSettingSlice,
  change: changeBotCreateBtnSetting,
  init: initBotCreateBtnSetting,
} = createSetting<BotButtonType>({
  type: 'type_setting_bot_button_type_changed',
  initial: defaultBotButtonType,
  storageKey: LocalStorageKey.KEY_BOT_TRADE_BUTTON_SETTING,
  read: storedRecord(defaultBotButtonType),
  isSame: sameMembers,
});

export interface IndicatorSetting {
  /** The indicator drawn over the candles. */
  main: Indicator;
  sub1: Indicator;
  sub2: Indicator;
  maParams: number[];
  emaParams: number[];
  /** Period and width of the Bollinger bands. */
  bollParams: number[];
  chartStyle: ChartStyleEnum;
  combinedChartStyle: ChartStyleEnum;
  range: Interval;
  showOrderInfo: boolean;
}

export const defaultIndicatorSetting: IndicatorSetting = {
  main: Indicator.ma,
  sub1: Indicator.vol,
  sub2: Indicator.macd,
  maParams: [5, 10, 20],
  emaParams: [5, 10, 20],
  bollParams: [21, 2],
  chartStyle: ChartStyleEnum.candle,
  combinedChartStyle: ChartStyleEnum.line,
  range: Interval.day,
  showOrderInfo: false,
};

/**
 * Fills members that are null or undefined from the defaults, and returns the same object when
 * there is nothing to fill. The indicators main, sub1 and sub2 are left out of the check and stay
 * as they are. With maParams and sub1 both null, maParams becomes [5, 10, 20] and sub1 stays null.
 * Values such as false or ChartStyleEnum.none (0) count as present.
 */
function repairIndicators(setting: IndicatorSetting): IndicatorSetting {
  const { main, sub1, sub2, ...defaults } = defaultIndicatorSetting;
  const missing = (Object.keys(defaults) as (keyof typeof defaults)[]).filter((key) => setting[key] == null);
  if (missing.length === 0) return setting;
  Log.w('indicatorSettingReducer::', setting);
  // The filled arrays are those of defaultIndicatorSetting itself, not copies, so changing one in
  // place would change the defaults too.
  return { ...setting, ...Object.fromEntries(missing.map((key) => [key, defaults[key]])) };
}

export const {
  slice: indicatorSettingSlice,
  change: changeIndicatorSetting,
  init: initIndicatorSetting,
} = createSetting<IndicatorSetting>({
  type: 'type_setting_indicator_changed',
  initial: defaultIndicatorSetting,
  storageKey: LocalStorageKey.KEY_INDICATOR_SETTING,
  read: storedRecord(defaultIndicatorSetting),
  isSame: sameMembers,
  repair: repairIndicators,
});

/** Language of the announcements in the feed; empty for the app's own language. */
export const {
  slice: feedNoticeLangSlice,
  change: changeFeedNoticeLang,
  init: initFeedNoticeLang,
} = createSetting<string>({
  type: 'FEED_NOTICE_LANG_CHANGED',
  initial: '',
  storageKey: LocalStorageKey.FEED_NOTICE_LANG_STRING,
  read: (stored) => stored ?? '',
});
