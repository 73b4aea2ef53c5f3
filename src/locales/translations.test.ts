import IntlMessageFormat from 'intl-messageformat';
import type { Messages } from './en';
import { en } from './testing';
import { translations } from './translations';

const english: Messages = en;

/**
 * Names of the values that a text takes, sorted, since another language may use them in another order. Values of
 * plurals and choices count, too.
 */
function valuesOf(text: string): string {
  const names = new Set<string>();
  JSON.stringify(new IntlMessageFormat(text, 'en').getAst(), (_, part) => {
    // Parts of a message from type 1 to 6 are arguments, numbers, dates, times, choices and plurals. Type 0 is plain
    // words.
    if (part?.type >= 1 && part.type <= 6) names.add(part.value);
    return part;
  });
  return [...names].sort().join();
}

const differs = ([key, text]: [string, string]) => {
  const original = english[key];
  return original === undefined || valuesOf(text) !== valuesOf(original);
};

it.each(Object.entries(translations))('%s says what English says, with the same values', async (_, load) => {
  const texts = Object.entries((await load?.()) ?? {});
  expect(texts.filter(differs)).toEqual([]);
  expect(texts.length).toBeGreaterThan(0);
});

it('a text of any screen can be translated, and tells which values it lacks', () => {
  const text = '{count, plural, one {# Bot} other {# Bots}}';
  const key = Object.keys(english).find((name) => valuesOf(english[name] ?? '') === 'count') ?? '';
  expect([differs([key, text]), differs([key, 'Bots']), differs(['no_such_text', text])]).toEqual([false, true, true]);
});
