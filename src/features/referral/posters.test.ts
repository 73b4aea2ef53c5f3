/*
 * Checks which page and picture getPosterUrl picks for a type and a locale.
 */
import { getPosterUrl } from './posters';

// The other settings stay real. The mirror needs a value, or zh-CN would fall back to the usual
// host.
jest.mock('@/core/settings', () => ({
  ...jest.requireActual('@/core/settings'),
  WEB_MIRROR_HOST: 'https://mirror.test',
}));

// en-GB has no picture of its own, so it gets English ones.
test.each([
  ['gridTrading', 'ko', /\/offers\/#\/w\/grid\/ZV1\?lang=ko$/, /grid_ko\.png$/],
  ['gridTrading', 'en-GB', /\/w\/grid\/ZV1\?lang=en-US$/, /grid_en\.png$/],
  ['fsa', 'zh-CN', /^https:\/\/mirror\.test\/offers\/#\/w\/arbitrage\/ZV1\?lang=zh-CN$/, /arbitrage_cn\.png$/],
  ['register', 'zh-TW', /\/signup\?ref=ZV1$/, /register_tw\.png$/],
] as const)('an invitation to %s in %s leads to a page that its reader understands', (type, locale, page, picture) => {
  const { posterUrl, posterImgUrl } = getPosterUrl(type, locale, 'ZV1');
  expect([posterUrl, posterImgUrl]).toEqual([expect.stringMatching(page), expect.stringMatching(picture)]);
});
