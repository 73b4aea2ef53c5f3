/*
 * Checks that the banner and the first rule name the same part of the fees for each kind of level.
 */
import { screen } from '@testing-library/react-native';
import { NEVER } from 'rxjs';
import type { RebateLevel } from '@/core/account/membershipLevels';
import { RebateApi } from '@/lib/trade/api/RebateApi';
import { openPage } from '@/ui/testing';
import ReferralProgramPage from './ReferralProgramPage';

beforeEach(() => jest.useFakeTimers());

test.each([
  ['10', '10%'],
  ['pro', 'up to 50%'],
  ['0', 'part'],
  [undefined, 'part'],
] as const)('whoever has the level %s reads "%s", above and in the rules', async (level, part) => {
  // Earnings stay unanswered, since the texts checked here depend on the account alone.
  jest.spyOn(RebateApi(), 'rebateBaseFullGet').mockReturnValue(NEVER);
  const step = (of: RebateLevel) => ({ level: of, inviteNumber: 1, icon: '' });
  // Without a level the account has no rebateLevel, which must read like level 0.
  const rebateLevel = level && { currentLevel: step(level), currentInviteNumber: 1 };
  openPage(ReferralProgramPage, {}, { accountInfo: { userId: 'ann', rebateLevel } });
  expect(await screen.findByText(`Earn ${part} of your friends' fees`)).toBeTruthy();
  // The rule goes on after these words, hence the inexact match.
  expect(screen.getByText(`You earn ${part} of the fees`, { exact: false })).toBeTruthy();
});
