import IntlMessageFormat from 'intl-messageformat';
import type { MessageValues } from './translate';

/** Plural rules for phones, whose engine has none. All texts there are English. */
class EnglishPlurals {
  select = (count: number): Intl.LDMLPluralRule => (count === 1 ? 'one' : 'other');
}
const { Intl: runtime }: { Intl: { PluralRules?: unknown } } = globalThis;
runtime.PluralRules ??= EnglishPlurals;

const formats = new Map<string, IntlMessageFormat>();

/** Keeps the marks around highlighted words: `MarkedText` draws them. */
const tag = (parts: readonly string[]): string => `<tag>${parts.join('')}</tag>`;

/** Fills in a text with the whole message syntax: plurals, choices, numbers, dates. Throws when a value is missing. */
export function formatIcu(text: string, values: MessageValues, locale: string): string {
  const key = `${locale} ${text}`;
  const format = formats.get(key) ?? new IntlMessageFormat(text, locale);
  formats.set(key, format);
  return String(format.format({ ...values, tag }));
}
