/*
 * Gives components their texts and number formats in the current language. Texts come from the
 * context, while the hooks that return a locale with the translator read that locale and the
 * currency from the store. The hooks keep their results until one of these changes, so components
 * that depend on them aren't drawn again needlessly. The plain functions below do the rounding,
 * and the hooks for numbers only bind them to the locale.
 */
import { createContext, useCallback, useContext, useMemo } from 'react';
import { NumberCommonUtils, shown } from '@/lib/common/NumberCommonUtils';
import { groupDigits, type NumberFormatOptions, NumberFormatter } from '@/lib/common/NumberFormatter';
import { type DecimalInput, type RoundingMode, SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAppSelector } from '../store/AppState';
import type { LocaleData } from './localeSlice';
import { formatWith, type StnOptions, type Translate } from './translate';

/** The app's language and its texts. */
export const LocaleContext = createContext<LocaleData>({ locale: 'en', message: {} });

export const useLocale = (): string => useContext(LocaleContext).locale;

/**
 * Keyed by the data object itself: a new table of texts gets a new translator, and an old one can
 * be freed together with its table.
 */
const translators = new WeakMap<LocaleData, Translate>();

/** One translator for each table of texts, so that components that hold it aren't drawn again for nothing. */
function translatorOf(data: LocaleData): Translate {
  let translate = translators.get(data);
  if (!translate) {
    translate = (key, values) => formatWith(data, key, values);
    translators.set(data, translate);
  }
  return translate;
}

export const useStr = (): Translate => translatorOf(useContext(LocaleContext));

export type FormatNumber = (value: DecimalInput, options?: NumberFormatOptions) => string;

const formatPercent = (value: DecimalInput, options: NumberFormatOptions): string =>
  shown(value, (fraction) => {
    const percent = fraction.mul(100);
    // The formatter writes only a minus sign here; the plus is added below.
    const text = NumberFormatter.format(percent, { ...options, style: 'decimal', sign: 'auto' });
    // Without a `sign` option, zero gets a plus as well. 0.05 counts as 5 percent.
    const plus = (options.sign ?? 'always') === 'always' && percent.gte(0) ? '+' : '';
    return `${plus}${text}%`;
  });

/** The translator and the number formatter of the current language and display currency. */
export function useTranslators() {
  const { locale, $st } = useTranslatorsWithoutNum();
  const currency = useAppSelector((state) => state.exchangeRate.currency);
  return useMemo(() => {
    const $num: FormatNumber = (value, options = {}) => {
      // The caller's options come last, so a locale or currency given there wins.
      const all = { locale, currency, ...options };
      return options.style === 'percent' ? formatPercent(value, all) : NumberFormatter.format(value, all);
    };
    return { locale, $st, $num };
  }, [locale, $st, currency]);
}

/** Translator for components that show no money: a new display currency doesn't draw them again. */
export function useTranslatorsWithoutNum() {
  const locale = useAppSelector((state) => state.localeData.locale);
  const $st = useStr();
  return useMemo(() => ({ locale, $st }), [locale, $st]);
}

/**
 * They differ for negative numbers: to four digits, -0.00123456 gives -0.001235 with the floor and
 * -0.001234 when rounded down towards zero.
 */
const { ROUND_FLOOR, ROUND_DOWN } = SafeDecimal;

/** Writes a number below 1 with a fixed count of decimals, or with four digits. */
const smallText = (value: SafeDecimal, digits: number | undefined, rounding: RoundingMode): string =>
  digits === undefined ? value.toSD(4, rounding).toString() : value.toFixed(digits, ROUND_FLOOR);

const largeText = (value: SafeDecimal, locale: string, most: number, least: number): string => {
  const rounded = value.toDP(most);
  // Keeps the decimals that the number has, padded up to `least`. `least` is capped by `most`: 5
  // with at least 4 and at most 2 decimals gives "5.00".
  return groupDigits(rounded.toFixed(Math.max(rounded.decimalPlaces(), Math.min(least, most))), locale);
};

/** Writes the prices and amounts in rows of tickers. */
export const formatStn = (locale: string, value: DecimalInput, digits?: number, minDigits = digits): string =>
  shown(value, (number) => {
    if (number.abs().lt(1)) return smallText(number, digits, ROUND_FLOOR);
    // Without `digits`, 100 gives "100.00" and 99.5 gives "99.5000".
    const places = digits ?? (number.abs().gte(100) ? 2 : 4);
    // With `digits`, a lower `minDigits` leaves out zeros: 1234.5 with 2 and 0 gives "1,234.5",
    // but "1,234.50" with 2 alone.
    return largeText(number, locale, places, digits === undefined ? places : (minDigits ?? places));
  });

export const formatStNum = (locale: string, value: DecimalInput, options?: StnOptions): string =>
  shown(value, (number) => {
    const most = options?.maximumFractionDigits;
    if (number.abs().lt(1)) return smallText(number, most, ROUND_DOWN);
    // Without options nothing is padded, and up to 20 digits are kept.
    if (!options) return groupDigits(number.toSD(20).toString(), locale);
    return largeText(number, locale, most ?? 3, options.minimumFractionDigits ?? 0);
  });

export function useStn() {
  const locale = useLocale();
  return useCallback(
    (value: DecimalInput, digits?: number, minDigits?: number) => formatStn(locale, value, digits, minDigits),
    [locale],
  );
}

export function useStNum() {
  const locale = useLocale();
  return useCallback((value: DecimalInput, options?: StnOptions) => formatStNum(locale, value, options), [locale]);
}

export function useStnFormatter() {
  const stNum = useStNum();
  return useCallback(
    (value: DecimalInput, precision: number, fixed = true, rounding?: RoundingMode) =>
      shown(value, (number) => {
        // The caller's rounding is applied here, before the text is written.
        const cut = NumberCommonUtils.formatterDecimal(number, precision, rounding);
        const digits = { minimumFractionDigits: precision, maximumFractionDigits: precision };
        // A cut value of 12.5 with precision 2 gives "12.50" in English when `fixed`, else "12.5".
        // Precision 0 takes the path without options.
        return fixed && precision ? stNum(cut, digits) : stNum(cut);
      }),
    [stNum],
  );
}
