/*
 * Checks how the records of the check's levels become a standing, a next step and a refusal text,
 * and how reasons are ranked and worded. The tables build their input with `record`, so each row
 * names only the overall level and the result per level.
 */
import { type KYCLevelStatus, UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { headReason, reasonText } from './reasons';
import { nextStep, refusalText, standingOf } from './standing';

const record = (kycLevel: number, ...levels: [level: number, result: KYCLevelStatus][]) => ({
  ...UNKNOWN_KYC,
  kycLevel,
  kycInfo: { levelInfo: levels.map(([level, result]) => ({ level, result })) },
});

// After the record come the level and state from `standingOf`, then the step from `nextStep`. Only
// the latter reads `kycLevel`: with the first level under review, `kycLevel` is 0 and gives
// `levelOne`, while the standing is already level 1, with the state of the second record.
test.each([
  ['nobody yet', record(0), 0, 'NOT_STARTED', 'levelOne'],
  ['both to come', record(0, [1, 'NOT_STARTED'], [2, 'NOT_STARTED']), 0, 'NOT_STARTED', 'levelOne'],
  ['first done', record(1, [1, 'PASSED'], [2, 'NOT_STARTED']), 1, 'NOT_STARTED', 'levelTwo'],
  ['first under review', record(0, [1, 'REVIEWING'], [2, 'NOT_STARTED']), 1, 'NOT_STARTED', 'levelOne'],
  ['first refused, second to come', record(0, [1, 'HALF_FAILED'], [2, 'NOT_STARTED']), 0, 'HALF_FAILED', 'result'],
  ['first refused alone', record(0, [1, 'FAILED']), 0, 'FAILED', 'result'],
  ['documents with the reviewers', record(1, [2, 'REVIEWING'], [1, 'PASSED']), 1, 'REVIEWING', 'result'],
  ['documents to hand in again', record(1, [1, 'PASSED'], [2, 'HALF_FAILED']), 1, 'HALF_FAILED', 'result'],
  ['refused', record(1, [1, 'PASSED'], [2, 'FAILED']), 1, 'FAILED', 'result'],
  ['known', record(2, [1, 'PASSED'], [2, 'PASSED']), 2, 'PASSED', 'result'],
  ['more levels than there are', record(1, [1, 'PASSED'], [2, 'PASSED'], [3, 'REVIEWING']), 0, 'NOT_STARTED', 'result'],
])('%s', (_, data, level, state, next) => {
  expect(standingOf(data)).toMatchObject({ level, state });
  expect(nextStep(data)).toBe(next);
});

test.each([
  ['only the number', record(0, [1, 'FAILED'], [2, 'NOT_STARTED']), 'kyc_banner_number_refused'],
  ['documents', record(1, [1, 'PASSED'], [2, 'HALF_FAILED']), 'kyc_banner_refused'],
  ['nothing', record(1, [1, 'PASSED'], [2, 'NOT_STARTED']), undefined],
])('whoever had %s refused is told so', (_, data, text) => {
  expect(refusalText(data)).toBe(text);
});

it('tells the weightiest reason, and what reviewers wrote once', () => {
  // Weight decides, not position: `DUPLICATE` comes second and still wins.
  expect(headReason(['BAD_SELFIE', 'DUPLICATE'])).toBe('DUPLICATE');
  expect(headReason(['FORGERY'])).toBeUndefined();
  expect(reasonText('en', ['DUPLICATE'], ['Blurred', '', 'Blurred', 'Too dark'])).toBe('Blurred \nToo dark \n');
  // The pattern allows a single line, as `.` doesn't match a line break. So neither the unknown
  // code nor the reviewers' text may add another.
  expect(reasonText('zh-TW', ['BAD_SELFIE', 'UNHEARD_OF'], ['Blurred'])).toMatch(/^自拍.*\n$/);
});
