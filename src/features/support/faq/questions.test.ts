/*
 * Checks `sectionsFor` and `answerOf` on one small file that first goes through `readFaqFile`, so
 * reading and filtering are tested together. `seen` flattens the result to titles, with one level
 * of inner questions joined by ' > '.
 */
import { answerOf, readFaqFile, sectionsFor } from './questions';

const page = (title: string, more: object = {}) => ({ title, openType: 'webview', answer: 'https://a.test', ...more });
const group = (title: string, subQuestions: object[], more: object = {}) => ({
  title,
  openType: 'subQuestions',
  subQuestions,
  ...more,
});

const file = readFaqFile({
  en: [
    {
      title: 'All',
      data: [
        page('open'),
        page('own', { needLogin: true }),
        page('of a later version', { openType: 'hologram' }),
        { title: 'leads nowhere', openType: 'outsideLink' },
        group('mixed', [page('open', { key: 'open', answer: 'https://b.test' }), page('own', { needLogin: true })]),
        group('own alone', [group('deep', [page('own', { needLogin: true })])]),
      ],
    },
    { title: 'Account', needLogin: true, data: [page('own')] },
    { title: 'Empty', data: [page('own', { needLogin: true })] },
  ],
  ko: [{ data: [page('한국어')] }],
  zhTW: [{ data: [page('繁體中文')] }],
});

const seen = (locale: string, isSignedIn: boolean) =>
  sectionsFor(file ?? {}, locale, isSignedIn).map(({ title, data }) => [
    title,
    ...data.map((each) => [each.title, ...(each.subQuestions ?? []).map((inner) => inner.title)].join(' > ')),
  ]);

it('shows visitors what they may see and what leads somewhere', () => {
  // The file has no `de`, so `en` is used. 'own alone' vanishes from the inside out: its innermost
  // question needs a sign-in, which empties 'deep', which in turn empties the group. The section
  // 'Empty' goes for the same reason.
  expect(seen('de', false)).toEqual([['All', 'open', 'mixed > open']]);
  // Signing in doesn't bring back 'of a later version', whose `openType` is unknown, or 'leads
  // nowhere', which has no answer.
  expect(seen('en', true)).toEqual([
    ['All', 'open', 'own', 'mixed > open > own', 'own alone > deep'],
    ['Account', 'own'],
    ['Empty', 'own'],
  ]);
  expect(seen('ko', false)).toEqual([[undefined, '한국어']]);
  // The hyphen is taken out before the lookup, so `zh-TW` finds `zhTW`.
  expect(seen('zh-TW', false)).toEqual([[undefined, '繁體中文']]);
});

it('finds the answer that the app needs itself, wherever it stands', () => {
  expect([answerOf(file ?? {}, 'de', 'open'), answerOf(file ?? {}, 'de', 'none')]).toEqual([
    'https://b.test',
    undefined,
  ]);
});
