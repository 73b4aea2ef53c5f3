import IntlMessageFormat from 'intl-messageformat';
import type { MessageValues } from './translate';

const formats = new Map<string, IntlMessageFormat>();

/** A text in the whole message syntax: plurals, choices, numbers, dates. Throws when a value is missing. */
export function formatIcu(text: string, values: MessageValues, locale: string): string {
  const key = `${locale} ${text}`;
  const format = formats.get(key) ?? new IntlMessageFormat(text, locale);
  formats.set(key, format);
  return String(format.format(values));
}
