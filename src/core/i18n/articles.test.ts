/*
 * Checks which language ends up in an article's address, and which article a membership leads to.
 * The settings are replaced by short addresses, so the results depend only on the choice of
 * language and article.
 */
import { getCheckPairListUrl, getEmblemFooterButtonUrl } from './articles';

jest.mock('../settings', () => ({
  articles: () => ({
    rebatePairs: 'https://help.test/LOCALE/pairs',
    vipStandard: 'https://help.test/LOCALE/vip',
    makerStandard: '',
  }),
}));

test.each([
  [getCheckPairListUrl('ko'), 'https://help.test/ko/pairs'],
  [getCheckPairListUrl('en-GB'), 'https://help.test/en-us/pairs'],
  [getEmblemFooterButtonUrl('vip0', 'zh-TW'), 'https://help.test/zh-tw/vip'],
  // This article has no Korean translation.
  [getEmblemFooterButtonUrl('vip0', 'ko'), 'https://help.test/en-us/vip'],
  [getEmblemFooterButtonUrl('vip3', 'ko'), ''],
])('an article is opened in a language that it has: %s', (url, expected) => {
  expect(url).toBe(expected);
});
