/*
 * Feeds start queries to followStartAddress and checks which invite code is kept and which page,
 * if any, opens.
 */
import { firstValueFrom } from 'rxjs';
import { getReferralCode, resetLocalReferralCode } from '@/core/referral/localReferralCode';
import { followStartAddress } from './followStartAddress';

const mockNavigate = jest.fn();
// The arrow function reads mockNavigate only when called, because jest.mock is hoisted above the
// constant.
jest.mock('@/core/navigation/navigate', () => ({ navigate: (...call: unknown[]) => mockNavigate(...call) }));

// The last row expects null, so no code of an earlier row may remain.
afterEach(resetLocalReferralCode);

it.each([
  ['inviteCode=ZV1A2B&page=SignUp', 'ZV1A2B', ['SignUp', undefined]],
  ['inviteCode=ZV1A2B', 'ZV1A2B', undefined],
  [
    'inviteCode=ZV1A2B&page=main.TRADE&share_id=a%2Fb&currentSymbolBotTab=1',
    'ZV1A2B',
    ['main.TRADE', { share_id: 'a/b' }],
  ],
  // What could be anything but a code is none, and an address opens only what links may open.
  ['inviteCode=%3Cscript%3E&page=GoogleAuthUnbind', null, undefined],
])('follows %s', async (query, code, call) => {
  mockNavigate.mockClear();
  followStartAddress(query);
  expect(await firstValueFrom(getReferralCode())).toBe(code);
  // Comparing the whole list of calls also catches a second navigation.
  expect(mockNavigate.mock.calls).toEqual(call ? [call] : []);
});
