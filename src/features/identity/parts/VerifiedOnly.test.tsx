/*
 * Checks what the gate shows for a verified user, for users at level 1 with different results, and
 * for one whose level can't be loaded. Account data is put straight into the opened page, and the
 * service's request is mocked.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { of, throwError } from 'rxjs';
import { AccountService } from '@/lib/account/AccountService';
import { type KYCLevelStatus, UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { listIds } from '@/ui/lists/testIds';
import { openPage } from '@/ui/testing';
import { VerifiedOnly } from './VerifiedOnly';

const Page = () => (
  <VerifiedOnly from="withdraw">
    <Text>The form</Text>
  </VerifiedOnly>
);

/**
 * Without `kycLevel` the data stays UNKNOWN_KYC. With ('level_1', 1, 'FAILED') the user holds
 * level 1 while `levelInfo` has a FAILED result for level 2: the check for the next level was
 * refused.
 */
const open = (kycStatus: 'loading' | 'level_1' | 'level_2', kycLevel?: number, result?: KYCLevelStatus) => {
  const kycInfo = result && { levelInfo: [{ level: 2, result }] };
  const kycData = kycLevel === undefined ? UNKNOWN_KYC : { ...UNKNOWN_KYC, kycLevel, kycInfo };
  openPage(Page, {}, { accountInfo: { userId: 'ann', kycStatus, kycData } });
};

const ask = jest.spyOn(AccountService, 'getKycData').mockReturnValue(of(UNKNOWN_KYC));

it.each([
  ['level_2', 2, 'PASSED', 'The form'],
  ['level_1', 1, 'NOT_STARTED', 'Verify'],
  ['level_1', 1, 'REVIEWING', /can take some days/],
  ['level_1', 1, 'FAILED', /couldn't accept your documents/],
] as const)('shows %s what is for them', (status, level, result, text) => {
  open(status, level, result);
  expect(screen.getByText(text)).toBeTruthy();
});

it('refuses nobody whose level is not known, and lets them ask again', async () => {
  // Has to be set before the page opens, so that its request fails and the retry button appears.
  ask.mockReturnValue(throwError(() => ErrorGenerate.generateError(NO_ANSWER, '')));
  open('loading');
  const retry = await screen.findByTestId(listIds.retry);
  // Neither the refusal nor the content may show while the level is unknown.
  expect([screen.queryByText('Verify'), screen.queryByText('The form')]).toEqual([null, null]);
  ask.mockReturnValue(of({ ...UNKNOWN_KYC, kycLevel: 2 }));
  await act(async () => void fireEvent.press(retry));
  expect(screen.queryByTestId(listIds.retry)).toBeNull();
});
