import { shown } from '@/lib/common/NumberCommonUtils';
import { groupDigits } from '@/lib/common/NumberFormatter';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import { BuildConfig } from '../constants/edition';
import { AppState, dispatch } from '../store/AppState';
import type { LocaleData } from './localeSlice';
import { icu, loadAllTexts, texts } from './texts';

export const LANGUAGE_CHANGED = 'refresh_app_language_result';

export type MessageValues = Record<string, string | number | boolean | Date | null | undefined>;

/** The text of a key. Keys that a service or a table of codes supplies pass through `keyFrom`. */
export type Translate = (key: MessageKey, values?: MessageValues) => string;

/** For keys that are only known when the app runs: texts of server codes, names that a record brings. */
export const keyFrom = (text: string): MessageKey => text as MessageKey;

const PLACES = /\{\s*(\w+)\s*\}/g;
/** Nothing but words and places for values. */
const PLAIN = /^(?:[^{}<']|'(?![{}<'])|\{\s*\w+\s*\})*$/;

/** Most texts need no message syntax, whose first use costs the start of the app many milliseconds. */
function fill(text: string, values: MessageValues): string {
  return text.replace(PLACES, (_place, name: string) => {
    if (!(name in values)) throw new Error(`No value for ${name}`);
    return String(values[name] ?? '');
  });
}

/** A text that no screen named: all are loaded, once, and what is shown is drawn again. */
function searchText(): void {
  loadAllTexts(() => dispatch(LANGUAGE_CHANGED, { ...AppState.getState().localeData }));
}

function format(text: string | undefined, values: MessageValues, locale: string): string | undefined {
  const isPlain = text !== undefined && PLAIN.test(text);
  if (text === undefined || !(isPlain || icu.format)) {
    searchText();
    return;
  }
  try {
    return isPlain ? fill(text, values) : icu.format?.(text, values, locale);
  } catch {
    // The caller has a text for that.
  }
}

/** Texts and keys also come from services: both can be anything. */
const textOf = ({ message }: LocaleData, key: string): string | undefined =>
  [message[key], texts[key]].find((text) => typeof text === 'string');

/** A key without a text shows itself. */
export function formatWith(data: LocaleData, key: string, values?: MessageValues, defaultMessage = key): string {
  const { locale } = data;
  const all = {
    ...values,
    app_name: BuildConfig.getAppName(locale),
    app_short_name: BuildConfig.getAppShortName(),
    end_point: BuildConfig.getAppEndPoint(),
  };
  return format(textOf(data, key), all, locale) ?? format(defaultMessage, all, locale) ?? defaultMessage;
}

const currentData = (): LocaleData | undefined => AppState.store?.getState().localeData;

/** The translator for code outside screens. Before the store is there it answers the key. */
export function $st(key: MessageKey, values?: MessageValues, defaultMessage?: string): string {
  const data = currentData();
  return data ? formatWith(data, key, values, defaultMessage) : key;
}

/** The text of a service's error code in the user's language, else the service's own. */
export function translateServerError(code: number, message: string, data: unknown): string {
  const current = currentData();
  const id = `errorCode:${code}`;
  return current && textOf(current, id) ? formatWith(current, id, data as MessageValues, message) : message;
}

/** Whether people can read it: services also answer names of fields and what their machines said. */
const isSentence = (words: string): boolean =>
  /^[A-Z][a-z']* .*\w+\W?$/.test(words) && !/[_{}<>=:|]|\w\.\w/.test(words);

/** What a refusal comes to that has no text of its own. Support can find out more by the code. */
export const tellRefusal = (code: number | string, words: string): string =>
  isSentence(words)
    ? $st('refusal_with_words', { words: words.replace(/\.?$/, '.'), code })
    : $st('refusal_without_words', { code });

/** For code outside screens. */
export const localeNow = (): string => AppState.store?.getState().localeData.locale ?? 'en';

export interface StnOptions {
  maximumFractionDigits?: number;
  minimumFractionDigits?: number;
  maximumSignificantDigits?: number;
}

/** A number in the user's language: ten decimals at most, ten digits below one. */
export function $stn(value: DecimalInput, options: StnOptions = {}): string {
  const { maximumFractionDigits: most, minimumFractionDigits: least = 0, maximumSignificantDigits } = options;
  return shown(value, (number) => {
    const digits = maximumSignificantDigits ?? (most === undefined && number.lte(1) ? 10 : undefined);
    const rounded = digits === undefined ? number.toDP(most ?? 10) : number.toSD(digits);
    return groupDigits(rounded.toFixed(Math.max(rounded.decimalPlaces(), least)), localeNow());
  });
}

/** Two decimals from 100 on, four from 1 on, four digits below. */
export function $stn_normal_formart(value: DecimalInput): string {
  return shown(value, (number) => {
    if (number.gte(100)) return groupDigits(number.toFixed(2), localeNow());
    if (number.gte(1)) return groupDigits(number.toFixed(4), localeNow());
    return groupDigits(number.toSD(4).toString(), localeNow());
  });
}
