import { type Messages, startTexts } from './en';
import { translations } from './translations';

const english: Messages = startTexts;
const placesOf = (text: string) => text.match(/\{\w+\}/g) ?? [];

it.each(Object.entries(translations))('%s says what English says, with the same values', async (_, load) => {
  const texts = Object.entries((await load?.()) ?? {});
  const wrong = texts.filter(([key, text]) => String(placesOf(text)) !== String(placesOf(english[key] ?? '{none}')));
  expect(wrong).toEqual([]);
  expect(texts.length).toBeGreaterThan(0);
});
