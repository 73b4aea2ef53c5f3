import { act, fireEvent, screen } from '@testing-library/react-native';
import { AccountManager } from '@/core/account/AccountManager';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type KYCLevelStatus, UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { openStack } from '@/ui/testing';
import { identityIds } from '../testIds';
import KYCLevelOneApplyUS from './KYCLevelOneApplyUS';
import KycResultPage from './KycResultPage';

async function openRefused(result: KYCLevelStatus) {
  jest.spyOn(AccountManager.shared, 'requestUserKYCData').mockReturnValue();
  const levelInfo = [
    { level: 1, result },
    { level: 2, result: 'NOT_STARTED' as const },
  ];
  const kycData = { ...UNKNOWN_KYC, kycInfo: { levelInfo } };
  openStack({ KycResultPage, KYCLevelOneApplyUS }, { accountInfo: { userId: 'ann', kycData } });
  await act(async () => navigate(MainRouterName.KycResultPage));
}

it('leads back to the form when the number was refused for now', async () => {
  await openRefused('HALF_FAILED');
  await act(async () => fireEvent.press(screen.getByText('Try again')));
  expect(screen.getByTestId(identityIds.number)).toBeTruthy();
});

it('tells whoever was refused for good whom to ask', async () => {
  await openRefused('FAILED');
  expect(screen.getByText(/contact our support/)).toBeTruthy();
});
