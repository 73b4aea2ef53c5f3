import IntlMessageFormat from 'intl-messageformat';
import type { MessageValues } from './translate';

/** The engine of phones has no plural rules; the texts are English. */
class EnglishPlurals {
  select = (count: number): Intl.LDMLPluralRule => (count === 1 ? 'one' : 'other');
}
const { Intl: runtime }: { Intl: { PluralRules?: unknown } } = globalThis;
runtime.PluralRules ??= EnglishPlurals;

const formats = new Map<string, IntlMessageFormat>();

/** Words that stand out stay marked: `MarkedText` draws them. */
const tag = (parts: readonly string[]): string => `<tag>${parts.join('')}</tag>`;

/** A text in the whole message syntax: plurals, choices, numbers, dates. Throws when a value is missing. */
export function formatIcu(text: string, values: MessageValues, locale: string): string {
  const key = `${locale} ${text}`;
  const format = formats.get(key) ?? new IntlMessageFormat(text, locale);
  formats.set(key, format);
  return String(format.format({ ...values, tag }));
}
