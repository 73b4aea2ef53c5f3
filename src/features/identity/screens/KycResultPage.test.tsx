/*
 * Opens the result page with given review results in the store and checks which ways on it offers.
 * A temporary refusal leads back to the form, a final one to support, and a restart whose answer
 * was lost must not be offered again. The real US form is part of the stack, so the first case can
 * check that the user arrives there.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { throwError } from 'rxjs';
import * as kycRecord from '@/core/account/kycData';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { IdentityService } from '@/lib/account/IdentityService';
import { type KycLevelInfo, UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { openStack } from '@/ui/testing';
import { identityIds } from '../testIds';
import KYCLevelOneApplyUS from './KYCLevelOneApplyUS';
import KycResultPage from './KycResultPage';

/**
 * Second level that hasn't begun, for the cases in which the first one was refused.
 */
const toCome: KycLevelInfo = { level: 2, result: 'NOT_STARTED' };

async function openRefused(...levelInfo: KycLevelInfo[]) {
  // The refresh does nothing here, so the levels put into the store stay as the test wants them.
  jest.spyOn(kycRecord, 'refreshKycData').mockReturnValue();
  // The levels are laid over the unknown record, which fills in the remaining fields.
  const kycData = { ...UNKNOWN_KYC, kycInfo: { levelInfo } };
  openStack(
    { KycResultPage, KYCLevelOneApplyUS, SupportPage: () => null },
    { accountInfo: { userId: 'ann', kycData } },
  );
  await act(async () => navigate(MainRouterName.KycResultPage));
}

it('leads back to the form when the number was refused for now', async () => {
  await openRefused({ level: 1, result: 'HALF_FAILED' }, toCome);
  // `HALF_FAILED` can be repeated, so support must not be suggested next to the new try.
  expect(screen.queryByText(/Contact support/)).toBeNull();
  await act(async () => fireEvent.press(screen.getByText('Try again')));
  expect(screen.getByTestId(identityIds.number)).toBeTruthy();
});

// Three refusals that are final: an unsupported province at level 2, a plain `FAILED` at level 1,
// in contrast to `HALF_FAILED` above, and a wrong region at level 2.
it.each<KycLevelInfo[]>([
  [
    { level: 1, result: 'PASSED' },
    { level: 2, result: 'FAILED', failReason: ['NOT_SUPPORT_PROVINCE'] },
  ],
  [{ level: 1, result: 'FAILED' }, toCome],
  [
    { level: 1, result: 'PASSED' },
    { level: 2, result: 'FAILED', failReason: ['WRONG_USER_REGION'] },
  ],
])('tells whoever was refused for good how their money gets out, and leads to support', async (...levels) => {
  await openRefused(...levels);
  expect(screen.getByText(/it stays yours/)).toBeTruthy();
  await act(async () => fireEvent.press(screen.getByText('Contact support')));
  expect(navigationRef.getCurrentRoute()?.name).toBe(MainRouterName.SupportPage);
});

it('does not offer a new beginning twice when nobody knows whether the first one counted', async () => {
  // An error for a request that got no answer, so the service may or may not have carried out the
  // reset.
  const lost = ErrorGenerate.generateError(NO_ANSWER, 'lost');
  jest.spyOn(IdentityService, 'resetKycLevel2').mockReturnValue(throwError(() => lost));
  // With this reason the page also lets the user begin again with another document, which the next
  // steps rely on.
  const failReason = ['NOT_SUPPORT_PROVINCE'];
  await openRefused({ level: 1, result: 'PASSED' }, { level: 2, result: 'FAILED', failReason });
  await act(async () => fireEvent.press(screen.getByTestId(identityIds.document('PASSPORT'))));
  await act(async () => fireEvent.press(screen.getByText('Verify')));
  // The choice of documents has to disappear after the lost answer, since a second reset could
  // follow one that had already counted. The check waits because the page may need further renders
  // to get there.
  await waitFor(() => expect(screen.queryByTestId(identityIds.document('PASSPORT'))).toBeNull());
});
