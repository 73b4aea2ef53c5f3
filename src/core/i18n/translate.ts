import { createIntl, createIntlCache, type IntlShape } from 'react-intl';
import { shown } from '@/lib/common/NumberCommonUtils';
import { groupDigits } from '@/lib/common/NumberFormatter';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import type { MessageKey, Messages } from '@/locales/en';
import { BuildConfig } from '../constants/edition';
import { AppState } from '../store/AppState';

export type MessageValues = Record<string, string | number | boolean | Date | null | undefined>;

/** The text of a key. Keys that a service or a table of codes supplies pass through `keyFrom`. */
export type Translate = (key: MessageKey, values?: MessageValues) => string;

const caches = new WeakMap<Messages, IntlShape>();

export function intlFor(locale: string, messages: Messages): IntlShape {
  let intl = caches.get(messages);
  if (!intl || intl.locale !== locale) {
    // A key without a text shows itself.
    intl = createIntl({ locale, messages, onError: () => {} }, createIntlCache());
    caches.set(messages, intl);
  }
  return intl;
}

/** For keys that are only known when the app runs: texts of server codes, names that a record brings. */
export const keyFrom = (text: string): MessageKey => text as MessageKey;

export function formatWith(intl: IntlShape, key: string, values?: MessageValues, defaultMessage = key): string {
  return intl.formatMessage(
    { id: key, defaultMessage },
    {
      ...values,
      app_name: BuildConfig.getAppName(intl.locale),
      app_short_name: BuildConfig.getAppShortName(),
      end_point: BuildConfig.getAppEndPoint(),
    },
  );
}

function currentIntl(): IntlShape | undefined {
  const data = AppState.store?.getState().localeData;
  return data && intlFor(data.locale, data.message);
}

/** The translator for code outside screens. Before the store is there it answers the key. */
export function $st(key: MessageKey, values?: MessageValues, defaultMessage?: string): string {
  const intl = currentIntl();
  return intl ? formatWith(intl, key, values, defaultMessage) : key;
}

/** The text of a service's error code in the user's language, else the service's own. */
export function translateServerError(code: number, message: string, data: unknown): string {
  const intl = currentIntl();
  const id = `errorCode:${code}`;
  return intl && id in intl.messages ? formatWith(intl, id, data as MessageValues, message) : message;
}

const localeNow = (): string => AppState.store?.getState().localeData.locale ?? 'en';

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
