/*
 * Checks the plain functions behind the guide card: the order of the steps, the choice between the
 * operators' card and the built-in one, and the splitting of a text around its highlight.
 */
import type { KycInfo } from '@/lib/account/kycVocabulary';
import { getGuideData, highlighted, nextGuide } from './guides';

type Result = 'PASSED' | 'REVIEWING' | 'FAILED';
/**
 * Without `level` the list of levels is empty, as for a user who has not begun a check.
 */
const kyc = (kycLevel: number, level?: number, result?: Result) =>
  ({ kycLevel, kycInfo: { levelInfo: level ? [{ level, result }] : [] } }) as unknown as KycInfo;

// An unknown value hides the card only if the next step depends on it. A missing balance doesn't
// matter while the identity check is still to do.
test.each<[string, boolean | undefined, KycInfo | null, boolean | undefined, string | undefined]>([
  ['while the account is read', undefined, null, undefined, undefined],
  ['signed out', false, null, false, 'login'],
  ['while the identity level is asked for', true, null, false, undefined],
  ['a new user', true, kyc(0), false, 'kyc'],
  ['a new user whose balance does not come', true, kyc(1, 1, 'PASSED'), undefined, 'kyc'],
  ['a failed check', true, kyc(1, 2, 'FAILED'), false, 'kyc'],
  ['a check under review', true, kyc(1, 2, 'REVIEWING'), false, 'deposit'],
  ['verified, while the balance is asked for', true, kyc(2), undefined, undefined],
  ['verified, without money', true, kyc(2), false, 'deposit'],
  ['all done', true, kyc(2), true, undefined],
])('%s', (_, isSignedIn, kycData, hadDeposit, expected) => {
  expect(nextGuide({ isSignedIn, kycData, hadDeposit })).toBe(expected);
});

test("the operators' card replaces the built-in one, each by itself", () => {
  // The second entry has no `default`, so the built-in identity card must fill in.
  const file = { home_banner_sign: { default: { desc: 'Come in' } }, home_banner_kyc: {} };
  expect(getGuideData('login', file)).toEqual({ desc: 'Come in' });
  expect(getGuideData('kyc', file).desc).toMatch(/^Verify your identity/);
  expect(getGuideData('deposit', null).right?.action?.type).toBe('sheet');
});

// Highlights stand at odd indexes. Empty pieces at the start or end keep that order.
test.each([
  ['Get 200 USDT! Yes, 200 usdt!', '200 USDT!', ['Get ', '200 USDT!', ' Yes, ', '200 usdt!', '']],
  ['200 USDT now', '200 usdt', ['', '200 USDT', ' now']],
  ['Nothing here', 'more', ['Nothing here']],
  ['Nothing here', undefined, ['Nothing here']],
])('"%s" highlights %s', (text, highlight, pieces) => expect(highlighted(text, highlight)).toEqual(pieces));
