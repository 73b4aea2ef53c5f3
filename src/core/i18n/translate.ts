import { shown } from '@/lib/common/NumberCommonUtils';
import { groupDigits } from '@/lib/common/NumberFormatter';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import type { MessageKey, Messages } from '@/locales/en';
import { BuildConfig } from '../constants/edition';
import { AppState, dispatch } from '../store/AppState';
import type { LocaleData } from './localeSlice';
import { icu, loadAllTexts, texts } from './texts';

export const LANGUAGE_CHANGED = 'refresh_app_language_result';

export type MessageValues = Record<string, string | number | boolean | Date | null | undefined>;

/** Answers the text of a key. Keys that come from a service or a table of codes go through `keyFrom`. */
export type Translate = (key: MessageKey, values?: MessageValues) => string;

/** Makes a key of a text that is only known when the app runs, such as a server's code or a name in a record. */
export const keyFrom = (text: string): MessageKey => text as MessageKey;

const PLACES = /\{\s*(\w+)\s*\}/g;
/** Matches texts that hold only words and places for values. */
const PLAIN = /^(?:[^{}<']|'(?![{}<'])|\{\s*\w+\s*\})*$/;

/**
 * Puts values into a simple text. Most texts need no message syntax, whose first use would delay the start by many
 * milliseconds.
 */
function fill(text: string, values: MessageValues): string {
  return text.replace(PLACES, (_place, name: string) => {
    if (!(name in values)) throw new Error(`No value for ${name}`);
    return String(values[name] ?? '');
  });
}

/**
 * Loads all texts, once, when a text is missing because no screen has named its area. Then everything shown is drawn
 * again.
 */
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
    // For a text that can't be formatted, the caller shows its default text.
  }
}

/** Finds the text of a key. Services send texts and keys too, so a value that isn't a text is skipped. */
const textIn = (table: Messages, key: string): string | undefined =>
  typeof table[key] === 'string' ? table[key] : undefined;

/** Writes the text of a key with its values. A key without a text shows itself. */
export function formatWith(data: LocaleData, key: string, values?: MessageValues, defaultMessage = key): string {
  const { locale, message } = data;
  const all = {
    ...values,
    app_name: BuildConfig.getAppName(locale),
    app_short_name: BuildConfig.getAppShortName(),
    end_point: BuildConfig.getAppEndPoint(),
  };
  const replacement = textIn(message, key);
  return (
    // A text of the configuration host may ask for a value under another name than the app's. The built-in one doesn't.
    (replacement === undefined ? undefined : format(replacement, all, locale)) ??
    format(textIn(texts, key), all, locale) ??
    format(defaultMessage, all, locale) ??
    defaultMessage
  );
}

const currentData = (): LocaleData | undefined => AppState.store?.getState().localeData;

/** The translator for code outside screens. Before the store exists, it answers the key itself. */
export function $st(key: MessageKey, values?: MessageValues, defaultMessage?: string): string {
  const data = currentData();
  return data ? formatWith(data, key, values, defaultMessage) : key;
}

/** Text for a service's error code in the user's language, or else the service's own message. */
export function translateServerError(code: number, message: string, data: unknown): string {
  const current = currentData();
  const id = `errorCode:${code}`;
  return current && (textIn(current.message, id) ?? textIn(texts, id))
    ? formatWith(current, id, data as MessageValues, message)
    : message;
}

/** Whether the words make a sentence that a user can read. Services also answer field names and technical messages. */
const isSentence = (words: string): boolean =>
  /^[A-Z][a-z']* .*\w+\W?$/.test(words) && !/[_{}<>=:|]|\w\.\w/.test(words);

/** Text for a refusal whose code has no text of its own. It names the code, so that support can find out more. */
export const tellRefusal = (code: number | string, words: string): string =>
  isSentence(words)
    ? $st('refusal_with_words', { words: words.replace(/\.?$/, '.'), code })
    : $st('refusal_without_words', { code });

/** The app's language, for code outside screens. */
export const localeNow = (): string => AppState.store?.getState().localeData.locale ?? 'en';

export interface StnOptions {
  maximumFractionDigits?: number;
  minimumFractionDigits?: number;
  maximumSignificantDigits?: number;
}

/** Writes a number in the user's language: by default with at most ten decimals, or ten digits for a number up to 1. */
export function $stn(value: DecimalInput, options: StnOptions = {}): string {
  const { maximumFractionDigits: most, minimumFractionDigits: least = 0, maximumSignificantDigits } = options;
  return shown(value, (number) => {
    const digits = maximumSignificantDigits ?? (most === undefined && number.lte(1) ? 10 : undefined);
    const rounded = digits === undefined ? number.toDP(most ?? 10) : number.toSD(digits);
    return groupDigits(rounded.toFixed(Math.max(rounded.decimalPlaces(), least)), localeNow());
  });
}

/** Writes a number with two decimals from 100 on, four decimals from 1 on, and four digits below 1. */
export function $stn_normal_formart(value: DecimalInput): string {
  return shown(value, (number) => {
    if (number.gte(100)) return groupDigits(number.toFixed(2), localeNow());
    if (number.gte(1)) return groupDigits(number.toFixed(4), localeNow());
    return groupDigits(number.toSD(4).toString(), localeNow());
  });
}
